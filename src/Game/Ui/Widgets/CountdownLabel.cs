namespace Brimquaver.Ui;

/// <summary>Keeps a label showing the time left. The text is rebuilt only when the second changes, and only while the canvas is shown.</summary>
public sealed class CountdownLabel : Component
{
    Func<long> _getSecondsLeft = null!;
    string _format = "";
    bool _includeSeconds;
    long? _shownSeconds;

    /// <param name="format">The time takes the place of {0}.</param>
    public static CountdownLabel Add(Label label, Func<long> getSecondsLeft, string format = "{0}", bool includeSeconds = false)
    {
        return label.GameObject.Add<CountdownLabel>(countdown =>
        {
            countdown._getSecondsLeft = getSecondsLeft;
            countdown._format = format;
            countdown._includeSeconds = includeSeconds;
        });
    }

    /// <summary>Updates the text now instead of in the next frame.</summary>
    public void Refresh()
    {
        long seconds = _getSecondsLeft();
        if (seconds != _shownSeconds)
        {
            _shownSeconds = seconds;
            Get<Label>()!.Text = _format.Format(UTime.SecondsToLongTimer(seconds, _includeSeconds));
        }
    }

    protected override void OnEnabled()
    {
        _shownSeconds = null;
        Refresh();
    }

    protected override void OnFrame()
    {
        if (Get<Rect>()!.Canvas is { Enabled: true })
        {
            Refresh();
        }
    }
}
