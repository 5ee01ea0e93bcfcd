/*
 * Draws three sine curves around the page's centre as chains of quads that fade to transparent
 * edges. Draw walks along each curve and asks Sample for the position, half-thickness and colour
 * at each step. OnFrame moves only _offset, which enters the streak term of Sample but not its
 * wave, so the light travels while the curves stand still.
 */
namespace Brimquaver.Ui;

/// <summary>Thin golden curves across a celebration screen, with streaks of light that run along them.</summary>
public sealed class ScrollingCurves : Visual
{
    const float _kSegmentLength = 20f;
    const float _kWavelength = 1460f;

    /// <summary>The distance between two streaks, which they cover in one second.</summary>
    const float _kStreakLength = 760f;

    static readonly Color _kGold = Color.Parse("#ffd977");

    /// <summary>Phases are fractions of a period.</summary>
    static readonly (float Y, float Amplitude, float Phase, float Thickness, float Alpha)[] _kCurves =
    [
        (96f, 46f, 0.5f, 7f, 0.9f),
        (-64f, 38f, 0f, 5.5f, 0.7f),
        (13f, 64f, 0.68f, 4.5f, 0.6f),
    ];

    float _offset;

    public static ScrollingCurves Build(Rect page) => page.Place(Spot.Middle(1f, 1f), "Curves").GameObject.Add<ScrollingCurves>();

    public override void Draw(Batch batch)
    {
        // Rounded up so that the curves reach both edges: a parent 1920 wide gives 48 segments on
        // each side, from -960 to 960.
        int segments = (Get<Rect>()!.Parent!.Size.X / 2f / _kSegmentLength).ICeil();
        Matrix3x2 place = Transform.ToWorldMatrix;
        for (int curve = 0; curve < _kCurves.Length; curve++)
        {
            (Vector2 Point, Vector2 Edge, Color Color) from = Sample(curve, -segments * _kSegmentLength);
            for (int i = 1 - segments; i <= segments; i++)
            {
                (Vector2 Point, Vector2 Edge, Color Color) to = Sample(curve, i * _kSegmentLength);
                // Two halves that fade outward, for soft edges.
                for (float side = -1f; side <= 1f; side += 2f)
                {
                    batch.DrawQuads(
                        null,
                        [
                            new(from.Point, default, from.Color), new(to.Point, default, to.Color),
                            new(to.Point + to.Edge * side, default, Color.Clear), new(from.Point + from.Edge * side, default, Color.Clear),
                        ],
                        place);
                }
                // The end of one segment is the start of the next, so neighbours meet without a
                // gap and no point is sampled twice.
                from = to;
            }
        }
    }

    /// <summary>
    /// The offset counts whole streak periods, so wrapping at 1 causes no jump.
    /// </summary>
    protected override void OnFrame() => _offset = (_offset + Time.Delta) % 1f;

    (Vector2 Point, Vector2 Edge, Color Color) Sample(int curve, float x)
    {
        (float y, float amplitude, float phase, float thickness, float alpha) = _kCurves[curve];
        float wave = MathF.Sin(MathF.Tau * (x / _kWavelength + phase));
        // Squaring keeps the range 0 to 1 but narrows the bright part. The first curve's alpha
        // thus runs from 0.225 to 0.9 and its half-thickness from 4.2 to 7.
        float streak = (0.5f + 0.5f * MathF.Sin(MathF.Tau * (x / _kStreakLength + _offset + phase))).Sqr();
        return (new Vector2(x, y + amplitude * wave), new Vector2(0f, thickness * (0.6f + 0.4f * streak)), _kGold.Faded(alpha * (0.25f + 0.75f * streak)));
    }
}
