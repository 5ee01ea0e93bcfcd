namespace Engine.Effects;

/// <summary>A band from the layer's origin along its x axis, for beams, chains and lightning.</summary>
sealed class LineLayer(LayerReader text, Shape? texture) : BandLayer(text, texture)
{
    readonly Amount _line = text.Amount("line", "1");
    readonly Amount _bow = text.Amount("bow", "0");
    readonly Amount _jag = text.Amount("jag", "0");
    readonly float _again = text.Number("again", 0.07f);
    readonly int _points = (int)text.Number("points", 14f);

    public override void Draw(IEffectCanvas canvas)
    {
        if (!IsShown)
        {
            return;
        }
        Span<Knot> knots = stackalloc Knot[_points];
        float length = _line.At(Part, 0f, Owner.Numbers);
        float bow = _bow.At(Part, 0f, Owner.Numbers);
        float jag = _jag.At(Part, 0f, Owner.Numbers);
        Rng rng = new(Rng.Seed(Seed, (int)(Time / _again)));
        for (int i = 0; i < _points; i++)
        {
            // Both ends are pinned. The zigzag changes sides at almost every point.
            float part = i / (_points - 1f);
            float loose = 4f * part * (1f - part);
            float away = (i % 2 == 0 ? 1f : -1f) * (0.15f + 0.85f * rng.Next()) + 0.5f * (rng.Next() - 0.5f);
            Vector2 place = new(length * part, bow * loose + jag * away * MathF.Min(1f, loose * 1.6f));
            knots[i] = new Knot(Vector2.Transform(place, Place), part);
        }
        DrawBand(canvas, knots, ScaleOf(Place));
    }
}
