namespace Engine.Effects;

/// <summary>A band along the path that the layer's origin recently took.</summary>
sealed class TrailLayer : BandLayer
{
    const int Capacity = 64;

    readonly Amount _seconds;
    Moment[] _moments = new Moment[Capacity];
    int _newest;
    int _count;

    public TrailLayer(LayerReader text, Shape? texture) : base(text, texture)
    {
        _seconds = text.Amount("trail", "0.3");
    }

    record struct Moment(Vector2 Position, float Time);

    public override bool IsOver => base.IsOver && (IsGone || _count == 0 || Time - At(0).Time > Seconds);

    protected override bool IsColoredAlong => true;

    float Seconds => _seconds.At(0f, 0f, Owner.Numbers);

    public override void Simulate()
    {
        float memory = Seconds;
        while (_count > 1 && Time - At(_count - 2).Time > memory)
        {
            _count--;
        }
        if (!IsShown || IsStopped)
        {
            return;
        }
        // Add points only at intervals, to save buffer space. In between, the newest point follows the layer.
        if (_count < 2 || At(0).Time - At(1).Time >= memory / (Capacity - 2))
        {
            _newest = (_newest + 1) % Capacity;
            _count = Math.Min(_count + 1, Capacity);
        }
        _moments[_newest] = new Moment(Place.Translation, Time);
    }

    public override void Draw(IEffectCanvas canvas)
    {
        Span<Knot> knots = stackalloc Knot[_count];
        int count = 0;

        // Scale a young trail to its age, so that it tapers from the start.
        float seconds = _count > 0 ? Math.Clamp(Time - At(_count - 1).Time, 1e-3f, Seconds) : 1f;
        while (count < _count && (count == 0 || knots[count - 1].Part < 1f))
        {
            Moment moment = At(count);
            float age = (Time - moment.Time) / seconds;
            knots[count] = age < 1f || count == 0 ? new Knot(moment.Position, age) : End(knots[count - 1], moment.Position, age);
            count++;
        }
        DrawBand(canvas, knots[..count], ScaleOf(Place));
    }

    protected override void OnCopied()
    {
        _moments = new Moment[Capacity];
    }

    protected override void OnStarted()
    {
        _count = 0;
    }

    /// <summary>Interpolates the tail between two recorded points, so that the trail shortens smoothly.</summary>
    static Knot End(Knot last, Vector2 next, float age)
    {
        return new Knot(Vector2.Lerp(last.Position, next, (1f - last.Part) / (age - last.Part)), 1f);
    }

    /// <summary>Returns a recorded point; index 0 is the newest.</summary>
    Moment At(int age)
    {
        return _moments[(_newest - age + Capacity) % Capacity];
    }
}
