namespace Brimquaver.State.Tests;

/// <summary>
/// Plays for months, as chance will have it: adventures won, lost and left, hunts, purchases, claims, nights and restarts, over a
/// network that fails now and then. It keeps its own account of what everything has brought and cost.
/// </summary>
sealed partial class RandomPlayer : IDisposable
{
    readonly MemoryFiles _files = new();
    readonly Random _random;
    readonly double _trouble;

    /// <summary>What the player does in the middle of an adventure, and in the menu. Answers whether it was possible.</summary>
    readonly Dictionary<string, Func<bool>> _onTheWay;
    readonly Dictionary<string, Func<bool>> _atHome;

    /// <summary>What the player has done so far.</summary>
    readonly HashSet<string> _diary = [];
    TestGame _game = null!;
    Wealth _wealth = null!;

    /// <param name="trouble">How often the network fails.</param>
    public RandomPlayer(int seed, double trouble)
    {
        _random = new Random(seed);
        _trouble = trouble;
        _onTheWay = new()
        {
            ["plays a level"] = PlayLevel,
            ["gives up"] = GiveUp,
            ["comes back to an adventure"] = Restart,
        };
        _atHome = new()
        {
            ["begins an adventure"] = BeginAdventure,
            ["claims a chapter's reward"] = ClaimChapter,
            ["hunts"] = Hunt,
            ["buys lives"] = BuyLives,
            ["claims trophies"] = ClaimTrophies,
            ["claims a vision"] = ClaimVision,
            ["takes the oracle's gift"] = TakeOracleGift,
            ["buys from the oracle"] = BuyFromOracle,
            ["renews a shop"] = RenewShop,
            ["ends a season"] = EndSeason,
            ["takes the shop's gift"] = TakeShopGift,
            ["buys a skin"] = BuySkin,
            ["raises a boost"] = RaiseBoost,
            ["makes diamonds"] = MakeDiamonds,
            ["raises a hero"] = RaiseHero,
            ["buys a soul seeker"] = BuySoulSeeker,
            ["sleeps"] = Sleep,
            ["comes back"] = Restart,
        };
        Start("2026-01-05T18:30:00Z");
        _game.Boot();
        _wealth = Wealth.Read();
        LibGeneral.I.SetTutorialCompleted();
        ReachMenuOrLevel();
    }

    /// <summary>What the player hasn't done yet.</summary>
    public IEnumerable<string> Missed => _onTheWay.Keys.Concat(_atHome.Keys).Except(_diary);

    /// <summary>The adventures that were begun.</summary>
    public HashSet<(int Chapter, Adventure.ModeType Mode)> Begun { get; } = [];

    public DateTimeOffset Now => _game.Clock.GetUtcNow();

    public void Dispose() => _game.Dispose();

    /// <summary>Does something that is possible now, and settles the accounts.</summary>
    public void Act()
    {
        Dictionary<string, Func<bool>> habits = Adventure.I.IsActive() ? _onTheWay : _atHome;
        (string name, Func<bool> habit) = habits.ElementAt(_random.Next(habits.Count));
        if (habit())
        {
            _diary.Add(name);
            Settle(name);
        }
    }

    void Settle(string name)
    {
        Wealth actual = Wealth.Read();
        Assert.True(actual.Compare(_wealth) == "", $"{Now:u}: The player {name}: {actual.Compare(_wealth)}");
        Assert.True(_game.Log.Count == 0, $"{Now:u}: The player {name}: {string.Join('\n', _game.Log)}");
        _wealth = actual;
    }

    bool IsLucky(double chance) => _random.NextDouble() < chance;

    void Grant(params IEnumerable<LibCurrency.Counter> rewards)
    {
        foreach (LibCurrency.Counter reward in rewards)
        {
            _wealth.Add(reward);
            reward.GrantToAccount(isSave: true);
        }
    }

    void Pay(LibCurrency.Type type, int price)
    {
        _wealth.Add(type, -price);
        LibCurrency.I.Add(type, -price, isSave: true);
    }

    // ---- The way through the game

    void Start(string time)
    {
        UnreliableCloud network = new(_random, _trouble);
        _game = new TestGame(_files, network, time, seed: _random.Next());
        network.Cloud = new EmbeddedCloud(new CloudService(_game.Folder, Look));
        TestLevels.Fill();
    }

    /// <summary>As the boot scene does it: nobody plays without an account, and an adventure that was left goes on.</summary>
    void ReachMenuOrLevel()
    {
        for (int tries = 0; Account.I.Status != Account.StatusType.LOADED; tries++)
        {
            Assert.True(tries < 100, "The account can't be loaded any more.");
            if (Account.I.Status != Account.StatusType.LOADING)
            {
                // The player reads that something went wrong, and starts again.
                Account.I.Status = Account.StatusType.UNINITIALIZED;
                Account.I.TryLoadAccount();
            }
            _game.RunFrames(5);
        }
        List<LibCurrency.Counter> found = GetRunRewards();
        if (Adventure.I.IsActive() && !Adventure.I.TryResume())
        {
            _wealth.Add(found);
        }
    }

    static IEnumerable<LibraryView> Look()
    {
        return LibData.GetLibs().Select(static lib => new LibraryView(lib.Id, lib.GetRawData(), lib.HasNoProgress()));
    }

    /// <summary>What scenes wait for before they change.</summary>
    bool Flush()
    {
        bool? isSuccess = null;
        Account.I.FlushTransactions(() => isSuccess = true, () => isSuccess = false);
        for (int frames = 0; isSuccess == null; frames++)
        {
            Assert.True(frames < 1000, "The cloud never answers.");
            _game.RunFrames(1);
        }
        if (!isSuccess.Value)
        {
            ReachMenuOrLevel();
        }
        return isSuccess.Value;
    }

    bool Sleep()
    {
        _game.Clock.Turn(_random.Next(1, 40) * (double)UTime.kSecInHour);
        LibGeneral.I.Update(isLocalOnly: false);
        LibHunting.I.Update(isLocalOnly: false);
        bool isNewDay = LibShop.I.IsLoadingNextDay();
        _game.RunFrames(40);
        if (Account.I.Status != Account.StatusType.LOADED)
        {
            ReachMenuOrLevel();
        }
        Assert.True(LibCurrency.I.SoulSeekers > 0, "No soul seeker has come back.");
        Assert.True(!isNewDay || !LibShop.I.freeDailyGift.isClaimed.v, "The new day has no gift.");
        return true;
    }

    bool Restart()
    {
        string time = $"{Now:O}";
        string before = Describe();
        _game.Dispose();
        Start(time);
        Assert.Equal(before, Describe());
        _game.Boot();
        ReachMenuOrLevel();
        return true;

        static string Describe() => string.Join('\n', LibData.GetLibs().Select(static lib => lib.GetRawData()));
    }
}
