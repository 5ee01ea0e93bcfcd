namespace Brimquaver.Heroes;

// Stagger: heavy damage in a short time briefly slows the game and zooms the camera in.
public abstract partial class Hero
{
    /// <summary>Fraction of the maximum health that must be lost within <see cref="_kStaggerMemory"/> seconds.</summary>
    const float _kStaggerDmg = 0.06f;
    const float _kStaggerMemory = 0.6f;

    /// <summary>Time scale at the peak of a stagger.</summary>
    const float _kStaggerTimeScale = 0.3f;

    /// <summary>The time scale's key. All heroes share it, so a new stagger replaces the previous one.</summary>
    static readonly object _kTimeXIdStagger = new();

    /// <summary>Recent hits, with the seconds for which each still counts.</summary>
    readonly List<(float TimeLeft, int Dmg)> _recentDmgBuffer = [];
    AnimXFloat? _animStaggerSlow;

    void TrackStaggerDamage(int dmg)
    {
        _recentDmgBuffer.Add((_kStaggerMemory, dmg));
        if (_recentDmgBuffer.Sum(static hit => hit.Dmg) >= (_kStaggerDmg * MaxHealth).Round())
        {
            _recentDmgBuffer.Clear();
            Stagger(dmg);
        }
    }

    void ExpireRecentHits(float delta)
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

    /// <summary>Slows the game briefly. The tween uses no time layer, or it would slow itself down.</summary>
    void SlowGame()
    {
        float pace = _animStaggerSlow is { IsPlaying: true } last ? last.GetValue() : 1f;
        _animStaggerSlow?.Stop(AnimX.StopType.STOP);
        AnimXFloat slow = new AnimXFloat(0.1f, pace, _kStaggerTimeScale, UMath.Easing.LINEAR, isFixedUpdate: false)
            .AddStep(0.25f, _kStaggerTimeScale, 1f, UMath.Easing.LINEAR);
        slow.onUpdate = () => TimeX.SetTimeScale(_kTimeXIdStagger, slow.GetValue(), TimeX.gameplayLayers);
        slow.onCompleted = static () => TimeX.RemoveTimeScale(_kTimeXIdStagger);
        slow.Play();
        _animStaggerSlow = slow;
    }
}
