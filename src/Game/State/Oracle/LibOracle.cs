namespace Brimquaver.State;

/// <summary>
/// The oracle's visions (kill quests), daily gifts, two shops and seasonal reputation. The cloud provides the initial visions, gifts
/// and stock.
/// </summary>
public sealed partial class LibOracle : LibData
{
    public LibOracle()
    {
        _dataBinder.AddList("visions", _visions);
        _dataBinder.AddList("next_daily_gifts", _nextDailyGifts);
        _dataBinder.AddList("past_daily_gifts", _pastDailyGifts);
        _dataBinder.Add("daily_gifts_ts", _dailyGiftsTs, 0);
        _dataBinder.Add("reputation_ticks", _reputationTicks, 0);
        _dataBinder.Add("refresh_ads_left", _refreshAdsLeft, 0);
        _dataBinder.Add("last_free_refresh_ts", _lastFreeRefreshTs, 0);
        _dataBinder.Add("season", _season, 0);
        _dataBinder.AddList("paw_shop_items", _pawShopItems);
        _dataBinder.AddList("eye_shop_items", _eyeShopItems);
        LoadData();
    }

    public static LibOracle I => PlayerState.Current.Oracle;

    public override string Id => K.Files.ORACLE;

    public override void LoadData()
    {
        base.LoadData();
        if (_lastFreeRefreshTs.v == 0)
        {
            _lastFreeRefreshTs.v = UTime.NowSeconds() - UTime.kSecInDay;
        }
        // A new player has no season to end.
        if (_season.v < 1)
        {
            _season.v = UTime.TodayMonth();
        }
        // Stamps from a clock that ran ahead would block the free refresh and the gifts until that date.
        long now = UTime.NowSeconds();
        bool isRepaired = _lastFreeRefreshTs.TryChange(Math.Min(_lastFreeRefreshTs.v, now));
        if (_dailyGiftsTs.TryChange(Math.Min(_dailyGiftsTs.v, now)) || isRepaired)
        {
            SaveData();
        }
    }

    public override void RefreshDaily()
    {
        bool isChanged = _visions.Count(static vision => vision.TryRefresh()) > 0;
        if (_refreshAdsLeft.TryChange(_kMaxRefreshAds) || isChanged)
        {
            SaveData();
        }
    }

    /// <summary>Returns true if there are no visions, which the cloud gives to every account.</summary>
    public override bool HasNoProgress() => _visions.IsEmpty();
}
