/*
 * Offers new stock for whichever shop tab was enabled last. A shop tab calls PrepareRefresh from
 * its OnEnabled, which stores the shop and fills the offer that both shops share. Paying, watching
 * an ad and claiming for free all end in RefreshShop, which asks LibOracle for new items and then
 * rebuilds the tab, and that rebuild prepares the offer again.
 */
namespace Brimquaver.Menu;

// The offer below both shops: new items for soul coins, for an ad, or for free once a day.
public sealed partial class CanvasOracle
{
    bool _isPawShop;
    /// <summary>
    /// The state last shown. OnFrame compares it with LibOracle and calls ShowFreeRefresh when they
    /// differ.
    /// </summary>
    bool _isRefreshFree;

    /// <summary>Shows the refresh offer for one of the shops.</summary>
    public void PrepareRefresh(bool isPawShop)
    {
        _isPawShop = isPawShop;
        _prefGroupAdChoice.GameObject.SetActive(true);
        _prefGroupAdChoice.Prepare(
            LibOracle.kRefreshPrice, OnShopRefreshPurchased, OnShopRefreshAdViewed, AdsManager.kOracleRefresh, LibOracle.I.GetRefreshAdsLeft(), LibCurrency.Type.SOUL_COINS);
        ShowFreeRefresh();
    }

    public void ShowRefreshTutorial() => CanvasTutorial.I.Show(G.lang.refreshIsRequired, onClicked: null, _prefGroupAdChoice.Get<Rect>()!);

    void ShowFreeRefresh()
    {
        _isRefreshFree = LibOracle.I.HasFreeRefreshClaim();
        _prefGroupAdChoice.SetFreeButtonVisible(_isRefreshFree, OnShopRefreshFreeClaim);
        // The countdown is attached to the offer's title, so it is disabled before the fixed title
        // is set.
        _prefFreeRefreshCountdown.Enabled = !_isRefreshFree;
        if (_isRefreshFree)
        {
            _prefGroupAdChoice.SetTitle(G.lang.refreshChoice);
        }
    }

    void OnShopRefreshPurchased()
    {
        SFX.Play(AddressLib.Global.audioBonusPositive);
        RefreshShop(isPurchase: true, isAd: false);
    }

    void OnShopRefreshAdViewed() => RefreshShop(isPurchase: false, isAd: true);

    /// <summary>
    /// Neither flag set marks the free claim.
    /// </summary>
    void OnShopRefreshFreeClaim() => RefreshShop(isPurchase: false, isAd: false);

    void RefreshShop(bool isPurchase, bool isAd)
    {
        LibOracle.I.RefreshShop(_isPawShop, isPurchase, isAd);
        RefreshPage();
    }
}
