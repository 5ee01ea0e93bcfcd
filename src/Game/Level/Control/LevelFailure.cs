using static Engine.Ui.Spot;

namespace Brimquaver.Level;

/// <summary>Tells the player that a level can't be played, and leads back to the menu.</summary>
static class LevelFailure
{
    public static void Show(LevelController controller)
    {
        Canvas.Build("Failure", order: 50, page =>
        {
            page.Title(G.lang.oops, 90f, Top(300f, width: 1200f));
            page.Button(ButtonKind.Main, Bottom(260f, 420f, 130f), "OK", does: controller.LoadMenu);
        });
    }
}
