/*
 * Keeps numbers and colors in separate lists, each paired with a list of names by position. An
 * index found here also fits the arrays that RunningEffect copies from these values.
 */
namespace Engine.Effects;

/// <summary>The named numbers and colors of an effect that code can set, with their default values.</summary>
sealed class Parameters
{
    readonly List<string> _numbers = [];
    readonly List<string> _colors = [];

    public List<float> Numbers { get; } = [];

    public List<Color> Colors { get; } = [];

    /// <summary>
    /// Name and value must be added together, or later indices would point to the wrong values. A
    /// repeated name is stored, but lookups return its first entry.
    /// </summary>
    public void Add(string name, float value)
    {
        _numbers.Add(name);
        Numbers.Add(value);
    }

    public void Add(string name, Color value)
    {
        _colors.Add(name);
        Colors.Add(value);
    }

    public bool TryFindNumber(string name, out int index)
    {
        // This is -1 for an unknown name, so use it only when the result is true.
        index = _numbers.IndexOf(name);
        return index >= 0;
    }

    public bool TryFindColor(string name, out int index)
    {
        index = _colors.IndexOf(name);
        return index >= 0;
    }

    public int FindNumber(string name)
    {
        return TryFindNumber(name, out int index) ? index : throw new InvalidDataException($"There is no number \"{name}\" among the parameters.");
    }

    public int FindColor(string name)
    {
        return TryFindColor(name, out int index) ? index : throw new InvalidDataException($"There is no colour \"{name}\" among the parameters.");
    }
}
