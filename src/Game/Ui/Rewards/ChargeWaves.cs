namespace Brimquaver.Ui;

/// <summary>Rings of light that spread from behind a token while its new star charges.</summary>
public sealed class ChargeWaves : Visual
{
    const int _kRings = 3;
    const int _kSegments = 64;
    const float _kLifetime = 3f;
    const float _kReleaseSpeed = 3f;
    const float _kRadius = 1100f;
    const float _kThickness = 120f;

    /// <summary>Counted in rings: one is emitted at every whole number.</summary>
    float _time;

    /// <summary>The last ring to emit. Infinite while charging.</summary>
    float _lastRing = -1f;

    public static ChargeWaves Build(Rect parent, Spot spot) => parent.Place(spot with { Size = Vector2.One }, "Waves").GameObject.Add<ChargeWaves>();

    public void Play() => (_time, _lastRing) = (0f, float.PositiveInfinity);

    /// <summary>Stops emitting and speeds up the remaining rings.</summary>
    public void Release() => _lastRing = MathF.Floor(_time);

    public override void Draw(Batch batch)
    {
        for (int ring = Math.Max((int)_time - _kRings + 1, 0); ring <= MathF.Min(_time, _lastRing); ring++)
        {
            float age = (_time - ring) / _kRings;
            DrawRing(batch, _kThickness + _kRadius * age, PageLight.kGolden.Faded(0.3f * (1f - age)).Added);
        }
    }

    protected override void OnFrame() => _time += Time.Delta * _kRings / _kLifetime * (float.IsFinite(_lastRing) ? _kReleaseSpeed : 1f);

    void DrawRing(Batch batch, float radius, Color color)
    {
        for (int i = 0; i < _kSegments; i++)
        {
            Vector2 from = (360f * i / _kSegments).ToVector();
            Vector2 to = (360f * (i + 1) / _kSegments).ToVector();
            float inner = radius - _kThickness;
            batch.DrawQuads(
                null,
                [new(from * inner, default, Color.Clear), new(from * radius, default, color), new(to * radius, default, color), new(to * inner, default, Color.Clear)],
                Transform.ToWorldMatrix);
        }
    }
}
