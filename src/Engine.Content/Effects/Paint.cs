using System.Globalization;

namespace Engine.Effects;

/// <summary>
/// A color over a lifetime, such as "#fff6d8 .4:#ffc757 light-.3". Stops without a time are spaced evenly. A word names a parameter.
/// "+.5" lightens a color toward cream and "-.5" darkens it toward dark blue.
/// </summary>
sealed class Paint
{
    static readonly Color _cream = Color.Parse("#fffaeb");
    static readonly Color _night = Color.Parse("#1a0d33");

    readonly Hue[] _hues;
    readonly Gradient _gradient;

    /// <param name="shade">Lightens (positive) or darkens (negative) all stops.</param>
    public Paint(string text, Parameters parameters, float shade = 0f)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        ColorStop[] stops = new ColorStop[words.Length];
        _hues = new Hue[words.Length];
        for (int i = 0; i < words.Length; i++)
        {
            int colon = words[i].IndexOf(':');
            stops[i].At = colon < 0 ? i / MathF.Max(1f, words.Length - 1) : Number(words[i][..colon]);
            _hues[i] = ReadHue(words[i][(colon + 1)..], parameters, shade);
        }
        _gradient = new Gradient(stops);
        Mix([.. parameters.Colors]);
    }

    Paint(Paint other)
    {
        _hues = other._hues;
        _gradient = new Gradient([.. other._gradient.Colors]);
    }

    /// <param name="Parameter">The index of the color parameter, or -1 for a constant color.</param>
    readonly record struct Hue(Color Color, int Parameter, float Shade);

    /// <summary>Returns a copy for one player, or this instance if it uses no parameters.</summary>
    public Paint Copy()
    {
        return Array.Exists(_hues, hue => hue.Parameter >= 0) ? new Paint(this) : this;
    }

    /// <summary>Updates the gradient from the current color parameters.</summary>
    public void Mix(Color[] colors)
    {
        for (int i = 0; i < _hues.Length; i++)
        {
            Hue hue = _hues[i];
            Color color = hue.Parameter < 0 ? hue.Color : colors[hue.Parameter];
            Color towards = (hue.Shade > 0f ? _cream : _night).Faded(color.Alpha);
            _gradient.Colors[i].Color = Color.Mix(color, towards, MathF.Abs(hue.Shade));
        }
    }

    public Color At(float time)
    {
        return _gradient.At(time);
    }

    static Hue ReadHue(string text, Parameters parameters, float shade)
    {
        int sign = text.IndexOfAny(['+', '-']);
        float own = sign < 0 ? 0f : Number(text[sign..]);
        float both = shade == 0f ? own : 1f - (1f - own) * (1f - shade);
        string name = sign < 0 ? text : text[..sign];
        return name[0] == '#' ? new Hue(Color.Parse(name), -1, both) : new Hue(default, parameters.FindColor(name), both);
    }

    static float Number(string text)
    {
        return float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
    }
}
