namespace Engine.Effects;

/// <summary>An effect as its text describes it. All who play it share this.</summary>
/// <param name="Pictures">Names of all pictures that its layers draw.</param>
/// <param name="Length">Seconds of its timelines. Particles may live longer.</param>
/// <param name="IsLooping">It goes on until it is stopped.</param>
sealed record Effect(string Name, Parameters Parameters, Layer[] Layers, string[] Pictures, Amount Length, bool IsLooping)
{
    /// <summary>It ends before anybody sees it.</summary>
    public static readonly Effect Nothing = new("", new Parameters(), [], [], new Amount("0", new Parameters()), IsLooping: false);

    /// <summary>Seconds in which it fades once it is stopped.</summary>
    public float FadeTime { get; init; }

    /// <summary>Seconds that have already passed when it starts, so that snow does not begin with an empty sky.</summary>
    public float Warm { get; init; }

    /// <summary>There is something to draw behind figures.</summary>
    public bool HasPartBehind { get; } = Array.Exists(Layers, static layer => layer.IsBehind);

    /// <summary>There is something to draw before them.</summary>
    public bool HasPartBefore { get; } = Array.Exists(Layers, static layer => !layer.IsBehind);
}
