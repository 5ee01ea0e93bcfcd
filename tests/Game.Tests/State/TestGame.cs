namespace Brimquaver.State.Tests;

/// <summary>
/// A game from its start to the end of its process, on a clock of its own. Another one on the same files is the same player on
/// the next day.
/// </summary>
sealed class TestGame : IDisposable, IStateSurroundings
{
    readonly GameLoop _loop;
    readonly FrameFiles _files;

    public TestGame(IFiles? files = null, ICloud? cloud = null, string time = "2026-03-10T12:00:00Z", int seed = 1)
    {
        Clock = new HandClock(DateTimeOffset.Parse(time, System.Globalization.CultureInfo.InvariantCulture));
        _loop = new GameLoop(Clock, new Random(seed), (source, exception) => Log.Add($"{source}: {exception}"));
        _files = new FrameFiles(files ?? new MemoryFiles(), "player/frame", _loop);
        Folder = new DataFolder("player", _files);
        PlayerState.Current = cloud == null ? new PlayerState(Folder, this) : new PlayerState(Folder, this) { Cloud = cloud };
    }

    public HandClock Clock { get; }

    public DataFolder Folder { get; }

    public List<string> Log { get; } = [];

    public int RestartOffers { get; private set; }

    public bool IsTutorialCompleted => Lib("general")["onboarding"]?["is_tutor"]?.Flag ?? false;

    public int CompletedChapters { get; set; }

    public int CompletedHunts { get; set; }

    /// <summary>What a library holds, by its id.</summary>
    public static JsonValue Lib(string id) => LibData.GetLibs().Single(lib => lib.Id == id).GetRawData();

    /// <summary>Lets the player do something in a library whose rules are written elsewhere.</summary>
    public static void Change(string id, string key, string json)
    {
        ((PlainLib)LibData.GetLibs().Single(lib => lib.Id == id))[key] = JsonValue.Parse(json);
    }

    /// <summary>The boot scene, and the time that the cloud takes.</summary>
    public void Boot()
    {
        new GameObject("Cloud").Add<AmazonController>();
        RunFrames(3);
    }

    /// <summary>What a new player does to get an account.</summary>
    public void FinishTutorial(int shield = 0)
    {
        Account.I.LoadAccount(shield);
        RunFrames(3);
        Change("general", "onboarding", """{"is_tutor":true}""");
    }

    /// <summary>As if the general library had counted that many days since the first.</summary>
    public void BeginDay(int day)
    {
        Clock.Turn(day * (double)UTime.kSecInDay);
        Change("general", "ts_daily", $"{1773100000 + day * (long)UTime.kSecInDay}");
    }

    public void RunFrames(int count)
    {
        for (int frame = 0; frame < count; frame++)
        {
            Clock.Turn(1.0 / 60.0);
            _loop.RunFrame();
        }
    }

    public IEnumerable<LibData> MakeFurtherLibs() =>
    [
        PlainLib.Make("general", ("ts_daily", "1773100000"), ("onboarding", """{"is_tutor":false}""")),
        PlainLib.Make("adventure", ("chapters", "0"), ("chest", "[]"), ("current", """{"chapter_ind":0,"mode":0,"bosses_defeated":[]}""")),
    ];

    public string GetText(string row) => row.EndsWith("Desc", StringComparison.Ordinal) ? $"<{row}> {{0}}" : $"<{row}>";

    public string? GetAssetText(string address) => $$"""{"address":"{{address}}"}""";

    public void OnAccountKnown(string id)
    {
    }

    public void OfferRestart() => RestartOffers++;

    public void Dispose()
    {
        _loop.Dispose();
        _files.Dispose();
    }

    /// <summary>Stands for a library whose rules are written elsewhere: it keeps what it is given.</summary>
    sealed class PlainLib(string id) : LibData
    {
        readonly Dictionary<string, Ref<JsonValue?>> _cells = [];

        public override string Id => id;

        public JsonValue this[string key]
        {
            set
            {
                _cells[key].v = value;
                SaveData();
            }
        }

        /// <summary>Nobody else may hold what a library holds.</summary>
        public override JsonValue GetRawData() => JsonValue.Parse(base.GetRawData().ToString());

        public static PlainLib Make(string id, params (string Key, string Json)[] start)
        {
            PlainLib lib = new(id);
            foreach ((string key, string json) in start)
            {
                lib._cells[key] = new Ref<JsonValue?>(JsonValue.Parse(json));
                lib._dataBinder.Add(key, lib._cells[key], JsonValue.Parse(json));
            }
            lib.LoadData();
            return lib;
        }
    }
}
