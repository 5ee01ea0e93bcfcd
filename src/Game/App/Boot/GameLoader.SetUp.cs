namespace Brimquaver.App;

// One-time setup that runs before anything is shown.
public sealed partial class GameLoader
{
    void Init()
    {
        G.isGameLoaded = true;
        MusicPlayer.I?.Play(clip: null, volume: 1f);
        GameProcess process = GameProcess.Current;
        process.IsBlackOverlay = true;
        if (process.IsSetUp)
        {
            return;
        }
        GValues.ResetValues();
        SFX.I.Init();
        LevelCatalogue.LoadLevels();
        CountLaunch();
        GlobalCoroutiner.I?.RequestAndroidNotificationPermission();
        // Set last, so that a restart repeats a setup that failed.
        process.IsSetUp = true;
    }

    /// <summary>Loads the text table, and stores the language that was actually loaded in the settings.</summary>
    void LoadLanguage()
    {
        Settings.Setting<int> setting = Settings.I.language;
        G.lang = Lang.Load(setting.Get(Lang.GetDeviceLanguage()));
        setting.Set(G.lang.language.ToSetting());
        if (!TestConfig.I.forceLanguage.IsDummy())
        {
            G.lang = Lang.Load(TestConfig.I.forceLanguage.ToSetting());
        }
        UTime.Units = new TimeUnits(G.lang.shortDays, G.lang.shortHours, G.lang.shortMinutes, G.lang.shortSeconds);
    }

    /// <summary>Updates the number of launches today.</summary>
    void CountLaunch()
    {
        Settings settings = Settings.I;
        int today = Loop.Clock.GetLocalNow().DayOfYear;
        bool isFirst = settings.lastLoginDayInYear.Get() != today;
        settings.lastLoginDayInYear.Set(today);
        settings.todayGameLaunchesCount.Set(isFirst ? 1 : settings.todayGameLaunchesCount.Get() + 1);
    }
}
