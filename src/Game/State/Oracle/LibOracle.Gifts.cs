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
    const int GiftsPerEnhanced = 5;

    /// <summary>An hour less than a day, so that nobody has to come later each day.</summary>
    const int SecondsBetweenGifts = 23 * UTime.kSecInHour;

    /// <summary>The next one of each quality. The cloud sends another for each that is claimed.</summary>
    readonly List<DailyGift> _nextDailyGifts = [];

    /// <summary>This month's.</summary>
    readonly List<LibCurrency.Counter> _pastDailyGifts = [];

    /// <summary>When the last one was claimed, in seconds since 1970.</summary>
    readonly Long _dailyGiftsTs = new(0);

    /// <summary>A new month has begun, and the calendar with it.</summary>
    public event Action? onGiftsCleared;

    /// <param name="index">Within the month, from 0.</param>
    public static GiftQuality GetGiftBaseQuality(int index)
    {
        if (index == _kTotalDailyGifts - 1)
        {
            return GiftQuality.EPIC;
        }
        return (index + 1) % GiftsPerEnhanced == 0 ? GiftQuality.ENHANCED : GiftQuality.COMMON;
    }

    public int GetTotalDailyGiftsCount() => _kTotalDailyGifts;

    public int GetClaimedGiftCount() => _pastDailyGifts.Count;

    public LibCurrency.Counter? GetPastDailyGift(int index) => _pastDailyGifts.Get(index);

    /// <summary>The one that comes next, whether or not it is time for it. Null until the cloud has sent it.</summary>
    public DailyGift? GetTodayGift() => _nextDailyGifts.Get((int)GetGiftBaseQuality(GetClaimedGiftCount()));

    /// <summary>In seconds. −1 before the first gift of a month.</summary>
    public long GetTimeBeforeNextGift()
    {
        return _dailyGiftsTs.v <= 0 || _pastDailyGifts.IsEmpty() ? -1 : _dailyGiftsTs.v + SecondsBetweenGifts - UTime.NowSeconds();
    }

    public bool IsDailyGiftAvailable() => GetClaimedGiftCount() < _kTotalDailyGifts && GetTimeBeforeNextGift() < 0;

    /// <summary>The caller grants the gift. Null when it isn't time for one.</summary>
    public LibCurrency.Counter? ClaimTodayGift()
    {
        if (!IsDailyGiftAvailable() || GetTodayGift() is not { } gift)
        {
            return null;
        }
        int quality = (int)GetGiftBaseQuality(GetClaimedGiftCount());
        // The answer writes the next gift into the same record.
        LibCurrency.Counter claimed = new(gift.counter);
        _pastDailyGifts.Add(claimed);
        _dailyGiftsTs.v = UTime.NowSeconds();
        SaveData();
        new Transaction(Transaction.ID.ORACLE_CLAIM_DAILY_GIFT, _dailyGiftsTs.v).PushNow(result =>
        {
            _dailyGiftsTs.v = result.GetLong("ts", _dailyGiftsTs.v);
            _nextDailyGifts.Get(quality)?.Load(result["gift"]);
            SaveData();
        });
        return new LibCurrency.Counter(claimed);
    }

    /// <summary>Begins the calendar anew in the month after the last gift.</summary>
    public override bool Update(bool isLocalOnly)
    {
        if (_pastDailyGifts.IsEmpty() || GetMonth(_dailyGiftsTs.v) == GetMonth(UTime.NowSeconds()))
        {
            return false;
        }
        _pastDailyGifts.Clear();
        SaveData();
        onGiftsCleared.Call(this);
        return true;
    }

    /// <summary>With its year.</summary>
    static (int Year, int Month) GetMonth(long ts)
    {
        DateTime date = UTime.BeginningOfTime.AddSeconds(ts);
        return (date.Year, date.Month);
    }

    public sealed class DailyGift : JsonSupport
    {
        /// <summary>How often it turns out to be better than it looked, while the player unwraps it.</summary>
        public readonly Int qualityUpgrades = new(0);
        public readonly LibCurrency.Counter counter = new();

        public DailyGift()
        {
            _dataBinder.Add("upgrades", qualityUpgrades, 0);
            _dataBinder.Add("counter", counter);
        }
    }
}
