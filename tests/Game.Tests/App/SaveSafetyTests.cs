/*
 * Starts the game on an in-memory disk that holds a prepared save, then blocks, fills or damages
 * that disk and checks what the player keeps. MakeProgress plays the save once, and the tests
 * share it through _save, with a new disk for each test. Progress turns the running game's
 * libraries into text that can be compared with the prepared one. Faults in existing files are set
 * up before Create, because the game reads its files while it boots. BootPastNotice and
 * PlayWithDisk then carry the game past a damage notice or in step with its disk work.
 */
using System.Text;
using static Brimquaver.App.K.Files;

namespace Brimquaver.App.Tests;

/// <summary>Tests that disk errors and damaged saves either lose no progress or are reported, and never block the game from starting.</summary>
public sealed class SaveSafetyTests
{
    /// <summary>
    /// Built on first use and shared by the tests, because playing up a save takes a whole game
    /// run. Nothing may change its byte arrays.
    /// </summary>
    static readonly Lazy<(Dictionary<string, byte[]> Files, string Progress)> _save = new(MakeProgress);

    /// <summary>
    /// The disk copies the dictionary but not the arrays in it. A test may replace a file's array
    /// here, but must not write into one.
    /// </summary>
    readonly UnreliableDisk _disk = new(_save.Value.Files);

    /// <summary>
    /// Reads the static libraries, so it describes whichever game was started last.
    /// </summary>
    static string Progress => string.Join('\n', LibData.GetLibs().Select(static lib => lib.GetRawData()));

    [Theory]
    [InlineData(CURRENCY, 1, false)]
    [InlineData(CURRENCY, 4, true)]
    [InlineData(ACC_META, 4, true)]
    public void ABlockedFileHoldsTheStartUntilItOpens(string name, double seconds, bool isReported)
    {
        // Blocked before the game starts, so the first read fails. After one second the game waits
        // silently, and after four it tells the player. Once unblocked, it must load the old
        // progress and not begin a new one.
        _disk.BlockedPath = PathOf(name);
        using HeadlessGame game = Create();
        game.Play(seconds);
        Assert.Equal(isReported, game.Texts.Contains(G.lang.saveFileBlocked));
        _disk.BlockedPath = null;
        game.WaitForBoot();
        Assert.Equal((SceneSwitch.kSceneMenu, _save.Value.Progress), (game.SceneName, Progress));
    }

    [Theory]
    [InlineData(SETTINGS)]
    [InlineData("unfinished")]
    public void TheGameRunsWithoutAnOptionalFile(string name)
    {
        // Stays blocked for the whole test. The game must boot, reach a fight and keep a changed
        // setting in memory without this file.
        _disk.BlockedPath = PathOf(name);
        using HeadlessGame game = Create();
        game.WaitForBoot();
        Settings.I.isMusicOn.Set(false);
        Assert.True(Adventure.I.TryBegin());
        MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        game.Play(2);
        game.ReadStory();
        FightingBot bot = new(game);
        bot.PlayUntil(static () => HeadlessGame.FindAll<NPC>().Count > 0, seconds: 30);
        Assert.False(Settings.I.isMusicOn.Get());
    }

    [Fact]
    public void AFullDiskIsShownAndTheSaveIsRetried()
    {
        _disk.IsFull = true;
        // The constructor itself fails, and its message is already in the language that was asked
        // for.
        Assert.StartsWith("Le jeu ne peut pas", Assert.Throws<IOException>(() => new HeadlessGame("fr", _disk)).Message);

        _disk.IsFull = false;
        using HeadlessGame game = Create();
        game.WaitForBoot();
        // Writes out what the boot left pending, so that the change to the souls is what meets the
        // full disk.
        game.Host.Files.TryFlush();
        _disk.IsFull = true;
        LibCurrency.I.Souls = 1;
        PlayWithDisk(game, seconds: 0.1);
        Assert.Contains(G.lang.saveFailed, game.Texts);
        _disk.IsFull = false;
        // Leaves time for the game to retry by itself. The message must go, and the value must
        // survive the restart.
        PlayWithDisk(game, seconds: 2.5);
        Assert.DoesNotContain(G.lang.saveFailed, game.Texts);
        game.Restart();
        Assert.Equal(1, LibCurrency.I.Souls);
    }

    [Fact]
    public void AProgramThatReadsASaveOnlyDelaysIt()
    {
        using HeadlessGame game = Create();
        game.WaitForBoot();
        _disk.PathInUse = PathOf(CURRENCY);
        LibCurrency.I.Souls = 1;
        // The refusal is reported only after about two seconds: not yet at 1.8, but by 2.2. A
        // short conflict thus stays unseen by the player.
        PlayWithDisk(game, seconds: 1.8);
        Assert.DoesNotContain(G.lang.saveRefused, game.Texts);
        PlayWithDisk(game, seconds: 0.4);
        Assert.Contains(G.lang.saveRefused, game.Texts);
        _disk.PathInUse = null;
        PlayWithDisk(game, seconds: 0.4);
        Assert.DoesNotContain(G.lang.saveRefused, game.Texts);

        (_disk.PathInUse, _disk.RefusalsLeft) = (PathOf(CURRENCY), 2);
        LibCurrency.I.Souls = 2;
        game.Restart();
        // The disk counts down at each attempt: 2 and 1 refuse, and 0 lets the third through and
        // leaves -1. So the restart waited for the save, and replaced the file just once.
        Assert.Equal((2, -1), (LibCurrency.I.Souls, _disk.RefusalsLeft));
    }

    /// <summary>The journal names the cloud's files with the system's separator, and the game with a slash. They differ on Windows.</summary>
    [Fact]
    public void AProgramThatReadsASaveAfterACrashOnlyDelaysIt()
    {
        UnreliableDisk crashed;
        using (HeadlessGame game = Create())
        {
            game.WaitForBoot();
            _disk.PathInUse = PathOf(CURRENCY);
            Buy(game);
            // Copies the files while the save is still refused, as a crash at this moment would
            // leave them. The first game may then finish normally on its own disk.
            crashed = new UnreliableDisk(_disk.Files) { PathInUse = PathOf(CURRENCY) };
            _disk.PathInUse = null;
        }
        // The journal must exist at the crash, or the second half would test nothing.
        Assert.True(crashed.Exists(PathOf("unfinished")));
        using HeadlessGame next = Create(crashed);
        next.WaitForBoot();
        // Buys again while the file is still in use, so the journal has to hold old and new
        // changes. It may disappear only after the file could be replaced.
        Buy(next);
        crashed.PathInUse = null;
        PlayWithDisk(next, seconds: 0.5);
        Assert.False(crashed.Exists(PathOf("unfinished")));

        static void Buy(HeadlessGame game)
        {
            LibCurrency.I.Souls = 7000;
            Assert.True(LibCollection.I.TryPurchaseLevel(LibHero.I.GetData("daded")!.meta));
            bool isBackedUp = false;
            Account.I.FlushTransactions(() => isBackedUp = true);
            // The backup finishes on its own time, so the loop gives other threads a millisecond
            // and then plays a frame, at most 1000 times.
            for (int tries = 0; tries < 1000 && !isBackedUp; tries++)
            {
                Thread.Sleep(1);
                game.PlayFrame();
            }
            PlayWithDisk(game, seconds: 0.5);
        }
    }

    /// <summary>Set BRIMQUAVER_FLIPS for a longer run.</summary>
    [Fact]
    public void AFlippedBitLosesNothingOrIsReported()
    {
        int flips = int.Parse(Environment.GetEnvironmentVariable("BRIMQUAVER_FLIPS") ?? "100", CultureInfo.InvariantCulture);
        // The fixed seed and the sorted paths make a failing flip number repeatable.
        Random random = new(1);
        string[] paths = [.. _disk.Files.Keys.Order()];
        for (int flip = 0; flip < flips; flip++)
        {
            UnreliableDisk disk = new(_save.Value.Files);
            string path = paths[flip % paths.Length];
            // Copies the array before changing it. Otherwise the damage would reach the shared
            // save and add up from flip to flip.
            byte[] content = disk.Files[path] = [.. disk.Files[path]];
            // Flips one of the eight bits of one random byte.
            content[random.Next(content.Length)] ^= (byte)(1 << random.Next(8));
            using HeadlessGame game = Create(disk);
            bool isReported = BootPastNotice(game);
            Assert.True(game.SceneName == SceneSwitch.kSceneMenu, $"Flip {flip} in {path} locks the player out.");
            // The progress must be intact whether or not a notice appeared. The notice is only
            // named in the failure message.
            Assert.True(Progress == _save.Value.Progress, $"Flip {flip} in {path} loses progress (reported: {isReported}).");
        }
    }

    [Theory]
    [InlineData(CURRENCY)]
    [InlineData(GENERAL)]
    public void ALibraryIsRestoredWhenTheAccountFileIsDamagedToo(string name)
    {
        // Damages the library together with the account file, so neither can serve to restore the
        // other.
        _disk.Files[PathOf(name)] = _disk.Files[PathOf(ACC_META)] = [1, 2, 3];
        using HeadlessGame game = Create();
        Assert.True(BootPastNotice(game));
        Assert.Equal(_save.Value.Progress, Progress);
    }

    [Theory]
    [InlineData(CURRENCY)]
    [InlineData(COLLECTION)]
    public void ADamagedLibraryReturnsWithTheLastPurchases(string name)
    {
        string progress;
        using (HeadlessGame game = Create())
        {
            game.WaitForBoot();
            Assert.True(LibCollection.I.TryPurchaseLevel(LibHero.I.GetData("daded")!.meta));
            // Taken after the purchase, so restoring the older prepared state would not be enough.
            progress = Progress;
        }
        _disk.Files[PathOf(name)] = [1, 2, 3];
        using HeadlessGame next = Create();
        Assert.True(BootPastNotice(next));
        Assert.Equal(progress, Progress);
    }

    [Fact]
    public void ASettingChangedWhileTheFileIsLockedIsSaved()
    {
        // Writes a settings file with the sound effects off, then locks it. The music is switched
        // off while the game can't read that file, so after the restart both values must hold: the
        // new one is merged in and doesn't replace the old file.
        FileOf(SETTINGS).Save(JsonValue.Parse("""{"sounds.is_sfx [0]":false}"""), encrypt: true);
        _disk.BlockedPath = PathOf(SETTINGS);
        using HeadlessGame game = Create();
        game.WaitForBoot();
        Settings.I.isMusicOn.Set(false);
        _disk.BlockedPath = null;
        game.Restart();
        Assert.Equal((false, false), (Settings.I.isMusicOn.Get(), Settings.I.isSFXOn.Get()));
    }

    [Theory]
    [InlineData("secret", "\"wrong\"", "[]")]
    [InlineData("secret", "\"wrong\"", "[30]")]
    [InlineData("id", "\"../x\"", "[]")]
    [InlineData("id", "\"UNKNOWN\"", "[30]")]
    public void ARefusedIdentityGetsANewAccount(string key, string value, string transactions)
    {
        // Spoils one part of the saved identity, with and without an entry in the transactions.
        // The account must still load, and the player's progress must stay as it was.
        Change(ACC_META, key, value);
        Change(ACC_META, "transactions", transactions);
        using HeadlessGame game = Create();
        game.WaitForBoot();
        Assert.Equal((Account.StatusType.LOADED, _save.Value.Progress), (Account.I.Status, Progress));
    }

    [Fact]
    public void ALibraryThatIsBackAtItsDefaultsIsNotRestored()
    {
        using HeadlessGame game = Create();
        game.WaitForBoot();
        // Default values are a legitimate state here, and must not be taken for a lost file and
        // replaced from a backup.
        LibHunting.I.ResetToNewPlayer();
        game.Restart();
        Assert.True(LibHunting.I.HasNoProgress());
    }

    [Theory]
    [InlineData(ADVENTURE, "current/chapter_ind", "9")]
    [InlineData(ADVENTURE, "current", """{"time":100,"bosses_defeated":[0,0,0],"curses":[[0,0],[0,0],[0]],"tokens":[{"lib":0,"id":"x"}]}""")]
    [InlineData(ADVENTURE, "chapters", "-4")]
    [InlineData(GENERAL, "squad/hunter_main", "\"x\"")]
    [InlineData(COLLECTION, "heroes/daded/skin", "99")]
    [InlineData(ORACLE, "daily_gifts_ts", "9000000000000000000")]
    public void ValuesOutOfRangeFallBack(string name, string key, string value)
    {
        Change(name, key, value);
        using HeadlessGame game = new(files: _disk);
        game.WaitForBoot();
        // Depending on the changed value, the boot ends in the menu or directly in a level. Only
        // the menu needs a new adventure to be started.
        if (game.SceneName == SceneSwitch.kSceneMenu)
        {
            Assert.True(Adventure.I.TryBegin());
            MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        }
        new FightingBot(game).PlayUntil(static () => LevelController.I?.hero != null, seconds: 30);
    }

    /// <summary>
    /// Covers paths that leave the folder, an empty name, a null, content that isn't base64, and
    /// JSON that breaks off.
    /// </summary>
    [Theory]
    [InlineData("""{"../outside":"AA==","currency":null}""")]
    [InlineData("""{"/outside":"AA=="}""")]
    [InlineData("""{"":"AA=="}""")]
    [InlineData("""{"currency":"not base64"}""")]
    [InlineData("[")]
    public void ABadJournalIsDropped(string journal)
    {
        _disk.Files[PathOf("unfinished")] = Encoding.UTF8.GetBytes(journal);
        using (HeadlessGame game = Create())
        {
            game.WaitForBoot();
            Assert.Equal(_save.Value.Progress, Progress);
        }
        // Checked after the game has closed: the journal is gone, and none of its paths was
        // written.
        Assert.DoesNotContain(_disk.Files.Keys, static path => path.Contains("outside") || path.Contains("unfinished"));
    }

    [Fact]
    public void APaidRunIsNeitherResumedNorPaidAgain()
    {
        using HeadlessGame game = HeadlessGame.InChapter(0);
        Adventure.I.FinishPortal(400, 6, 2, 1);
        Adventure.I.FinishAdventure();
        int souls = LibCurrency.I.Souls;
        // Loads adventure data after the payment. This must not bring the run back, so TryResume
        // refuses and the souls stay at the paid amount.
        LibAdventure.I.LoadServerData(JsonValue.Parse("""{"chapters":0}"""));
        Assert.False(Adventure.I.TryResume());
        Assert.Equal((false, souls), (Adventure.I.IsActive(), LibCurrency.I.Souls));
    }

    [Fact]
    public void ASecondCopyOfTheGameIsRefused()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        HeadlessOptions options = new() { Files = new DiskFiles(), DataFolder = folder };
        // Holds the lock as a first running copy would. This test uses the real disk and a
        // temporary folder.
        using (options.Files.Lock(Path.Join(folder, "lock")))
        {
            Assert.Contains("already running", Assert.Throws<IOException>(() => new HeadlessGame(options)).Message);
        }
        // Starts with the same options once the lock is free, which shows that the lock alone
        // caused the refusal.
        new HeadlessGame(options).Dispose();
        Directory.Delete(folder, recursive: true);
    }

    static (Dictionary<string, byte[]>, string) MakeProgress()
    {
        UnreliableDisk disk = new([]);
        using HeadlessGame game = Create(disk);
        game.WaitForBoot();
        LibCurrency.I.Souls = 7000;
        LibHero.I.GetData("lexie")!.AddTokens(40);
        LibGeneral.I.onboarding.isMenuHeroTutorialCompleted.v = true;
        LibGeneral.I.SetSelectedHero("lexie");
        LibHunting.I.GetData(LibHunting.Type.BOSS).levelIndex.v = 2;
        LibHunting.I.SaveData();
        game.Restart();
        // Pending writes must reach the disk before its files are copied. The progress text is
        // read while this game is still running.
        game.Host.Files.TryFlush();
        return (new(disk.Files), Progress);
    }

    static string PathOf(string name) => Path.Join("player", name);

    /// <summary>The log is ignored, because damage is expected to be logged.</summary>
    static HeadlessGame Create(IFiles disk) => new(new HeadlessOptions
    {
        Files = disk,
        Date = new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero),
        IsNewPlayer = disk.Exists(PathOf(ACC_META)),
        Log = static (_, _) => { },
    });

    /// <summary>Returns true if the boot reported lost progress.</summary>
    static bool BootPastNotice(HeadlessGame game)
    {
        // Waits for whichever comes first, the menu or the damage notice. A notice holds the boot
        // until OK is clicked.
        game.WaitUntil(() => game.SceneName == SceneSwitch.kSceneMenu || game.Texts.Contains(G.lang.saveFileDamaged), seconds: 10);
        if (game.SceneName == SceneSwitch.kSceneMenu)
        {
            return false;
        }
        game.Click("OK");
        return true;
    }

    /// <summary>
    /// Waits for the disk after each frame, so that saves and retries keep pace with game time and
    /// the limits in the tests don't depend on the machine's speed.
    /// </summary>
    static void PlayWithDisk(HeadlessGame game, double seconds)
    {
        for (double time = 0; time < seconds; time += 1.0 / HeadlessGame.FramesPerSecond)
        {
            game.PlayFrame();
            game.Host.Files.WaitForDisk();
        }
    }

    HeadlessGame Create() => Create(_disk);

    /// <summary>
    /// Reaches a save file on the test's disk without a running game.
    /// </summary>
    FileSaver FileOf(string name) => new(name, new DataFolder("player", _disk));

    /// <param name="keys">The path to the value, with slashes between the keys.</param>
    void Change(string name, string keys, string value)
    {
        JsonValue document = FileOf(name).Load(isFileEncrypted: true)!;
        string[] path = keys.Split('/');
        // Walks down all keys but the last and sets the value there: "heroes/daded/skin" goes
        // through "heroes" and "daded" and sets "skin". A single key is set on the document
        // itself. The parents must already exist.
        path.SkipLast(1).Aggregate(document, static (node, key) => node[key]!)[path[^1]] = JsonValue.Parse(value);
        FileOf(name).Save(document, encrypt: true);
    }
}
