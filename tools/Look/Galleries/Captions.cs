using static Engine.Ui.Spot;

namespace Look;

/// <summary>Adds small labels, positioned in pixels from the upper left corner of the picture.</summary>
static class Captions
{
    const float Size = 15f;

    static readonly Color _textColor = Color.Parse("#0a2029");

    public static void Add(string text, float left, float top)
    {
        Canvas.Build("Caption", 0, page =>
        {
            float unit = 1f / UserInterface.Current.Scale;
            page.Text(text, Size * unit, TopLeft(left * unit, top * unit)).In(_textColor);
        });
    }
}
