/*
 * Turns the JSON of one effect into an Effect. Read collects the parameters, then passes each
 * layer's JSON to AddCopies, which wraps it in one LayerReader per copy, and the private Read
 * picks the layer class from the keys present. All copies append their sprite names to one list,
 * and shapes keep indices into it. References between layers are checked last, once the whole list
 * exists.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine.Effects;

/// <summary>Parses effects as the content builder writes them, with inheritance already resolved.</summary>
static class EffectReader
{
    /// <exception cref="InvalidDataException">A layer is invalid. The message says which.</exception>
    public static Effect Read(string name, JsonObject data, IShapeSource shapes)
    {
        // Filled before the layers are read, because amounts such as "1 * radius" look up their
        // parameter while being parsed.
        Parameters parameters = new();
        foreach ((string key, JsonNode? value) in data["parameters"]?.AsObject() ?? [])
        {
            if (value!.GetValueKind() == JsonValueKind.String)
            {
                parameters.Add(key, Color.Parse((string)value!));
            }
            else
            {
                parameters.Add(key, (float)value!);
            }
        }
        List<string> pictures = [];
        List<Layer> layers = [];
        int number = 0;
        foreach (JsonNode? node in data["layers"]?.AsArray() ?? [])
        {
            number++;
            try
            {
                AddCopies(layers, node!.AsObject(), parameters, shapes, pictures);
            }
            catch (Exception problem) when (problem is InvalidDataException or FormatException or ArgumentException)
            {
                throw new InvalidDataException($"{name}, layer {number}: {problem.Message}", problem);
            }
        }
        CheckSubEmitters(name, layers);
        return new Effect(name, parameters, [.. layers], [.. pictures], new Amount(data["length"]?.ToString() ?? "1", parameters), (bool?)data["loop"] ?? false)
        {
            FadeTime = (float?)data["fade"] ?? 0.3f,
            Warm = (float?)data["warm"] ?? 0f,
        };
    }

    /// <summary>Adds a layer "copies" times. "next" is the change from one copy to the next: [x, y, turn, size, delay].</summary>
    static void AddCopies(List<Layer> layers, JsonObject data, Parameters parameters, IShapeSource shapes, List<string> pictures)
    {
        int copies = (int?)data["copies"] ?? 1;
        // A given list needs its first four values; only the delay may be left out. The default
        // size step is 1 because it is a factor, not an addend.
        float[] next = data["next"] is JsonArray list ? [.. list.Select(step => (float)step!)] : [0f, 0f, 0f, 1f];
        for (int i = 0; i < copies; i++)
        {
            // The factor is raised to the copy's index, so copy 0 keeps its size. With [1, 0, 90,
            // 0.5], copy 2 has a quarter of the size, is turned by 180 degrees and sits at (2, 0).
            // The offset is set afterwards, so it is neither scaled nor turned.
            Matrix3x2 place = Matrix3x2.CreateScale(MathF.Pow(next[3], i)) * Matrix3x2.CreateRotation(float.DegreesToRadians(next[2] * i));
            place.Translation = new Vector2(next[0], next[1]) * i;
            LayerReader text = new(data, parameters, shapes, pictures, place, next.Length > 4 ? next[4] * i : 0f);
            layers.Add(Read(text));
            // Must follow Read, since a key counts as known only once something has looked it up.
            text.Finish();
        }
    }

    static Layer Read(LayerReader text)
    {
        // The first match decides: a layer with both "particles" and "trail" emits particles.
        if (text.Find("particles") is { } particles)
        {
            return new ParticleLayer(text, particles == "glow" ? text.Light() : text.Shape("particles"));
        }
        if (text.Has("glow"))
        {
            return new SpriteLayer(text, text.Light());
        }
        if (text.Has("sprite"))
        {
            return new SpriteLayer(text, text.Shape("sprite"));
        }
        Shape? texture = text.Has("texture") ? text.Shape("texture") : null;
        if (text.Has("arc") && text.Has("thick"))
        {
            return new ArcLayer(text, texture);
        }
        if (text.Has("line"))
        {
            return new LineLayer(text, texture);
        }
        return text.Has("trail")
            ? new TrailLayer(text, texture)
            : throw new InvalidDataException("A layer needs one of these: sprite, glow, particles, arc and thick, line, trail.");
    }

    static void CheckSubEmitters(string name, List<Layer> layers)
    {
        foreach (ParticleLayer layer in layers.OfType<ParticleLayer>())
        {
            // Copies share a name, and one match is enough.
            if (layer.SubEmitter != null && !layers.Exists(other => other is ParticleLayer { CanBeSubEmitter: true } && other.Name == layer.SubEmitter))
            {
                throw new InvalidDataException($"{name}: particles end in \"{layer.SubEmitter}\", but no layer with a burst has that name.");
            }
        }
    }
}
