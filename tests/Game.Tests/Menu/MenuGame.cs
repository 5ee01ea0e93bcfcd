/*
 * Starts a headless game for each test and plays two seconds, so that the main menu, and with it
 * Main, exists before the test body runs.
 */
namespace Brimquaver.Menu.Tests;

/// <summary>Base class for tests that start in the main menu.</summary>
public abstract class MenuGame : IDisposable
{
    private protected MenuGame()
    {
        Player = new HeadlessGame();
        Player.Play(2);
    }

    private protected HeadlessGame Player { get; }

    private protected static CanvasMain Main => CanvasMain.I!;

    public void Dispose()
    {
        Player.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected void Press(Key key)
    {
        Player.Hold(key, 0.1);
        // Play time after the release lets the game react before the test goes on.
        Player.Play(0.1);
    }

    private protected bool Sees(string text) => Player.Texts.Contains(text);
}
