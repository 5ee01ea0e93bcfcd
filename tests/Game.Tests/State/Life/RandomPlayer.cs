namespace Brimquaver.State.Tests;

/// <summary>
/// Performs random actions on the libraries (adventures, hunts, purchases, claims, time skips and restarts) over an unreliable network.
/// After each action it compares the player's balances with its own ledger.
/// </summary>
sealed partial class RandomPlayer : IDisposable
{
    readonly MemoryFiles _files = new();
    readonly Random _random;
    readonly double _failureRate;

    /// <summary>The actions available during an adventure, and below those of the menu. Each returns false if it is not possible now.</summary>
    readonly Dictionary<string, Func<bool>> _adventureActions;
    readonly Dictionary<string, Func<bool>> _menuActions;

    /// <summary>The names of the actions performed so far.</summary>
    readonly HashSet<string> _performed = [];
    LibraryGame _game = null!;
    Ledger _ledger = null!;

    /// <param name="failureRate">The probability of each kind of network failure, from 0 to 1.</param>
    public RandomPlayer(int seed, double failureRate)
    {
        _random = new Random(seed);
        _failureRate = failureRate;
        _adventureActions = new()
        {
            ["plays a level"] = PlayLevel,
            ["gives up"] = GiveUp,
            ["comes back to an adventure"] = Restart,
        };
        _menuActions = new()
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
        _ledger = Ledger.Read();
        LibGeneral.I.SetTutorialCompleted();
        ReachMenuOrLevel();
    }

    /// <summary>The names of the actions not performed yet.</summary>
    public IEnumerable<string> Missed => _adventureActions.Keys.Concat(_menuActions.Keys).Except(_performed);

    /// <summary>The chapters and modes started so far.</summary>
    public HashSet<(int Chapter, Adventure.ModeType Mode)> Begun { get; } = [];

    public DateTimeOffset Now => _game.Clock.GetUtcNow();

    public void Dispose() => _game.Dispose();

    /// <summary>Tries one random action and, if it was possible, checks the balances.</summary>
    public void Act()
    {
        Dictionary<string, Func<bool>> actions = Adventure.I.IsActive() ? _adventureActions : _menuActions;
        (string name, Func<bool> action) = actions.ElementAt(_random.Next(actions.Count));
        if (action())
        {
            _performed.Add(name);
            CheckBalances(name);
        }
    }

    void CheckBalances(string name)
    {
        Ledger actual = Ledger.Read();
        Assert.True(actual.Compare(_ledger) == "", $"{Now:u}: The player {name}: {actual.Compare(_ledger)}");
        Assert.True(_game.Log.Count == 0, $"{Now:u}: The player {name}: {string.Join('\n', _game.Log)}");
        _ledger = actual;
    }

    bool IsLucky(double chance) => _random.NextDouble() < chance;

    void Grant(params IEnumerable<LibCurrency.Counter> rewards)
    {
        foreach (LibCurrency.Counter reward in rewards)
        {
            _ledger.Add(reward);
            reward.GrantToAccount(isSave: true);
        }
    }

    void Pay(LibCurrency.Type type, int price)
    {
        _ledger.Add(type, -price);
        LibCurrency.I.Add(type, -price, isSave: true);
    }


    void Start(string time)
    {
        UnreliableCloud network = new(_random, _failureRate);
        _game = new LibraryGame(_files, network, time, seed: _random.Next());
        network.Cloud = new EmbeddedCloud(new CloudService(_game.Folder, GetLibraryViews, _random.Next()));
        TestLevels.Fill();
    }

    /// <summary>Does what the boot scene does: retries until the account is loaded, and resumes a saved adventure.</summary>
    void ReachMenuOrLevel()
    {
        for (int tries = 0; Account.I.Status != Account.StatusType.LOADED; tries++)
        {
            Assert.True(tries < 100, "The account can't be loaded any more.");
            if (Account.I.Status != Account.StatusType.LOADING)
            {
                // Simulates the restart after the error dialog.
                Account.I.Status = Account.StatusType.UNINITIALIZED;
                Account.I.TryLoadAccount();
            }
            _game.RunFrames(5);
        }
        List<LibCurrency.Counter> found = GetRunRewards();
        if (Adventure.I.IsActive() && !Adventure.I.TryResume())
        {
            _ledger.Add(found);
        }
    }

    static IEnumerable<LibraryView> GetLibraryViews()
    {
        return LibData.GetLibs().Select(static lib => new LibraryView(lib.Id, lib.GetRawData(), lib.IsLost));
    }

    /// <summary>Flushes transactions and waits for the reply, as a scene change does. Returns false if the flush failed.</summary>
    bool Flush()
    {
        bool? isSuccess = null;
        Account.I.FlushTransactions(() => isSuccess = true, () => isSuccess = false);
        for (int frames = 0; isSuccess == null; frames++)
        {
            Assert.True(frames < 1000, "Timed out waiting for the cloud.");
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
