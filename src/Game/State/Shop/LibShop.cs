namespace Brimquaver.State;

/// <summary>
/// What the shop gives away and sells. A gift a day comes from the cloud, and so do offers; the skins stand in LibShop.Skins.cs.
/// </summary>
public sealed partial class LibShop : LibData
{
    public readonly SpecialOffer hunterBundle = new();
    public readonly List<SkinBundle> skinBundles = [];
    public readonly List<SpecialOffer> specialOffers = [];
    public readonly FreeDailyGift freeDailyGift = new();

    /// <summary>The ids of offers that were taken this week, or today.</summary>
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

    /// <summary>The cloud may have brought a new gift.</summary>
    public event Action? onLoaded;

    public static LibShop I => PlayerState.Current.Shop;

    public override string Id => K.Files.SHOP;

    /// <summary>A day has begun, and its gift is still to come.</summary>
    public bool IsLoadingNextDay() => _isLoadingNextDay;

    /// <summary>Answers the gift, which the caller grants. Null when the player has it already.</summary>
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

    /// <summary>False for an offer that was taken this week already.</summary>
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

    /// <summary>Yesterday's gift is gone. Today's comes with the answer of the cloud.</summary>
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

    /// <summary>Everybody who has been here has seen a gift.</summary>
    public override bool IsAsAtStart() => !freeDailyGift.counter.IsToken();
}
