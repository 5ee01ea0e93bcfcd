using System.Globalization;
using System.Text.Json.Nodes;

namespace Engine.Effects;

/// <summary>Reads the JSON properties of one layer and rejects unknown ones.</summary>
/// <param name="pictures">Collects the names of the sprites that the layer draws.</param>
/// <param name="copy">The transform of this copy of the layer within the effect.</param>
/// <param name="delay">The start delay of this copy in seconds.</param>
sealed class LayerReader(JsonObject data, Parameters parameters, IShapeSource shapes, List<string> pictures, Matrix3x2 copy, float delay)
{
    /// <summary>How much each inner tone is lightened when it has no color of its own.</summary>
    static readonly float[] _shades = [0f, 0.55f, 0.9f, 0.95f];

    readonly HashSet<string> _usedKeys = ["copies", "next"];

    public Parameters Parameters => parameters;

    public Matrix3x2 Copy => copy;

    public float Delay => delay;

    public bool Has(string key)
    {
        return data.ContainsKey(key);
    }

    public string? Find(string key)
    {
        _usedKeys.Add(key);
        return data[key]?.ToString();
    }

    public bool IsSet(string key)
    {
        return Find(key) == "true";
    }

    public float Number(string key, float fallback)
    {
        return Find(key) is { } text ? float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture) : fallback;
    }

    public float[]? Numbers(string key)
    {
        _usedKeys.Add(key);
        return data[key] is JsonArray list ? [.. list.Select(number => (float)number!)] : null;
    }

    public Amount Amount(string key, string fallback)
    {
        return new Amount(Find(key) ?? fallback, parameters);
    }

    public Amount? MaybeAmount(string key)
    {
        return Find(key) is { } text ? new Amount(text, parameters) : null;
    }

    /// <summary>Reads the colors of each tone, from outermost to innermost. A null count gives one tone per color.</summary>
    public Paint[] Paints(int? tones)
    {
        _usedKeys.Add("colour");
        string[] colors = data["colour"] switch
        {
            null => ["#ffffff"],
            JsonArray list => [.. list.Select(color => (string)color!)],
            JsonNode color => [color.ToString()],
        };
        Paint[] paints = new Paint[tones ?? colors.Length];
        for (int i = 0; i < paints.Length; i++)
        {
            paints[i] = i < colors.Length
                ? new Paint(colors[i], parameters)
                : new Paint(colors[^1], parameters, _shades[Math.Min(i, _shades.Length - 1)]);
        }
        return paints;
    }

    /// <summary>Returns the shape of a soft round glow.</summary>
    public Shape Light()
    {
        pictures.Add("effects/glow");
        return new Shape(pictures.Count - 1, 1, 1, IsLight: true);
    }

    /// <summary>Reads a shape such as "shapes.svg#star drop". Without a "colour" property, the parts keep their own colors.</summary>
    public Shape Shape(string key)
    {
        string text = Find(key)!;
        string[] fields = text.Split('#');
        if (fields.Length != 2)
        {
            throw new InvalidDataException($"\"{text}\" is not a shape reference such as \"shapes.svg#star drop\".");
        }
        bool isPainted = !Has("colour");
        string[] names = fields[1].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        int tones = names.Max(name => shapes.CountTones($"effects/{fields[0]}#{name}", isPainted));
        int first = pictures.Count;
        foreach (string name in names)
        {
            for (int tone = 0; tone < tones; tone++)
            {
                pictures.Add(isPainted ? $"effects/{fields[0]}#{name}" : $"effects/{fields[0]}#{name}/{tone}");
            }
        }
        return new Shape(first, names.Length, tones);
    }

    public void Finish()
    {
        if (data.Select(pair => pair.Key).FirstOrDefault(key => !_usedKeys.Contains(key)) is { } unknown)
        {
            throw new InvalidDataException($"Unknown key \"{unknown}\".");
        }
    }
}
