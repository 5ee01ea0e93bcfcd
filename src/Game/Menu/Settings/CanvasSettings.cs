using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>Sounds, music and the language, and the way out of the game.</summary>
public sealed class CanvasSettings : CanvasMenuPage
{
    const float SwitchSize = 96f;
    const float IconSize = 60f;

    ToggleButton _prefMusic = null!;

    public static CanvasSettings? I => GetOrBuild<CanvasSettings>(static (settings, page) => settings.Fill(page));

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        if (isVisible)
        {
            UserInterface.Current.Focus.Set(_prefMusic);
        }
    }

    static ToggleButton AddSwitch(Rect choices, string icon, string text, bool isOn, Action<bool> changed)
    {
        Rect line = choices.Row(24f, Next(720f, 110f));
        line.Icon($"icons/signs.svg#{icon}", IconSize, Next());
        line.Bold(text, 38f, Next(500f, 110f)).Align = Align.Start;
        return line.Switch(isOn, Next(SwitchSize, SwitchSize), changed);
    }

    static void SwitchMusic(bool isOn)
    {
        Settings.I.isMusicOn.Set(isOn);
        MusicPlayer.I?.UpdateMute();
    }

    static void SwitchSounds(bool isOn) => Settings.I.isSFXOn.Set(isOn);

    void Fill(Rect page)
    {
        AddHeader(page, G.lang.preferences);
        Rect choices = page.Panel(Middle(920f, 640f)).Column(18f, Top(60f));
        _prefMusic = AddSwitch(choices, "Music", G.lang.music, Settings.I.isMusicOn.Get(), SwitchMusic);
        AddSwitch(choices, "SoundOn", G.lang.soundEffects, Settings.I.isSFXOn.Get(), SwitchSounds);
        AddLanguages(choices);
        choices.Place(Next(10f, 20f));
        choices.Button(ButtonKind.Quiet, Next(340f, 104f), G.lang.quit, "icons/signs.svg#Exit", does: GameProcess.Current.Quit);
    }

    static void AddLanguages(Rect choices)
    {
        Rect line = choices.Row(24f, Next(720f, 110f));
        line.Icon("icons/signs.svg#Languages", IconSize, Next());
        Lang.SupportedLanguage[] languages = [.. Lang.supportedLanguages.DistinctBy(static language => language.Code)];
        DropDown list = line.DropDown(Next(620f, 84f), [.. languages.Select(static language => language.Name)]);
        list.Chosen = Array.FindIndex(languages, static language => language.Type.IsSame(G.lang.language));
        list.Changed += index => MenuController.I!.ChangeLanguage(languages[index]);
    }
}
