namespace Brimquaver.State;

public sealed partial class LibOracle
{
    public enum GiftQuality
    {
        COMMON = 0,
        ENHANCED = 1,
        EPIC = 2,
    }

    const int _kTotalDailyGifts = 25;
    const int _kGiftsPerEnhanced = 5;

    /// <summary>An hour less than a day, so that the claim time does not drift later each day.</summary>
    const int _kSecondsBetweenGifts = 23 * UTime.kSecInHour;

    /// <summary>The next gift of each quality. The cloud replaces each one that is claimed.</summary>
    readonly List<DailyGift> _nextDailyGifts = [];

    /// <summary>The gifts claimed this month.</summary>
    readonly List<LibCurrency.Counter> _pastDailyGifts = [];

    /// <summary>The Unix time of the last claim.</summary>
    readonly Long _dailyGiftsTs = new(0);

    /// <summary>Raised when a new month resets the gift calendar.</summary>
    public event Action? onGiftsCleared;

    /// <summary>True while the player opens a gift, which must not change if the month ends meanwhile. The calendar then resets afterwards.</summary>
    public bool IsOpeningGift { get; set; }

    bool IsMonthOver => !_pastDailyGifts.IsEmpty() && GetMonth(_dailyGiftsTs.v) != GetMonth(UTime.NowSeconds());

    /// <param name="index">The gift's zero-based index in the month.</param>
    public static GiftQuality GetGiftBaseQuality(int index)
    {
        if (index == _kTotalDailyGifts - 1)
        {
            return GiftQuality.EPIC;
        }
        return (index + 1) % _kGiftsPerEnhanced == 0 ? GiftQuality.ENHANCED : GiftQuality.COMMON;
    }

    public int GetTotalDailyGiftsCount() => _kTotalDailyGifts;

    public int GetClaimedGiftCount() => _pastDailyGifts.Count;

    public LibCurrency.Counter? GetPastDailyGift(int index) => _pastDailyGifts.Get(index);

    /// <summary>Returns the next gift, even if it cannot be claimed yet. Null until the cloud has sent it.</summary>
    public DailyGift? GetTodayGift() => _nextDailyGifts.Get((int)GetGiftBaseQuality(GetClaimedGiftCount()));

    /// <summary>Returns the seconds until the next gift, or -1 before the month's first gift.</summary>
    public long GetTimeBeforeNextGift()
    {
        return _dailyGiftsTs.v <= 0 || _pastDailyGifts.IsEmpty() ? -1 : _dailyGiftsTs.v + _kSecondsBetweenGifts - UTime.NowSeconds();
    }

    public bool IsDailyGiftAvailable() => GetClaimedGiftCount() < _kTotalDailyGifts && GetTimeBeforeNextGift() < 0;

    /// <summary>Claims and returns the gift, which the caller grants. Returns null if none is available.</summary>
    public LibCurrency.Counter? ClaimTodayGift()
    {
        if (!IsDailyGiftAvailable() || GetTodayGift() is not { } gift)
        {
            return null;
        }
        int quality = (int)GetGiftBaseQuality(GetClaimedGiftCount());
        // Copy it, because the reply loads the next gift into the same record.
        LibCurrency.Counter claimed = new(gift.counter);
        // A gift opened in the old month keeps the old time, so that the calendar still resets.
        _dailyGiftsTs.v = IsMonthOver ? _dailyGiftsTs.v : UTime.NowSeconds();
        _pastDailyGifts.Add(claimed);
        SaveData();
        new Transaction(Transaction.ID.ORACLE_CLAIM_DAILY_GIFT, _dailyGiftsTs.v).PushNow(result =>
        {
            _dailyGiftsTs.v = result.GetLong("ts", _dailyGiftsTs.v);
            // The cloud finds the gift's quality in the calendar. If that has been reset, the old gift of this quality stays.
            if (!_pastDailyGifts.IsEmpty())
            {
                _nextDailyGifts.Get(quality)?.Load(result["gift"]);
            }
            SaveData();
        });
        return new LibCurrency.Counter(claimed);
    }

    /// <summary>Resets the gift calendar if the last gift was claimed in another month.</summary>
    public override bool Update(bool isLocalOnly)
    {
        if (IsOpeningGift || !IsMonthOver)
        {
            return false;
        }
        _pastDailyGifts.Clear();
        SaveData();
        onGiftsCleared.Call(this);
        return true;
    }

    /// <summary>Returns the UTC year and month of a timestamp.</summary>
    static (int Year, int Month) GetMonth(long ts)
    {
        DateTime date = UTime.BeginningOfTime.AddSeconds(ts);
        return (date.Year, date.Month);
    }

    /// <summary>A daily gift that has not been claimed yet.</summary>
    public sealed class DailyGift : JsonSupport
    {
        /// <summary>How many times the gift's quality rises while the player opens it.</summary>
        public readonly Int qualityUpgrades = new(0);
        public readonly LibCurrency.Counter counter = new();

        public DailyGift()
        {
            _dataBinder.Add("upgrades", qualityUpgrades, 0);
            _dataBinder.Add("counter", counter);
        }
    }
}
