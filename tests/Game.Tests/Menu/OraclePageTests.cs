/*
 * Plays the oracle page with its visions, two shops, gifts and seasons in a headless game. A test
 * sets progress or balances through LibOracle and LibCurrency, shows the page with Open,
 * optionally on a tab, and clicks or presses keys. It then compares visible texts and stored state
 * with what is expected. SkipDays moves the clock to reach new days and seasons, and Restart shows
 * what was saved.
 */
using static Brimquaver.State.LibOracle;

namespace Brimquaver.Menu.Tests;

/// <summary>Tests the oracle page: visions, shops and seasons.</summary>
public sealed class OraclePageTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    static LibOracle Oracle => LibOracle.I;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void FulfilledVisionIsClaimedOnceWithTheKeys()
    {
        GainReputation(4);
        Oracle.ReportVisionProgresses(new Dictionary<VisionType, int> { [VisionType.MINIONS] = 32, [VisionType.LEADERS] = 1 });
        Assert.Equal(2, CanvasOracle.CountClaimable());
        Open();
        Assert.Contains("32/50", _game.Texts);

        // Enter walks through the claim until the general description is back. The limit of 12
        // presses makes a failure end in the assertions instead of an endless loop.
        for (int press = 0; press < 12 && !_game.Texts.Contains(G.lang.visionGenDesc); press++)
        {
            _game.Press(Key.Enter);
            _game.Play(0.6);
        }

        Assert.Equal((3000, 1, 1), (LibCurrency.I.Souls, LibCurrency.I.OraclePaw, LibCurrency.I.OracleEyes));
        Assert.Superset(new HashSet<string> { "Lv. 2", "0/2", G.lang.visionGenDesc }, _game.Texts.ToHashSet());
        Assert.Equal(1, CanvasOracle.CountClaimable());
    }

    [Fact]
    public void ExhaustedVisionOpensAgainWithTheNextDay()
    {
        Oracle.GetVision(VisionType.LEADERS)!.claimed.v = kMaxClaimCount;
        Open();
        _game.Click(G.lang.defeatLeaders);
        Assert.Contains(G.lang.pleaseWait, _game.Texts);
        Assert.Contains("Available in 23h 59m", _game.Texts);

        _game.SkipDays(1);
        _game.Play(1);
        Assert.Contains("0/10", _game.Texts);
    }

    /// <summary>A new day lowers the goal, here from 6 to 5.</summary>
    [Fact]
    public void FinishedVisionShowsNoMoreThanItsGoalTheNextDay()
    {
        VisionData vision = Oracle.GetVision(VisionType.LEADERS)!;
        (vision.claimed.v, vision.count.v) = (5, 6);
        // After 5 claims the goal is 6, and the count has reached it. The new day lowers the goal
        // to 5, and the displayed count must shrink with it, or the page would show 6/5.
        _game.SkipDays(1);
        Open();
        Assert.Contains("5/5", _game.Texts);
    }

    [Fact]
    public void PurchaseIsPaidOnceAndUnlocksTheNextCard()
    {
        GainReputation(4);
        // The first card costs 1 paw and the next one 2, so 3 paws are spent exactly and a wrongly
        // repeated purchase would show in the balance.
        LibCurrency.I.OraclePaw = 3;
        Open(G.lang.pawShop);
        Vector2 souls = _game.Locate("Souls");

        _game.ClickAt(souls);
        _game.ClickAt(souls);
        _game.Play(1);
        Assert.Equal((2000, 2), (LibCurrency.I.Souls, LibCurrency.I.OraclePaw));
        Assert.Contains(G.lang.refreshIsRequired, _game.Texts);

        _game.ClickAt(souls);
        _game.Click("x10");
        // The restart loads the saved state, so the amounts below prove that the purchases were
        // stored.
        _game.Restart();
        Assert.Equal((2000, 10, 0), (LibCurrency.I.Souls, LibCurrency.I.SoulCoins, LibCurrency.I.OraclePaw));
        Assert.True(Oracle.GetPawShopItem(1)!.isPurchased.v);
    }

    [Theory]
    [InlineData(294, 10, "You need more reputation")]
    [InlineData(295, 9, "Not enough resources")]
    public void RefusedPurchaseChangesNothing(int ticks, int paws, string message)
    {
        // 294 ticks are one short of the reputation that unlocks the card, and 295 reach it. There
        // the 9 paws are too few, so the message changes from one refusal to the other.
        GainReputation(ticks);
        LibCurrency.I.OraclePaw = paws;
        Open(G.lang.pawShop);
        _game.Click("Soul seekers");
        Assert.Contains(message, _game.Texts);
        Assert.Equal((paws, false), (LibCurrency.I.OraclePaw, Oracle.GetPawShopItem(5)!.isPurchased.v));
    }

    [Fact]
    public void TokensThatCompleteAStarAreCelebrated()
    {
        LibCurrency.I.OracleEyes = 3;
        Oracle.GetEyeShopItem(0)!.counter.CopyFrom(new LibCurrency.Counter(100, LibToken.LibType.HERO, "lexie"));
        Open(G.lang.eyeShop);
        _game.Click("x100");
        Assert.True(HeadlessGame.IsOpen<CanvasTokenUpgrade>());
        Assert.Equal(0, LibCurrency.I.OracleEyes);

        // The celebration covers the oracle page, so its IsOpen tells when the last step is done.
        for (int press = 0; press < 60 && !CanvasOracle.I!.IsOpen; press++)
        {
            _game.Press(Key.Enter);
            _game.Play(0.8);
        }
        Assert.Contains(G.lang.purchased, _game.Texts);
    }

    [Fact]
    public void ADoubleClickPaysForOneRefresh()
    {
        LibCurrency.I.SoulCoins = 100;
        Open(G.lang.eyeShop);
        _game.Click("50");
        // The coins would pay for a second refresh, so the 50 left show that the second click was
        // ignored.
        _game.Click("50");

        Assert.Equal(50, LibCurrency.I.SoulCoins);
    }

    /// <summary>The free button makes room for the one that starts a break.</summary>
    [Theory]
    [InlineData(Key.MouseLeft)]
    [InlineData(Key.Enter)]
    public void ADoubleClickOnTheFreeRefreshStartsNoBreak(Key key)
    {
        Open(G.lang.eyeShop);
        _game.MovePointer(_game.Locate(G.lang.freeOffer));
        _game.PlayFrame();
        _game.Host.Interface.Focus.Set(HeadlessGame.FindAll<Button>().Find(static button => button.IsHovered));
        _game.Press(key);
        _game.Press(key);
        Assert.Equal((false, false), (Oracle.HasFreeRefreshClaim(), HeadlessGame.IsOpen<ShortBreak>()));
        _game.Play(0.4);
        // After 0.4 seconds the same press counts, so the button is blocked only for a moment
        // after the change.
        _game.Press(key);
        Assert.True(HeadlessGame.IsOpen<ShortBreak>());
    }

    [Fact]
    public void RefreshIsFreeOnceADayAndRenewsOnlyTheOpenShop()
    {
        LibCurrency.I.SoulCoins = 60;
        LibCurrency.I.OraclePaw = 1;
        // This card is bought before the eye shop is refreshed, so its mark shows that the paw
        // shop was left alone.
        Oracle.PurchaseShopItem(isPawShop: true, index: 0);
        Open(G.lang.eyeShop);

        _game.Click(G.lang.freeOffer);
        Assert.DoesNotContain(G.lang.freeOffer, _game.Texts);
        Assert.Contains(_game.Texts, static text => text.StartsWith("Free refresh in ", StringComparison.Ordinal));
        _game.Click("50");
        // The pause separates this from a double click: the second click counts, and is refused
        // because only 10 coins are left.
        _game.Play(0.5);
        _game.Click("50");
        Assert.Contains(G.lang.notEnoughResources, _game.Texts);
        Assert.Equal((10, true), (LibCurrency.I.SoulCoins, Oracle.GetPawShopItem(0)!.isPurchased.v));

        _game.SkipDays(1);
        _game.Play(1);
        Assert.Contains(G.lang.freeOffer, _game.Texts);
        Assert.Contains(G.lang.refreshChoice, _game.Texts);
    }

    [Theory]
    [InlineData(4, 0)]
    [InlineData(16, 3 * 777)]
    public void SeasonEndsOnceWhenThePageIsOpen(int ticks, int souls)
    {
        GainReputation(ticks);
        Open();
        _game.Press(Key.Escape);
        // The season ends while the page is closed, and the souls are paid only once the page
        // opens. 16 ticks reach level 4, worth 3 * 777 = 2331 souls, while 4 ticks earn nothing
        // and show no message.
        _game.SkipDays(31);
        _game.Play(1);
        Assert.Equal(0, LibCurrency.I.Souls);

        Open();
        Assert.Equal(souls > 0, _game.Texts.Contains(G.lang.seasonHasEnded));
        if (souls > 0)
        {
            Assert.Contains("Lv. 4", _game.Texts);
            _game.Press(Key.Escape);
            _game.Play(1);
            _game.Press(Key.Enter);
        }
        Assert.True(CanvasOracle.I!.IsOpen && HeadlessGame.IsOpen<CanvasCurrency>());
        Assert.DoesNotContain(G.lang.seasonHasEnded, _game.Texts);
        Assert.Equal((souls, 0f), (LibCurrency.I.Souls, Oracle.GetReputationLevelProgress()));
    }

    [Fact]
    public void FutureTimestampsAreClampedToNow()
    {
        _game.SkipDays(365);
        _game.ClaimGifts(1, waitsAfterwards: false);
        Oracle.RefreshShop(isPawShop: true, isPurchase: false, isAd: false);
        _game.Play(1);
        // Gift and free refresh were used a year ahead, so going back leaves timestamps in the
        // future. Without clamping at the restart, the player would wait more than a year instead
        // of a day at most.
        _game.SkipDays(-365);
        _game.Restart();
        Assert.InRange(Oracle.GetTimeBeforeFreeShopRefresh(), 1, UTime.kSecInDay);
        Assert.InRange(Oracle.GetTimeBeforeNextGift(), 1, UTime.kSecInDay);

        _game.SkipDays(1);
        _game.Restart();
        Assert.True(Oracle.HasFreeRefreshClaim() && Oracle.IsDailyGiftAvailable());
    }

    [Theory]
    [InlineData("Visions")]
    [InlineData("Paw shop")]
    [InlineData("Gifts")]
    public void IdleCountdownsDoNotAllocateInMostFrames(string button)
    {
        // These three calls put the visions, the paw shop and the gifts into their waiting state,
        // so the opened tab shows a countdown.
        Oracle.GetVision(VisionType.LEADERS)!.claimed.v = kMaxClaimCount;
        Oracle.RefreshShop(isPawShop: true, isPurchase: false, isAd: false);
        _game.ClaimGifts(1, waitsAfterwards: false);
        Open(button);
        _game.Play(1);

        // Only allocations of this thread are counted, so other threads do not disturb the result.
        // Up to 10 of 120 frames may allocate, which leaves room for the frames in which the
        // countdown text changes.
        int allocatingFrames = Enumerable.Range(0, 120).Count(_ =>
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            _game.PlayFrame();
            return GC.GetAllocatedBytesForCurrentThread() > before;
        });
        Assert.InRange(allocatingFrames, 0, 10);
    }

    static void GainReputation(int ticks) => ticks.ForEach(static _ => Oracle.IncReputation());

    void Open(string? tab = null)
    {
        _game.Play(1);
        MenuController.I!.ShowNextPage(CanvasOracle.I!);
        _game.Play(0.1);
        if (tab != null)
        {
            _game.Click(tab);
        }
        _game.Play(0.6);
    }
}
