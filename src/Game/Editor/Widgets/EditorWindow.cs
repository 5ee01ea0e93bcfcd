using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

/// <summary>Base class of the editor's modal windows: a titled panel with a close button and an OK button, on a canvas of its own.</summary>
public abstract class EditorWindow : Component
{
    /// <summary>Fits a 4:3 screen.</summary>
    protected static readonly Vector2 _kLargeSize = new(1380f, 820f);

    Label _prefTitle = null!;
    Rect _prefPanel = null!;

    public void Close() => GameObject.SetActive(false);

    /// <summary>Builds a closed window.</summary>
    /// <param name="fill">Adds the content to the panel.</param>
    protected static T Build<T>(int order, Vector2 size, Action<T, Rect> fill) where T : EditorWindow, new()
    {
        Canvas canvas = Canvas.Build(typeof(T).Name, order, page =>
        {
            T window = page.GameObject.Add<T>();
            page.Cover(Color.Parse("#07171e").Faded(0.75f));
            Rect panel = window._prefPanel = page.Panel(Middle(size.X, size.Y));
            window._prefTitle = panel.Plate("title", Top(-42f, 520f, 96f), 1.2f).Title("", 48f, Middle(420f, 80f));
            panel.Button(ButtonKind.Main, BottomRight(48f, 32f, 260f, 100f), "OK", does: window.OnOkClicked);
            fill(window, panel);
            // Last, so that Escape prefers a back button of the content.
            panel.SignButton(ButtonKind.Danger, "Close", TopRight(-18f, -36f), window.Close).GameObject.Add<BackButton>();
        });
        canvas.GameObject.SetActive(false);
        return canvas.Get<T>()!;
    }

    protected virtual void OnOkClicked() => Close();

    protected void Open(string title)
    {
        _prefTitle.Text = title;
        GameObject.SetActive(true);
        _prefPanel.Transform.Pop(from: 0.92f, time: 0.1f);
    }
}
