namespace Brimquaver.App;

/// <summary>Global state of the running game: the level catalogue, the current level and the text table.</summary>
public static class G
{
    public static readonly GoLayer groundLayer = new("Ground");
    public static readonly GoLayer uiLayer = new("UI");
    public static readonly GoLayer playerLayer = new("Player");

    /// <summary>The level being played or about to be loaded.</summary>
    public static ref LevelMeta? levelMeta => ref Current.LevelMeta;

    public static ref LevelMeta? tutorialLevel => ref Current.TutorialLevel;

    /// <summary>True once the boot scene has run. A scene that finds it false restarts the game.</summary>
    public static ref bool isGameLoaded => ref Current.IsGameLoaded;

    public static LevelContext levelContext => Current.LevelContext;

    public static Dict<World.Type, Levels> levels => Current.Levels;

    /// <summary>The texts in the player's language.</summary>
    public static Lang lang
    {
        get => Current.Lang ?? throw new InvalidOperationException("No language is loaded before the boot.");
        set => Current.Lang = value;
    }

    static Values Current => GameLoop.Current.GetState<Values>();

    sealed class Values
    {
        public readonly LevelContext LevelContext = new();
        public readonly Dict<World.Type, Levels> Levels = [];
        public LevelMeta? LevelMeta;
        public LevelMeta? TutorialLevel;
        public bool IsGameLoaded;
        public Lang? Lang;
    }

    /// <summary>The game mode in which the current level runs.</summary>
    public sealed class LevelContext
    {
        /// <summary>The ways in which a level can be played.</summary>
        public enum Type
        {
            NONE = 0,
            ADVENTURE = 1,

            /// <summary>A test play of a level, or the tutorial.</summary>
            TEST = 2,
            HUNTING = 3,
            MAP_MAKER = 4,
        }

        public Type type;

        /// <summary>The current or most recent hunt.</summary>
        public LibHunting.Type huntingType;

        /// <summary>The difficulty multiplier of a test level.</summary>
        public float customDifficultyScale;
    }

    /// <summary>The levels of one world.</summary>
    public sealed class Levels
    {
        /// <summary>The hand-made intro levels, in play order.</summary>
        public readonly List<LevelMeta> intro = [];
        public readonly Dict<LevelMeta.ModeType, LevelMeta> procedural = [];
        public readonly List<LevelMeta> huntings = [];

        /// <summary>The player's custom levels.</summary>
        public readonly List<LevelMeta> temp = [];
    }
}
