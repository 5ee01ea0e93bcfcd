namespace Brimquaver.App;

/// <summary>Developer switches. The defaults leave the game unchanged.</summary>
public sealed class TestConfig
{
    /// <summary>How long an override applies.</summary>
    public enum OverrideType
    {
        NONE = 0,
        ONCE = 1,
        CONSTANT = 2,
    }

    /// <summary>Hides the HUD in levels, for screenshots.</summary>
    public bool isCleanUI;

    public bool skipSplashScreen;

    /// <summary>Marks the tutorial as completed.</summary>
    public bool skipTutorial;

    /// <summary>The menu opens on the main page even when the oracle's daily gift is due.</summary>
    public bool skipDailyGift;

    /// <summary>Overrides the player's language without changing the setting.</summary>
    public Lang.LangType forceLanguage = new();

    /// <summary>The time limit of a test level in seconds, or 0 for no timer.</summary>
    public float testLevelTimeLeft;

    /// <summary>The difficulty multiplier of test levels. Values below 1 have no effect.</summary>
    public float difficultyScale = 1f;

    /// <summary>Opens the tutorial on every start.</summary>
    public bool isStartingWithTutorial;

    /// <summary>Seconds that a short break lasts.</summary>
    public float shortBreakLength = ShortBreak.Length;

    /// <summary>The bosses of a test boss level. Null for all bosses of its world.</summary>
    public MiniBossLevel? miniBossLevel;

    // The game does not read the fields from here on. They are for developers' own experiments.
    public LogSettings? logSettings;
    public bool skipTeller;
    public string? loadCustomMap;

    /// <summary>The addresses of a meta file and its level file.</summary>
    public Pair<string, string>? loadMetaAndMap;

    public OverrideType squadOverrideType;
    public LevelSquad.HeroData? hero;
    public List<LevelSquad.Ability>? squadAbilities;
    public Adventure? adventure;

    public static TestConfig I => GameProcess.Current.TestConfig;

    /// <summary>The boss waves of a test level.</summary>
    public sealed class MiniBossLevel
    {
        public List<BossLevelController.BossInfo> bosses = [];
        public int bossesPerWave;

        public Queue<BossLevelController.BossInfo> MakeWaves() => new(bosses);
    }

    /// <summary>Overrides for the state of a run.</summary>
    public sealed class Adventure
    {
        public OverrideType overrideType;
        public int completedLevels;
        public int cycleIndex;
        public State.Adventure.ModeType mode;
    }

    /// <summary>Extra log categories.</summary>
    public sealed class LogSettings
    {
        public D.FlagLog logFlags;

        public D.FlagLog Expand(D.FlagLog flags) => flags | logFlags;
    }
}
