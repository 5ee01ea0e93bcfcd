namespace Brimquaver.App;

/// <summary>What developers may change for themselves. As it stands here, it changes nothing.</summary>
public sealed class TestConfig
{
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

    public static TestConfig I => GameProcess.Current.TestConfig;
}
