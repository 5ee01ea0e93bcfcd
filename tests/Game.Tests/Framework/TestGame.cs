/*
 * Assembles a whole game around a manual clock, a device without a window and silent speakers, and
 * publishes it through the static Current properties that game code reads. Time passes only when a
 * test calls Play or OpenScene. Exceptions caught by the loop do not stop the test but collect in
 * a list. Dispose demands that this list is empty, so a test that provokes a failure must call
 * TakeFailures first.
 */
namespace Brimquaver.Framework.Tests;

/// <summary>
/// A game that nobody sees or hears, from its start to the end of its process, on a clock that is turned by hand.
/// </summary>
sealed class TestGame : IPictures, IDisposable
{
    static readonly InterfaceFonts Fonts = new(Path.Combine(AppContext.BaseDirectory, "fonts"));

    readonly GraphicsDevice _screen = GraphicsDevice.WithoutWindow(1920, 1080);
    readonly Texture _texture;
    readonly ContentStore _content;
    readonly List<string> _failures = [];

    /// <summary>
    /// Templates are registered once per process, before the first game can look up a scene of this
    /// assembly.
    /// </summary>
    static TestGame()
    {
        Template.FindAll(typeof(TestGame).Assembly);
    }

    /// <summary>
    /// Without arguments the game uses the test content and keeps its saved data in memory; a
    /// folder puts the data on disk.
    /// </summary>
    public TestGame(IAssetStore? assets = null, string? folder = null, ICloud? cloud = null)
    {
        // The clock and the mixer are property initializers, so they exist before this line. The
        // fixed seed makes random choices repeat between runs.
        Loop = new GameLoop(Clock, new Random(1), (source, exception) => _failures.Add($"{source}: {exception}"));
        _texture = _screen.CreateTexture(64, 64);
        // The variable is discarded because the interface is reached through
        // UserInterface.Current, as in Resize.
        _ = new UserInterface(Loop, _screen, new Kit(_screen, this, Fonts.Regular, Fonts.Bold));
        SilentSpeakers speakers = new(Mixer, Clock);
        Loop.Plug(Stage.Input, speakers.Update);
        DataFolder.Current = folder == null ? new DataFolder("player", new MemoryFiles()) : new DataFolder(folder, new DiskFiles());
        PlayerState.Current = cloud == null ? new PlayerState(DataFolder.Current) : new PlayerState(DataFolder.Current) { Cloud = cloud };
        LibGeneral.I.SetTutorialCompleted();
        _content = new ContentStore(TestContent.Open(), _screen);
        Process = new GameProcess(assets ?? _content, Mixer)
        {
            Language = "en",
            Version = "1.0.0",
            FindScene = TestScenes.Find,
        };
        GameProcess.Current = Process;
        // Static fields outlive a game, so what an earlier test left in them is reset here.
        G.tutorialLevel = null;
        G.levels.Clear();
        G.levelMeta = null;
        G.isGameLoaded = true;
    }

    public ManualClock Clock { get; } = new(new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero));

    public GameLoop Loop { get; }

    public SoundMixer Mixer { get; } = new();

    public GameProcess Process { get; }

    /// <summary>A scene with nothing but a controller, for tests that need no boot.</summary>
    public void OpenScene<T>() where T : GameController, new()
    {
        Loop.Scenes.Change("Scene", () => new GameObject("Controller").Add<T>());
        // One frame carries out the change, so the test continues inside the new scene.
        Loop.RunFrame();
    }

    public void Play(double seconds, int framesPerSecond = 60)
    {
        Clock.Play(Loop, seconds, framesPerSecond);
    }

    /// <summary>What has gone wrong since the last call, and was meant to.</summary>
    public List<string> TakeFailures()
    {
        // The list is copied before it is cleared, or the caller would receive an empty one.
        List<string> failures = [.. _failures];
        _failures.Clear();
        return failures;
    }

    public void Resize(int width, int height)
    {
        UserInterface.Current.Resize(width, height);
    }

    /// <summary>
    /// Every name gets the same 64 x 64 texture, so pictures of the interface are never missing.
    /// </summary>
    public Picture? Find(string name) => new(_texture) { PixelsPerUnit = 1f };

    public void Dispose()
    {
        Loop.Dispose();
        Process.Dispose();
        _content.Dispose();
        _screen.Dispose();
        // The check comes last, so everything is released even when it fails.
        Assert.Empty(_failures);
    }
}
