/*
 * Lets a simulated player take random steps in adventures, chapter rewards and hunts. An action
 * returns false if it can't or won't be done now, and true once it has acted. Along with the calls
 * to the game, it books the expected prices and rewards in the ledger, so a payment that is lost
 * or made twice shows up as a difference. An adventure leads from BeginAdventure through repeated
 * PlayLevel calls to EndAdventure, while a turbo run is settled at once.
 */
using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.State.Tests;

// Actions for adventures, chapter rewards and hunts.
sealed partial class RandomPlayer
{
    bool BeginAdventure()
    {
        Adventure.I.SetMode((Adventure.ModeType)_random.Next(3));
        if (IsLucky(0.4))
        {
            Adventure.I.SetChapterIndex(_random.Next(Adventure.kTempMaxCycleIndex + 1));
        }
        // The price is read after the mode and chapter are chosen and before the attempt to begin.
        int price = LibAdventure.I.GetSoulSeekersRequired();
        if (Adventure.I.Mode == Adventure.ModeType.TURBO)
        {
            return PlayTurbo(price);
        }
        // The menu makes the player claim chapter rewards first.
        if (LibAdventure.I.HasChapterOutstandingRewards() || !Adventure.I.TryBegin())
        {
            return false;
        }
        // The long simulations go on until this holds each pair of chapter and mode, 6 * 3 = 18 in
        // all.
        Begun.Add((Adventure.I.CycleIndex, Adventure.I.Mode));
        _ledger.Add(SOUL_SEEKERS, -price);
        Flush();
        Assert.True(Adventure.I.IsActive() && G.levelMeta != null, "There is no adventure.");
        return true;
    }

    bool PlayTurbo(int price)
    {
        if (!Adventure.I.TryPlayTurbo(out List<LibCurrency.Counter> rewards))
        {
            return false;
        }
        Begun.Add((Adventure.I.CycleIndex, Adventure.I.Mode));
        _ledger.Add(SOUL_SEEKERS, -price);
        _ledger.Add(rewards);
        _game.RunFrames(2);
        return true;
    }

    bool PlayLevel()
    {
        Adventure run = Adventure.I;
        bool isBossLevel = run.IsBossLevel();
        // At least 1 keeps the range of the random call below valid. With 3 leaders required and 1
        // defeated, 2 are open and the player beats one or two. With none open, the result is 1.
        int open = (run.GetWorldRequiredLeadersCount() - run.GetDefeatedBosses()).Max(1);
        int bosses = isBossLevel ? World.IsGuardian(G.levelMeta!.Visual) ? 1 : run.GetMiniBosses().Count : _random.Next(1, open + 1);
        LevelSquad.I.AddHunterExperience(_random.Next(100));
        LevelSquad.I.AddBoost((LibAlchemy.RegularBoostID)_random.Next((int)LibAlchemy.RegularBoostID.COUNT));
        if (IsLucky(0.1) && run.HasRespawn())
        {
            Pay(SOUL_COINS, run.GetRevivalPrice());
            run.ReviveHero("ash");
        }
        LibOracle.I.ReportVisionProgresses(new Dictionary<LibOracle.VisionType, int>
        {
            [LibOracle.VisionType.MINIONS] = _random.Next(60),
            [isBossLevel ? LibOracle.VisionType.LEADERS : LibOracle.VisionType.CHAMPIONS] = _random.Next(3),
        });
        if (isBossLevel)
        {
            run.MakeChestRewards(3 * bosses);
            // These chest rewards are booked now, and only if the rare chest is available. The
            // rewards of the run itself follow in EndAdventure.
            _ledger.Add(run.IsRareChestAvailable() ? LibAdventure.I.GetChestRewards() : []);
        }
        run.FinishPortal(_random.Next(3000), _random.Next(50), _random.Next(80), bosses);
        if (!Flush() || !run.IsActive())
        {
            return true;
        }
        if (run.IsSuccess())
        {
            EndAdventure();
            return true;
        }
        run.SetLevelMeta();
        Assert.True(G.levelMeta != null, "The adventure has no next level.");
        return true;
    }

    bool GiveUp()
    {
        if (IsLucky(0.95))
        {
            return false;
        }
        EndAdventure();
        return true;
    }

    /// <summary>Finishes the adventure twice and sometimes restarts, to check that it pays only once.</summary>
    void EndAdventure()
    {
        // Only the result of this first call is booked. If the second call below paid again, the
        // balances would exceed the ledger.
        _ledger.Add(Adventure.I.FinishAdventure().currencies);
        if (Adventure.I.TryIncCompletedChapter())
        {
            Adventure.I.SetChapterIndex(Adventure.I.CycleIndex + 1);
        }
        // The save comes before the possible restart, so that the completed chapter is still known
        // after it.
        LibAdventure.I.SaveData();
        Adventure.I.FinishAdventure();
        if (IsLucky(0.3))
        {
            Restart();
        }
        if (Adventure.I.IsActive())
        {
            Adventure.I.Clear();
        }
    }

    /// <summary>Returns the rewards collected in the current adventure, which are paid when it ends.</summary>
    static List<LibCurrency.Counter> GetRunRewards()
    {
        JsonValue run = LibraryGame.Lib("adventure")["current"]!;
        List<LibCurrency.Counter> rewards = [];
        foreach (JsonValue reward in run["basic_rewards"]!.Items!.Concat(run["chest_rewards"]!.Items!))
        {
            // The counter is loaded through the list, which works because it is a class. A struct
            // would be filled in a copy.
            rewards.Add(new LibCurrency.Counter());
            rewards[^1].Load(reward);
        }
        return rewards;
    }

    bool ClaimChapter()
    {
        if (Adventure.I.Mode == Adventure.ModeType.TURBO || !LibAdventure.I.HasChapterOutstandingRewards())
        {
            return false;
        }
        int chapter = LibAdventure.I.GetCompletedChaptersCount();
        int unlocked = LibAdventure.I.GetUnlockedChapterRewardsCount(chapter);
        // Two unlocked rewards are claimed up to index 1. If this chapter has none, the
        // outstanding ones belong to the chapter before it and are claimed up to index 2. Either
        // way one claim must settle everything.
        Grant(unlocked > 0 ? LibAdventure.I.ClaimChapterRewards(chapter, unlocked - 1) : LibAdventure.I.ClaimChapterRewards(chapter - 1, 2));
        Assert.False(LibAdventure.I.HasChapterOutstandingRewards());
        return true;
    }

    bool Hunt()
    {
        LibHunting.Type type = LibHunting.Type.COUNT.ToList()[_random.Next(2)];
        LibHunting.Data hunt = LibHunting.I.GetData(type);
        if (!hunt.HasEnoughtCards() || hunt.lives.v == 0)
        {
            return false;
        }
        LibHunting.I.SetupLevelMeta(type);
        Assert.True(G.levelMeta != null, "The hunt has no level.");
        // The life is taken before the outcome is known, so a lost hunt simply leaves it gone.
        hunt.RemoveLife();
        Flush();
        if (IsLucky(0.6))
        {
            // Trophies and souls are read before Complete, after which they would describe the
            // next part.
            _ledger.Add(HUNT_TROPHIES, hunt.GetTrophiesCount());
            _ledger.Add(SOULS, hunt.GetSoulsCount());
            hunt.Complete();
        }
        Flush();
        return true;
    }

    bool BuyLives()
    {
        LibHunting.Data hunt = LibHunting.I.GetData(LibHunting.Type.COUNT.ToList()[_random.Next(2)]);
        bool isAd = IsLucky(0.5) && LibHunting.I.GetAdsLeft() > 0;
        // The coins matter only without an ad, since && binds more tightly than ||.
        if (!hunt.IsTsReplenishHealth() || !isAd && LibCurrency.I.SoulCoins < LibHunting.Data.kReplenishPrice)
        {
            return false;
        }
        Pay(SOUL_COINS, isAd ? 0 : LibHunting.Data.kReplenishPrice);
        hunt.OnReplenishLivesPurchased(isAd);
        Assert.Equal(LibHunting.Data.kMaxLives, hunt.lives.v);
        return true;
    }

    bool ClaimTrophies()
    {
        // Step n needs 3n + 1 trophies, so 13 reach step 4 and 12 only step 3. Zero trophies need
        // their own test, because -1 / 3 is rounded to 0 and would point to the first step.
        int highest = (LibCurrency.I.HuntTrophies - 1) / 3;
        if (LibCurrency.I.HuntTrophies == 0 || LibHunting.I.GetRewardInfo(highest).IsClaimed)
        {
            return false;
        }
        Grant(LibHunting.I.ClaimRewards(highest));
        return true;
    }
}
