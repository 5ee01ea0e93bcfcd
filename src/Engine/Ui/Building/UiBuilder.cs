namespace Engine.Ui;

/// <summary>Extension methods for building screens. Each adds a child to a rectangle, so a screen's code reads like its outline.</summary>
public static partial class UiBuilder
{
    /// <summary>The smallest font size that text shrinks to.</summary>
    const float SmallestSize = 27f;

    /// <summary>Adds an empty container.</summary>
    public static Rect Place(this Rect parent, Spot spot, string name = "Place")
    {
        Rect rect = parent.GameObject.AddChild(name).Add<Rect>();
        spot.Apply(rect);
        return rect;
    }

    /// <summary>Adds a centered container of the standard height, which keeps a page's content together in a tall window.</summary>
    public static Rect Stage(this Rect page, string name = "Stage")
    {
        Rect rect = page.Place(Spot.Middle(0f, UserInterface.Height), name);
        rect.AnchorMin = new Vector2(0f, 0.5f);
        rect.AnchorMax = new Vector2(1f, 0.5f);
        return rect;
    }

    /// <summary>Adds an image. A sprite with a border is nine-sliced, with optionally scaled corners.</summary>
    public static Image Picture(this Rect parent, string name, Spot spot, float cornerScale = 0f)
    {
        Image image = parent.Place(spot, name).GameObject.Add<Image>();
        image.Picture = Kit.Find(name);
        image.CornerScale = cornerScale;
        if (spot.Size == Vector2.Zero && spot.Anchor != Anchor.Fill)
        {
            image.TakeNativeSize();
        }
        return image;
    }

    /// <summary>Adds a square image.</summary>
    public static Image Icon(this Rect parent, string name, float size, Spot spot)
    {
        return parent.Picture(name, spot with { Size = new Vector2(size) });
    }

    /// <summary>Adds a rectangle with a vertical gradient.</summary>
    public static Shade Shade(this Rect parent, Color upper, Color lower, Spot spot)
    {
        Shade shade = parent.Place(spot, "Shade").GameObject.Add<Shade>();
        shade.Upper = upper;
        shade.Lower = lower;
        return shade;
    }

    /// <summary>Adds a cover, transparent by default, that blocks pointers and keys from everything behind it.</summary>
    public static Shade Cover(this Rect parent, Color color = default)
    {
        Shade cover = parent.Shade(color, color, Spot.Fill());
        cover.CatchesPointers = true;
        return cover;
    }

    /// <summary>Adds body text.</summary>
    public static Label Text(this Rect parent, string text, float size, Spot spot)
    {
        return parent.Label(text, Kit.Text with { Size = size }, spot);
    }

    /// <summary>Adds bold text, for names and numbers.</summary>
    public static Label Bold(this Rect parent, string text, float size, Spot spot)
    {
        return parent.Label(text, Kit.Bold with { Size = size }, spot);
    }

    /// <summary>Adds a page title or an announcement.</summary>
    public static Label Title(this Rect parent, string text, float size, Spot spot)
    {
        return parent.Label(text, Kit.Title with { Size = size }, spot);
    }

    /// <summary>Adds a label, aligned to the spot's anchor. If the spot has a height, the text shrinks to fit.</summary>
    public static Label Label(this Rect parent, string text, TextLook look, Spot spot)
    {
        Label label = parent.Place(spot, "Label").GameObject.Add<Label>();
        label.Text = text;
        label.Look = look;
        label.FitsWidth = spot.IsOpenAcross;
        label.FitsHeight = spot.IsOpenUpwards;
        label.MinSize = label.FitsHeight ? 0f : SmallestSize;
        label.Align = (Align)(label.Rect.Pivot.X * 2f);
        return label;
    }

    public static Label In(this Label label, Color color)
    {
        label.Color = color;
        return label;
    }

    static Kit Kit => UserInterface.Current.Kit;
}
