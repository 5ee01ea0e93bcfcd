/*
 * Sets up a headless game that doesn't boot, then replaces its addresses, version and scene lookup
 * with those of the tests. Tests open a scene with OpenScene and reach the loop, mixer and process
 * through the properties. The game owns its screen and content, and disposes of them after the
 * base class.
 */
namespace Brimquaver.Framework.Tests;

/// <summary>A game with the small <see cref="TestContent"/> and empty <see cref="TestScenes"/>, for tests of the framework itself.</summary>
sealed class FrameworkGame : HeadlessGame
{
    readonly GraphicsDevice _screen;
    readonly ContentStore _content;

    public FrameworkGame(IAssetStore? assets = null, string? folder = null, ICloud? cloud = null)
        : this(GraphicsDevice.WithoutWindow(1920, 1080), assets, folder, cloud)
    {
    }

    /// <summary>
    /// The screen is needed by the base constructor and again in a field, so the public constructor
    /// makes it and passes it through here.
    /// </summary>
    FrameworkGame(GraphicsDevice screen, IAssetStore? assets, string? folder, ICloud? cloud)
        : base(new HeadlessOptions
        {
            Boots = false,
            Date = new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero),
            Device = screen,
            Cloud = cloud,
            Files = folder == null ? null : new DiskFiles(),
            DataFolder = folder ?? "player",
        })
    {
        _screen = screen;
        _content = new ContentStore(TestContent.Open(), screen);
        // A given store replaces the test content only for addresses; the content is opened and
        // disposed of either way.
        Process.Addresses = new AddressManager(assets ?? _content);
        Template.Register(typeof(FrameworkGame).Assembly);
        Process.Version = "1.0.0";
        Process.FindScene = TestScenes.Find;
        Process.TestConfig.skipSplashScreen = false;
        G.isGameLoaded = true;
    }

    public GameLoop Loop => Host.Loop;

    public SoundMixer Mixer => Host.Mixer;

    public GameProcess Process => Host.Process;

    /// <summary>Opens a scene that contains only a controller.</summary>
    public void OpenScene<T>() where T : GameController, new()
    {
        Loop.Scenes.Change("Scene", () => new GameObject("Controller").Add<T>());
        // The requested scene is made during a frame, so the controller exists when this method
        // returns.
        Loop.RunFrame();
    }

    public override void Dispose()
    {
        // The block runs first, then the content is disposed of and last the screen, even if the
        // base class throws.
        using (_screen)
        using (_content)
        {
            base.Dispose();
        }
    }
}
