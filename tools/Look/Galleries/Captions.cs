using static Engine.Ui.Spot;

namespace Look;

/// <summary>Small words in a picture, placed by its pixels from the upper left corner.</summary>
static class Captions
{
    const float Size = 15f;

    static readonly Color _ink = Color.Parse("#0a2029");

    public static void Add(string text, float left, float top)
    {
        Canvas.Build("Caption", 0, page =>
        {
            float unit = 1f / UserInterface.Current.Scale;
            page.Text(text, Size * unit, TopLeft(left * unit, top * unit)).In(_ink);
        });
    }
}
