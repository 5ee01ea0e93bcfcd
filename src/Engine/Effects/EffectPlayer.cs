namespace Engine.Effects;

/// <summary>
/// Plays an effect, such as a hit, an aura or weather, following its object's position, rotation and scale. It updates late in the
/// frame, after other components have moved.
/// </summary>
[Order(100)]
public class EffectPlayer : Visual
{
    static readonly Dictionary<string, float> _noNumbers = [];
    static readonly Dictionary<string, Color> _noColors = [];

    PartBehind? _partBehind;
    Dictionary<string, float>? _prefNumbers;
    Dictionary<string, Color>? _prefColors;
    EffectArt? _art;

    /// <summary>Rented from the effect's pool while playing.</summary>
    RunningEffect? _running;

    /// <summary>True if code has changed the instance's layers, so that no other player can use it.</summary>
    bool _isCustomized;
    bool _isDrawnBehind;

    public EffectPlayer()
    {
        SortingLayer = EffectLibrary.Current?.SortingLayer ?? 0;
        SortingLayerBehind = EffectLibrary.Current?.SortingLayerBehind ?? 0;
    }

    /// <summary>Raised when the effect has finished. Not raised when the object is deactivated.</summary>
    public event Action? Ended;

    /// <summary>The effect's name, such as "dash". A change applies at the next start.</summary>
    public string Effect { get; set; } = "";

    /// <summary>True to play whenever the object is activated.</summary>
    public bool IsPlayedOnEnable { get; set; }

    /// <summary>The playback speed; 0 freezes the effect.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>The sorting layer of the parts that are drawn behind characters.</summary>
    public byte SortingLayerBehind { get; set; }

    /// <summary>The target of particles that have a "pull", such as a hero being healed.</summary>
    public Transform? Target { get; set; }

    /// <summary>The transform that particles in "slide" space follow after being emitted.</summary>
    public Transform? Slide { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Plays from the beginning. Does nothing while the player is disabled or inactive.</summary>
    public void Play()
    {
        if (!IsRunning)
        {
            return;
        }
        RunningEffect running = Rent();
        Aim(running);
        running.Start((uint)Loop.Random.Next(), Transform.ToWorldMatrix);
        IsPlaying = true;
    }

    /// <summary>Stops emitting and fades out. Deactivate the object to end the effect immediately.</summary>
    public void Stop()
    {
        _running?.Stop();
    }

    /// <summary>Sets a numeric parameter, before or during playback.</summary>
    public void Set(string parameter, float value)
    {
        _prefNumbers ??= [];
        _prefNumbers[parameter] = value;
        Check(parameter, _art?.Effect.Parameters.TryFindNumber(parameter, out _));
        _running?.Set(parameter, value);
    }

    /// <summary>Sets a color parameter, before or during playback.</summary>
    public void Set(string parameter, Color value)
    {
        _prefColors ??= [];
        _prefColors[parameter] = value;
        Check(parameter, _art?.Effect.Parameters.TryFindColor(parameter, out _));
        _running?.Set(parameter, value);
    }

    /// <summary>Returns the sprite of a particle that was sampled from this player. It is one unit wide.</summary>
    public Picture? FindPicture(ParticleSample particle) => _art?.PictureAt(particle.Picture);

    /// <summary>Steers the live particles for this frame. Call it once in every frame.</summary>
    public void Attract(in Attraction attraction)
    {
        if (IsPlaying && Time.Delta * Speed > 0f)
        {
            _running!.Attract(attraction, Time.Delta * Speed);
        }
    }

    public override void Draw(Batch batch)
    {
        _art!.Draw(batch, _running!, _isDrawnBehind);
    }

    internal override void AddTo(DrawList list)
    {
        if (!IsPlaying)
        {
            return;
        }
        if (_art!.Effect.HasPartBehind)
        {
            list.Add(_partBehind ??= new PartBehind(this), DrawKey.Of(SortingLayerBehind, Order, Transform.Depth), GameObject.Layer);
        }
        if (_art.Effect.HasPartInFront)
        {
            base.AddTo(list);
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        LoadArt();
        if (IsPlayedOnEnable)
        {
            Play();
        }
    }

    protected override void OnLateFrame()
    {
        if (!IsPlaying)
        {
            return;
        }
        Aim(_running!);
        _running!.Step(Time.Delta * Speed, Transform.ToWorldMatrix);
        if (_running.IsOver)
        {
            End();
            Ended?.Invoke();
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        End();
    }

    void End()
    {
        IsPlaying = false;
        if (_running != null && !_isCustomized)
        {
            _art!.Return(_running);
            _running = null;
        }
    }

    void Aim(RunningEffect running)
    {
        if (Target.Exists())
        {
            running.Target = Target.Position;
        }
        if (Slide.Exists())
        {
            running.Slide = Slide.ToWorldMatrix;
        }
    }

    /// <summary>Returns an instance that this player keeps for good, so that its layers may be changed.</summary>
    internal RunningEffect Customize()
    {
        RunningEffect running = Rent();
        _isCustomized = true;
        return running;
    }

    RunningEffect Rent()
    {
        EffectArt art = LoadArt();
        if (_running == null)
        {
            _running = art.Rent();
            foreach ((string parameter, float value) in _prefNumbers ?? _noNumbers)
            {
                Check(parameter, _running.Set(parameter, value));
            }
            foreach ((string parameter, Color value) in _prefColors ?? _noColors)
            {
                Check(parameter, _running.Set(parameter, value));
            }
        }
        return _running;
    }

    /// <summary>Looks up the effect by its name, and drops the instance of a previous one.</summary>
    EffectArt LoadArt()
    {
        EffectArt art = EffectLibrary.Current?.Find(Effect) ?? EffectArt.Nothing;
        if (art != _art)
        {
            End();
            (_art, _running, _isCustomized) = (art, null, false);
        }
        return art;
    }

    void Check(string parameter, bool? isKnown)
    {
        if (isKnown == false && _art != EffectArt.Nothing)
        {
            EffectLibrary.Current?.ReportError(Effect, $"The effect has no parameter \"{parameter}\".");
        }
    }

    sealed class PartBehind(EffectPlayer player) : IDrawable
    {
        public void Draw(Batch batch)
        {
            player._isDrawnBehind = true;
            ((IDrawable)player).Draw(batch);
            player._isDrawnBehind = false;
        }
    }
}
