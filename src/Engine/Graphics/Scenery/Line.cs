namespace Engine.Graphics;

/// <summary>The width of a line at a normalized position along it.</summary>
public record struct WidthStop(float At, float Width);

/// <summary>Draws a line through points, for beams, chains, tails and lightning. All settings may change every frame.</summary>
public sealed class Line : Visual
{
    /// <summary>The line's appearance. The ribbon's points are rebuilt every frame.</summary>
    public Ribbon Ribbon { get; set; } = new();

    /// <summary>The points in local space, or in world space if <see cref="IsInWorld"/> is set.</summary>
    public List<Vector2> Points { get; set; } = [];

    public bool IsInWorld { get; set; }

    /// <summary>A factor on all of <see cref="Widths"/>.</summary>
    public float Width { get; set; } = 1f;

    /// <summary>The width stops in ascending order, interpolated linearly.</summary>
    public WidthStop[] Widths { get; set; } = [new WidthStop(0f, 0.1f)];

    public override void Draw(Batch batch)
    {
        Ribbon.Place = IsInWorld ? Matrix3x2.Identity : Transform.ToWorldMatrix;
        BuildRibbon();
        Ribbon.Draw(batch);
    }

    void BuildRibbon()
    {
        Ribbon.Clear();
        float length = 0f;
        for (int i = 1; i < Points.Count; i++)
        {
            length += Vector2.Distance(Points[i - 1], Points[i]);
        }
        if (length == 0f)
        {
            return;
        }
        float along = 0f;
        Ribbon.Add(Points[0], WidthAt(0f));
        for (int i = 1; i < Points.Count; i++)
        {
            float next = along + Vector2.Distance(Points[i - 1], Points[i]) / length;
            foreach (WidthStop stop in Widths)
            {
                if (stop.At > along && stop.At < next)
                {
                    Vector2 place = Vector2.Lerp(Points[i - 1], Points[i], (stop.At - along) / (next - along));
                    Ribbon.Add(place, stop.Width * Width);
                }
            }
            Ribbon.Add(Points[i], WidthAt(next));
            along = next;
        }
    }

    float WidthAt(float share)
    {
        int next = 0;
        while (next < Widths.Length && Widths[next].At <= share)
        {
            next++;
        }
        if (next == 0 || next == Widths.Length)
        {
            return Widths[Math.Max(next - 1, 0)].Width * Width;
        }
        WidthStop from = Widths[next - 1];
        WidthStop to = Widths[next];
        return float.Lerp(from.Width, to.Width, (share - from.At) / (to.At - from.At)) * Width;
    }
}
