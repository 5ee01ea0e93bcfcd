namespace Engine.Ui;

/// <summary>
/// Short forms to build screens with. Each hangs a new object below a rectangle, so that the code of a screen reads like its
/// outline.
/// </summary>
public static partial class UiBuilder
{
    /// <summary>Nothing is written smaller than this.</summary>
    const float SmallestSize = 27f;

    /// <summary>An empty rectangle, to hold others.</summary>
    public static Rect Place(this Rect parent, Spot spot, string name = "Place")
    {
        Rect rect = parent.GameObject.AddChild(name).Add<Rect>();
        spot.Apply(rect);
        return rect;
    }

    /// <summary>A picture. With a border it is one of nine fields, and its corners can be given another size.</summary>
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

    /// <summary>A square picture.</summary>
    public static Image Icon(this Rect parent, string name, float size, Spot spot)
    {
        return parent.Picture(name, spot with { Size = new Vector2(size) });
    }

    /// <summary>An area of one colour, or of two from its top to its foot.</summary>
    public static Shade Shade(this Rect parent, Color upper, Color lower, Spot spot)
    {
        Shade shade = parent.Place(spot, "Shade").GameObject.Add<Shade>();
        shade.Upper = upper;
        shade.Lower = lower;
        return shade;
    }

    /// <summary>Keeps pointers and keys from everything below, seen or not.</summary>
    public static Shade Cover(this Rect parent, Color color = default)
    {
        Shade cover = parent.Shade(color, color, Spot.Fill());
        cover.CatchesPointers = true;
        return cover;
    }

    /// <summary>A sentence.</summary>
    public static Label Text(this Rect parent, string text, float size, Spot spot)
    {
        return parent.Label(text, Kit.Text with { Size = size }, spot);
    }

    /// <summary>A name or a number.</summary>
    public static Label Bold(this Rect parent, string text, float size, Spot spot)
    {
        return parent.Label(text, Kit.Bold with { Size = size }, spot);
    }

    /// <summary>The name of a page, or an announcement.</summary>
    public static Label Title(this Rect parent, string text, float size, Spot spot)
    {
        return parent.Label(text, Kit.Title with { Size = size }, spot);
    }

    /// <summary>A text stands at the sides that its spot keeps to. In a spot with a size it shrinks when it has to.</summary>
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
