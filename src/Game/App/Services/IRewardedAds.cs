namespace Brimquaver.App;

/// <summary>An event raised by an <see cref="IRewardedAds"/> provider.</summary>
public enum AdEvent
{
    Initialized,
    Available,
    Unavailable,
    Opened,
    Clicked,
    Rewarded,
    Closed,
    ShowFailed,
}

/// <summary>A provider of something that the player watches for a reward. The default is <see cref="ShortBreakAds"/>.</summary>
public interface IRewardedAds
{
    /// <summary>Raised on the main thread. A completed ad raises Opened, Rewarded and Closed, in that order.</summary>
    event Action<AdEvent>? Reported;

    /// <summary>Starts the provider, which then reports Initialized and, once an ad is ready, Available.</summary>
    void Init();

    /// <summary>Shows an ad and pauses the game until it closes.</summary>
    void Show(string placement);
}
