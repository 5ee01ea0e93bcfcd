namespace Brimquaver.Ui;

/// <summary>A small button that explains what is beside it.</summary>
public static class ButtonInfo
{
    const float Size = 64f;

    /// <param name="read">Title and text, asked for when they are to be shown.</param>
    public static Button Build(Rect parent, Spot spot, Func<(string Title, string Desc)> read)
    {
        return parent.Button(ButtonKind.Quiet, spot with { Size = new Vector2(Size) }, icon: "icons/signs.svg#Info", size: 30f, does: Show);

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
