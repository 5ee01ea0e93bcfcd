namespace Brimquaver.Ui;

/// <summary>A soft elliptical glow that pulses gently, or a static shadow.</summary>
public sealed class PageLight : Visual
{
    public static readonly Color kWarm = Color.Parse("#ffb45a");
    public static readonly Color kGolden = Color.Parse("#ffd977");

    const float _kBreathTime = 2f;
    const float _kBreathDepth = 0.1f;

    Vector2 _prefRadius;
    bool _prefIsShadow;
    float _time;

    public Color Color { get; set; }

    /// <param name="spot">The position of the center.</param>
    /// <param name="flat">The ratio of height to width.</param>
    public static PageLight Build(Rect parent, Spot spot, Color color, float radius, float flat = 1f)
    {
        return parent.Place(spot with { Size = Vector2.One }, "Light").GameObject.Add<PageLight>(light =>
        {
            light.Color = color;
            light._prefRadius = new Vector2(radius, radius * flat);
        });
    }

    /// <summary>Builds a flat shadow for the ground below a figure.</summary>
    public static void BuildShadow(Rect parent, Spot spot, float radius)
    {
        Build(parent, spot, Color.Parse("#06141c").Faded(0.8f), radius, flat: 0.12f)._prefIsShadow = true;
    }

    public override void Draw(Batch batch)
    {
        float breath = 1f - _kBreathDepth / 2f * (1f - MathF.Cos(_time * MathF.Tau / _kBreathTime));
        Vector2 radius = Vector2.Abs(Transform.Scale) * _prefRadius;
        batch.DrawEllipse(new Box(Transform.Position - radius, Transform.Position + radius), _prefIsShadow ? Color : Color.Faded(breath).Added, softness: 1f);
    }

    protected override void OnFrame() => _time = (_time + Time.Delta) % _kBreathTime;
}
