namespace Engine.Ui;

/// <summary>Forwards mouse and text input to the UI.</summary>
public static class PlayerInput
{
    /// <summary>Forwards this frame's input. Call it every frame after <see cref="Controls.BeginFrame"/>.</summary>
    public static void Follow(this UserInterface ui, Controls controls)
    {
        if (controls.HasLeft)
        {
            ui.Pointers.ReleaseAll();
        }
        FollowMouse(ui, controls.Mouse);
        foreach (Keystroke stroke in controls.Text.Strokes)
        {
            Type(ui.Focus, stroke, controls.Computer);
        }
        FollowField(ui.Focus.Current as TextField, controls.Text);
        controls.Computer.Cursor = ui.Pointers.Cursor;
    }

    /// <summary>Forwards the mouse as pointer 0.</summary>
    static void FollowMouse(UserInterface ui, Mouse mouse)
    {
        // Mouse coordinates start at the upper left corner, UI coordinates at the lower left.
        float height = ui.ScreenSize.Y;
        foreach (Touch touch in mouse.Touches)
        {
            Vector2 place = new(touch.Position.X, height - touch.Position.Y);
            switch (touch.Phase)
            {
                case TouchPhase.Began:
                    ui.Pointers.Press(touch.Id, place);
                    break;
                case TouchPhase.Moved:
                    ui.Pointers.Move(touch.Id, place);
                    break;
                case TouchPhase.Ended:
                    ui.Pointers.Release(touch.Id, place);
                    break;
            }
        }
        Vector2 now = new(mouse.Position.X, height - mouse.Position.Y);
        if (!mouse.IsDown)
        {
            ui.Pointers.Move(Mouse.Id, now);
        }
        if (mouse.Scroll != Vector2.Zero)
        {
            ui.Pointers.Wheel(now, mouse.Scroll);
        }
    }

    /// <summary>Keeps text input active while a field has the focus, and passes the field's bounds to the input method.</summary>
    static void FollowField(TextField? field, TextEntry entry)
    {
        if (field == null)
        {
            if (entry.IsActive)
            {
                entry.End();
            }
            return;
        }
        field.Compose(entry.Composition);
        Box place = field.Rect.ScreenBox;
        Vector2 corner = new(place.Left, UserInterface.Current.ScreenSize.Y - place.Top);
        if (!entry.IsActive || entry.Corner != corner || entry.Size != place.Size)
        {
            entry.Begin(corner, place.Size);
        }
    }

    static void Type(Focus focus, in Keystroke stroke, Computer computer)
    {
        switch (stroke.Key)
        {
            case Key.None:
                focus.Type(stroke.Text);
                break;
            case Key.V when stroke.With == Modifiers.Control:
                focus.Type(computer.Clipboard);
                break;
            case Key.Enter or Key.KeypadEnter:
                (focus.Current as TextField)?.Enter();
                break;
            case Key.Escape:
                focus.Set(null);
                break;
            default:
                focus.Edit(stroke.Key);
                break;
        }
    }
}
