namespace Engine.Graphics;

/// <summary>How wide a line is at a share of its way.</summary>
public record struct WidthStop(float At, float Width);

/// <summary>A line through points: beams, chains, tails, lightning. Everything about it may change in each frame.</summary>
public sealed class Line : Visual
{
    /// <summary>How the line looks; its points are laid anew in each frame.</summary>
    public Ribbon Ribbon { get; set; } = new();

    /// <summary>Seen from the object, unless they are places in the world.</summary>
    public List<Vector2> Points { get; set; } = [];

    public bool IsInWorld { get; set; }

    /// <summary>Multiplies the widths.</summary>
    public float Width { get; set; } = 1f;

    /// <summary>Stops rise in order; between them the width changes evenly.</summary>
    public WidthStop[] Widths { get; set; } = [new WidthStop(0f, 0.1f)];

    public override void Draw(Batch batch)
    {
        Ribbon.Place = IsInWorld ? Matrix3x2.Identity : Transform.ToWorldMatrix;
        Lay();
        Ribbon.Draw(batch);
    }

    void Lay()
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
