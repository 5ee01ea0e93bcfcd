namespace Engine.Effects;

/// <summary>One restartable instance of an effect. It does not allocate while playing, and the same seed looks the same at any frame rate.</summary>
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

    /// <summary>Overrides the effect's length from the next start on; null for the default.</summary>
    public float? Duration { get; set; }

    /// <summary>True to loop. A change applies at the next start.</summary>
    public bool IsLooping { get; set; }

    /// <summary>The current values of the numeric parameters.</summary>
    public float[] Numbers { get; }

    public Color[] Colors { get; }

    /// <summary>The world position that particles with a "pull" move to.</summary>
    public Vector2 Target { get; set; }

    /// <summary>The transform that particles in "slide" space follow.</summary>
    public Matrix3x2 Slide { get; set; } = Matrix3x2.Identity;

    public bool IsOver => Array.TrueForAll(_layers, static layer => layer.IsOver);

    /// <summary>Restores the default parameters, target and slide, for another player. Changes to the layers are not undone.</summary>
    public void Reset()
    {
        Effect.Parameters.Numbers.CopyTo(Numbers);
        for (int i = 0; i < Colors.Length; i++)
        {
            SetColor(i, Effect.Parameters.Colors[i]);
        }
        Target = Vector2.Zero;
        Slide = Matrix3x2.Identity;
    }

    /// <summary>Sets a parameter. Returns false if the effect has none of that name.</summary>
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
        bool isKnown = Effect.Parameters.TryFindColor(parameter, out int place);
        if (isKnown)
        {
            SetColor(place, value);
        }
        return isKnown;
    }

    /// <param name="place">The transform from effect space to world space.</param>
    public void Start(uint seed, in Matrix3x2 place)
    {
        float length = Duration ?? Effect.Length.At(0f, 0f, Numbers);
        for (int i = 0; i < _layers.Length; i++)
        {
            _layers[i].Start(Rng.Seed(seed, i), length, place);
        }
        Step(Effect.Warm, place);
    }

    /// <summary>Stops emitting and fades out.</summary>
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
            layer.Simulate();
        }
    }

    /// <param name="seconds">The length of the next step; above 0.</param>
    public void Attract(in Attraction attraction, float seconds)
    {
        foreach (Layer layer in _layers)
        {
            (layer as ParticleLayer)?.Attract(attraction, seconds);
        }
    }

    /// <param name="behind">True for the layers behind characters, false for those in front.</param>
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

    /// <summary>Emits a burst from the named layer where a particle of another layer expired.</summary>
    /// <param name="late">Seconds since that particle expired.</param>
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

    void SetColor(int place, Color value)
    {
        if (Colors[place] != value)
        {
            Colors[place] = value;
            foreach (Layer layer in _layers)
            {
                layer.MixColors();
            }
        }
    }
}
