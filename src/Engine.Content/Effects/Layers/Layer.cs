namespace Engine.Effects;

/// <summary>
/// Base class for the timed parts of an effect. A layer is parsed once; each player gets a shallow copy that shares the parsed
/// settings.
/// </summary>
abstract class Layer
{
    readonly Amount? _length;
    readonly Amount _x;
    readonly Amount _y;
    readonly Amount _turn;
    readonly bool _isStatic;
    readonly Amount _alpha;
    readonly Matrix3x2 _copy;
    readonly float _delay;
    readonly int _switch = -1;
    readonly bool _isSwitchedOff;
    Paint[] _paints;
    float _lastStep;
    Matrix3x2 _lastPlace;

    /// <param name="paints">The color over the lifetime, for each tone.</param>
    protected Layer(LayerReader text, Paint[] paints)
    {
        Name = text.Find("name");
        _paints = paints;
        _copy = text.Copy;
        _delay = text.Delay;
        Delay = text.Amount("start", "0");
        _length = text.MaybeAmount("length");
        _x = text.Amount("x", "0");
        _y = text.Amount("y", "0");
        _turn = text.Amount("turn", "0");
        _alpha = text.Amount("alpha", "1");
        _isStatic = _x.IsFixed && _y.IsFixed && _turn.IsFixed;
        IsAdded = text.IsSet("add");
        IsBehind = text.IsSet("back");
        if (text.Find("when") is { } parameter)
        {
            _isSwitchedOff = parameter[0] == '!';
            _switch = text.Parameters.FindNumber(parameter.TrimStart('!'));
        }
        if (_isStatic)
        {
            _copy = Offset(0f, []) * _copy;
        }
    }

    public string? Name { get; }

    /// <summary>Seconds from the start of the effect to the start of the layer.</summary>
    public Amount Delay { get; }

    /// <summary>True if the layer is drawn behind characters.</summary>
    public bool IsBehind { get; }

    /// <summary>True once the layer has nothing more to draw.</summary>
    public virtual bool IsOver => !IsLooping && Time >= Length || IsGone;

    protected RunningEffect Owner { get; private set; } = null!;

    /// <summary>True if the layer blends additively.</summary>
    protected bool IsAdded { get; init; }

    protected int Tones => _paints.Length;

    protected uint Seed { get; private set; }

    /// <summary>Seconds since the layer started; negative during its delay.</summary>
    protected float Time { get; private set; }

    protected float Length { get; private set; }

    protected bool IsLooping { get; private set; }

    protected bool IsStopped { get; private set; }

    /// <summary>The opacity, which falls from 1 to 0 after the effect is stopped.</summary>
    protected float Strength { get; private set; }

    protected bool IsGone => Strength <= 0f;

    /// <summary>The normalized time within the layer's length.</summary>
    protected float Part => PartAt(Time);

    protected bool IsSwitchedOn => _switch < 0 || Owner.Numbers[_switch] > 0f != _isSwitchedOff;

    protected bool IsShown => Time >= 0f && (IsLooping || Time < Length) && !IsGone && IsSwitchedOn;

    /// <summary>The transform from layer space to world space.</summary>
    protected Matrix3x2 Place { get; private set; }

    public Layer CopyFor(RunningEffect owner)
    {
        Layer copy = (Layer)MemberwiseClone();
        copy.Owner = owner;
        copy._paints = Array.ConvertAll(_paints, static paint => paint.Copy());
        copy.OnCopied();
        return copy;
    }

    /// <summary>Applies the current color parameters.</summary>
    public void MixColors()
    {
        foreach (Paint paint in _paints)
        {
            paint.Mix(Owner.Colors);
        }
    }

    public void Start(uint seed, float effectLength, in Matrix3x2 place)
    {
        Rng rng = new(seed);
        float start = Delay.At(0f, rng.Next(), Owner.Numbers) + _delay;
        Seed = seed;
        Time = -start;
        Length = _length?.At(0f, rng.Next(), Owner.Numbers) ?? MathF.Max(effectLength - start, 0.01f);
        IsLooping = Owner.IsLooping;
        IsStopped = false;
        Strength = 1f;
        Place = PlaceIn(place);
        OnStarted();
    }

    public void Stop()
    {
        IsStopped = true;
    }

    /// <summary>Advances the layer's time and transform. All layers are advanced before any of them is simulated.</summary>
    public void Advance(float seconds, in Matrix3x2 place)
    {
        _lastStep = seconds;
        _lastPlace = Place;
        Time += seconds;
        if (IsStopped)
        {
            Strength = MathF.Max(0f, Strength - seconds / MathF.Max(Owner.Effect.FadeTime, 1e-4f));
        }
        Place = PlaceIn(place);
    }

    /// <summary>Simulates the layer up to its current time.</summary>
    public virtual void Simulate() { }

    public abstract void Draw(IEffectCanvas canvas);

    /// <summary>Called on a new copy, which must allocate its own mutable state.</summary>
    protected virtual void OnCopied() { }

    protected virtual void OnStarted() { }

    /// <summary>Returns the layer's transform at a time within the last step.</summary>
    protected Matrix3x2 PlaceAt(float time)
    {
        float late = Time - time;
        return late <= 0f || _lastStep <= 0f ? Place : Matrix3x2.Lerp(Place, _lastPlace, MathF.Min(late / _lastStep, 1f));
    }

    protected float PartAt(float time)
    {
        float part = time / MathF.Max(Length, 1e-4f);
        return IsLooping ? part - MathF.Floor(part) : Math.Clamp(part, 0f, 1f);
    }

    /// <summary>Returns the color of a tone at a normalized time.</summary>
    protected Color ColorAt(int tone, float time, float strength)
    {
        Color color = _paints[tone].At(time).Faded(strength);
        return IsAdded ? color.Added : color;
    }

    protected float AlphaAt(float time, float share = 0f)
    {
        return _alpha.At(time, share, Owner.Numbers);
    }

    /// <summary>Returns the average scale of a transform.</summary>
    public static float ScaleOf(in Matrix3x2 place)
    {
        return MathF.Sqrt(MathF.Abs(place.GetDeterminant()));
    }

    Matrix3x2 PlaceIn(in Matrix3x2 place)
    {
        return _isStatic ? _copy * place : Offset(Part, Owner.Numbers) * _copy * place;
    }

    Matrix3x2 Offset(float part, float[] numbers)
    {
        Matrix3x2 offset = Matrix3x2.CreateRotation(float.DegreesToRadians(_turn.At(part, 0f, numbers)));
        offset.Translation = new Vector2(_x.At(part, 0f, numbers), _y.At(part, 0f, numbers));
        return offset;
    }
}
