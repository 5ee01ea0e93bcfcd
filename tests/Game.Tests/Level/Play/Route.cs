/*
 * Pairs a shipped level with a movement script and plays it in a new Playground. The scripts rely
 * on exact timing, so a change to the hero's speed, jump or the level's layout can make a route
 * miss its platforms.
 */
namespace Brimquaver.Level.Tests.Play;

/// <summary>A scripted route through a shipped level.</summary>
sealed record Route(string Name, string Level, World.Type World, string Script)
{
    /// <summary>
    /// State.World is written out because the plain name World means the record's property here.
    /// Jumps take no time, so a route lasts as long as its numbers add up to: the second one takes
    /// 10 s, or 400 frames at 40 per second.
    /// </summary>
    public static readonly Route[] All =
    [
        new("Over the street and down a hole", "0_brw_first", State.World.Type.BROKEN_WORLD,
            """
            wait 0.5, jump, wait 0.45, jump, wait 1,
            right 0.2, jump, right 1, wait 0.2,
            right 1.8, wait 0.8,
            right 0.2, jump, right 0.4, wait 0.7,
            down 1.5, wait 2
            """),
        new("Through the first lesson", "edge_tutorial", State.World.Type.EDGE,
            """
            wait 0.5, right 0.9, jump, right 0.9, wait 0.4,
            down 0.25, wait 0.8,
            right 4.6, jump, wait 0.45, jump, wait 1.2
            """),
        new("Up the dune to the sky", "ms_boss", State.World.Type.MIRROR_SANDS,
            """
            wait 0.5, left 3.3, jump, wait 1,
            right 0.2, jump, right 1, wait 0.4,
            right 0.5, jump, right 1, wait 0.4,
            right 0.4, jump, right 1, wait 0.4,
            right 0.8, jump, right 1, wait 0.4,
            jump, wait 0.5, jump, wait 1.5
            """),
        new("Flung from the end of the terrace", "as_boss", State.World.Type.ASCENDED_SKY,
            """
            wait 0.5, left 3.1, jump, left 0.9, wait 0.3,
            left 0.4, right 0.9, wait 0.5
            """),
    ];

    /// <summary>
    /// Returns the playground as the script left it, for the caller to inspect and dispose of.
    /// </summary>
    public Playground Play(int framesPerSecond = 40)
    {
        Playground playground = Playground.Open(Level, World, framesPerSecond);
        playground.Play(Script);
        return playground;
    }
}
