namespace Brimquaver.Ui;

/// <summary>Moves a rectangle gently up and down around its position.</summary>
public sealed class FloatingMotion : Component
{
    Vector2 _home;
    float _height;
    float _period;
    float _time;

    /// <param name="period">The duration of one cycle in seconds.</param>
    public static void Add(Rect target, float height, float period)
    {
        target.GameObject.Add<FloatingMotion>(motion => (motion._home, motion._height, motion._period) = (target.AnchoredPosition, height, period));
    }

    protected override void OnFrame()
    {
        _time = (_time + Time.Delta) % _period;
        Get<Rect>()!.AnchoredPosition = _home + new Vector2(0f, _height * MathF.Sin(_time * MathF.Tau / _period));
    }
}
