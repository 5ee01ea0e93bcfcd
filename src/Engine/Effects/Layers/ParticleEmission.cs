/*
 * Turns a layer's settings into newborn particles. The constructor reads the settings once; Make
 * then draws from an Rng started with the particle's own seed, so equal arguments give an equal
 * particle. Born and Home keep their defaults here.
 */
namespace Engine.Effects;

/// <summary>How particles begin: where, in which direction, how fast, and what they look like.</summary>
sealed class ParticleEmission
{
    readonly Amount _life;
    readonly Amount _speed;
    readonly Amount _size;
    readonly Amount _angle;
    readonly Amount _spin;
    readonly Amount _arc;
    readonly Amount _radius;
    readonly Amount? _heading;
    readonly Vector2? _box;
    readonly bool _isRing;
    readonly bool _isEven;
    readonly int _cells;

    public ParticleEmission(LayerText text, int cells)
    {
        _cells = cells;
        _life = text.Amount("life", "0.5");
        _speed = text.Amount("speed", "0");
        _size = text.Amount("size", "0.2");
        _angle = text.Amount("angle", "0");
        _spin = text.Amount("spin", "0");
        _arc = text.Amount("arc", "0~360");
        _isRing = text.Has("ring");
        _radius = text.Amount(_isRing ? "ring" : "disc", "0");
        _heading = text.MaybeAmount("heading");
        _box = text.Numbers("box") is { } sides ? new Vector2(sides[0], sides[1]) : null;
        _isEven = text.IsSet("even");
    }

    public float LongestLife(float[] numbers)
    {
        return _life.Highest(numbers);
    }

    /// <param name="part">The share of the layer's length that has passed.</param>
    /// <param name="index">Its place among those that are born with it.</param>
    public Particle Make(uint seed, float part, int index, int count, float[] numbers)
    {
        // Each draw moves the generator on, so adding, removing or reordering draws changes what
        // follows for the same seed.
        Rng rng = new(seed);
        // Even particles get a slot each, with some jitter: index 1 of 4 has a share from 0.25 to
        // just under 0.3375.
        float share = _isEven ? (index + 0.35f * rng.Next()) / count : rng.Next();
        Vector2 outwards = Direction(_arc.At(0f, share, numbers));
        // The root fills a disc evenly: a quarter of its area lies within half its radius, so a
        // draw of 0.25 gives 0.5.
        float radius = _radius.At(part, rng.Next(), numbers) * (_isRing ? 1f : MathF.Sqrt(rng.Next()));
        // A box around the origin replaces the radius, but the arc still sets the heading unless
        // one is given.
        Vector2 start = _box is { } box ? new Vector2(rng.Next() - 0.5f, rng.Next() - 0.5f) * box : outwards * radius;
        Vector2 heading = _heading == null ? outwards : Direction(_heading.At(0f, rng.Next(), numbers));
        // Life is at least a millisecond. A draw stays below 1, so 4 cells give 0 to 3.
        return new Particle
        {
            Seed = seed,
            Start = start,
            Speed = heading * _speed.At(0f, rng.Next(), numbers),
            Size = _size.At(0f, rng.Next(), numbers),
            Angle = _angle.At(0f, rng.Next(), numbers),
            Spin = _spin.At(0f, rng.Next(), numbers),
            Life = MathF.Max(_life.At(0f, rng.Next(), numbers), 1e-3f),
            Share = rng.Next(),
            Cell = (int)(rng.Next() * _cells),
        };
    }

    static Vector2 Direction(float degrees)
    {
        (float sine, float cosine) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new Vector2(cosine, sine);
    }
}
