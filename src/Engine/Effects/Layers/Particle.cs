namespace Engine.Effects;

/// <summary>The numbers of a particle's birth. Where it is, and how it looks, follows from them and its age.</summary>
struct Particle
{
    /// <summary>Decides all that is random about it.</summary>
    public uint Seed;

    /// <summary>When it was born, in seconds of its layer.</summary>
    public float Born;

    public float Life;

    /// <summary>Where it began, and how fast, as seen from its home.</summary>
    public Vector2 Start;
    public Vector2 Speed;

    public float Size;
    public float Angle;
    public float Spin;

    /// <summary>Where it lies between the low and the high values of all that changes over its life.</summary>
    public float Share;

    public int Cell;

    /// <summary>Where its layer was when it was born.</summary>
    public Matrix3x2 Home;
}
