/*
 * Checks what the shop sells and gives away, and how its daily and weekly limits reset. The gift
 * tests need a booted game, because a claim must outlive a reload of the account and the next gift
 * has to be loaded. The skin and offer tests work on the libraries directly, without booting.
 */
namespace Brimquaver.State.Tests;

/// <summary>Tests the shop's skins, daily gift and weekly offers.</summary>
public sealed class ShopTests
{
    /// <summary>
    /// The first two rows put the price of 1500 between them. The rows with 9999 coins fail because
    /// the skin or hero is not on offer.
    /// </summary>
    [Theory]
    [InlineData("daded", 1, 1499, false)]
    [InlineData("daded", 1, 1500, true)]
    [InlineData("daded", 2, 9999, false)]
    [InlineData("phoenix", 2, 3000, true)]
    [InlineData("phoenix", 3, 9999, false)]
    [InlineData("nobody", 1, 9999, false)]
    public void SkinsAreSoldOnceAndOnlyThoseOnOffer(string hero, int skin, int coins, bool isSold)
    {
        using LibraryGame game = new();
        LibCurrency.I.SoulCoins = coins;
        LibToken.Descriptor token = new(LibToken.LibType.HERO, hero);
        int price = LibShop.I.GetSkinOOSPrice(token, skin);

        Assert.Equal(isSold, LibShop.I.PurchaseSkinOOS(token, skin));
        Assert.Equal(isSold ? coins - price : coins, LibCurrency.I.SoulCoins);
        if (isSold)
        {
            LibCollection.I.UnlockSkin(token.GetData()!.meta, skin);
            // The coins are refilled so that the second refusal is due to the owned skin and not
            // to a lack of money.
            LibCurrency.I.SoulCoins = coins;
            Assert.False(LibShop.I.PurchaseSkinOOS(token, skin));
        }
        Assert.False(LibShop.I.PurchaseSkinOOS(descriptor: null, skin));
    }

    [Fact]
    public void TheGiftOfADayIsGivenOnceAndOnlyOnThatDay()
    {
        using LibraryGame game = new();
        game.Boot();
        game.FinishTutorial();
        List<string> events = [];
        // The handlers are added after the boot, so its own loading is not recorded.
        LibShop.I.onDailyUpdate += () => events.Add("new day");
        LibShop.I.onLoaded += () => events.Add("new gift");
        // Built before the claim, to compare what was shown with what is given.
        LibCurrency.Counter gift = new(LibShop.I.freeDailyGift.counter);

        Assert.Equal(gift.Raw().ToString(), LibShop.I.ClaimDailyGift()!.Raw().ToString());
        Assert.Null(LibShop.I.ClaimDailyGift());
        // Reloading the account must not make the gift available again.
        Account.I.LoadAccount(tutorialShield: 0);
        game.RunFrames(2);
        Assert.Null(LibShop.I.ClaimDailyGift());

        game.SkipDays(1);
        LibGeneral.I.Update(isLocalOnly: false);
        // The update notices the new day at once, but the gift arrives only in the frames that
        // follow.
        Assert.True(LibShop.I.IsLoadingNextDay());
        game.RunFrames(2);

        Assert.False(LibShop.I.IsLoadingNextDay());
        Assert.NotNull(LibShop.I.ClaimDailyGift());
        // The day changes before its gift loads, and each event is raised once.
        Assert.Equal(["new day", "new gift"], events);
    }

    /// <summary>Gifts rotate through all tokens, so a new gift can equal the last claimed one.</summary>
    [Fact]
    public void EveryDayHasAGiftHoweverLongThePlayerWasAway()
    {
        // Each absence starts from new files, so that earlier claims can't affect it.
        for (int days = 1; days < 40; days++)
        {
            MemoryFiles files = new();
            using (LibraryGame game = new(files))
            {
                game.Boot();
                game.FinishTutorial();
                Assert.NotNull(LibShop.I.ClaimDailyGift());
            }
            using (LibraryGame game = new(files))
            {
                // The days pass before the boot, so the game meets the whole absence when it
                // loads.
                game.SkipDays(days);
                game.Boot();
                Assert.True(LibShop.I.ClaimDailyGift() != null, $"There is no gift after {days} days.");
                Account.I.LoadAccount(tutorialShield: 0);
                game.RunFrames(2);
                Assert.Null(LibShop.I.ClaimDailyGift());
            }
        }
    }

    [Fact]
    public void OffersLoadAndWeeklyPurchasesReset()
    {
        using LibraryGame game = new();
        // A numeric type makes a currency counter, and an object with an id and a lib makes a
        // token counter. The expiration is too large for 32 bits.
        LibShop.I.LoadServerData(JsonValue.Parse(
            """
            {"skin_bundles":[{"deal_value":3,"skin":1,"ts_expiration":99999999999,"counters":[{"type":0,"count":5},{"type":{"id":"daded","lib":0},"count":7}]}],
             "special_offers":[{"deal_value":2,"is_purchased":true}]}
            """));
        LibShop.SkinBundle bundle = Assert.Single(LibShop.I.skinBundles);
        // The token counter is kept apart from the extra rewards, which leaves only the 5 of
        // currency there.
        Assert.Equal((99999999999, "daded", 5), (bundle.tsExpiration.v, bundle.GetTokenCounter()!.id.v, Assert.Single(bundle.GetExtraRewards()).count));
        Assert.Null(Assert.Single(LibShop.I.specialOffers).GetTokenCounter());

        // Only the first purchase of an id in a week returns true; RefreshWeek forgets them.
        Assert.Equal((true, false), (LibShop.I.AddWeeklyPurchase("bundle"), LibShop.I.AddWeeklyPurchase("bundle")));
        LibShop.I.RefreshWeek();
        Assert.True(LibShop.I.AddWeeklyPurchase("bundle"));
    }
}
