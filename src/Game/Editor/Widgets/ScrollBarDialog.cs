namespace Brimquaver.Editor;

/// <summary>A modal dialog with one or more sliders. OK reports their values; closing it reports nothing.</summary>
public sealed class ScrollBarDialog : EditorWindow
{
    const float _kRowHeight = 120f;

    /// <summary>Raised on OK for each slider in order, with its index and value.</summary>
    public Action<int, float>? delOnValueAccepted;

    readonly List<ScrollBar> _prefScrollBars = [];

    public static ScrollBarDialog Build(int barCount)
    {
        return Build<ScrollBarDialog>(order: 20, new Vector2(940f, 240f + barCount * _kRowHeight), (dialog, panel) =>
        {
            for (int i = 0; i < barCount; i++)
            {
                dialog._prefScrollBars.Add(ScrollBar.Build(panel, Spot.Top(90f + i * _kRowHeight, 820f)));
            }
            panel.Button(ButtonKind.Plain, Spot.BottomLeft(48f, 32f, 260f, 100f), G.lang.editorCancel, does: dialog.Close);
        });
    }

    /// <param name="bars">For each slider: a title with "{0}" for the value, the range and the current value.</param>
    public void AnimateShow(string heading, params (string Title, float Min, float Max, float Current)[] bars)
    {
        foreach ((ScrollBar bar, (string title, float min, float max, float current)) in _prefScrollBars.Zip(bars))
        {
            bar.SetTitle(title);
            bar.UpdateValues(min, max, current, notify: false);
        }
        Open(heading);
    }

    protected override void OnOkClicked()
    {
        Close();
        for (int i = 0; i < _prefScrollBars.Count; i++)
        {
            delOnValueAccepted?.Invoke(i, _prefScrollBars[i].CurrentValue);
        }
    }
}
