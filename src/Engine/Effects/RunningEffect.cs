namespace Engine.Effects;

/// <summary>
/// An effect for one who plays it. It is made once and started as often as wanted, allocates nothing while it runs, and looks
/// the same for the same seed, whatever the length of the frames.
/// </summary>
sealed class RunningEffect
{
    readonly Layer[] _layers;

    public RunningEffect(Effect effect)
    {
        Effect = effect;
        IsLooping = effect.IsLooping;
        Numbers = [.. effect.Parameters.Numbers];
        Colors = [.. effect.Parameters.Colors];
        _layers = Array.ConvertAll(effect.Layers, layer => layer.CopyFor(this));
    }

    public Effect Effect { get; }

    public Layer[] Layers => _layers;

    /// <summary>Replaces the effect's length from the next start on.</summary>
    public float? Duration { get; set; }

    /// <summary>Takes effect at the next start.</summary>
    public bool IsLooping { get; set; }

    /// <summary>The parameters as they are now.</summary>
    public float[] Numbers { get; }

    public Color[] Colors { get; }

    /// <summary>Where particles with a "pull" go, in the world.</summary>
    public Vector2 Target { get; set; }

    /// <summary>Takes particles with the space "slide" along while they live.</summary>
    public Matrix3x2 Slide { get; set; } = Matrix3x2.Identity;

    public bool IsOver => Array.TrueForAll(_layers, static layer => layer.IsOver);

    /// <summary>Tells whether the effect has such a parameter.</summary>
    public bool Set(string parameter, float value)
    {
        bool isKnown = Effect.Parameters.TryFindNumber(parameter, out int place);
        if (isKnown)
        {
            Numbers[place] = value;
        }
        return isKnown;
    }

    public bool Set(string parameter, Color value)
    {
        if (!Effect.Parameters.TryFindColor(parameter, out int place))
        {
            return false;
        }
        if (Colors[place] != value)
        {
            Colors[place] = value;
            foreach (Layer layer in _layers)
            {
                layer.MixColors();
            }
        }
        return true;
    }

    /// <param name="place">From the effect to the world.</param>
    public void Start(uint seed, in Matrix3x2 place)
    {
        float length = Duration ?? Effect.Length.At(0f, 0f, Numbers);
        for (int i = 0; i < _layers.Length; i++)
        {
            _layers[i].Start(Rng.Seed(seed, i), length, place);
        }
        Step(Effect.Warm, place);
    }

    /// <summary>Nothing new comes from now on, and what is there fades.</summary>
    public void Stop()
    {
        foreach (Layer layer in _layers)
        {
            layer.Stop();
        }
    }

    public void Step(float seconds, in Matrix3x2 place)
    {
        foreach (Layer layer in _layers)
        {
            layer.Advance(seconds, place);
        }
        foreach (Layer layer in _layers)
        {
            layer.Live();
        }
    }

    /// <param name="behind">Draws what lies behind figures, or what lies before them.</param>
    public void Draw(IEffectCanvas canvas, bool behind)
    {
        foreach (Layer layer in _layers)
        {
            if (layer.IsBehind == behind)
            {
                layer.Draw(canvas);
            }
        }
    }

    /// <summary>A particle of one layer has ended: those of another one burst where it was.</summary>
    /// <param name="late">Seconds that have passed since then.</param>
    internal void Burst(string layerName, Vector2 position, float late, uint seed)
    {
        foreach (Layer layer in _layers)
        {
            if (layer.Name == layerName)
            {
                (layer as ParticleLayer)?.BurstAt(position, late, seed);
            }
        }
    }
}
