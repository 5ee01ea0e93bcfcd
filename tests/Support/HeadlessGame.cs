namespace Brimquaver.Testing;

/// <summary>
/// The real game without a window, on a manual clock. Tests, the picture tool and most benchmarks start the game through this class.
/// </summary>
/// <remarks>
/// Play a frame after a direct call that sends a cloud request. If the game was created in a test's constructor, xunit waits for the
/// pending <c>async void</c> request after the test, and only a frame can complete it.
/// </remarks>
public partial class HeadlessGame : IDisposable
{
    public const int FramesPerSecond = 60;

    readonly HeadlessOptions _options;
    readonly GraphicsDevice _device;
    readonly List<string> _errors = [];

    public HeadlessGame(string language = "en", IFiles? files = null, bool isNew = false, int seed = 1)
        : this(new HeadlessOptions { Language = language, Files = files, IsNewPlayer = isNew, Seed = seed })
    {
    }

    public HeadlessGame(HeadlessOptions options)
    {
        _options = options;
        _device = options.Device ?? GraphicsDevice.WithoutWindow();
        Files = options.Files ?? new MemoryFiles();
        Clock = new ManualClock(options.Date);
        Seed = options.Seed;
        Host = StartHost();
    }

    /// <summary>The running game. <see cref="Restart"/> replaces it.</summary>
    public GameHost Host { get; private set; }

    /// <summary>The seed that <see cref="Restart"/> uses. Unless it changes, each start draws the same random numbers.</summary>
    public int Seed { get; set; }

    public ManualClock Clock { get; }

    public IFiles Files { get; }

    public string SceneName => Host.Loop.Scenes.Current.Name;

    /// <summary>Returns the active components of a type in the current scene.</summary>
    public static List<T> FindAll<T>() where T : Component
    {
        return [.. GameLoop.Current.Scenes.Current.Roots.SelectMany(static root => root.GameObject.GetAllBelow<T>(activeOnly: true))];
    }

    /// <summary>Runs the frames of that many seconds.</summary>
    public void Play(double seconds, int framesPerSecond = FramesPerSecond)
    {
        for (int frames = (int)Math.Round(seconds * framesPerSecond); frames > 0; frames--)
        {
            PlayFrame(1.0 / framesPerSecond);
        }
    }

    public virtual void PlayFrame(double seconds = 1.0 / FramesPerSecond)
    {
        Clock.Turn(seconds);
        Host.Loop.RunFrame();
    }

    /// <summary>Plays without input until the condition holds. Returns false if it does not within the time.</summary>
    public bool WaitUntil(Func<bool> condition, double seconds)
    {
        for (double time = 0; time < seconds && !condition(); time += 0.1)
        {
            Play(0.1);
        }
        return condition();
    }

    /// <summary>Moves the clock forward without running a frame.</summary>
    public void SkipHours(double hours) => Clock.Turn(hours * UTime.kSecInHour);

    public void SkipDays(double days) => SkipHours(days * 24);

    /// <summary>Ends the game, starts it again on the same saves and waits for the first scene after the boot.</summary>
    public void Restart()
    {
        Host.Dispose();
        Host = StartHost();
        WaitForBoot();
    }

    /// <summary>Plays until the menu or a level is open. The account loads on another thread, so this also waits in real time.</summary>
    public void WaitForBoot()
    {
        for (int tries = 0; tries < 2000 && SceneName is not (SceneSwitch.kSceneMenu or SceneSwitch.kSceneLevel); tries++)
        {
            Thread.Sleep(1);
            Play(0.05);
        }
        Play(0.5);
    }

    /// <summary>Returns the errors reported so far and forgets them, for a test that expects some.</summary>
    public List<string> TakeErrors()
    {
        List<string> errors = [.. _errors];
        _errors.Clear();
        return errors;
    }

    /// <exception cref="InvalidOperationException">The game reported an error that was not taken.</exception>
    public virtual void Dispose()
    {
        GC.SuppressFinalize(this);
        Host.Dispose();
        if (_options.Device == null)
        {
            _device.Dispose();
        }
        if (_errors.Count > 0)
        {
            throw new InvalidOperationException($"The game reported errors:\n{string.Join('\n', TakeErrors().Distinct())}");
        }
    }

    GameHost StartHost()
    {
        GameHost host = new(_device, new GameOptions(Path.Combine(AppContext.BaseDirectory, "content"))
        {
            Clock = Clock,
            Seed = Seed,
            Files = Files,
            DataFolder = _options.DataFolder,
            Language = _options.Language,
            Cloud = _options.Cloud,
            TestConfig = new TestConfig { skipSplashScreen = true, skipTutorial = !_options.IsNewPlayer, skipDailyGift = !_options.OpensDailyGift },
            Log = _options.Log ?? ((source, failure) => _errors.Add($"{source}: {failure}")),
        });
        host.UseSilentAudio();
        if (_options.Boots)
        {
            host.Start();
        }
        return host;
    }
}
