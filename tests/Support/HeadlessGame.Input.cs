namespace Brimquaver.Testing;

// Reading the screen, and real key and pointer events.
public partial class HeadlessGame
{
    const double PressTime = 0.1;

    /// <summary>The texts of all active labels on the shown canvases.</summary>
    public IEnumerable<string> Texts => ShownGraphics.OfType<Label>().Select(static label => label.Text);

    /// <summary>The texts that do not fit their labels.</summary>
    public IEnumerable<string> CutTexts => Host.Interface.FindCutTexts().Select(static label => label.Text);

    /// <summary>The enabled controls that a click at their centre would reach.</summary>
    public List<Control> ClickableControls =>
        [.. Host.Interface.Canvases.SelectMany(static canvas => canvas.GameObject.GetAllBelow<Control>(activeOnly: true)).Where(control => control.IsEnabled && IsUncovered(control))];

    IEnumerable<Graphic> ShownGraphics => Host.Interface.Canvases.SelectMany(static canvas => canvas.GameObject.GetAllBelow<Graphic>(activeOnly: true));

    public void Send(InputEvent input) => Host.Controls.Take(input);

    /// <summary>Holds a key for that long. The game sees the release in the next frame.</summary>
    public void Hold(Key key, double seconds)
    {
        Send(new InputEvent(InputKind.Press, key));
        Play(seconds);
        Send(new InputEvent(InputKind.Release, key));
    }

    /// <summary>Presses and releases a key, and lets the game react.</summary>
    public void Press(Key key)
    {
        Hold(key, PressTime);
        Play(PressTime);
    }

    /// <param name="pixel">Measured from the window's upper left corner.</param>
    public void MovePointer(Vector2 pixel) => Send(new InputEvent(InputKind.Move, Place: pixel));

    /// <param name="pixel">Measured from the window's upper left corner.</param>
    public void ClickAt(Vector2 pixel)
    {
        MovePointer(pixel);
        Press(Key.MouseLeft);
    }

    /// <summary>Drags with the left button between two window pixels.</summary>
    public void Drag(Vector2 from, Vector2 to, double seconds)
    {
        int frames = Math.Max((int)Math.Round(seconds * FramesPerSecond), 1);
        MovePointer(from);
        Send(new InputEvent(InputKind.Press, Key.MouseLeft));
        PlayFrame();
        for (int frame = 1; frame <= frames; frame++)
        {
            MovePointer(Vector2.Lerp(from, to, frame / (float)frames));
            PlayFrame();
        }
        Send(new InputEvent(InputKind.Release, Key.MouseLeft));
        Play(PressTime);
    }

    /// <summary>Clicks the control found by <see cref="Locate"/>.</summary>
    public void Click(string caption, int index = 0) => ClickAt(Locate(caption, index));

    /// <summary>Returns the window pixel at which a control can be clicked.</summary>
    /// <param name="caption">The whole text of a label, or the name of an icon, on the control or beside it.</param>
    /// <param name="index">Chooses among several uncovered controls with that caption, in hierarchy order.</param>
    /// <exception cref="InvalidOperationException">No such control is shown, or it is covered.</exception>
    public Vector2 Locate(string caption, int index = 0)
    {
        List<Graphic> matches = [.. ShownGraphics.Where(graphic => HasCaption(graphic, caption))];
        List<Control> controls = [.. matches.Select(static graphic => ControlOf(graphic.GameObject)).OfType<Control>().Where(IsUncovered).Distinct()];
        if (controls.Count == 0)
        {
            controls = [.. matches.Select(static graphic => graphic.Transform.Parent!.GameObject.GetBelow<Control>()).OfType<Control>().Where(IsUncovered).Distinct()];
        }
        if (index >= controls.Count)
        {
            throw new InvalidOperationException(matches.Count > index
                ? $"\"{caption}\" is covered or is not on a control."
                : $"No control shows \"{caption}\". Shown: {string.Join(" | ", Texts)}");
        }
        return PixelOf(controls[index].Rect);
    }

    /// <summary>Returns the window pixel at the centre of a rectangle.</summary>
    public Vector2 PixelOf(Rect rect)
    {
        Vector2 center = rect.ScreenBox.Center;
        return center with { Y = Host.Interface.ScreenSize.Y - center.Y };
    }

    static bool HasCaption(Graphic graphic, string caption)
    {
        return (graphic as Label)?.Text == caption || graphic.GameObject.Name.EndsWith($"#{caption}", StringComparison.Ordinal);
    }

    static Control? ControlOf(GameObject? part) => part?.Get<Control>() ?? part?.GetAbove<Control>();

    bool IsUncovered(Control control)
    {
        Vector2 center = control.Rect.ScreenBox.Center;
        Vector2 size = Host.Interface.ScreenSize;
        bool isOnScreen = center.X >= 0f && center.Y >= 0f && center.X < size.X && center.Y < size.Y;
        return isOnScreen && ControlOf(Host.Interface.FindAt(center)) == control;
    }
}
