namespace Brimquaver.Menu;

/// <summary>The menu: the way into a level, and what the player may choose before.</summary>
public sealed partial class MenuController : GameController
{
    const string Music = "menu";

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (G.levelContext.type == G.LevelContext.Type.ADVENTURE)
        {
            Adventure.I.Close();
        }
        MusicPlayer.I?.Play(AddressManager.I.GetAudio(Music), volume: 1f);
        NotificationsManager.ScheduleOracleGifts();
        NotificationsManager.ScheduleAdventure();
    }

    /// <summary>Days and hours begin in the menu, not in the middle of a fight.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        LibGeneral.I.Update(isLocalOnly: false);
    }

    void Play()
    {
        G.levelMeta = G.levels[World.Type.BROKEN_WORLD].intro[0];
        Leave(SceneSwitch.LoadTestLevel, isDimMusic: true);
    }

    /// <summary>All texts are read anew, which takes a restart.</summary>
    void ChangeLanguage(Lang.SupportedLanguage language)
    {
        Settings.I.language.Set(language.Type.ToSetting());
        Leave(SceneSwitch.RestartGame, isDimMusic: true);
    }

    static void SwitchMusic(bool isOn)
    {
        Settings.I.isMusicOn.Set(isOn);
        MusicPlayer.I?.UpdateMute();
    }

    static void SwitchSounds(bool isOn) => Settings.I.isSFXOn.Set(isOn);
}
