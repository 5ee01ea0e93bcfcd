/*
 * Turns a seed and the parsed emitter settings into a particle's starting values. Make draws its
 * random numbers from one generator in a fixed order, so the same seed, arguments and settings
 * give the same particle. Inserting or reordering a draw changes the values after it. The caller
 * must still set Born and Home, which Make leaves at their defaults.
 */
namespace Engine.Effects;

/// <summary>Generates the initial position, velocity and appearance of particles.</summary>
sealed class ParticleEmission
{
    readonly Amount _spin;
    readonly Amount _arc;
    readonly Amount _radius;
    readonly Amount? _heading;
    readonly Vector2? _box;
    readonly bool _isEven;
    readonly int _cells;

    public ParticleEmission(LayerReader text, int cells)
    {
        _cells = cells;
        Life = text.Amount("life", "0.5");
        Speed = text.Amount("speed", "0");
        Size = text.Amount("size", "0.2");
        Angle = text.Amount("angle", "0");
        _spin = text.Amount("spin", "0");
        _arc = text.Amount("arc", "0~360");
        // Without "ring", particles fill a disc, whose default radius of 0 makes the emitter a
        // point.
        Thickness = text.Has("ring") ? 0f : 1f;
        _radius = text.Amount(text.Has("ring") ? "ring" : "disc", "0");
        _heading = text.MaybeAmount("heading");
        _box = text.Numbers("box") is { } sides ? new Vector2(sides[0], sides[1]) : null;
        _isEven = text.IsSet("even");
    }

    public Amount Life { get; set; }

    public Amount Speed { get; set; }

    public Amount Size { get; set; }

    /// <summary>The initial rotation in degrees.</summary>
    public Amount Angle { get; set; }

    /// <summary>Added to the velocity of every particle.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>The fraction of the radius, from the rim inward, that emits particles: 0 is a ring, 1 a disc.</summary>
    public float Thickness { get; set; }

    public Vector2 ShapePosition { get; set; }

    public Vector2 ShapeScale { get; set; } = Vector2.One;

    /// <summary>The rotation of the emitter shape in degrees.</summary>
    public float ShapeRotation { get; set; }

    public ParticleEmission Copy() => (ParticleEmission)MemberwiseClone();

    public float LongestLife(float[] numbers)
    {
        return Life.Highest(numbers);
    }

    /// <param name="part">The layer's normalized time.</param>
    /// <param name="index">The particle's index within its burst.</param>
    public Particle Make(uint seed, float part, int index, int count, float[] numbers)
    {
        Rng rng = new(seed);
        // Even spacing gives each particle its own slice of the arc with some jitter: index 1 of 4
        // gets a share from 0.25 to about 0.34.
        float share = _isEven ? (index + 0.35f * rng.Next()) / count : rng.Next();
        Vector2 outwards = Direction(_arc.At(0f, share, numbers));
        // The square root spreads particles evenly over the area instead of crowding the center.
        // At thickness 0.5 the factor runs from 0.5 to 1, and a draw of 0.5 gives about 0.79.
        float radius = _radius.At(part, rng.Next(), numbers) * (Thickness <= 0f ? 1f : MathF.Sqrt(float.Lerp((1f - Thickness) * (1f - Thickness), 1f, rng.Next())));
        Vector2 start = _box is { } box ? new Vector2(rng.Next() - 0.5f, rng.Next() - 0.5f) * box : outwards * radius;
        // Without a heading, particles fly along their arc angle, even when they start in a box.
        Vector2 heading = _heading == null ? outwards : Direction(_heading.At(0f, rng.Next(), numbers));
        Matrix3x2 turn = Matrix3x2.CreateRotation(float.DegreesToRadians(ShapeRotation));
        // The shape's rotation turns the start and heading, but not Velocity, which is added
        // afterwards. Life stays above 0 because Flight divides by it.
        return new Particle
        {
            Seed = seed,
            Start = Vector2.Transform(start * ShapeScale, turn) + ShapePosition,
            Speed = Vector2.Transform(heading, turn) * Speed.At(0f, rng.Next(), numbers) + Velocity,
            Size = Size.At(0f, rng.Next(), numbers),
            Angle = Angle.At(0f, rng.Next(), numbers),
            Spin = _spin.At(0f, rng.Next(), numbers),
            Life = MathF.Max(Life.At(0f, rng.Next(), numbers), 1e-3f),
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
