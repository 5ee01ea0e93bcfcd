/*
 * Holds a heading and a row of vision entries in a panel that starts inactive. The caller adds
 * entries with AddVision, prepares each one, and then calls Animate to pop the panel up or shrink
 * it.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>A panel with the progress that a level made on the oracle's visions. It grows to fit its entries.</summary>
public sealed class OracleVisionsReport : Component
{
    Rect _prefVisions = null!;

    public static OracleVisionsReport Build(Rect parent, Spot spot)
    {
        Rect panel = parent.Panel(spot with { Size = Vector2.Zero }).InColumn(8f, new Edges(40f, 28f));
        LayoutGroup layout = panel.Get<LayoutGroup>()!;
        layout.Across = Align.Middle;
        // The panel is created with zero size, so its width and height come from its content.
        layout.FitsWidth = layout.FitsHeight = true;
        panel.Bold(G.lang.oracleVisions, 36f, Next());
        Rect visions = panel.Row(16f, Next());
        panel.GameObject.SetActive(false);
        return panel.GameObject.Add<OracleVisionsReport>(report => report._prefVisions = visions);
    }

    /// <summary>
    /// The returned entry has no picture or count yet; the caller must call Prepare on it.
    /// </summary>
    public OracleVisionUIProgress AddVision() => OracleVisionUIProgress.Build(_prefVisions, Next());

    public void Animate(bool isShow)
    {
        if (isShow)
        {
            GameObject.SetActive(true);
            Transform.Pop(from: 0f, time: 0.3f);
        }
        else
        {
            Transform.Shrink(time: 0.3f);
        }
    }
}
