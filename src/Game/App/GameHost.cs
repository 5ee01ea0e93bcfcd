using System.Runtime;

namespace Brimquaver.App;

/// <summary>Startup options of a <see cref="GameHost"/>.</summary>
/// <param name="Content">The game's content. The host disposes it.</param>
public sealed record GameOptions(GameContent Content)
{
    /// <param name="content">The output folder of the content builder.</param>
    public GameOptions(string content) : this(new GameContent(content)) { }

    public TimeProvider? Clock { get; init; }

    /// <summary>The random seed, or null for an arbitrary one. The same seed and input reproduce the same game.</summary>
    public int? Seed { get; init; }

    /// <summary>The system language as a two-letter code such as "fr", used until the player picks one. Empty if unknown.</summary>
    public string Language { get; init; } = "";

    /// <summary>The file system for the player's data. The default keeps everything in memory.</summary>
    public IFiles Files { get; init; } = new MemoryFiles();

    public string DataFolder { get; init; } = "player";

    public TestConfig TestConfig { get; init; } = new();

    /// <summary>Replaces the connection to the cloud functions. For tests.</summary>
    public ICloud? Cloud { get; init; }

    /// <summary>Called with the source and the exception of each reported error. By default errors go to <see cref="D"/>.</summary>
    public Action<object, Exception>? Log { get; init; }
}

/// <summary>The whole game without its window. The desktop program, the headless tests and the screenshot tool all run through it.</summary>
public sealed class GameHost : IDisposable
{
    /// <summary>Bytes that the start may allocate without a garbage collection. Half of them are for large objects.</summary>
    const long _kStartReserve = 32 << 20;

    /// <summary>Bytes that a fight may allocate without a garbage collection. A level takes 1 to 3 MB.</summary>
    const long _kFightReserve = 12 << 20;
    const long _kLargeObjectReserve = 2 << 20;

    /// <summary>Shared by all games of the process.</summary>
    static readonly InterfaceFonts _kFonts = new(Path.Combine(AppContext.BaseDirectory, "fonts"));

    [ThreadStatic]
    static GameHost? _i;

    readonly GameOptions _options;
    readonly SaveStorage _storage;
    PlayerState? _player;

    /// <exception cref="IOException">The content is missing or the data folder cannot be used. The message is for the player.</exception>
    public GameHost(GraphicsDevice device, GameOptions options)
    {
        _options = options;
        _i = this;
        Template.Register(typeof(GameHost).Assembly);
        Template.Register(typeof(GameLoader));
        Device = device;
        Action<object, Exception> log = options.Log ?? new ErrorLog(static line => D.Print(line, D.LogType.ERROR)).Write;
        Loop = new GameLoop(options.Clock, options.Seed is { } number ? new Random(number) : null, log);
        Loop.Plug(Stage.Input, () => Controls.BeginFrame(Loop.Time.Delta));
        Loop.Plug(Stage.StepInput, () => Controls.BeginStep(FrameTime.FixedDelta));
        View = new WorldView(Loop, device);
        Content = new ContentStore(options.Content, device);
        Effects = MakeEffects(Content);
        if (!device.IsHeadless)
        {
            Loop.Scenes.Changed += FreeMemory;
        }
        Actions = new PlayerActions(Controls);
        Interface = new UserInterface(Loop, device, new Kit(device, Content, _kFonts.Regular, _kFonts.Bold));
        Loop.Plug(Stage.Input, () => Interface.Follow(Controls));
        Loop.Plug(Stage.Input, new InterfaceKeys(Controls, Interface).Update);
        Process = new GameProcess(Content, Mixer) { Language = options.Language, TestConfig = options.TestConfig };
        try
        {
            GameProcess.Current = Process;
            G.lang = Lang.Load(Lang.GetDeviceLanguage());
            _storage = new SaveStorage(options.Files, options.DataFolder, Loop);
        }
        catch
        {
            Dispose();
            throw;
        }
        DataFolder.Current = _storage.Folder;
        DirectFolder = new DataFolder(options.DataFolder, _storage.Files.Disk);
        if (_storage.FindBlockedFile(onlyProgress: false) == null)
        {
            LoadPlayer();
        }
    }

    /// <summary>Opens the content and starts preloading on worker threads, while the caller opens a window. Call it once.</summary>
    /// <param name="folder">The output folder of the content builder.</param>
    public static GameContent Prepare(string folder)
    {
        // A collection would stop all the threads that prepare the first picture.
        GC.TryStartNoGCRegion(_kStartReserve, _kStartReserve / 2);
        GameContent content = new(folder);
        content.Prepare("title");
        JitWarmUp.Begin(content, folder);
        return content;
    }

    /// <summary>The current thread's game. Tests run several games in parallel.</summary>
    public static GameHost I => _i ?? throw new InvalidOperationException("This thread has no game.");

    public GraphicsDevice Device { get; }

    public GameLoop Loop { get; }

    public Controls Controls { get; } = new();

    public PlayerActions Actions { get; }

    public WorldView View { get; }

    public UserInterface Interface { get; }

    public SoundMixer Mixer { get; } = new();

    public ContentStore Content { get; }

    public GameProcess Process { get; }

    /// <summary>The data folder without the journal, for writes whose success must be known at once.</summary>
    public DataFolder DirectFolder { get; }

    public EffectLibrary Effects { get; }

    /// <summary>The player's settings, or null while the save files cannot be opened.</summary>
    public Settings? Settings => _player?.Folder.Settings;

    /// <summary>The player's files, with the changes that have not reached the disk yet.</summary>
    public JournaledFiles Files => _storage.Files;

    /// <summary>Opens the boot scene, as soon as the save files can be read.</summary>
    public void Start()
    {
        if (_player != null)
        {
            Process.Start();
            return;
        }
        SaveFileWaiter.Add(_storage, onOpened: () =>
        {
            LoadPlayer();
            Process.Start();
        });
    }

    /// <summary>Advances the mixer without an audio device, so that sounds still finish on time.</summary>
    public void UseSilentAudio()
    {
        Loop.Plug(Stage.Input, new SilentSpeakers(Mixer, Loop.Clock).Update);
    }

    /// <summary>Draws the current frame. Headless tests skip this and run much faster.</summary>
    public void Draw()
    {
        View.Draw();
        Interface.Draw();
    }

    /// <summary>Sets the window size, in pixels.</summary>
    public void Resize(int width, int height)
    {
        View.Resize(width, height);
        Interface.Resize(width, height);
    }

    /// <summary>
    /// Collects the young garbage now, and then none until the next scene change or until the reserve is used up. Call it while the
    /// screen is covered.
    /// </summary>
    public void PostponeCollections()
    {
        if (!Device.IsHeadless && GCSettings.LatencyMode != GCLatencyMode.NoGCRegion)
        {
#pragma warning disable RS0030 // Otherwise the next collection would have to move all objects of the new level.
            GC.Collect(generation: 1);
#pragma warning restore RS0030
            GC.TryStartNoGCRegion(_kFightReserve + _kLargeObjectReserve, _kLargeObjectReserve);
        }
    }

    /// <summary>Saves everything and waits for the disk. Call it when the player quits. Returns false if the disk refuses some changes.</summary>
    public bool TrySave()
    {
        SaveRemaining();
        return Files.TryFlush();
    }

    public void Dispose()
    {
        // The storage waits for the disk.
        SaveRemaining();
        Loop.Dispose();
        Process.Dispose();
        _storage?.Dispose();
        Interface.Dispose();
        Content.Dispose();
        _i = null;
    }

    void FreeMemory()
    {
        if (Loop.Scenes.Current.Name == SceneSwitch.kSceneBoot)
        {
            // The first picture would wait for it.
            return;
        }
        if (Loop.Scenes.Current.Name == SceneSwitch.kSceneMenu)
        {
            Content.ForgetSounds();
        }
#pragma warning disable RS0030 // The loading screen hides this pause, and it spares the next fight a longer one.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
#pragma warning restore RS0030
    }

    /// <summary>Saves late settings and renews the backup.</summary>
    void SaveRemaining()
    {
        if (_player == null)
        {
            return;
        }
        Settings!.SaveRemaining();
        if (_player.Account.Status == Account.StatusType.LOADED)
        {
            _player.Cloud.BackUp();
        }
    }

    void LoadPlayer()
    {
        PlayerState.Current = _player = new PlayerState(_storage.Folder, _options.Cloud, _options.Seed);
        if (_options.TestConfig.skipTutorial)
        {
            LibGeneral.I.SetTutorialCompleted();
        }
    }

    /// <summary>Creates the effect library, whose sprites come from the "level" atlas.</summary>
    static EffectLibrary MakeEffects(ContentStore content)
    {
        return new EffectLibrary(content.ReadText, name => content.OpenAtlas("level").FindForWorld(name, new Vector2(0.5f)))
        {
            SortingLayer = (byte)GValues.sLayerSpellsFg.layerOrder,
            SortingLayerBehind = (byte)GValues.sLayerSpellsBg.layerOrder,
        };
    }
}
