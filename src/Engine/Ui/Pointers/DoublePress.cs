namespace Engine.Ui;

/// <summary>Recognizes the second press of a double click if the first one has changed what is under it, so that it would press something else.</summary>
sealed class DoublePress(UserInterface ui)
{
    /// <summary>The longest time between the two presses of a double click, in seconds.</summary>
    const double MaxPause = 0.4;

    /// <summary>How far the mouse may move between the two presses, in canvas units.</summary>
    const float MaxDistance = 30f;

    double _time = double.NegativeInfinity;
    Vector2 _pixel;
    Graphic? _page;
    Control? _control;

    /// <summary>Returns true if the press must be ignored. Otherwise, later presses are compared with it.</summary>
    /// <param name="target">What would be pressed, or null.</param>
    public bool IsStray(Vector2 pixel, IPressTarget? target)
    {
        Graphic? page = HitTest.FindCover(ui.Shown, ui.ScreenSize);
        double now = ui.Now;
        Control? control = target as Control;
        // On another page, only an area to drag on is safe: a press alone does nothing there.
        bool isOther = page == _page ? control != null && _control is { IsRunning: false } : control != null || target is not IDragTarget;
        bool goesBackAgain = control is { GoesBack: true } && _control is { GoesBack: true };
        if (isOther && !goesBackAgain && now - _time < MaxPause && Vector2.Distance(pixel, _pixel) < MaxDistance * ui.Scale)
        {
            return true;
        }
        (_time, _pixel, _page, _control) = (now, pixel, page, control);
        return false;
    }
}
