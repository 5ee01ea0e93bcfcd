using System.Runtime.InteropServices;

namespace Look;

/// <summary>The real game in a window that nobody sees, on a clock that is turned by hand.</summary>
sealed class OffscreenGame : IDisposable
{
    public const int FramesPerSecond = 60;

    readonly ManualClock _clock = new();
    readonly Window _window;
    readonly ErrorLog _errors = new(Console.Error);

    public OffscreenGame(Options options)
    {
        (int width, int height) = options.Size ?? Catalog.SizeOf(options.Name);
        _window = new Window(new WindowOptions { IsOffScreen = true, Pacing = Pacing.None, Width = width, Height = height });
        string content = Path.Combine(AppContext.BaseDirectory, "content");
        Game = new GameHost(_window.Graphics, new GameOptions(content)
        {
            Clock = _clock,
            Seed = options.Seed,
            Language = options.Language,
            TestConfig = new TestConfig { skipSplashScreen = true, skipTutorial = !options.IsNewPlayer },
            Log = Log,
        });
        Game.UseSilentAudio();
        Game.Process.Start();
        // The boot reads which levels there are.
        Play(0.1);
    }

    public GameHost Game { get; }

    /// <summary>Errors that the game reported and survived.</summary>
    public int Failures => _errors.Count;

    public void Play(double seconds)
    {
        for (int frame = 0; frame < Math.Round(seconds * FramesPerSecond); frame++)
        {
            PlayFrame(1.0 / FramesPerSecond);
        }
    }

    public void PlayFrame(double seconds)
    {
        _clock.Turn(seconds);
        Game.Loop.RunFrame();
    }

    /// <summary>Writes what the last frame showed, and tells whether there was anything.</summary>
    public bool Save(string path)
    {
        foreach (Label text in Game.Interface.FindCutTexts())
        {
            Console.Error.WriteLine($"There is no room for \"{text.Text}\".");
        }
        Game.Draw();
        byte[] pixels = _window.Graphics.ReadPixels();
        _window.Present();
        PngFile.Save(path, pixels, _window.Graphics.Width, _window.Graphics.Height);
        ReadOnlySpan<uint> colors = MemoryMarshal.Cast<byte, uint>(pixels);
        return colors.ContainsAnyExcept(colors[0]);
    }

    public void Dispose()
    {
        Game.Dispose();
        _window.Dispose();
    }

    void Log(object source, Exception failure)
    {
        _errors.Write(source, failure);
    }
}
