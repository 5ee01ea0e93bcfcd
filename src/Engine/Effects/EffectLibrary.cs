using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine.Effects;

/// <summary>Loads effects by name on first use and caches them.</summary>
public sealed class EffectLibrary : IShapeSource
{
    [ThreadStatic]
    static EffectLibrary? _current;

    readonly GameLoop _loop;
    readonly Func<string, string> _readText;
    readonly Func<string, Picture?> _findPicture;
    readonly Dictionary<string, EffectArt> _effects = [];
    readonly HashSet<string> _reported = [];

    /// <param name="readText">Returns a text such as "effects/dash", like <see cref="GameContent.ReadText"/>.</param>
    /// <param name="findPicture">Returns an effect sprite such as "effects/glow", with a centered pivot and 100 drawing units per world unit.</param>
    public EffectLibrary(Func<string, string> readText, Func<string, Picture?> findPicture)
    {
        _current = this;
        _loop = GameLoop.Current;
        _readText = readText;
        _findPicture = findPicture;
    }

    /// <summary>The default sorting layer of effects.</summary>
    public byte SortingLayer { get; init; }

    /// <summary>The default sorting layer of the parts that are drawn behind characters.</summary>
    public byte SortingLayerBehind { get; init; }

    /// <summary>The library of this thread's game loop. When null, effects play but draw nothing.</summary>
    internal static EffectLibrary? Current => _current?._loop == GameLoop.Current ? _current : null;

    /// <summary>Loads an effect and pools instances of it now, instead of at their first use.</summary>
    public void Preload(string name, int instances = 1) => Find(name).Reserve(instances);

    int IShapeSource.CountTones(string shape, bool isPainted)
    {
        int tones = 0;
        while (!isPainted && _findPicture($"{shape}/{tones}") != null)
        {
            tones++;
        }
        bool isThere = isPainted ? _findPicture(shape) != null : tones > 0;
        return isThere ? Math.Max(tones, 1) : throw new InvalidDataException($"There are no sprites for \"{shape}\".");
    }

    /// <summary>Returns an effect. A missing or invalid one is reported once and replaced by an empty effect.</summary>
    internal EffectArt Find(string name)
    {
        if (!_effects.TryGetValue(name, out EffectArt? art))
        {
            art = name.Length == 0 ? EffectArt.Nothing : Load(name);
            _effects.Add(name, art);
        }
        return art;
    }

    /// <summary>Reports an error in an effect, only once per message.</summary>
    internal void ReportError(string effect, string message)
    {
        if (_reported.Add($"{effect} {message}"))
        {
            GameLoop.Current.Report($"effects/{effect}", new InvalidDataException(message));
        }
    }

    EffectArt Load(string name)
    {
        try
        {
            JsonObject data = JsonNode.Parse(_readText($"effects/{name}"))!.AsObject();
            Effect effect = EffectReader.Read(name, data, this);
            return new EffectArt(effect, Array.ConvertAll(effect.Pictures, picture => _findPicture(picture)));
        }
        catch (Exception problem) when (problem is KeyNotFoundException or JsonException or FormatException or InvalidOperationException or IOException or InvalidDataException)
        {
            ReportError(name, problem.Message);
            return EffectArt.Nothing;
        }
    }
}
