/*
 * Splits a line of a design on white space and sorts the fields into a keyword, numbers, names,
 * settings and an "after" target. The constructor does this in one pass, and the level writer then
 * picks numbers by position and settings by name. The text must hold at least one field, since the
 * first is taken as the keyword unchecked.
 */
using System.Globalization;

namespace ContentBuilder.Levels;

/// <summary>One line of a design file: a keyword, numbers, names, and settings such as "chance 0.5".</summary>
sealed class DesignLine
{
    static readonly HashSet<string> _settings = ["chance", "shaky", "size", "angle", "recharge", "stack", "every", "wait"];

    readonly Dictionary<string, float> _values = [];

    public DesignLine(string text, int line)
    {
        Line = line;
        string[] fields = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        Word = fields[0];
        for (int i = 1; i < fields.Length; i++)
        {
            bool isPair = i + 1 < fields.Length;
            // A setting takes the next field only if that is a number, so "chance 0.5 3" gives the
            // setting 0.5 and the number 3. Otherwise the word itself becomes a name.
            if (isPair && _settings.Contains(fields[i]) && TryRead(fields[i + 1], out float value))
            {
                _values[fields[i]] = value;
                i++;
            }
            else if (isPair && fields[i] == "after")
            {
                After = fields[++i];
            }
            else if (TryRead(fields[i], out float number))
            {
                Numbers.Add(number);
            }
            else
            {
                Names.Add(fields[i]);
            }
        }
    }

    public string Word { get; }

    public int Line { get; }

    public List<float> Numbers { get; } = [];

    public List<string> Names { get; } = [];

    /// <summary>The phase that this one waits for, or "".</summary>
    public string After { get; } = "";

    public float Setting(string name, float otherwise)
    {
        return _values.GetValueOrDefault(name, otherwise);
    }

    static bool TryRead(string text, out float number)
    {
        return float.TryParse(text, CultureInfo.InvariantCulture, out number);
    }
}
