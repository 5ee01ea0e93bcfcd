namespace Engine.Effects;

/// <summary>The parsed definition of an effect, shared by all its players.</summary>
/// <param name="Pictures">The names of all sprites that its layers draw.</param>
/// <param name="Length">The duration in seconds. Particles may outlive it.</param>
/// <param name="IsLooping">True if it repeats until stopped.</param>
sealed record Effect(string Name, Parameters Parameters, Layer[] Layers, string[] Pictures, Amount Length, bool IsLooping)
{
    /// <summary>An empty effect that ends immediately.</summary>
    public static readonly Effect Nothing = new("", new Parameters(), [], [], new Amount("0", new Parameters()), IsLooping: false);

    /// <summary>Seconds to fade out after being stopped.</summary>
    public float FadeTime { get; init; }

    /// <summary>Seconds to simulate at the start, so that snow does not begin with an empty sky.</summary>
    public float Warm { get; init; }

    /// <summary>True if any layer is drawn behind characters.</summary>
    public bool HasPartBehind { get; } = Array.Exists(Layers, static layer => layer.IsBehind);

    /// <summary>True if any layer is drawn in front of characters.</summary>
    public bool HasPartInFront { get; } = Array.Exists(Layers, static layer => !layer.IsBehind);
}
