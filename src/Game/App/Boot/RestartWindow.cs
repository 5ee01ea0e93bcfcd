using static Engine.Ui.Spot;

namespace Brimquaver.App;

/// <summary>Something went wrong, and the only way on is a new start. It names account and version, for a player who writes to us.</summary>
public sealed class RestartWindow : CanvasSingleton
{
    /// <summary>The cover may be closed.</summary>
    const int Order = LoadingScreen.CanvasOrder + 1;

    static readonly Color Night = Color.Parse("#061319");

    /// <summary>A second reason changes nothing.</summary>
    public static void Open()
    {
        if (GetInstance<RestartWindow>() == null)
        {
            Canvas.Build("Restart", Order, Fill);
        }
    }

    static void Fill(Rect page)
    {
        page.Cover(Night.Faded(0.8f));
        page.GameObject.Add<RestartWindow>();
        Rect window = page.Panel(Middle(900f, 560f));
        window.Title(G.lang.oops, 68f, Top(50f, width: 780f));
        window.Text(G.lang.somethingWentWrong, 34f, Top(160f, 780f, 110f)).In(Kit.Cream);
        window.Text(Account.I.accId.v ?? "", 27f, Top(290f));
        window.Text($"{G.lang.version} {GameProcess.Current.Version}", 27f, Top(335f));
        window.Button(ButtonKind.Main, Bottom(60f, 300f, 110f), "OK", does: Restart);
    }

    static void Restart()
    {
        Account.I.Status = Account.StatusType.UNINITIALIZED;
        SceneSwitch.RestartGame();
    }
}
