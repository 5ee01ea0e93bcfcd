namespace Brimquaver.Menu;

/// <summary>Sparks that rise around the mode button, in the colours of the current mode.</summary>
public sealed class ModeSparks : Visual
{
    const int _kCount = 22;
    const float _kLifetime = 3f;

    /// <summary>Its multiples spread evenly between 0 and 1, so the sparks need no random state.</summary>
    const float _kGoldenRatio = 0.618034f;

    float _time;

    public override void Draw(Batch batch)
    {
        Box area = Get<Rect>()!.ScreenBox;
        ModeStyle style = ModeStyle.Current;
        for (int i = 0; i < _kCount; i++)
        {
            float age = (_time / _kLifetime + i / (float)_kCount) % 1f;
            float x = i * _kGoldenRatio % 1f + 0.04f * MathF.Sin(age * MathF.Tau + i);
            Vector2 center = area.At(x, age);
            Vector2 radius = Vector2.Abs(Transform.Scale) * (10f + 3f * (i % 3));
            Color color = Color.Mix(style.StartColor, style.EndColor, age).Faded(MathF.Sin(age * MathF.PI));
            batch.DrawEllipse(new Box(center - radius, center + radius), color.Faded(0.6f), softness: 1f);
            batch.DrawEllipse(new Box(center - radius / 3f, center + radius / 3f), Color.White.Faded(color.Alpha), softness: 0.6f);
        }
    }

    protected override void OnFrame() => _time = (_time + Time.Delta) % _kLifetime;
}
