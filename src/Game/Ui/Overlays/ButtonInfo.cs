namespace Brimquaver.Ui;

/// <summary>Builds a small info button that opens an explanatory dialog.</summary>
public static class ButtonInfo
{
    const float _kSize = 64f;

    /// <param name="read">Returns the dialog's title and text. Called on each click.</param>
    public static Button Build(Rect parent, Spot spot, Func<(string Title, string Desc)> read)
    {
        return parent.Button(ButtonKind.Quiet, spot with { Size = new Vector2(_kSize) }, icon: "icons/signs.svg#Info", size: 30f, does: Show);

        void Show()
        {
            (string title, string desc) = read();
            if (title != "" || desc != "")
            {
                OverlayDialog.I.ShowInfo(title, desc);
            }
        }
    }
}
