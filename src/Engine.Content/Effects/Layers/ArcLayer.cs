/*
 * Draws part of a circle as one or more bands, computed afresh from the layer's time. Draw samples
 * the radius and angles, spaces points along each piece and passes them in world space to the base
 * class's DrawBand. One stack buffer serves all pieces, so each must be drawn before the next is
 * filled.
 */
namespace Engine.Effects;

/// <summary>A circular arc for claws, slashes and rings. It can be split into pieces that fly apart.</summary>
sealed class ArcLayer(LayerReader text, Shape? texture) : BandLayer(text, texture)
{
    const int MaxPoints = 96;
    const float MinDegrees = 4f;

    /// <summary>Multiples of the golden ratio are evenly spread and never repeat.</summary>
    const float GoldenRatio = 0.618f;

    readonly Amount _radius = text.Amount("arc", "1");
    readonly Amount _from = text.Amount("from", "0");
    readonly Amount _to = text.Amount("to", "360");
    readonly Amount _scatter = text.Amount("scatter", "0");
    readonly int _pieces = (int)text.Number("pieces", 1f);
    readonly float _gap = text.Number("gap", 0.12f);
    readonly float _flat = text.Number("flat", 1f);
    readonly bool _isStraight = text.IsSet("straight");

    public override void Draw(IEffectCanvas canvas)
    {
        if (!IsShown)
        {
            return;
        }
        Span<Knot> knots = stackalloc Knot[MaxPoints];
        float[] numbers = Owner.Numbers;
        float radius = _radius.At(Part, 0f, numbers);
        float from = _from.At(Part, 0f, numbers);
        float turn = _to.At(Part, 0f, numbers) - from;
        // A band of constant width needs only enough points to look round at its world size. A
        // varying width keeps the finest step, so that its curve is sampled closely.
        float between = IsEven ? DegreesBetweenPoints(radius * ScaleOf(Place), canvas.PixelSize) : MinDegrees;
        for (int piece = 0; piece < _pieces; piece++)
        {
            float share = piece * GoldenRatio % 1f;
            // With the default gap of 0.12, share 0 trims 0.03 of a piece from each end and share
            // 0.618 about 0.067, so the breaks look uneven.
            float gap = _pieces > 1 ? _gap * (0.5f + share) / 2f : 0f;
            float start = (piece + gap) / _pieces;
            float end = (piece + 1f - gap) / _pieces;
            Vector2 away = Around(from + turn * (start + end) / 2f) * _scatter.At(Part, share, numbers);
            // A 90 degree piece at 4 degrees per step gets 22 + 2 = 24 points. A full circle needs
            // 92, which fits the buffer.
            int points = _isStraight ? 2 : Math.Clamp((int)(MathF.Abs(turn) * (end - start) / between) + 2, 3, MaxPoints);
            for (int i = 0; i < points; i++)
            {
                float along = i / (points - 1f);
                float part = float.Lerp(start, end, along);
                Vector2 place = (Around(from + turn * part) * radius + away) * new Vector2(1f, _flat);
                knots[i] = new Knot(Vector2.Transform(place, Place), _pieces > 1 ? along : part);
            }
            DrawBand(canvas, knots[..points], ScaleOf(Place));
        }
    }

    /// <summary>Returns the angular step at which a circle looks round. Small circles need fewer points.</summary>
    static float DegreesBetweenPoints(float radius, float pixel)
    {
        // The cap of 0.1 limits the step to about 52 degrees for tiny circles.
        float tolerance = MathF.Min(0.2f * pixel / MathF.Max(radius, 1e-3f), 0.1f);
        return MathF.Max(float.RadiansToDegrees(2f * MathF.Acos(1f - tolerance)), MinDegrees);
    }

    static Vector2 Around(float degrees)
    {
        (float sine, float cosine) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new Vector2(cosine, sine);
    }
}
