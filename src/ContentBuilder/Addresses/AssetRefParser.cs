using System.Text.RegularExpressions;
using Engine.Assets;

namespace ContentBuilder.Addresses;

/// <summary>
/// Understands what serves an address: names between back quotes, each after the word that tells what it is, such as
/// "rig `heroes/daded`, skin `santa`; effects `dash` `flash`" or "parts `big_…` of `worlds/edge/tiles.svg`".
/// </summary>
static partial class AssetRefParser
{
    [GeneratedRegex("`(?<name>[^`]+)`|(?<word>[a-z]+)|(?<end>;)")]
    private static partial Regex Words();

    /// <param name="drawn">The names of all pictures.</param>
    public static List<AssetRef> Read(string text, IReadOnlyCollection<string> drawn)
    {
        List<AssetRef> served = [];
        List<string> beginnings = [];
        string kind = "";
        bool isSameThing = false;
        foreach (Match match in Words().Matches(text))
        {
            string name = match.Groups["name"].Value;
            if (name.Length == 0)
            {
                bool isEnd = match.Groups["end"].Success;
                kind = isEnd ? "" : ReadKind(match.Value, kind);
                isSameThing &= !isEnd;
            }
            else if (name.Contains('…'))
            {
                beginnings.Add(name.TrimEnd('…'));
            }
            else if (name.Contains(".svg") && beginnings.Count > 0)
            {
                served.AddRange(drawn.Where(picture => beginnings.Any(beginning => picture.StartsWith($"{name}#{beginning}"))).Order(StringComparer.Ordinal).Select(Picture));
                beginnings.Clear();
            }
            else if (kind == "skin" && served.Count > 0)
            {
                // "rig, skin" is one figure; "rig; skin" are two.
                AssetRef rig = served[^1];
                if (isSameThing)
                {
                    served.Remove(rig);
                }
                served.Add(rig with { Skin = name });
            }
            else if (Find(kind, name) is { } one)
            {
                served.Add(one);
                isSameThing = true;
            }
        }
        return served;
    }

    static string ReadKind(string word, string before)
    {
        return word switch
        {
            "rig" or "rigs" => "rig",
            "effect" or "effects" => "effect",
            "sound" or "sounds" => "sound",
            "skin" or "music" or "record" or "screen" or "animation" or "slots" => word,
            "in" when before == "record" => "file",
            _ => before,
        };
    }

    /// <summary>Screens, animations and slots are notes for those who build the templates.</summary>
    static AssetRef? Find(string kind, string name)
    {
        bool isPicture = name.Contains(".svg") || name.StartsWith("scenes/") || name.Contains("/portrait");
        return kind switch
        {
            _ when isPicture => Picture(name),
            _ when name.EndsWith('/') || name.EndsWith(".json") => null,
            "rig" => new AssetRef(AssetKind.Rig, name, "", []),
            "effect" => new AssetRef(AssetKind.Effect, name, "", []),
            "record" => new AssetRef(AssetKind.World, name, "", []),
            "sound" => new AssetRef(AssetKind.Sound, name, "", []),
            "music" => new AssetRef(AssetKind.Music, name, "", []),
            _ => null,
        };
    }

    static AssetRef Picture(string name)
    {
        return new AssetRef(AssetKind.Picture, name, "", []);
    }
}
