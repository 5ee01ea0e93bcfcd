/*
 * Checks that progress and account data survive the exchange between the game's libraries and the
 * cloud service. Many tests boot a LibraryGame, finish the tutorial, write library data directly,
 * push a transaction and run a few frames before they read the outcome. Others call
 * CloudService.Handle with hand-written JSON to see raw status codes and replies. The libraries
 * are reached through static instances such as Account.I, so a test that needs several games
 * disposes one before it makes the next. Restarts are simulated by passing the same MemoryFiles to
 * a new game.
 */
using Brimquaver.State.Tests;
using System.Text;

namespace Brimquaver.Cloud.Tests;

/// <summary>Tests the embedded cloud through the game's account and libraries.</summary>
public sealed class CloudTests
{
    [Fact]
    public void ANewAccountReceivesTheCloudGeneratedData()
    {
        using LibraryGame game = new();
        game.Boot();
        // Booting alone leaves the account uninitialized, so the LOADED status below must come
        // from finishing the tutorial.
        Assert.Equal(Account.StatusType.UNINITIALIZED, Account.I.Status);

        // The shield of 3 comes back as the run's armor of 3 below.
        game.FinishTutorial(shield: 3);

        Assert.Equal(Account.StatusType.LOADED, Account.I.Status);
        JsonValue run = LibraryGame.Lib("adventure")["current"]!;
        Assert.Equal(("[0,0,0]", "[[0,0],[0,0],[0]]", 3), (run["bosses_defeated"]!.ToString(), run["curses"]!.ToString(), run["armor"]!.AsInt()));
        JsonValue oracle = LibraryGame.Lib("oracle");
        // Counts and names pair up by position, so a name inserted into the array needs its count
        // at the same place.
        Assert.Equal([4, 3, 6, 3], new[] { "visions", "next_daily_gifts", "paw_shop_items", "eye_shop_items" }.Select(list => oracle[list]!.Items!.Count));
        Assert.Equal((3, 3), (oracle["season"]!.AsInt(), oracle["refresh_ads_left"]!.AsInt()));
        Assert.True(GetGift().IsToken());
        Assert.Empty(game.Log);
    }

    /// <summary>
    /// Brackets the rule from both sides: in HARD, chapter 3 gives no armor and chapter 4 does,
    /// while chapter 5 in NORMAL shows that a late chapter alone is not enough.
    /// </summary>
    [Theory]
    [InlineData(Adventure.ModeType.NORMAL, 5, false)]
    [InlineData(Adventure.ModeType.HARD, 3, false)]
    [InlineData(Adventure.ModeType.HARD, 4, true)]
    [InlineData(Adventure.ModeType.HARD, 5, true)]
    public void OnlyHardRunsThatBeginCursedStartWithArmor(Adventure.ModeType mode, int chapter, bool hasArmor)
    {
        using LibraryGame game = new();
        // With two dollar signs only double braces interpolate, so the single braces stay part of
        // the JSON. The mode is stored as a number, hence the cast.
        JsonValue settings = JsonValue.Parse($$"""{"chapter_ind":{{chapter}},"mode":{{(int)mode}}}""");

        // Zero armor is passed in, so a positive value can only have been added by Make itself.
        Assert.Equal(hasArmor, AdventureRun.Make(settings, armor: 0).GetInt("armor", 0) > 0);
    }

    [Fact]
    public void LootFollowsItsSeedAndLeavesTheGamesGeneratorAlone()
    {
        (string Loot, int NextNumber) untouched = Roll(seed: 1, accounts: 0);
        (string Loot, int NextNumber) rolled = Roll(seed: 1, accounts: 1);

        // Had the service drawn from the game's own generator, the next number after creating one
        // account would differ from the number after creating none.
        Assert.Equal(untouched.NextNumber, rolled.NextNumber);
        Assert.Equal(rolled.Loot, Roll(seed: 1, accounts: 1).Loot);
        Assert.NotEqual(rolled.Loot, Roll(seed: 2, accounts: 1).Loot);

        static (string Loot, int NextNumber) Roll(int seed, int accounts)
        {
            using LibraryGame game = new();
            // The service sees no libraries here, which leaves the seed as the only input that
            // differs between the loot rolls.
            CloudService service = new(game.Folder, static () => [], seed);
            // Select is lazy, so Handle does not run on this line but when Concat enumerates the
            // replies below. With zero accounts it never runs.
            IEnumerable<string> replies = Enumerable.Repeat("""{"version":2,"is_new":true}""", accounts).Select(body => service.Handle(CloudFunction.Account, body).Text);
            // Tuple elements are evaluated from left to right, so the accounts are made before
            // Next draws. In the opposite order the comparison of NextNumber would prove nothing.
            return (string.Concat(replies.Select(static reply => JsonValue.Parse(reply)["data"])), GameLoop.Current.Random.Next());
        }
    }

    [Fact]
    public void ProgressPersistsAndTheGiftChangesEveryDay()
    {
        // Outlives the games in the loop, so each new game finds what the previous day left
        // behind.
        MemoryFiles files = new();
        HashSet<string> gifts = [];
        string? id = null;
        // Adding 10 keeps the day of the month at two digits, from 10 to 21, as the time string
        // needs.
        for (int day = 0; day < 12; day++)
        {
            using LibraryGame game = new(files, time: $"2026-03-{10 + day}T12:00:00Z");
            game.Boot();
            // Only the first day creates the account. On later days Boot alone has to bring it
            // back to LOADED.
            if (day == 0)
            {
                game.FinishTutorial();
            }
            // Set on the first day and then kept, so the check below fails if a later boot makes a
            // different account.
            id ??= Account.I.accId.v;
            LibCurrency.I.Souls += 100;
            gifts.Add(GetGift().Raw().ToString());

            // The balance must grow by exactly 100 a day, from 100 on day 0 to 1200 on day 11, so
            // a lost or doubled save shows up on the day it happens.
            Assert.Equal((Account.StatusType.LOADED, id, 100 * (day + 1)), (Account.I.Status, Account.I.accId.v, LibCurrency.I.Souls));
            Assert.Empty(game.Log);
        }
        // The set drops duplicates, so 12 entries mean that no gift repeats on any of the days,
        // not just on neighbouring ones.
        Assert.Equal(12, gifts.Count);
    }

    /// <summary>
    /// Each case deletes one file. "currency" and "cloud" run both with and without a transaction
    /// still waiting in the queue.
    /// </summary>
    [Theory]
    [InlineData("general", false)]
    [InlineData("hunting", true)]
    [InlineData("alchemy", false)]
    [InlineData("shop", false)]
    [InlineData("currency", false)]
    [InlineData("currency", true)]
    [InlineData("collection", false)]
    [InlineData("adventure", true)]
    [InlineData("oracle", true)]
    [InlineData("cloud", false)]
    [InlineData("cloud", true)]
    [InlineData("acc_meta", false)]
    public void LostFilesLoseNoProgress(string lost, bool hasQueuedTransaction)
    {
        MemoryFiles files = new();
        using (LibraryGame game = new(files))
        {
            game.Boot();
            game.FinishTutorial();
            // The second game expects 1500, so the 1000 souls gained after this assignment must
            // survive as well.
            LibCurrency.I.Souls = 500;
            // These 30 tokens are read back as 2 stars in the second game.
            LibHero.I.GetData("ash")!.AddTokens(30);
            LibraryGame.Change("adventure", "chapters", "4");
            LibraryGame.Change("alchemy", "perma_boosts", "[7,0,0,0,0,0]");
            LibHunting.I.GetData(LibHunting.Type.BOSS).Complete();
            LibShop.I.ClaimDailyGift();
            // The progress has to be in the cloud as well as in the library files before one of
            // them is deleted, because either side may be the one that must restore the other. The
            // frames give the exchange time to finish.
            new Transaction(Transaction.ID.ADVENTURE_END).PushNow();
            game.RunFrames(3);
            if (hasQueuedTransaction)
            {
                // Save queues the transaction without pushing it, so the second game boots with it
                // still unsent.
                new Transaction(Transaction.ID.ORACLE_END_SEASON).Save();
            }
            // "cloud" stands for the account's file on the service's side. Its name contains the
            // account id, so it is built while this game is still alive.
            game.Folder.Delete(lost == "cloud" ? $"cloud/{Account.I.accId.v}.json" : lost);
        }
        using (LibraryGame game = new(files))
        {
            game.Boot();
            Assert.Equal(Account.StatusType.LOADED, Account.I.Status);
            Assert.True(LibGeneral.I.onboarding.isTutorialCompleted.v);
            Assert.Equal((1500, 2, 4), (LibCurrency.I.Souls, LibHero.I.GetData("ash")!.stars, LibAdventure.I.completedNormalChapters.v));
            Assert.Equal((7, 1, true), (LibAlchemy.I.GetBoostLevel(LibAlchemy.PermaBoostID.BASE_HP), LibHunting.I.CompletedParts, LibShop.I.freeDailyGift.isClaimed.v));
            Assert.Equal(4, LibraryGame.Lib("oracle")["visions"]!.Items!.Count);
            Assert.Empty(game.Log);
        }
    }

    /// <summary>
    /// Chapter 99 checks an index far beyond the others: it still begins a run, with six worlds
    /// like chapter 5. Mode 2 begins without any worlds.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "[0,0,0]")]
    [InlineData(5, 1, "[0,0,0,0,0,0]")]
    [InlineData(99, 0, "[0,0,0,0,0,0]")]
    [InlineData(3, 2, "[]")]
    public void AdventuresBeginInTheChosenChapter(int chapter, int mode, string worlds)
    {
        using LibraryGame game = new();
        game.Boot();
        game.FinishTutorial();
        // The list of bosses starts empty, so the zeros expected below can only come from the
        // begin transaction.
        LibraryGame.Change("adventure", "current", $$"""{"chapter_ind":{{chapter}},"mode":{{mode}},"bosses_defeated":[]}""");

        new Transaction(Transaction.ID.ADVENTURE_BEGIN).PushNow();
        game.RunFrames(2);
        Assert.Equal(worlds, GetWorlds());

        // After a lost reply, the transaction is sent again in the middle of the run. It must not reset the run.
        LibraryGame.Change("adventure", "current", """{"chapter_ind":0,"mode":0,"bosses_defeated":[2,1,0]}""");
        new Transaction(Transaction.ID.ADVENTURE_BEGIN).PushNow();
        game.RunFrames(2);
        Assert.Equal("[2,1,0]", GetWorlds());

        // The run is paid out, but the game closes before the run is cleared.
        Adventure.I.FinishAdventure();
        // Loading the account again plays the part of the next start, and must leave the paid-out
        // run cleared.
        Account.I.LoadAccount(tutorialShield: 0);
        game.RunFrames(2);
        Assert.Equal("[]", GetWorlds());

        static string GetWorlds() => LibraryGame.Lib("adventure")["current"]!["bosses_defeated"]!.ToString();
    }

    [Fact]
    public void ARunStartsAlthoughTheReplyToATurboRunComesLate()
    {
        using HeadlessGame game = new(new HeadlessOptions { Cloud = new SlowCloud() });
        game.WaitForBoot();
        Adventure.I.SetMode(Adventure.ModeType.TURBO);
        Assert.True(Adventure.I.TryPlayTurbo(out _));
        // Half a second is shorter than SlowCloud's delay, so the reply to the turbo run is still
        // outstanding when the normal run begins.
        game.Play(0.5);

        Adventure.I.SetMode(Adventure.ModeType.NORMAL);
        Assert.True(Adventure.I.TryBegin());
        MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        game.WaitForScene(SceneSwitch.kSceneLevel);
        game.Restart();

        // After the restart the player must be back in the level with the run active, which fails
        // if the late turbo reply has replaced or ended it.
        Assert.Equal((SceneSwitch.kSceneLevel, true), (game.SceneName, Adventure.I.IsActive()));
    }

    /// <summary>86 seconds are left for the last survival level, and 100 in the last two hard chapters.</summary>
    [Theory]
    [InlineData(0, 0, 95)]
    [InlineData(5, 0, 119)]
    [InlineData(3, 1, 140)]
    [InlineData(4, 1, 154)]
    public void ARunStartsWithEnoughTimeForItsLastSurvivalLevel(int chapter, int mode, int seconds)
    {
        using LibraryGame game = new();
        game.Boot();
        game.FinishTutorial();
        // Only the chapter and mode are chosen here; the transaction pushed next has to set up the
        // rest of the run, from which the time is read.
        LibraryGame.Change("adventure", "current", $$"""{"chapter_ind":{{chapter}},"mode":{{mode}},"bosses_defeated":[]}""");

        new Transaction(Transaction.ID.ADVENTURE_BEGIN).PushNow();
        game.RunFrames(2);

        Assert.Equal(seconds, Adventure.I.TimePerPortal);
    }

    /// <summary>
    /// A main hero that the game does not know falls back to the starting hero.
    /// </summary>
    [Theory]
    [InlineData("lexie", "lexie")]
    [InlineData("unknown", LibHero.StartingHero)]
    public void TheNextRareChestHoldsTokensOfTheMainHero(string mainHero, string expected)
    {
        using LibraryGame game = new();
        game.Boot();
        game.FinishTutorial();
        LibGeneral.I.squadSelection.hunterMain.v = mainHero;

        // The callback stores the chest only once the reply arrives, so the rewards can't be read
        // before the frames below have run.
        new Transaction(Transaction.ID.IN_ADVENTURE_FINISH_PORTAL).PushNow(static result => LibAdventure.I.LoadRareChestRawData(result["chest"]));
        game.RunFrames(2);

        // Single fails unless exactly one reward matches the hero, then returns it, so the tokens
        // must come as one stack of 2.
        Assert.Equal(2, Assert.Single(LibAdventure.I.GetChestRewards(), reward => reward.id.v == expected).count);
    }

    /// <summary>
    /// Malformed and outdated requests get 400, failed credentials 403. An id shaped like a path is
    /// answered like any unknown id, and a missing secret like a wrong one.
    /// </summary>
    [Theory]
    [InlineData("", 400, "\"ERROR_BAD_REQUEST\"")]
    [InlineData("""{"version":1}""", 400, "\"REQ_OUTDATED\"")]
    [InlineData("""{"version":2}""", 403, "\"ERROR_NOT_FOUND\"")]
    [InlineData("""{"version":2,"id":"../../settings","secret":"s"}""", 403, "\"ERROR_NOT_FOUND\"")]
    [InlineData("""{"version":2,"id":"KNOWN","secret":"another"}""", 403, "\"ERROR_WRONG_SECRET\"")]
    [InlineData("""{"version":2,"id":"KNOWN"}""", 403, "\"ERROR_WRONG_SECRET\"")]
    [InlineData("""{"version":2,"id":"KNOWN","secret":"s"}""", 200, "{}")]
    public void OnlyRequestsWithValidCredentialsSucceed(string request, int status, string reply)
    {
        using LibraryGame game = new();
        game.FinishTutorial();
        CloudService service = new(game.Folder, () => LibData.GetLibs().Select(lib => new LibraryView(lib.Id, lib.GetRawData(), IsLost: false)));
        (_, string missing) = service.Handle(CloudFunction.Account, """{"version":2,"id":"KNOWN","secret":"s"}""");
        // The request above registers KNOWN and returns the library copies that the game should
        // take over. Loading them brings both sides into step, so the last case can expect an
        // empty object.
        foreach ((string id, JsonValue copy) in JsonValue.Parse(missing).Fields)
        {
            LibData.GetLibs().Single(lib => lib.Id == id).LoadServerData(copy);
        }

        Assert.Equal((status, reply), service.Handle(CloudFunction.Account, request));
    }

    [Fact]
    public void TheSecretIsNeitherLoggedNorReadable()
    {
        MemoryFiles files = new();
        using LibraryGame game = new(files);
        game.Boot();
        game.FinishTutorial();
        // Read now, because the field is overwritten below and the checks need the real value.
        string secret = Account.I.accSecret.v!;

        AmazonController.I!.ReportBug(JsonValue.Parse("""{"function":"f","exception":["e"],"caller":"c"}"""));
        // The later checks expect the first report in the bug file and not this second one.
        AmazonController.I.ReportBug(JsonValue.Parse("""{"function":"second"}"""));
        // A secret that the cloud refuses must not leave the account stuck: after the reload the
        // status has to be LOADED again.
        Account.I.accSecret.v = "wrong";
        Account.I.LoadAccount(tutorialShield: 0);
        game.RunFrames(3);

        Assert.Equal((64, Account.StatusType.LOADED), (secret.Length, Account.I.Status));
        Assert.DoesNotContain(game.Log, line => line.Contains(secret) || line.Contains("wrong"));
        // The id is read after the reload, so the path belongs to the account that is loaded now.
        foreach (string name in new[] { "acc_meta", $"cloud/{Account.I.accId.v}.json", "cloud/bugs.json" })
        {
            Assert.DoesNotContain(secret, Encoding.UTF8.GetString(game.Folder.Read(name)!));
        }
        string bugs = new FileSaver("cloud/bugs.json", game.Folder).Raw(isFileEncrypted: false)!;
        // The report is stored as a JSON string inside JSON, so its quotes appear in the raw text
        // with a backslash before them.
        Assert.Contains("\\\"function\\\":\\\"f\\\"", bugs);
        Assert.DoesNotContain("second", bugs);
        Assert.DoesNotContain(secret, bugs);
    }

    /// <summary>A server whose replies take a second.</summary>
    sealed class SlowCloud : ICloud
    {
        /// <summary>
        /// The libraries are passed as a function because this object is created before the game. A
        /// list taken here would be too early.
        /// </summary>
        readonly CloudService _service = new(
            new DataFolder("server", new MemoryFiles()), static () => LibData.GetLibs().Select(static lib => new LibraryView(lib.Id, lib.GetRawData(), lib.IsLost)), seed: 1);

        public async Task<CloudReply> PostAsync(string function, string body)
        {
            (int status, string text) = _service.Handle(function, body);
            // The request was already handled above and only its reply waits, so the server's
            // state is ahead of the game's during the delay. Each Yield is meant to last one
            // frame, which relies on the game loop resuming the task.
            for (int frame = 0; frame < HeadlessGame.FramesPerSecond; frame++)
            {
                await Task.Yield();
            }
            return new CloudReply(status < 400, text);
        }
    }

    /// <summary>
    /// Loads the shop's raw JSON into a fresh counter, so a test can inspect today's gift without
    /// claiming it.
    /// </summary>
    static LibCurrency.Counter GetGift()
    {
        LibCurrency.Counter gift = new();
        gift.Load(LibraryGame.Lib("shop")["free_daily_gift"]!["counter"]);
        return gift;
    }
}
