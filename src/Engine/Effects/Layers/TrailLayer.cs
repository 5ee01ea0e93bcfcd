namespace Engine.Effects;

/// <summary>The way that the place of the layer went during the last moments.</summary>
sealed class TrailLayer : BandLayer
{
    const int Most = 64;

    readonly Amount _seconds;
    Moment[] _moments = new Moment[Most];
    int _newest;
    int _count;

    public TrailLayer(LayerText text, Shape? texture) : base(text, texture)
    {
        _seconds = text.Amount("trail", "0.3");
    }

    record struct Moment(Vector2 Position, float Time);

    public override bool IsOver => base.IsOver && (IsGone || _count == 0 || Time - At(0).Time > Seconds);

    protected override bool IsColoredAlong => true;

    float Seconds => _seconds.At(0f, 0f, Owner.Numbers);

    public override void Live()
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
        // Many places close together would only use up the room; the newest one follows the layer.
        if (_count < 2 || At(0).Time - At(1).Time >= memory / (Most - 2))
        {
            _newest = (_newest + 1) % Most;
            _count = Math.Min(_count + 1, Most);
        }
        _moments[_newest] = new Moment(Place.Translation, Time);
    }

    public override void Draw(IEffectCanvas canvas)
    {
        Span<Knot> knots = stackalloc Knot[_count];
        int count = 0;

        // A young trail is short, but whole: it has a tip from the beginning.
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
        _moments = new Moment[Most];
    }

    protected override void OnStarted()
    {
        _count = 0;
    }

    /// <summary>The trail ends on the way between two moments, so that it grows shorter evenly.</summary>
    static Knot End(Knot last, Vector2 next, float age)
    {
        return new Knot(Vector2.Lerp(last.Position, next, (1f - last.Part) / (age - last.Part)), 1f);
    }

    /// <summary>Moments from the newest to the oldest.</summary>
    Moment At(int age)
    {
        return _moments[(_newest - age + Most) % Most];
    }
}
