using static Engine.Ui.Spot;

namespace Brimquaver.App;

// Builds the boot scene.
public sealed partial class GameLoader
{
    internal const string LogoRig = "title/logo";

    /// <summary>The background color behind the logo.</summary>
    static readonly Color _kBackgroundColor = Color.Parse("#0a1f29");

    LogoClip _prefLogo = null!;

    /// <summary>Shown if the account is still loading after the logo.</summary>
    Label _prefLoadingText = null!;

    [Template(SceneSwitch.kSceneBoot)]
    static void Build(GameObject boot)
    {
        AddServices();
        Canvas page = Canvas.Build("Loading", order: 0, static _ => { });
        Shade black = page.Rect.Shade(Color.Black, Color.Black, Fill());
        black.Tint = Color.Clear;
        LogoClip logo = AddLogo(boot, black);
        // Added last, because it uses all the other objects.
        GameLoader loader = new GameObject("Loader").Add<GameLoader>();
        loader._prefLogo = logo;
        loader._prefLoadingText = page.Rect.Bold("", 38f, Bottom(90f));
        loader._prefLoadingText.Enabled = false;
    }

    /// <summary>
    /// Creates the services that survive scene changes. After a restart the existing instances stay and the duplicates destroy
    /// themselves.
    /// </summary>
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
        camera.prefClearColor = _kBackgroundColor;
        SkeletonAnimation figure = boot.AddChild("Logo").Add<SkeletonAnimation>();
        figure.prefRig = LogoRig;
        LogoClip logo = boot.Add<LogoClip>();
        logo.prefFigure = figure;
        logo.prefCamera = camera;
        logo.prefVideoBlackOverlay = black;
        return logo;
    }
}
