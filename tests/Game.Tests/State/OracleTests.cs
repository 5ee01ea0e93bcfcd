/*
 * Checks the oracle through its singleton, LibOracle.I, in a game that Begin boots and takes past
 * the tutorial. Tests move time with the game's clock, then call the update or refresh that should
 * notice it. Where new gifts or shop items have to be loaded, they run a few frames before reading
 * them. Reputation ties several tests together: five ticks make a level, and claims and shop
 * purchases add ticks.
 */
using static Brimquaver.State.LibOracle;

namespace Brimquaver.State.Tests;

/// <summary>Tests the oracle's visions, seasons, gifts and shops.</summary>
public sealed class OracleTests
{
    [Fact]
    public void VisionGoalsRiseWithEachClaimAndDropDaily()
    {
        using LibraryGame game = Begin();
        VisionData minions = LibOracle.I.GetVision(VisionType.MINIONS)!;
        VisionData leaders = LibOracle.I.GetVision(VisionType.LEADERS)!;

        // One short of the first minion goal of 50, but enough for the first leader goal of 1.
        LibOracle.I.ReportVisionProgresses(new Dictionary<VisionType, int> { [VisionType.MINIONS] = 49, [VisionType.LEADERS] = 1 });
        Assert.Null(minions.TryClaimReward());
        Assert.Equal(7, leaders.TryClaimReward()!.Count);
        // A claim resets the count to 0 and raises the goal, here from 1 to 2.
        Assert.Equal((0, 2), (leaders.count.v, leaders.GetRequiredCount()));

        for (int claim = 1; claim <= 10; claim++)
        {
            // Progress stops at the goal, so 9999 counts as 50, then 100, and up to 500 at the
            // tenth claim.
            LibOracle.I.ReportVisionProgresses(new Dictionary<VisionType, int> { [VisionType.MINIONS] = 9999 });
            Assert.Equal(50 * claim, minions.count.v);
            minions.TryClaimReward()!.ForEach(static reward => reward.GrantToAccount(isSave: true));
        }
        Assert.Equal((true, false, false), (minions.HasNoClaimsLeft(), minions.TryInc(1), minions.IsReadyToClaim()));
        // Only the minion rewards were granted, so the seven leader rewards are not in these
        // totals.
        Assert.Equal((30_000, 10, 10, 1000), (LibCurrency.I.Souls, LibCurrency.I.OraclePaw, LibCurrency.I.OracleEyes, LibCurrency.I.DiamondShards));

        LibOracle.I.RefreshDaily();
        // The refresh lowers goals by a step and doesn't start over: minions need 500, as for the
        // tenth claim, and not 50.
        Assert.Equal((500, 1), (minions.GetRequiredCount(), leaders.GetRequiredCount()));
        // Eleven claims at one tick each give 11 / 5 + 1 = 3.
        Assert.Equal(3, LibOracle.I.GetReputationLevel());
    }

    /// <summary>
    /// Each level above the first is worth 777 souls: 14 ticks reach level 3 and give 2 * 777 =
    /// 1554, and 75 ticks reach level 16 and give 15 * 777 = 11,655. Four ticks stay at level 1 and
    /// earn nothing.
    /// </summary>
    [Theory]
    [InlineData(4, 0, 0, 0)]
    [InlineData(14, 1554, 0, 0)]
    [InlineData(75, 11_655, 5, 3)]
    public void SeasonRewardsDependOnReputation(int ticks, int souls, int paws, int eyes)
    {
        using LibraryGame game = Begin();
        ticks.RunMany(LibOracle.I.IncReputation);
        // The level uses whole division and the progress uses the rest: 14 ticks are level 3 and 4
        // / 5 = 0.8.
        Assert.Equal((ticks / 5 + 1, ticks % 5 / 5f), (LibOracle.I.GetReputationLevel(), LibOracle.I.GetReputationLevelProgress()));
        Assert.Null(LibOracle.I.TryEndSeason());

        game.Clock.Turn(30.0 * UTime.kSecInDay);

        Assert.NotNull(LibOracle.I.TryEndSeason());
        // Ending the season resets the reputation, so the rewards can't be collected twice.
        Assert.Null(LibOracle.I.TryEndSeason());
        Assert.Equal((souls, paws, eyes, 1), (LibCurrency.I.Souls, LibCurrency.I.OraclePaw, LibCurrency.I.OracleEyes, LibOracle.I.GetReputationLevel()));

        // The next season starts with its first reputation tick, however late that is.
        game.Clock.Turn(60.0 * UTime.kSecInDay);
        LibOracle.I.IncReputation();
        Assert.Null(LibOracle.I.TryEndSeason());
        Assert.Equal(0.2f, LibOracle.I.GetReputationLevelProgress());
    }

    [Fact]
    public void ASaveWithoutASeasonKeepsItsReputation()
    {
        using LibraryGame game = Begin();
        // Only the ticks are loaded. The missing season must not pass for one that has ended,
        // which would wipe level 7 / 5 + 1 = 2.
        LibOracle.I.LoadServerData(JsonValue.Parse("""{"reputation_ticks":7}"""));

        Assert.Null(LibOracle.I.TryEndSeason());
        Assert.Equal(2, LibOracle.I.GetReputationLevel());
        game.Clock.Turn(30.0 * UTime.kSecInDay);
        Assert.NotNull(LibOracle.I.TryEndSeason());
    }

    /// <summary>
    /// Steps of a day less a second keep all 31 rounds within March, yet exceed the 23 hours
    /// (82,800 seconds) between gifts. The gifts therefore stop because 25 were claimed, and not
    /// because of the time.
    /// </summary>
    [Fact]
    public void AMonthHasTwentyFiveGiftsAndTheLastIsTheBest()
    {
        using LibraryGame game = Begin("2026-03-01T00:00:00Z");
        string qualities = "";
        HashSet<string> next = [];
        for (int day = 0; day < 31; day++)
        {
            if (LibOracle.I.IsDailyGiftAvailable())
            {
                qualities += (int)GetGiftBaseQuality(LibOracle.I.GetClaimedGiftCount());
                // The promised gift is turned into text before the claim, which could change it.
                string promised = LibOracle.I.GetTodayGift()!.counter.Raw().ToString();
                Assert.Equal(promised, LibOracle.I.ClaimTodayGift()!.Raw().ToString());
                game.RunFrames(2);
                next.Add(LibOracle.I.GetRawData()["next_daily_gifts"]!.ToString());
                Assert.Null(LibOracle.I.ClaimTodayGift());
                Assert.InRange(LibOracle.I.GetTimeBeforeNextGift(), 82_790, 82_800);
            }
            game.Clock.Turn(UTime.kSecInDay - 1.0);
        }
        // Every fifth gift has quality 1, except the 25th, which has 2.
        Assert.Equal("0000100001000010000100002", qualities);
        // The upcoming gifts should vary, but some repeats are allowed.
        Assert.InRange(next.Count, 10, 25);
        Assert.False(LibOracle.I.IsDailyGiftAvailable());

        int clearedCount = 0;
        LibOracle.I.onGiftsCleared += () => clearedCount++;
        game.Clock.Turn(UTime.kSecInDay);
        // The clock is now in April. The first update clears the gifts and the second finds
        // nothing to do.
        Assert.Equal((true, false), (LibOracle.I.Update(isLocalOnly: true), LibOracle.I.Update(isLocalOnly: true)));
        Assert.Equal((1, 0, true), (clearedCount, LibOracle.I.GetClaimedGiftCount(), LibOracle.I.IsDailyGiftAvailable()));

        // The same month of the next year counts as a new month.
        LibOracle.I.ClaimTodayGift();
        // This leads from April 2026 to April 2027, so comparing the month without the year would
        // miss the change.
        game.Clock.Turn(365.0 * UTime.kSecInDay);
        Assert.True(LibOracle.I.Update(isLocalOnly: true));
    }

    [Fact]
    public void ShopsSellEachItemOnceForItsPrice()
    {
        using LibraryGame game = Begin();
        LibCurrency.I.OraclePaw = 3;
        LibCurrency.I.OracleEyes = 5;
        PawShopItem coins = LibOracle.I.GetPawShopItem(1)!;
        Assert.Equal((10, 2), (coins.counter.count, coins.GetPrice()));

        // Costs 2 of the 3 paws. The attempts below must return null and take nothing, also for a
        // slot that doesn't exist.
        Assert.NotNull(LibOracle.I.PurchaseShopItem(isPawShop: true, 1));
        Assert.Null(LibOracle.I.PurchaseShopItem(isPawShop: true, 1));
        Assert.Null(LibOracle.I.PurchaseShopItem(isPawShop: true, 2));
        Assert.Null(LibOracle.I.PurchaseShopItem(isPawShop: true, 99));
        Assert.NotNull(LibOracle.I.PurchaseShopItem(isPawShop: false, 0));
        Assert.Null(LibOracle.I.PurchaseShopItem(isPawShop: false, 1));

        // Two purchases add two ticks, so the progress is 2 / 5 = 0.4.
        Assert.Equal((10, 1, 2, 0.4f), (LibCurrency.I.SoulCoins, LibCurrency.I.OraclePaw, LibCurrency.I.OracleEyes, LibOracle.I.GetReputationLevelProgress()));
    }

    [Fact]
    public void RefreshedShopsAreFullAndAffordable()
    {
        using LibraryGame game = Begin();
        HashSet<LibCurrency.Type> sold = [];
        for (int round = 0; round < 200; round++)
        {
            // Paid refreshes are not bound by the daily limits, so they can be repeated at will.
            LibOracle.I.RefreshShop(isPawShop: true, isPurchase: true, isAd: false);
            LibOracle.I.RefreshShop(isPawShop: false, isPurchase: true, isAd: false);
            for (int slot = 0; slot < 6; slot++)
            {
                PawShopItem item = LibOracle.I.GetPawShopItem(slot)!;
                Assert.InRange(item.GetPrice(), 1, 10);
                sold.Add(item.counter.GetCurrency()!.type);
            }
            Assert.All(new[] { 0, 1, 2 }, static slot => Assert.True(LibOracle.I.GetEyeShopItem(slot)!.counter.GetData() != null));
            Assert.Null(LibOracle.I.GetEyeShopItem(3));
        }
        // The 1200 random paw items must between them cover all nine currencies.
        Assert.Equal(9, sold.Count);
    }

    /// <summary>
    /// Of the attempts, one free and three ad refreshes succeed on the first day, then one of each
    /// on the second, which leaves 3 - 1 = 2 ads.
    /// </summary>
    [Fact]
    public void ShopsAllowOneFreeAndThreeAdRefreshesADay()
    {
        using LibraryGame game = Begin();
        int refreshes = 0;
        string items = Describe();
        Try(isAd: false, times: 2);
        Try(isAd: true, times: 5);
        game.Clock.Turn(UTime.kSecInDay);
        LibOracle.I.RefreshDaily();
        Try(isAd: false, times: 2);
        Try(isAd: true, times: 1);

        Assert.Equal((1 + 3 + 1 + 1, 2), (refreshes, LibOracle.I.GetRefreshAdsLeft()));
        Assert.InRange(LibOracle.I.GetTimeBeforeFreeShopRefresh(), 86_390, 86_400);

        void Try(bool isAd, int times)
        {
            for (; times > 0; times--)
            {
                LibOracle.I.RefreshShop(isPawShop: true, isPurchase: false, isAd);
                game.RunFrames(2);
                // A refused refresh leaves the items as they were, so a change in their raw text
                // counts as a success.
                refreshes += (items != Describe()).Bit(1);
                items = Describe();
            }
        }

        static string Describe() => LibOracle.I.GetRawData()["paw_shop_items"]!.ToString();
    }

    /// <summary>
    /// The default time is far from the ends of a month, where the gifts would be cleared.
    /// </summary>
    static LibraryGame Begin(string time = "2026-03-10T12:00:00Z")
    {
        LibraryGame game = new(time: time);
        game.Boot();
        game.FinishTutorial();
        return game;
    }
}
