using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine.Effects;

/// <summary>The effects of the game by their names. Each is read when somebody first needs it, and shared by all who play it.</summary>
public sealed class EffectLibrary : IShapeSource
{
    [ThreadStatic]
    static EffectLibrary? _current;

    readonly GameLoop _loop;
    readonly Func<string, string> _readText;
    readonly Func<string, Picture?> _findPicture;
    readonly Dictionary<string, EffectArt> _effects = [];
    readonly HashSet<string> _complaints = [];

    /// <param name="readText">Gives the text of "effects/dash", as <see cref="GameContent.ReadText"/> does.</param>
    /// <param name="findPicture">Gives a picture of the pages with the shapes, such as "effects/glow". A drawing of 100 units is one unit wide, and stands on its middle.</param>
    public EffectLibrary(Func<string, string> readText, Func<string, Picture?> findPicture)
    {
        _current = this;
        _loop = GameLoop.Current;
        _readText = readText;
        _findPicture = findPicture;
    }

    /// <summary>Where effects lie that say nothing else.</summary>
    public byte SortingLayer { get; init; }

    /// <summary>The same for the parts of them that lie behind figures.</summary>
    public byte SortingLayerBehind { get; init; }

    /// <summary>That of the game of this thread. Without any, effects are played, but there is nothing to see.</summary>
    internal static EffectLibrary? Current => _current?._loop == GameLoop.Current ? _current : null;

    /// <summary>To be called before the pages with the shapes are closed. Who plays then keeps his pictures; whoever starts anew has new ones.</summary>
    public void Forget()
    {
        _effects.Clear();
    }

    int IShapeSource.CountTones(string shape, bool isPainted)
    {
        int tones = 0;
        while (!isPainted && _findPicture($"{shape}/{tones}") != null)
        {
            tones++;
        }
        bool isThere = isPainted ? _findPicture(shape) != null : tones > 0;
        return isThere ? Math.Max(tones, 1) : throw new InvalidDataException($"There are no pictures of \"{shape}\".");
    }

    /// <summary>What is missing or wrong is told once, and shows nothing.</summary>
    internal EffectArt Find(string name)
    {
        if (!_effects.TryGetValue(name, out EffectArt? art))
        {
            art = name.Length == 0 ? EffectArt.Nothing : Load(name);
            _effects.Add(name, art);
        }
        return art;
    }

    /// <summary>Tells of a mistake, but not again in each frame.</summary>
    internal void Complain(string effect, string mistake)
    {
        if (_complaints.Add($"{effect} {mistake}"))
        {
            GameLoop.Current.Report($"effects/{effect}", new InvalidDataException(mistake));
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
            Complain(name, problem.Message);
            return EffectArt.Nothing;
        }
    }
}
