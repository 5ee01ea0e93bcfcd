namespace Engine.Effects;

/// <summary>How one particle looks over its life. Sizes are world units, angles degrees and times seconds.</summary>
/// <param name="Picture">The index of its first sprite among those of the effect.</param>
/// <param name="Growth">Its size factors over the normalized lifetime.</param>
/// <param name="Alpha">Its opacity at birth and at death.</param>
public sealed record ParticleSample(
    int Picture,
    Vector2 Size,
    float Angle,
    float Spin,
    float Life,
    float Delay,
    (float Time, float Factor)[] Growth,
    Color FirstColor,
    Color LastColor,
    (float First, float Last) Alpha,
    bool IsAdded);
