using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.Menu;

// Without soul seekers nobody finds the way. Whoever has none gets one for paws, or for a short break.
public sealed partial class CanvasMain
{
    public void OfferSoulSeekers()
    {
        CanvasCurrency.I.ShowCurrencies(isHorizontal: true, isShifted: true, ORACLE_PAW);
        CanvasCurrency.I.RaiseOverDialog();
        (int price, LibCurrency.Type currency) = LibCurrency.kSoulSeekerPrice;
        int adsLeft = LibCurrency.kSoulSeekerAdsPerDay - LibCurrency.I.soulSeekerAdsWatched;
        DialogOffer offer = new(price, currency, AdsManager.kAdventureSoulSeekers, adsLeft, () => OnSoulSeekerPurchased(isAd: false), OnSoulSeekerAdWatched);
        OverlayDialog.I.ShowAdChoice(G.lang.needMoreToProceed.Format(G.lang.currencySoulSeeker), "", offer, RestoreCurrencies);
    }

    void OnSoulSeekerAdWatched()
    {
        LibCurrency.I.soulSeekerAdsWatched.v++;
        OnSoulSeekerPurchased(isAd: true);
    }

    /// <summary>With the last one that was missing, the adventure begins.</summary>
    void OnSoulSeekerPurchased(bool isAd)
    {
        new Transaction(Transaction.ID.CURRENCY_PURCHASE_SOUL_SEEKERS, isAd).Save();
        LibCurrency.I.SoulSeekers++;
        RestoreCurrencies();
        if (LibCurrency.I.SoulSeekers >= LibAdventure.I.GetSoulSeekersRequired())
        {
            OnPlayButtonClicked();
        }
    }

    void RestoreCurrencies()
    {
        CanvasCurrency.I.RestoreSortingOrder();
        CanvasCurrency.I.ShowCurrencies(isHorizontal: true, isShifted: true, GetDisplayCurrencies());
    }
}
