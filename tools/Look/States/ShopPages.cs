/*
 * Pairs the shop page with different player progress: a preparation step sets coins, hero level or
 * owned skins through the shared libraries, and Open then shows the page.
 */
namespace Look;

/// <summary>The states of the shop.</summary>
sealed class ShopPages : IStateSet
{
    public IEnumerable<LookState> States =>
    [
        LookState.InMenu("Menu/Shop", MakeRich, Open, moment: 1.25f),
        LookState.InMenu("Menu/Shop, gift claimed", static () => { MakeRich(); LibShop.I.ClaimDailyGift(); }, Open, moment: 4.6f),
        LookState.InMenu("Menu/Shop, too poor", prepare: null, Open),
        LookState.InMenu("Menu/Shop, only the gift", UnlockSkins, Open),
        LookState.InMenu("Menu/Shop, skins bought", MakeRich, static game => { Open(game); game.Play(0.5); game.Click("3 000"); }),
    ];

    static void MakeRich()
    {
        // 3200 covers the "3 000" button clicked in the last state, with 200 to spare.
        LibCurrency.I.SoulCoins = 3200;
        LibHero.I.GetData("phoenix")!.SetTotalLevel(level: 0, stars: 1);
    }

    /// <summary>
    /// Grants both skins directly, without spending or adding coins.
    /// </summary>
    static void UnlockSkins()
    {
        LibCollection.I.UnlockSkin(LibHero.I.GetData("daded")!.meta, (int)HeroDaded.SkinType.SANTA);
        LibCollection.I.UnlockSkin(LibHero.I.GetData("phoenix")!.meta, (int)HeroPhoenix.SkinType.FROZEN_SPARK);
    }

    static void Open(HeadlessGame game) => MenuController.I!.ShowNextPage(CanvasShop.I!);
}
