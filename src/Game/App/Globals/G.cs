namespace Brimquaver.App;

/// <summary>
/// What the whole game knows while it runs: the levels there are, and the one that is played. Like the game loop, each thread
/// has its own.
/// </summary>
public static class G
{
    /// <summary>The level that is played, or about to be.</summary>
    [ThreadStatic]
    public static LevelMeta? levelMeta;

    [ThreadStatic]
    public static LevelMeta? tutorialLevel;

    /// <summary>The game was started the usual way. Scenes that find it false restart it.</summary>
    [ThreadStatic]
    public static bool isGameLoaded;

    [field: ThreadStatic]
    public static LevelContext levelContext => field ??= new LevelContext();

    [field: ThreadStatic]
    public static Dict<World.Type, Levels> levels => field ??= [];

    internal static void Reset()
    {
        levelMeta = tutorialLevel = null;
        levels.Clear();
        levelContext.type = LevelContext.Type.NONE;
    }

    /// <summary>Why the current level runs.</summary>
    public sealed class LevelContext
    {
        public enum Type
        {
            NONE = 0,
            ADVENTURE = 1,

            /// <summary>A level that is tried out. The tutorial counts as one.</summary>
            TEST = 2,
            HUNTING = 3,
            MAP_MAKER = 4,
        }

        public Type type;

        /// <summary>The hunt that is played, or was played last.</summary>
        public LibHunting.Type huntingType;

        /// <summary>For levels that are tried out.</summary>
        public float customDifficultyScale;
    }

    /// <summary>The levels of one world.</summary>
    public sealed class Levels
    {
        /// <summary>In the order in which they are played.</summary>
        public readonly List<LevelMeta> intro = [];
        public readonly Dict<LevelMeta.ModeType, LevelMeta> procedural = [];
        public readonly List<LevelMeta> huntings = [];

        /// <summary>Those that the player has built.</summary>
        public readonly List<LevelMeta> temp = [];
    }
}
