namespace Engine.Ui;

// Panels, plates, bars and sliders.
public static partial class UiBuilder
{
    /// <summary>The width of a bar's frame at each end, as a fraction of its height.</summary>
    const float BarRim = 0.3f;

    /// <summary>Adds an empty panel.</summary>
    /// <param name="part">The kind of panel: panel, epic, golden, danger, off, inset or chosen.</param>
    public static Rect Panel(this Rect parent, Spot spot, string part = "panel", float cornerScale = 0.9f)
    {
        return parent.Picture("panel.svg#" + part, spot, cornerScale).Rect;
    }

    /// <summary>Adds a small background plate: title, toast, counter, row, level and others.</summary>
    public static Rect Plate(this Rect parent, string part, Spot spot, float cornerScale = 0f)
    {
        return parent.Picture("plate.svg#" + part, spot, cornerScale).Rect;
    }

    /// <summary>Adds a framed progress bar. The kind selects its color: life, mania, epic, mint, armor or gold.</summary>
    public static ProgressBar Bar(this Rect parent, string kind, float value, Spot spot)
    {
        Rect frame = parent.Picture("bar.svg#frame", spot).Rect;
        Image fill = frame.Picture("bar.svg#" + kind, Spot.Fill());
        fill.FillMargin = spot.Size.Y * BarRim;
        return frame.GameObject.Add<ProgressBar>(bar =>
        {
            bar.Fill = fill;
            bar.Jump(value);
        });
    }

    public static Slider Slider(this Rect parent, float value, Spot spot)
    {
        Rect rail = parent.Picture("bar.svg#slider", spot).Rect;
        Image fill = rail.Picture("bar.svg#slider_fill", Spot.Fill());
        Image handle = rail.Icon("control.svg#slider_handle", spot.Size.Y * 1.7f, Spot.Middle());
        rail.Get<Image>()!.CatchesPointers = true;
        return rail.GameObject.Add<Slider>(slider =>
        {
            slider.Handle = handle.Rect;
            slider.Fill = fill;
            slider.Value = value;
        });
    }
}
