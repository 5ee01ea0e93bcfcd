namespace Engine.Ui;

// Rows, columns and lists.
public static partial class UiBuilder
{
    public static Rect Row(this Rect parent, float spacing, Spot spot, Align along = Align.Start)
    {
        return parent.Place(spot, "Row").InRow(spacing, along: along);
    }

    public static Rect Column(this Rect parent, float spacing, Spot spot, Align along = Align.Start)
    {
        return parent.Place(spot, "Column").InColumn(spacing, along: along);
    }

    /// <summary>Lays out a rectangle's children in a row. Without a width, it fits its content.</summary>
    public static Rect InRow(this Rect rect, float spacing, Edges padding = default, Align along = Align.Start)
    {
        return rect.Group(isVertical: false, spacing, padding, along);
    }

    public static Rect InColumn(this Rect rect, float spacing, Edges padding = default, Align along = Align.Start)
    {
        return rect.Group(isVertical: true, spacing, padding, along);
    }

    /// <summary>Adds a container whose children wrap into rows.</summary>
    public static Rect Wrap(this Rect parent, float spacing, Spot spot)
    {
        Rect rect = parent.Place(spot, "Wrap");
        rect.GameObject.Add<WrapGroup>().Spacing = new Vector2(spacing);
        return rect;
    }

    /// <summary>
    /// Adds a scroll view: <c>page.Scroll(Fill(), view => view.Column(12, AlongTop()))</c>. It scrolls vertically if the content
    /// stretches to its width, otherwise horizontally.
    /// </summary>
    public static ScrollView Scroll(this Rect parent, Spot spot, Func<Rect, Rect> content)
    {
        Rect rect = parent.Place(spot, "Scroll");
        rect.GameObject.Add<Mask>();
        rect.GameObject.Add<Shade>().CatchesPointers = true;
        Rect inside = content(rect);
        return rect.GameObject.Add<ScrollView>(view =>
        {
            view.Content = inside;
            view.IsVertical = inside.AnchorMin.X != inside.AnchorMax.X;
            view.IsHorizontal = !view.IsVertical;
        });
    }

    static Rect Group(this Rect rect, bool isVertical, float spacing, Edges padding, Align along)
    {
        LayoutGroup group = rect.Get<LayoutGroup>() ?? rect.GameObject.Add<LayoutGroup>();
        group.IsVertical = isVertical;
        group.Spacing = spacing;
        group.Padding = padding;
        group.Along = along;
        // A column anchored to one side aligns its children to that side.
        group.Across = isVertical ? (Align)(rect.Pivot.X * 2f) : Align.Middle;
        group.FitsWidth = rect.SizeDelta.X == 0f && rect.AnchorMin.X == rect.AnchorMax.X;
        group.FitsHeight = rect.SizeDelta.Y == 0f && rect.AnchorMin.Y == rect.AnchorMax.Y;
        return rect;
    }
}
