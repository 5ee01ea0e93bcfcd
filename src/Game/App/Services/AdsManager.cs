namespace Brimquaver.App;

/// <summary>
/// What other games pay for with advertisements is paid for with a short break here. How often a day is up to the libraries.
/// </summary>
public static class AdsManager
{
    // The offers that can be paid for with a break.
    public const string kHuntMenu = "hunt_menu";
    public const string kHuntLevel = "hunt_level";
    public const string kHunterUpgrade = "hunter_upgrade";
    public const string kOracleRefresh = "oracle_refresh";
    public const string kAdventureSoulSeekers = "adventure_soul_seekers";
    public const string kAdventureCurseClear = "adventure_curse_clear";

    /// <summary>One at a time.</summary>
    public static bool IsAdAvailable => !ShortBreak.IsShown;

    /// <summary>False when none can be shown, and then there is no reward either.</summary>
    /// <param name="reward">Called once, if the player stays to the end.</param>
    public static bool ShowAd(Action reward)
    {
        if (!IsAdAvailable)
        {
            return false;
        }
        try
        {
            ShortBreak.Show(reward);
            return true;
        }
        catch (Exception exception)
        {
            GameLoop.Current.Report(nameof(AdsManager), exception);
            return false;
        }
    }
}
