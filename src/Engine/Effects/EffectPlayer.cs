namespace Engine.Effects;

/// <summary>
/// Plays an effect of the content where its object is: hits, attacks, auras, weather. The effect turns, grows and mirrors with
/// the object. It moves after all hooks, when everybody has found his place.
/// </summary>
[Order(100)]
public class EffectPlayer : Visual
{
    readonly PartBehind _partBehind;
    Dictionary<string, float>? _prefNumbers;
    Dictionary<string, Color>? _prefColors;
    EffectArt? _art;
    RunningEffect? _running;
    bool _isDrawnBehind;

    public EffectPlayer()
    {
        _partBehind = new PartBehind(this);
        SortingLayer = EffectLibrary.Current?.SortingLayer ?? 0;
        SortingLayerBehind = EffectLibrary.Current?.SortingLayerBehind ?? 0;
    }

    /// <summary>Nothing more is seen of it. It does not come when the object is switched off.</summary>
    public event Action? Ended;

    /// <summary>Its name, such as "dash". Another one is played from the next start on.</summary>
    public string Effect { get; set; } = "";

    /// <summary>It starts whenever its object is activated.</summary>
    public bool IsPlayedOnEnable { get; set; }

    /// <summary>How fast its time runs; 0 freezes it.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>Where those parts lie that belong behind figures.</summary>
    public byte SortingLayerBehind { get; set; }

    /// <summary>Where particles go that are drawn to something, such as a healed hero.</summary>
    public Transform? Target { get; set; }

    /// <summary>What flames and the like move along with once they have left the effect.</summary>
    public Transform? Slide { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Starts from the beginning. On an object that is switched off it does nothing.</summary>
    public void Play()
    {
        if (!IsRunning)
        {
            return;
        }
        RunningEffect running = Prepare();
        Aim(running);
        running.Start((uint)Loop.Random.Next(), Transform.ToWorldMatrix);
        IsPlaying = true;
    }

    /// <summary>Nothing new comes from now on, and what is seen fades. To end it at once, switch it off.</summary>
    public void Stop()
    {
        _running?.Stop();
    }

    /// <summary>Sets a number that the effect leaves open, at any time.</summary>
    public void Set(string parameter, float value)
    {
        _prefNumbers ??= [];
        _prefNumbers[parameter] = value;
        Check(parameter, _running?.Set(parameter, value));
    }

    /// <summary>Sets a colour that the effect leaves open, at any time.</summary>
    public void Set(string parameter, Color value)
    {
        _prefColors ??= [];
        _prefColors[parameter] = value;
        Check(parameter, _running?.Set(parameter, value));
    }

    /// <summary>Returns the sprite of a particle that was sampled from this player. It is one unit wide.</summary>
    public Picture? FindPicture(ParticleSample particle) => _art?.PictureAt(particle.Picture);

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
            list.Add(_partBehind, DrawKey.Of(SortingLayerBehind, Order, Transform.Depth), GameObject.Layer);
        }
        if (_art.Effect.HasPartBefore)
        {
            base.AddTo(list);
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Prepare();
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
            IsPlaying = false;
            Ended?.Invoke();
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        IsPlaying = false;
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

    /// <summary>Has the effect ready, so that its start costs nothing.</summary>
    internal RunningEffect Prepare()
    {
        EffectArt art = EffectLibrary.Current?.Find(Effect) ?? EffectArt.Nothing;
        if (_running == null || _art != art)
        {
            _art = art;
            _running = new RunningEffect(art.Effect);
            foreach ((string parameter, float value) in _prefNumbers ?? [])
            {
                Check(parameter, _running.Set(parameter, value));
            }
            foreach ((string parameter, Color value) in _prefColors ?? [])
            {
                Check(parameter, _running.Set(parameter, value));
            }
        }
        return _running;
    }

    void Check(string parameter, bool? isKnown)
    {
        if (isKnown == false && _art != EffectArt.Nothing)
        {
            EffectLibrary.Current?.Complain(Effect, $"The effect leaves no \"{parameter}\" open.");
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
