/*
 * Checks buying skins, claiming the daily gift and showing previews on the shop page, with a new
 * game in the menu for each test. Most tests go through Open, which sets coins and stars before it
 * shows the page, and then click by visible text or on a located card. Results are read from the
 * static libraries, in one test after a restart, so that only saved purchases count.
 */
namespace Brimquaver.Menu.Tests;

/// <summary>Tests the shop page.</summary>
public sealed class ShopPageTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    static LibHero.Data Phoenix => LibHero.I.GetData("phoenix")!;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Each row misses one condition by one: a coin short of the price of 3000, or the full price
    /// without a star.
    /// </summary>
    [Theory]
    [InlineData(2999, 1, "Not enough resources")]
    [InlineData(3000, 0, "Not enough stars")]
    public void ASkinNeedsCoinsAndAStar(int coins, int stars, string warning)
    {
        Open(coins, stars);
        _game.Click("3 000");

        Assert.Contains(warning, _game.Texts);
        Assert.Equal(coins, LibCurrency.I.SoulCoins);
        Assert.False(LibCollection.I.IsSkinUnlocked(Phoenix.meta, 2));
    }

    [Fact]
    public void TheFrozenPhoenixUnlocksTwoSkinsAndWearsTheFirst()
    {
        Open(coins: 6000, stars: 1);
        // The position is taken once, so that the second click hits the same spot whatever the
        // card then shows. The 6000 coins would pay for two purchases, so 3000 left proves that
        // only one was made.
        Vector2 card = _game.Locate("3 000");
        _game.ClickAt(card);
        _game.ClickAt(card);
        Assert.Single(HeadlessGame.FindAll<ShopHunterSkinOOSButton>());
        _game.SkipDays(1);
        _game.Restart();

        Assert.Equal((3000, 2), (LibCurrency.I.SoulCoins, Phoenix.skin.v));
        Assert.True(LibCollection.I.IsSkinUnlocked(Phoenix.meta, 2) && LibCollection.I.IsSkinUnlocked(Phoenix.meta, 3));
    }

    [Fact]
    public void TheGiftIsClaimedOnceADay()
    {
        Open(coins: 0, stars: 0);
        // Wraps the gift's counter to read the player's balance of that currency before and after
        // the claim.
        LibCurrency.Counter gift = new(LibShop.I.freeDailyGift.counter);
        int tokens = gift.GetData()!.GetTokens();
        ShopFreeGiftButton button = HeadlessGame.FindAll<ShopFreeGiftButton>()[0];
        button.Click();
        // The second click follows with no game time between, and the balance may still grow by
        // one gift only.
        button.Click();

        Assert.Equal(tokens + gift.count, gift.GetData()!.GetTokens());
        Assert.Equal(0, CanvasShop.CountNotifications());

        _game.Play(1);
        _game.Press(Key.Enter);
        _game.SkipDays(1);
        // The outer limit is ten seconds of real time, and each try gives the game up to 0.1
        // seconds to show the claim button.
        Assert.True(SpinWait.SpinUntil(() => _game.WaitUntil(() => _game.Texts.Contains(G.lang.claim), 0.1), TimeSpan.FromSeconds(10)));
    }

    [Fact]
    public void WithoutAGiftItsCardIsHiddenAndEnterBuysNothing()
    {
        LibShop.I.freeDailyGift.counter.CopyFrom(new LibCurrency.Counter(0, LibCurrency.Type.SOULS));
        Open(coins: 6000, stars: 1);
        Assert.DoesNotContain(G.lang.dailyGift, _game.Texts);
        // Coins and star would suffice for a skin, so a purchase made by Enter would show in the
        // balance.
        _game.Press(Key.Enter);
        Assert.Equal(6000, LibCurrency.I.SoulCoins);
    }

    [Fact]
    public void TheRewardScreenInvitesAClickOnlyOnceItCounts()
    {
        Open(coins: 0, stars: 0);
        _game.Click(G.lang.claim);
        Assert.DoesNotContain(G.lang.tapToContinue, _game.Texts);

        Assert.True(_game.WaitUntil(() => _game.Texts.Contains(G.lang.tapToContinue), 1));
        // Only after the invitation has appeared does the click count and close the screen.
        CanvasReward.I.OnClicked();
        Assert.False(HeadlessGame.IsOpen<CanvasReward>());
    }

    [Fact]
    public void EitherFrozenSkinScrollsToItsCardInANarrowWindow()
    {
        // The window is narrowed before the page opens, and the right edge of the second card must
        // then lie within its 1024 pixels.
        _game.Host.Resize(1024, 768);
        Open(coins: 0, stars: 0);
        CanvasShop.I!.ScrollToSkin(Phoenix.meta, 3);
        _game.Play(0.5);

        Assert.InRange(HeadlessGame.FindAll<ShopHunterSkinOOSButton>()[1].Rect.ScreenBox.Right, 0f, 1024f);
    }

    [Fact]
    public void ThePreviewsRunOnlyWhileThePageIsOpen()
    {
        Open(coins: 0, stars: 0);
        // Eight seconds are long enough to show that effects do not pile up: there are still two.
        _game.Play(8);
        Assert.Equal(2, HeadlessGame.FindAll<ShopSkinEffect>().Count);

        _game.Press(Key.Escape);

        Assert.Empty(HeadlessGame.FindAll<ShopSkinEffect>());
    }

    void Open(int coins, int stars)
    {
        _game.Play(1);
        LibCurrency.I.SoulCoins = coins;
        Phoenix.SetTotalLevel(level: 0, stars);
        MenuController.I!.ShowNextPage(CanvasShop.I!);
        _game.Play(0.5);
    }
}
