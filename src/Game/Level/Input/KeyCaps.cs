using static Engine.Ui.Spot;

namespace Brimquaver.Level;

/// <summary>Shows on a button which key does the same.</summary>
static class KeyCaps
{
    const float Height = 42f;

    static readonly Color _ink = Color.Parse("#3a2430");

    public static void AddKeyCap(this Rect button, string key, Spot spot)
    {
        Rect cap = button.Plate("key", spot with { Size = new Vector2(0f, Height) }, 0.5f).InRow(0f, new Edges(16f, 0f, 16f, 4f), Align.Middle);
        cap.IsFree = true;
        cap.Bold(key, 27f, Next()).In(_ink);
    }
}
