using System.Text.Json.Nodes;

namespace Engine.Effects;

/// <summary>The preview settings of effects: the parameters, position and movement that game code would supply.</summary>
/// <param name="preview">
/// The contents of preview.json. A key is looked up in the effect's entry, its "like" entry, its file's entry, then "all".
/// </param>
/// <param name="fileOf">Returns the name of the file that defines an effect, such as "hits".</param>
public sealed class EffectPreview(JsonObject preview, Func<string, string> fileOf)
{
    /// <summary>Entries that combine several effects, each with its own path.</summary>
    public IEnumerable<string> Compositions => preview.Where(pair => pair.Value is JsonObject entry && entry["effect"] != null && entry["with"] is not JsonArray { Count: 0 }).Select(pair => pair.Key);

    /// <summary>Returns the effect that an entry shows: its "effect" key, or else its own name.</summary>
    public string EffectOf(string name)
    {
        return (string?)preview[name]?["effect"] ?? name;
    }

    public JsonNode? Find(string name, string key)
    {
        string relative = (string?)preview[name]?["like"] ?? "";
        return preview[name]?[key] ?? preview[relative]?[key] ?? preview[fileOf(EffectOf(name))]?[key] ?? preview["all"]?[key];
    }

    public string Text(string name, string key)
    {
        return (string?)Find(name, key) ?? "";
    }

    public float Number(string name, string key, float otherwise)
    {
        return (float?)Find(name, key) ?? otherwise;
    }

    public float[] Numbers(string name, string key, float[] otherwise)
    {
        return Find(name, key) is JsonArray list ? [.. list.Select(number => (float)number!)] : otherwise;
    }

    /// <summary>Returns the position and the rotation in degrees, <paramref name="time"/> seconds after the start.</summary>
    public (Vector2 Position, float Turn) PlaceAt(string name, float time)
    {
        float[] at = Numbers(name, "at", [0f, 1.1f]);
        Vector2 position = new(at[0], at[1]);
        float turn = at.Length > 2 ? at[2] : 0f;
        if (Find(name, "move") is JsonObject move)
        {
            float share = time / (float)move["seconds"]!;
            position += new Vector2(Along(move["x"], share), Along(move["y"], share));
            turn += Along(move["turn"], share);
        }
        return (position, turn);
    }

    /// <summary>Returns the scale. X is negative for an effect that faces left.</summary>
    public Vector2 ScaleOf(string name)
    {
        float scale = Number(name, "scale", 1f);
        return new Vector2((bool?)Find(name, "flip") == true ? -scale : scale, scale);
    }

    static float Along(JsonNode? curve, float share)
    {
        return curve is null ? 0f : new Curve(curve.ToString()).At(share, 1f, isLooping: false);
    }
}
