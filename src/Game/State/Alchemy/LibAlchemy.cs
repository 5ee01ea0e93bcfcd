namespace Brimquaver.State;

/// <summary>What the player's boosts are worth. For now: nothing, until there is alchemy.</summary>
public sealed partial class LibAlchemy
{
    public static LibAlchemy I { get; } = new();

    /// <summary>Of one pick, for the boosts that are picked up on the way.</summary>
    public float GetBoostValue(BoostID boost) => 0f;
}
