namespace Brimquaver.State;

/// <summary>The shop's daily gift and offers, which come from the cloud. The skins for sale are in LibShop.Skins.cs.</summary>
public sealed partial class LibShop : LibData
{
    public readonly SpecialOffer hunterBundle = new();
    public readonly List<SkinBundle> skinBundles = [];
    public readonly List<SpecialOffer> specialOffers = [];
    public readonly FreeDailyGift freeDailyGift = new();

    /// <summary>The ids of the offers bought this week. The next list holds today's.</summary>
    readonly List<string?> _purchasedWeekly = [];
    readonly List<string?> _purchasedDaily = [];

    bool _isLoadingNextDay;

    public LibShop()
    {
        _dataBinder.AddList("purchased_weekly", _purchasedWeekly);
        _dataBinder.AddList("purchased_daily", _purchasedDaily);
        _dataBinder.Add("hunter_bundle", hunterBundle);
        _dataBinder.Add("free_daily_gift", freeDailyGift);
        _dataBinder.AddList("skin_bundles", skinBundles);
        _dataBinder.AddList("special_offers", specialOffers);
        LoadData();
    }

    public event Action? onDailyUpdate;

    /// <summary>Raised after the library is loaded, which may have brought a new gift.</summary>
    public event Action? onLoaded;

    public static LibShop I => PlayerState.Current.Shop;

    public override string Id => K.Files.SHOP;

    /// <summary>Returns true from the start of a new day until the cloud has sent its gift.</summary>
    public bool IsLoadingNextDay() => _isLoadingNextDay;

    /// <summary>Claims and returns the daily gift, which the caller grants. Returns null if it is already claimed.</summary>
    public LibCurrency.Counter? ClaimDailyGift()
    {
        if (!freeDailyGift.isClaimed.TryChange(true))
        {
            return null;
        }
        SaveData();
        new Transaction(Transaction.ID.SHOP_LOCAL_PURCHASE, (int)LocalProducts.FREE_DAILY_GIFT).Save();
        return freeDailyGift.counter;
    }

    /// <summary>Records a weekly purchase. Returns false if the offer was already bought this week.</summary>
    public bool AddWeeklyPurchase(string id)
    {
        if (HasWeeklyPurchase(id))
        {
            return false;
        }
        _purchasedWeekly.Add(id);
        SaveData();
        return true;
    }

    public bool HasWeeklyPurchase(string id) => _purchasedWeekly.Contains(id);

    public override void RefreshWeek()
    {
        _purchasedWeekly.Clear();
        SaveData();
    }

    /// <summary>Expires yesterday's gift. Today's arrives with the cloud's reply.</summary>
    public override void RefreshDaily()
    {
        _isLoadingNextDay = true;
        bool isLate = freeDailyGift.isClaimed.TryChange(true);
        if (isLate || _purchasedDaily.Count > 0)
        {
            _purchasedDaily.Clear();
            SaveData();
        }
        onDailyUpdate.Call(this);
    }

    public override void LoadData()
    {
        base.LoadData();
        _isLoadingNextDay = false;
        onLoaded.Call(this);
    }

    /// <summary>Returns true if there is no daily gift, which the cloud gives to every account.</summary>
    public override bool HasNoProgress() => !freeDailyGift.counter.IsToken();
}
