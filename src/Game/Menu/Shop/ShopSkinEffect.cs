namespace Brimquaver.Menu;

/// <summary>A small staged scene that shows off a skin: a timed script of animations, effects and sounds that repeats while it is active.</summary>
public sealed partial class ShopSkinEffect : Component
{
    /// <summary>Sorted by time.</summary>
    readonly List<(float Time, Action Run)> _steps = [];

    /// <summary>The length of one pass in seconds. With 0 the script plays once.</summary>
    float _prefLoop;

    float _timePast;
    int _nextStep;

    /// <summary>Scales the volume of the script's sounds.</summary>
    public float UIVolume { get; set; } = 1f;

    /// <summary>Starts a pass of the script. Steps of an unfinished pass are dropped.</summary>
    public void ActivateVisuals()
    {
        _timePast = 0f;
        _nextStep = 0;
    }

    /// <summary>Abandons the current pass. A repeating script starts again one pass later.</summary>
    public void DisableVisuals()
    {
        _timePast = 0f;
        _nextStep = _steps.Count;
        GameObject.GetAllBelow<ArcFlight>().ForEach(static flight => flight.Stop());
    }

    protected override void OnEnabled() => ActivateVisuals();

    protected override void OnFrame()
    {
        _timePast += Time.Delta;
        while (_nextStep < _steps.Count && _steps[_nextStep].Time <= _timePast)
        {
            _steps[_nextStep++].Run();
        }
        if (_prefLoop > 0f && _timePast > _prefLoop)
        {
            ActivateVisuals();
        }
    }

    void At(float time, Action run) => _steps.Insert(_steps.Count(step => step.Time <= time), (time, run));

    void PlaySound(float time, string name, float volume)
    {
        SFX.Audio audio = new(name, volume);
        At(time, () => audio.Play(UIVolume));
    }

    void Animate(float time, SkeletonAnimation figure, string animation, bool isLoop = false)
    {
        At(time, () => figure.Play(track: 0, figure.Rig.FindMotion(animation), isLoop));
    }
}
