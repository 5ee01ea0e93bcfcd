using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.Menu;

// The offer of a soul seeker, for paws or a short break, when the player has too few to start an adventure.
public sealed partial class CanvasMain
{
    public void OfferSoulSeekers()
    {
        CanvasCurrency.I.ShowCurrencies(isHorizontal: true, isShifted: true, ORACLE_PAW);
        CanvasCurrency.I.RaiseOverDialog();
        (int price, LibCurrency.Type currency) = LibCurrency.kSoulSeekerPrice;
        int adsLeft = LibCurrency.kSoulSeekerAdsPerDay - LibCurrency.I.soulSeekerAdsWatched;
        DialogOffer offer = new(price, currency, AdsManager.kAdventureSoulSeekers, adsLeft, () => OnSoulSeekerPurchased(isAd: false), OnSoulSeekerAdWatched);
        OverlayDialog.I.ShowAdChoice(G.lang.needMoreToProceed.Format(G.lang.currencySoulSeeker.ToLowerFirstLetter()), "", offer, RestoreCurrencies);
    }

    void OnSoulSeekerAdWatched()
    {
        LibCurrency.I.soulSeekerAdsWatched.v++;
        OnSoulSeekerPurchased(isAd: true);
    }

    /// <summary>Grants a soul seeker, and starts the adventure if the player now has enough.</summary>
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
