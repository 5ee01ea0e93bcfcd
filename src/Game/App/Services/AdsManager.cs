namespace Brimquaver.App;

/// <summary>Shows rewarded ads through an <see cref="IRewardedAds"/> provider. The libraries keep the daily limits.</summary>
public sealed class AdsManager : PersistentSingleton
{
    // Placement names: the offers that an ad can pay for.
    public const string kPlacementAlchemy = "alchemy_{0}";
    public const string kHuntMenu = "hunt_menu";
    public const string kHuntLevel = "hunt_level";
    public const string kHunterUpgrade = "hunter_upgrade";
    public const string kOracleRefresh = "oracle_refresh";
    public const string kAdventureMap = "adventure_map";
    public const string kAdventureSoulSeekers = "adventure_soul_seekers";
    public const string kAdventureCurseClear = "adventure_curse_clear";

    const string _kProviderPlacement = "Rewarded_Android";

    IRewardedAds? _provider;
    Action? _onReward;
    bool _isAdAvailable;

    /// <summary>Created on first use.</summary>
    public static AdsManager I => GetInstance<AdsManager>() ?? new GameObject("Ads").Add<AdsManager>();

    public static bool IsAdAvailable => I._isAdAvailable;

    /// <summary>Returns false if no ad can be shown now.</summary>
    /// <param name="reward">Called once, if the player watches to the end.</param>
    public static bool ShowAd(Action reward) => I.TryShow(reward);

    /// <summary>Replaces the provider and starts the new one.</summary>
    public void SetProvider(IRewardedAds provider)
    {
        _provider?.Reported -= OnAdEvent;
        _isAdAvailable = false;
        _provider = provider;
        provider.Reported += OnAdEvent;
        provider.Init();
    }

    protected override void OnStarted() => SetProvider(GameObject.Add<ShortBreakAds>());

    protected override void OnEnded() => _provider?.Reported -= OnAdEvent;

    bool TryShow(Action reward)
    {
        if (!_isAdAvailable)
        {
            return false;
        }
        try
        {
            _onReward = reward;
            _provider!.Show(_kProviderPlacement);
            return true;
        }
        catch (Exception exception)
        {
            _onReward = null;
            Loop.Report("[AdsManager] ShowAd crash", exception);
            return false;
        }
    }

    void OnAdEvent(AdEvent adEvent)
    {
        D.Log($"[AdsManager] [OnAdEvent]: {adEvent}");
        switch (adEvent)
        {
            case AdEvent.Available or AdEvent.Unavailable:
                _isAdAvailable = adEvent == AdEvent.Available;
                break;
            case AdEvent.ShowFailed:
                _onReward = null;
                break;
            case AdEvent.Rewarded:
                Action? reward = _onReward;
                _onReward = null;
                reward?.Invoke();
                break;
        }
    }
}
