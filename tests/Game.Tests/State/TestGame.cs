namespace Brimquaver.State.Tests;

/// <summary>
/// A game from its start to the end of its process, on a clock of its own. Another one on the same files is the same player on
/// the next day.
/// </summary>
sealed class TestGame : IDisposable
{
    readonly GameLoop _loop;
    readonly JournaledFiles _files;

    public TestGame(IFiles? files = null, ICloud? cloud = null, string time = "2026-03-10T12:00:00Z", int seed = 1)
    {
        Clock = new ManualClock(DateTimeOffset.Parse(time, System.Globalization.CultureInfo.InvariantCulture));
        _loop = new GameLoop(Clock, new Random(seed), (source, exception) => Log.Add($"{source}: {exception}"));
        _files = new JournaledFiles(files ?? new MemoryFiles(), "player/frame", _loop);
        Folder = DataFolder.Current = new DataFolder("player", _files);
        PlayerState.Current = cloud == null ? new PlayerState(Folder) : new PlayerState(Folder) { Cloud = cloud };
        Account.I.onRestartNeeded += () => RestartOffers++;
        GameProcess.Current = new GameProcess(BuiltContent.Store, new SoundMixer());
        G.lang = Lang.Load((int)Lang.SystemLanguage.English);
    }

    public ManualClock Clock { get; }

    public DataFolder Folder { get; }

    public List<string> Log { get; } = [];

    public int RestartOffers { get; private set; }

    /// <summary>What a library holds, by its id.</summary>
    public static JsonValue Lib(string id) => LibData.GetLibs().Single(lib => lib.Id == id).GetRawData();

    /// <summary>Takes a shortcut to what the player has done in a library.</summary>
    public static void Change(string id, string key, string json)
    {
        LibData changed = LibData.GetLibs().Single(lib => lib.Id == id);
        JsonValue copy = changed.GetRawData();
        copy[key] = JsonValue.Parse(json);
        changed.LoadServerData(copy);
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
        LibGeneral.I.SetTutorialCompleted();
    }

    public void PassDays(int days) => Clock.Turn(days * (double)UTime.kSecInDay);

    public void RunFrames(int count)
    {
        for (int frame = 0; frame < count; frame++)
        {
            Clock.Turn(1.0 / 60.0);
            _loop.RunFrame();
            _files.WaitForDisk();
        }
    }

    public void Dispose()
    {
        _loop.Dispose();
        _files.Dispose();
        // The next game on this thread reads which levels there are.
        G.levels.Clear();
        G.tutorialLevel = null;
        GameProcess.Current.Dispose();
    }
}
