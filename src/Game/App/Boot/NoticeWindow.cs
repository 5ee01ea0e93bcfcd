using static Engine.Ui.Spot;

namespace Brimquaver.App;

/// <summary>A message with one button that works in any scene, also over the closed loading screen. It ends with its scene.</summary>
public static class NoticeWindow
{
    public const int Order = LoadingScreen.CanvasOrder + 1;

    static readonly Color _kNight = Color.Parse("#061319");

    /// <param name="details">Smaller text below the message, for a support request.</param>
    public static Canvas Open(string message, string details, string button, Action onPressed)
    {
        return Canvas.Build("Notice", Order, page =>
        {
            page.Cover(_kNight.Faded(0.8f));
            Rect window = page.Panel(Middle(1000f, 620f));
            window.Title(G.lang.oops, 68f, Top(50f, width: 880f));
            window.Text(message, 34f, Top(150f, 880f, 180f)).In(Kit.Cream);
            window.Text(details, 27f, Top(340f, 880f, 90f));
            window.Button(ButtonKind.Main, Bottom(60f, 300f, 110f), button, does: onPressed);
        });
    }
}
