namespace Brimquaver.App;

/// <summary>What developers may change for themselves. As it stands here, it changes nothing.</summary>
public sealed class TestConfig
{
    public enum OverrideType
    {
        NONE = 0,
        ONCE = 1,
        CONSTANT = 2,
    }

    /// <summary>Levels show no buttons and bars, for pictures of the game.</summary>
    public bool isCleanUI;

    public bool skipSplashScreen;

    /// <summary>The player knows how to play already.</summary>
    public bool skipTutorial;

    /// <summary>The menu opens on the main page even when the oracle's daily gift is due.</summary>
    public bool skipDailyGift;

    /// <summary>In place of the player's own language. The setting stays as it is.</summary>
    public Lang.LangType forceLanguage = new();

    /// <summary>Seconds for a level that is tried out; 0 for no timer.</summary>
    public float testLevelTimeLeft;

    /// <summary>Of levels that are tried out. They never get easier than usual.</summary>
    public float difficultyScale = 1f;

    /// <summary>Every start begins with the tutorial.</summary>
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

    public sealed class MiniBossLevel
    {
        public List<BossLevelController.BossInfo> bosses = [];
        public int bossesPerWave;

        public Queue<BossLevelController.BossInfo> MakeWaves() => new(bosses);
    }

    public sealed class Adventure
    {
        public OverrideType overrideType;
        public int completedLevels;
        public int cycleIndex;
        public State.Adventure.ModeType mode;
    }

    public sealed class LogSettings
    {
        public D.FlagLog logFlags;

        public D.FlagLog Expand(D.FlagLog flags) => flags | logFlags;
    }
}
