using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// What the menu looks like.
public sealed partial class MenuController
{
    const string Title = "title/title.svg#";
    const float TitleScale = 0.62f;
    const float SwitchSize = 96f;
    const float IconSize = 60f;

    [Template(SceneSwitch.kSceneMenu)]
    static void Build(GameObject menu)
    {
        MenuController controller = menu.Add<MenuController>();
        menu.AddChild("Camera").Add<GameCamera>();
        WorldBackground.Add(menu, World.Type.BROKEN_WORLD);
        Canvas.Build("Menu", order: 0, controller.Fill);
        Template.Find(LoadingScreen.kTemplate)!.Make();
    }

    void Fill(Rect page)
    {
        AddTitle(page);
        Button play = page.Button(ButtonKind.Main, Bottom(330f, 532f, 158f), G.lang.play, does: Play);
        UserInterface.Current.Focus.Set(play);
        Rect choices = page.Row(48f, Bottom(72f));
        AddSwitch(choices, "Music", Settings.I.isMusicOn.Get(), SwitchMusic);
        AddSwitch(choices, "SoundOn", Settings.I.isSFXOn.Get(), SwitchSounds);
        AddLanguages(choices);
        choices.Button(ButtonKind.Quiet, Next(280f, 92f), G.lang.quit, does: GameProcess.Current.Quit);
    }

    /// <summary>The soul in it glows, a little more and a little less.</summary>
    static void AddTitle(Rect page)
    {
        Rect title = page.Drawing(Title + "title", Top(270f));
        title.Transform.LocalScale = new Vector2(TitleScale);
        Rect light = title.Drawing(Title + "light", Middle());
        light.GameObject.GetAllBelow<Image>().ForEach(static image => image.Tint = Color.White.Added);
        Group strength = light.GameObject.Add<Group>();
        light.GameObject.Add<AnimXColorGo>(glow =>
        {
            glow.prefAutoPlay = AnimXGo.AutoPlayType.PLAY_ON_ENABLE;
            glow.anim.length = 1.2f;
            glow.anim.loopType = AnimX.LoopType.PING_PONG;
            glow.anim.easing = UMath.Easing.IN_OUT_SINE;
            glow.anim.from = UColor.MakeWhite(0.45f);
            glow.anim.to = UColor.MakeWhite(0.95f);
            glow.anim.targetsCanvasGroups.Add(strength);
        });
    }

    static void AddSwitch(Rect choices, string icon, bool isOn, Action<bool> changed)
    {
        Rect pair = choices.Row(12f, Next());
        pair.Icon($"icons/signs.svg#{icon}", IconSize, Next());
        pair.Switch(isOn, Next(SwitchSize, SwitchSize), changed);
    }

    void AddLanguages(Rect choices)
    {
        Lang.SupportedLanguage[] languages = [.. Lang.supportedLanguages.DistinctBy(static language => language.Code)];
        DropDown list = choices.DropDown(Next(400f, 84f), [.. languages.Select(static language => language.Name)]);
        list.Chosen = Array.FindIndex(languages, static language => language.Type.IsSame(G.lang.language));
        list.Changed += index => ChangeLanguage(languages[index]);
    }
}
