namespace Brimquaver.Heroes;

/// <summary>Much damage in a short time staggers the hero: the whole game slows down for a moment, and the camera comes near.</summary>
public abstract partial class Hero
{
    /// <summary>So much of all health has to be lost within that time, in seconds.</summary>
    const float _kStaggerDmg = 0.06f;
    const float _kStaggerMemory = 0.6f;

    /// <summary>How slow the game gets.</summary>
    const float _kStaggerPace = 0.3f;

    /// <summary>One for all heroes: a new one takes over from the last.</summary>
    static readonly object _timeXIdStagger = new();

    /// <summary>The recent hits, with the seconds for which they count still.</summary>
    readonly List<(float TimeLeft, int Dmg)> _recentDmgBuffer = [];
    AnimXFloat? _animStaggerSlow;

    void RememberHit(int dmg)
    {
        _recentDmgBuffer.Add((_kStaggerMemory, dmg));
        if (_recentDmgBuffer.Sum(static hit => hit.Dmg) >= (_kStaggerDmg * MaxHealth).Round())
        {
            _recentDmgBuffer.Clear();
            Stagger(dmg);
        }
    }

    void ForgetHits(float delta)
    {
        for (int i = 0; i < _recentDmgBuffer.Count; i++)
        {
            (float timeLeft, int dmg) = _recentDmgBuffer[i];
            _recentDmgBuffer[i] = (timeLeft - delta, dmg);
        }
        _recentDmgBuffer.RemoveAll(static hit => hit.TimeLeft <= 0f);
    }

    void Stagger(int dmg)
    {
        SlowGame();
        LevelController.I?.SlowMusic(0.4f);
        float weakness = 1f - (float)CurrentHealth / MaxHealth;
        float power = 3f * dmg / MaxHealth * (1f + 0.5f * weakness);
        LevelCamera.I?.SwiftZoomIn(power, timeZoom: 0.25f, timeRemain: 1f, isAbsoluteChange: false);
    }

    /// <summary>The tween itself keeps to plain time, or it would slow itself down.</summary>
    void SlowGame()
    {
        float pace = _animStaggerSlow is { IsPlaying: true } last ? last.GetValue() : 1f;
        _animStaggerSlow?.Stop(AnimX.StopType.STOP);
        AnimXFloat slow = new AnimXFloat(0.1f, pace, _kStaggerPace, UMath.Easing.LINEAR, isFixedUpdate: false)
            .AddStep(0.25f, _kStaggerPace, 1f, UMath.Easing.LINEAR);
        slow.onUpdate = () => TimeX.SetTimeScale(_timeXIdStagger, slow.GetValue(), TimeX.gameplayLayers);
        slow.onCompleted = static () => TimeX.RemoveTimeScale(_timeXIdStagger);
        slow.Play();
        _animStaggerSlow = slow;
    }
}
