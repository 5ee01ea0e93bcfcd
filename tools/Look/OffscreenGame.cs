using System.Runtime.InteropServices;

namespace Look;

/// <summary>A <see cref="HeadlessGame"/> that draws into a hidden window.</summary>
sealed class OffscreenGame : IDisposable
{
    readonly Window _window;
    readonly Options _options;
    ErrorLog _errors = new(Console.Error);

    public OffscreenGame(Options options, (int Width, int Height) size)
    {
        _window = new Window(new WindowOptions { IsOffScreen = true, Pacing = Pacing.None, Width = size.Width, Height = size.Height });
        _options = options;
        Game = Start();
    }

    public HeadlessGame Game { get; private set; }

    /// <summary>The number of distinct errors that the game has reported.</summary>
    public int ErrorCount => _errors.Count;

    /// <summary>Replaces the game with a new player's, in the same window.</summary>
    public void Reset()
    {
        Game.Dispose();
        _errors = new ErrorLog(Console.Error);
        Game = Start();
    }

    /// <summary>Opens a state and plays up to its moment, or for the given seconds.</summary>
    public void Show(LookState state, float? seconds)
    {
        state.Open(Game);
        // A requested scene is built at the end of a frame.
        Game.PlayFrame(0);
        Game.Play(seconds ?? state.Moment);
    }

    /// <summary>Draws the last frame into a PNG file. Returns false if the picture is one flat colour.</summary>
    public bool Save(string path)
    {
        foreach (string text in Game.CutTexts)
        {
            Console.Error.WriteLine($"warning: \"{text}\" does not fit its label.");
        }
        Game.Host.Draw();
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

    HeadlessGame Start()
    {
        HeadlessGame game = new(_options.Game with { Device = _window.Graphics, Log = _errors.Write });
        // The boot reads the level catalog.
        game.Play(0.1);
        return game;
    }
}
