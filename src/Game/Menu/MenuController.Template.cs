namespace Brimquaver.Menu;

// What belongs to the scene of the menu.
public sealed partial class MenuController
{
    /// <summary>It brings the sun behind the hunter.</summary>
    const float BackgroundShift = -462f;

    [Template(SceneSwitch.kSceneMenu)]
    static void Build(GameObject menu)
    {
        menu.Add<MenuController>();
        menu.AddChild("Camera").Add<GameCamera>();
        WorldBackground.Add(menu, World.Type.BROKEN_WORLD).Shift(BackgroundShift);
        CanvasMain.Build();
        Template.Find(LoadingScreen.kTemplate)!.Make();
    }
}
