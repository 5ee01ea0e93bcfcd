/*
 * Pairs names with values by keeping two lists in step, once for numbers and once for colours. A
 * place found by name is an index into Numbers or Colors, and RunningEffect uses it on its own
 * copies of them.
 */
namespace Engine.Effects;

/// <summary>What an effect leaves to the code that plays it: numbers and colours, with the values that they have until then.</summary>
sealed class Parameters
{
    readonly List<string> _numbers = [];
    readonly List<string> _colors = [];

    public List<float> Numbers { get; } = [];

    public List<Color> Colors { get; } = [];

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

    /// <summary>
    /// The first match counts, so a name added twice gives the earlier place; an unknown one gives
    /// -1 and false.
    /// </summary>
    public bool TryFindNumber(string name, out int place)
    {
        place = _numbers.IndexOf(name);
        return place >= 0;
    }

    public bool TryFindColor(string name, out int place)
    {
        place = _colors.IndexOf(name);
        return place >= 0;
    }

    public int FindNumber(string name)
    {
        return TryFindNumber(name, out int place) ? place : throw new InvalidDataException($"There is no number \"{name}\" among the parameters.");
    }

    public int FindColor(string name)
    {
        return TryFindColor(name, out int place) ? place : throw new InvalidDataException($"There is no colour \"{name}\" among the parameters.");
    }
}
