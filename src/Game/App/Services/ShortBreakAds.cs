namespace Brimquaver.App;

/// <summary>The default ad provider: it shows a <see cref="ShortBreak"/> and uses no network.</summary>
public sealed class ShortBreakAds : Component, IRewardedAds
{
    /// <summary>Seconds from the end of one break until the next is available.</summary>
    public const float kCooldown = 10f;

    UpdateBool? _cooldown;

    public event Action<AdEvent>? Reported;

    public void Init()
    {
        Reported?.Invoke(AdEvent.Initialized);
        Reported?.Invoke(AdEvent.Available);
    }

    public void Show(string placement)
    {
        ShortBreak.Show(TestConfig.I.shortBreakLength, OnClosed);
        Reported?.Invoke(AdEvent.Opened);
        Reported?.Invoke(AdEvent.Unavailable);
    }

    protected override void OnFrame()
    {
        if (_cooldown?.Update(Time.Delta, includeReset: false) == true)
        {
            _cooldown = null;
            Reported?.Invoke(AdEvent.Available);
        }
    }

    void OnClosed(bool isCompleted)
    {
        _cooldown = new UpdateBool(kCooldown);
        if (isCompleted)
        {
            Reported?.Invoke(AdEvent.Rewarded);
        }
        Reported?.Invoke(AdEvent.Closed);
    }
}
