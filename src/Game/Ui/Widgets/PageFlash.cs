/*
 * Turns a disabled PageLight into a flash that Play can restart at any moment. Build adds the
 * component to the light's own object, where Show finds it. Play, Stop and OnFrame change only the
 * colour or the remaining time, and Show derives brightness, size and visibility from them.
 */
namespace Brimquaver.Ui;

/// <summary>A light that flares up and fades while it grows.</summary>
public sealed class PageFlash : Component
{
    const float _kLength = 0.5f;

    Color _color;
    float _timeLeft;

    /// <param name="flat">The ratio of height to width.</param>
    public static PageFlash Build(Rect parent, Spot spot, float radius, float flat = 1f)
    {
        PageLight light = PageLight.Build(parent, spot, Color.Clear, radius, flat);
        light.Enabled = false;
        return light.GameObject.Add<PageFlash>();
    }

    public void Play(Color color)
    {
        _color = color;
        _timeLeft = _kLength;
        Show();
    }

    public void Stop()
    {
        _timeLeft = 0f;
        Show();
    }

    protected override void OnFrame()
    {
        if (_timeLeft > 0f)
        {
            _timeLeft = MathF.Max(_timeLeft - Time.Delta, 0f);
            Show();
        }
    }

    void Show()
    {
        // With 0.25 s left, the strength is 0.25 and the scale 1.175.
        float strength = (_timeLeft / _kLength).Sqr();
        PageLight light = Get<PageLight>()!;
        light.Enabled = strength > 0f;
        light.Color = _color.Faded(strength);
        Transform.LocalScale = new Vector2(1.3f - 0.5f * strength);
    }
}
