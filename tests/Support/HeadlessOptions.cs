namespace Brimquaver.Testing;

/// <summary>How a <see cref="HeadlessGame"/> starts. The defaults give a player who has finished the tutorial and nothing else.</summary>
public sealed record HeadlessOptions
{
    /// <summary>The system's language as a two-letter code.</summary>
    public string Language { get; init; } = "en";

    public int Seed { get; init; } = 1;

    /// <summary>True to start with the tutorial.</summary>
    public bool IsNewPlayer { get; init; }

    /// <summary>True to let the menu open on the daily gift when one is due, as it does for a player.</summary>
    public bool OpensDailyGift { get; init; }

    /// <summary>The disk that holds the saves. Null for an empty one in memory.</summary>
    public IFiles? Files { get; init; }

    public string DataFolder { get; init; } = "player";

    /// <summary>The date at the start. Null for the first second of 1970.</summary>
    public DateTimeOffset? Date { get; init; }

    /// <summary>The device to draw on, which the caller disposes. Null for one that draws nothing.</summary>
    public GraphicsDevice? Device { get; init; }

    /// <summary>False to stay in an empty scene without the boot, for a test that builds its own.</summary>
    public bool Boots { get; init; } = true;

    /// <summary>Replaces the embedded cloud.</summary>
    public ICloud? Cloud { get; init; }

    /// <summary>Receives the game's errors. When null, they are collected and fail <see cref="HeadlessGame.Dispose"/>.</summary>
    public Action<object, Exception>? Log { get; init; }
}
