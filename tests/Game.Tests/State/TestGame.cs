namespace Brimquaver.State.Tests;

/// <summary>A game without scenes, for tests of the libraries and the account. Errors are collected in <see cref="Log"/>.</summary>
sealed class TestGame : HeadlessGame
{
    public TestGame(IFiles? files = null, ICloud? cloud = null, string time = "2026-03-10T12:00:00Z", int seed = 1)
        : this([], new HeadlessOptions { Files = files, Cloud = cloud, Date = DateTimeOffset.Parse(time, CultureInfo.InvariantCulture), Seed = seed })
    {
    }

    TestGame(List<string> log, HeadlessOptions options)
        : base(options with { Boots = false, IsNewPlayer = true, Log = (source, exception) => log.Add($"{source}: {exception}") })
    {
        Log = log;
        Account.I.onRestartNeeded += () => RestartOffers++;
    }

    public DataFolder Folder => PlayerState.Current.Folder;

    public List<string> Log { get; }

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

    public void RunFrames(int count)
    {
        for (int frame = 0; frame < count; frame++)
        {
            PlayFrame();
            Host.Files.WaitForDisk();
        }
    }
}
