namespace Brimquaver.Menu;

// The template of the menu scene.
public sealed partial class MenuController
{
    /// <summary>Shifts the background so that the sun is behind the hero.</summary>
    const float _kBackgroundShift = -462f;

    [Template(SceneSwitch.kSceneMenu)]
    static void Build(GameObject menu)
    {
        menu.Add<MenuController>();
        menu.AddChild("Camera").Add<GameCamera>();
        WorldBackground.Add(menu, World.Type.BROKEN_WORLD).Shift(_kBackgroundShift);
        CanvasMain.Build();
        Template.Find(LoadingScreen.kTemplate)!.Make();
    }
}
