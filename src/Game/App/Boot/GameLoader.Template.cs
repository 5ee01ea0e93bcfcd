using static Engine.Ui.Spot;

namespace Brimquaver.App;

// What the boot scene holds.
public sealed partial class GameLoader
{
    internal const string LogoRig = "title/logo";

    /// <summary>Of the clip.</summary>
    static readonly Color Ground = Color.Parse("#0a1f29");

    LogoClip _prefLogo = null!;

    /// <summary>Seen while the account takes its time.</summary>
    Label _prefLoadingText = null!;

    [Template(SceneSwitch.kSceneBoot)]
    static void Build(GameObject boot)
    {
        AddServices();
        Canvas page = Canvas.Build("Loading", order: 0, static _ => { });
        Shade black = page.Rect.Shade(Color.Black, Color.Black, Fill());
        black.Tint = Color.Clear;
        LogoClip logo = AddLogo(boot, black);
        // The last one, since it needs all others.
        GameLoader loader = new GameObject("Loader").Add<GameLoader>();
        loader._prefLogo = logo;
        loader._prefLoadingText = page.Rect.Bold("", 38f, Bottom(90f));
        loader._prefLoadingText.Enabled = false;
    }

    /// <summary>They live on when the scene ends. After a restart the older ones stay, and these leave at once.</summary>
    static void AddServices()
    {
        new GameObject("Music").Add<MusicPlayer>();
        new GameObject("Routines").Add<GlobalCoroutiner>();
        new GameObject("Attribution").Add<AttributionManager>();
        NotificationsManager.Init();
        if (!AmazonController.I.Exists())
        {
            new GameObject("Cloud").Add<AmazonController>();
        }
    }

    static LogoClip AddLogo(GameObject boot, Shade black)
    {
        GameCamera camera = boot.AddChild("Camera").Add<GameCamera>();
        camera.prefGround = Ground;
        SkeletonAnimation figure = boot.AddChild("Logo").Add<SkeletonAnimation>();
        figure.prefRig = LogoRig;
        LogoClip logo = boot.Add<LogoClip>();
        logo.prefFigure = figure;
        logo.prefCamera = camera;
        logo.prefVideoBlackOverlay = black;
        return logo;
    }
}
