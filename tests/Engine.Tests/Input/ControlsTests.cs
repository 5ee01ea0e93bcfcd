/*
 * Feeds scripted input events to Controls and checks what one frame reports as keystrokes, touches
 * and scrolling. RunFrame takes all events first and begins the frame afterwards, so everything in
 * one call falls into the same frame.
 */
namespace Engine.Input.Tests;

public sealed class ControlsTests
{
    readonly Controls _controls = new();

    [Fact]
    public void KeystrokesKeepTheirOrderAndModifiersForOneFrame()
    {
        _controls.Text.Begin(Vector2.Zero, Vector2.One);
        RunFrame("press LeftShift", "type \" Ä\"", "repeat Backspace");
        // Shift is never released, so Backspace carries it too, while typed text has no modifiers.
        Assert.Equal([new("", Key.LeftShift, Modifiers.Shift), new(" Ä"), new("", Key.Backspace, Modifiers.Shift)], _controls.Text.Strokes);
        // A frame without events must clear the strokes of the previous one.
        RunFrame();
        Assert.Empty(_controls.Text.Strokes);
    }

    [Fact]
    public void ADragWithinOneFrameReportsEveryPhase()
    {
        RunFrame("move 640.5 360", "press MouseLeft", "move 650 360", "release MouseLeft", "scroll 0 -1");
        Assert.Equal(
            [
                new Touch(0, new Vector2(640.5f, 360), TouchPhase.Began),
                new Touch(0, new Vector2(650, 360), TouchPhase.Moved),
                new Touch(0, new Vector2(650, 360), TouchPhase.Ended),
            ],
            _controls.Mouse.Touches);
        Assert.Equal(-Vector2.UnitY, _controls.Mouse.Scroll);
    }

    void RunFrame(params string[] events)
    {
        foreach (string line in events)
        {
            _controls.Take(InputScript.Parse(line));
        }
        _controls.BeginFrame(0.1f);
    }
}
