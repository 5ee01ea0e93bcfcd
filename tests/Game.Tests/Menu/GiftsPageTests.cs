/*
 * Plays through the daily gift: the ceremony that reveals and pays it, the road of 25 gifts and
 * its restart, and the strip of cards. The game starts with the gift page open, and the tests go
 * on mostly by Enter presses, each followed by half a second. Souls and the claimed count in
 * LibCurrency and LibOracle show whether a gift was paid. The last test leaves the page aside and
 * draws gifts straight from an OracleStock.
 */
using static Brimquaver.State.LibOracle;

namespace Brimquaver.Menu.Tests;

/// <summary>Tests the oracle's daily gifts page.</summary>
public sealed class GiftsPageTests : IDisposable
{
    readonly HeadlessGame _game = new(new HeadlessOptions { OpensDailyGift = true });

    public GiftsPageTests()
    {
        // The game is constructed directly with its options, so the test has to wait for the boot
        // itself.
        _game.WaitForBoot();
        _game.Play(1);
    }

    static List<OracleGift> Cards => HeadlessGame.FindAll<OracleGift>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, "Common gift", "Common gift")]
    [InlineData(1, null, "Enhanced gift")]
    [InlineData(2, "Enhanced gift", "Epic gift")]
    public void CeremonyShowsTheUpgradesAndPaysOnItsLastPress(int upgrades, string? afterTwoPresses, string afterThree)
    {
        DailyGift gift = LibOracle.I.GetTodayGift()!;
        gift.qualityUpgrades.v = upgrades;
        // Replaces the gift's random content, so that the text "x120" and the payment are known in
        // advance.
        gift.counter.CopyFrom(new LibCurrency.Counter(120, LibCurrency.Type.SOULS));

        PressEnter(3);
        // Null skips this check, for the case that fixes only the final quality.
        Assert.True(afterTwoPresses == null || _game.Texts.Contains(afterTwoPresses));
        PressEnter(1);
        Assert.Contains(afterThree, _game.Texts);
        Assert.DoesNotContain("x120", _game.Texts);
        PressEnter(1);
        Assert.Contains("x120", _game.Texts);
        // The amount is on the screen, but the souls are not paid until the presses below.
        Assert.Equal(0, LibCurrency.I.Souls);

        // The presses claim the gift, close the reward screen and select tomorrow's card.
        PressEnter(3);
        Assert.Equal((120, 1), (LibCurrency.I.Souls, LibOracle.I.GetClaimedGiftCount()));
        Assert.Contains(G.lang.pleaseWait, _game.Texts);
    }

    [Fact]
    public void DueGiftHoldsTheMenuUntilItIsClaimed()
    {
        _game.Press(Key.Escape);
        Assert.IsType<CanvasOracleGifts>(MenuController.I!.CurrentPage);

        // Six presses carry the ceremony through to the claim. After the restart nothing is due,
        // so the menu opens on its main page.
        PressEnter(6);
        _game.Restart();
        Assert.IsType<CanvasMain>(MenuController.I!.CurrentPage);
    }

    [Theory]
    [InlineData(G.LevelContext.Type.ADVENTURE, false)]
    [InlineData(G.LevelContext.Type.HUNTING, true)]
    public void DueGiftOpensAfterAHuntButNotAfterAnAdventure(G.LevelContext.Type context, bool opens)
    {
        G.levelContext.type = context;
        SceneSwitch.LoadScene(SceneSwitch.kSceneMenu);
        _game.Play(1);
        Assert.Equal(opens, MenuController.I!.CurrentPage is CanvasOracleGifts);
    }

    [Fact]
    public void LastGiftNeedsNoEnhancingAndTheNextMonthRestartsTheRoad()
    {
        _game.ClaimGifts(24, waitsAfterwards: true);
        _game.Restart();
        _game.Play(1);
        // The last gift has no enhancing steps, so two presses already show its content and the
        // third claims it.
        PressEnter(2);
        Assert.Contains("x25", _game.Texts);
        PressEnter(1);
        Assert.Equal(25, LibOracle.I.GetClaimedGiftCount());

        _game.SkipDays(1);
        _game.Restart();
        Assert.IsType<CanvasMain>(MenuController.I!.CurrentPage);
        // With no gift due the page does not open on its own, so it is opened here to show that it
        // offers no claim.
        MenuController.I.ShowNextPage(CanvasOracleGifts.I!);
        Assert.DoesNotContain(G.lang.claim, _game.Texts);

        // Together with the day skipped above this makes seven, which brings the next month and
        // its first gift.
        _game.SkipDays(6);
        _game.Play(1);
        Assert.Contains("Day 1", _game.Texts);
        Assert.Contains(G.lang.claim, _game.Texts);
    }

    [Fact]
    public void GiftOpenedBeforeTheMonthEndsIsPaidAfterwards()
    {
        _game.ClaimGifts(24, waitsAfterwards: true);
        _game.Restart();
        _game.Play(1);
        LibOracle.I.GetTodayGift()!.counter.CopyFrom(new LibCurrency.Counter(120, LibCurrency.Type.SOULS));
        PressEnter(2);
        // The month changes while the gift is open. It must still show x120 and pay the souls,
        // while the claimed count starts again at 0.
        _game.SkipDays(7);
        _game.Play(1);
        Assert.Contains("x120", _game.Texts);

        PressEnter(2);
        Assert.Equal((120, 0), (LibCurrency.I.Souls, LibOracle.I.GetClaimedGiftCount()));
        Assert.Contains("Day 1", _game.Texts);
        // The next month's last gift is not replaced by a common one.
        Assert.Equal(120, LibOracle.I.GetRawData()["next_daily_gifts"]!.Items![2]["counter"]!.GetInt("count", 0));
    }

    [Fact]
    public void StripReusesItsCardsAndEndsAtTheLastGift()
    {
        _game.Host.Resize(1920, 1080);
        for (int press = 0; press < 30; press++)
        {
            _game.Press(Key.Right);
        }
        // Thirty presses are more than the 25 cards, so the focus has to stop at the last index,
        // 24.
        Assert.Equal(24, Assert.IsType<OracleGift>(UserInterface.Current.Focus.Current).Index);

        ScrollView strip = HeadlessGame.FindAll<OracleGiftStrip>().Single().Get<ScrollView>()!;
        // Pushes the strip far beyond its end; it has to come back to the last five gifts.
        strip.Content.AnchoredPosition -= new Vector2(50_000f, 0f);
        _game.Play(0.2);
        Assert.Equal([20, 21, 22, 23, 24], Cards.Select(static card => card.Index).Order().TakeLast(5));
        // Inactive cards are counted too: five to seven objects serve all 25 gifts.
        Assert.InRange(strip.GameObject.GetAllBelow<OracleGift>(activeOnly: false).Count, 5, 7);

        _game.Host.Resize(2520, 1080);
        _game.Play(0.2);
        Assert.Contains("Day 20", _game.Texts);
    }

    [Fact]
    public void SomeCommonGiftsUpgradeAndHoldTheBetterContent()
    {
        // The fixed seed makes the 300 draws repeatable, so the ranges below cannot fail by
        // chance.
        OracleStock stock = new(new Loot(new Random(1)));
        List<DailyGift> gifts = [.. Enumerable.Range(0, 300).Select(_ => MakeCommonGift())];
        ILookup<int, LibCurrency.Counter> byUpgrades = gifts.ToLookup(static gift => gift.qualityUpgrades.v, static gift => gift.counter);
        // Between 60 and 80 percent of the gifts stay common.
        Assert.InRange(byUpgrades[0].Count(), 180, 240);
        Assert.DoesNotContain(byUpgrades[0], static counter => counter.IsToken());
        // The content goes with the number of upgrades: one gives a count of 10 or 50, and two
        // give 25.
        Assert.Equal([10, 50], byUpgrades[1].Select(static counter => counter.count).Distinct().Order());
        Assert.Equal([25], byUpgrades[2].Select(static counter => counter.count).Distinct());

        DailyGift MakeCommonGift()
        {
            DailyGift gift = new();
            gift.Load(stock.MakeGift(GiftQuality.COMMON));
            return gift;
        }
    }

    void PressEnter(int times)
    {
        for (int i = 0; i < times; i++)
        {
            _game.Press(Key.Enter);
            _game.Play(0.5);
        }
    }
}
