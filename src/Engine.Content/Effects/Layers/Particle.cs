namespace Engine.Effects;

/// <summary>A particle's initial values. Its position and appearance are computed from these and its age.</summary>
struct Particle
{
    /// <summary>The seed of its random values.</summary>
    public uint Seed;

    /// <summary>The time of emission, in the layer's seconds.</summary>
    public float Born;

    public float Life;

    /// <summary>The initial position, relative to <see cref="Home"/>.</summary>
    public Vector2 Start;
    public Vector2 Speed;

    /// <summary>The offset and the velocity, both in world space, that steering has added to the flight.</summary>
    public Vector2 Shift;
    public Vector2 Drift;

    public float Size;
    public float Angle;
    public float Spin;

    /// <summary>Selects the particle's value from the random ranges of lifetime curves, from 0 to 1.</summary>
    public float Share;

    public int Cell;

    /// <summary>The layer's transform at the time of emission.</summary>
    public Matrix3x2 Home;
}
