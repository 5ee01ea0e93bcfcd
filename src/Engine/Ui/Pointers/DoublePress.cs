namespace Engine.Ui;

/// <summary>Recognizes the second press of a double click if the first one has opened another page, where it would press something else.</summary>
sealed class DoublePress(UserInterface ui)
{
    /// <summary>The longest time between the two presses of a double click, in seconds.</summary>
    const double MaxPause = 0.4;

    /// <summary>How far the mouse may move between the two presses, in canvas units.</summary>
    const float MaxDistance = 30f;

    double _time = double.NegativeInfinity;
    Vector2 _pixel;
    Graphic? _page;
    bool _wentBack;

    /// <summary>Returns true if the press must be ignored. Otherwise, later presses are compared with it.</summary>
    /// <param name="target">The control that would be pressed, or null.</param>
    public bool IsStray(Vector2 pixel, Control? target)
    {
        Graphic? page = HitTest.FindCover(ui.Shown, ui.ScreenSize);
        double now = ui.Now;
        bool goesBack = target is { GoesBack: true };
        if (page != _page && !(goesBack && _wentBack) && now - _time < MaxPause && Vector2.Distance(pixel, _pixel) < MaxDistance * ui.Scale)
        {
            return true;
        }
        (_time, _pixel, _page, _wentBack) = (now, pixel, page, goesBack);
        return false;
    }
}
