using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The menu: the way into a level.</summary>
public sealed class MenuController : GameController
{
    bool _isLeaving;

    [Template(SceneSwitch.kSceneMenu)]
    static void Build(GameObject menu)
    {
        MenuController controller = menu.Add<MenuController>();
        menu.AddChild("Camera").Add<GameCamera>().prefGround = Color.Parse("#12313b");
        Canvas.Build("Menu", order: 0, page =>
        {
            page.Title("Brimquaver", 130f, Top(260f, width: 1600f));
            page.Button(ButtonKind.Main, Bottom(220f, 420f, 130f), G.lang.play, does: controller.Play);
        });
        Template.Find(LoadingScreen.kTemplate)!.Make();
    }

    void Play()
    {
        if (_isLeaving)
        {
            return;
        }
        _isLeaving = true;
        G.levelMeta = G.levels[World.Type.BROKEN_WORLD].intro[0];
        this.Delay(LoadingScreen.I!.AnimateShow(endWithBlackOverlay: false), SceneSwitch.LoadTestLevel, isFixed: false, TimeX.TimeLayer.NONE);
    }
}
