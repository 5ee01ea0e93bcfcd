namespace Brimquaver.State.Tests;

/// <summary>A game without scenes, for tests of the libraries and the account. Errors are collected in <see cref="Log"/>.</summary>
sealed class LibraryGame : HeadlessGame
{
    public LibraryGame(IFiles? files = null, ICloud? cloud = null, string time = "2026-03-10T12:00:00Z", int seed = 1)
        : this([], new HeadlessOptions { Files = files, Cloud = cloud, Date = DateTimeOffset.Parse(time, CultureInfo.InvariantCulture), Seed = seed })
    {
    }

    LibraryGame(List<string> log, HeadlessOptions options)
        : base(options with { Boots = false, IsNewPlayer = true, Log = (source, exception) => log.Add($"{source}: {exception}") })
    {
        Log = log;
        Account.I.onRestartNeeded += () => RestartOffers++;
    }

    public DataFolder Folder => PlayerState.Current.Folder;

    public List<string> Log { get; }

    public int RestartOffers { get; private set; }

    /// <summary>Returns the serialized data of a library.</summary>
    public static JsonValue Lib(string id) => LibData.GetLibs().Single(lib => lib.Id == id).GetRawData();

    /// <summary>Overwrites one top-level field of a library with the given JSON.</summary>
    public static void Change(string id, string key, string json)
    {
        LibData changed = LibData.GetLibs().Single(lib => lib.Id == id);
        JsonValue copy = changed.GetRawData();
        copy[key] = JsonValue.Parse(json);
        changed.LoadServerData(copy);
    }

    /// <summary>Starts the cloud client, as the boot scene does, and waits for its first replies.</summary>
    public void Boot()
    {
        new GameObject("Cloud").Add<AmazonController>();
        RunFrames(3);
    }

    /// <summary>Creates the account and marks the tutorial as completed.</summary>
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
