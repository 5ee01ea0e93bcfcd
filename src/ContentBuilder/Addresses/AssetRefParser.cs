using System.Text.RegularExpressions;
using Engine.Assets;

namespace ContentBuilder.Addresses;

/// <summary>
/// Parses the asset list of an address row: names in backticks, each preceded by its kind, such as "rig `heroes/daded`, skin `santa`;
/// effects `dash` `flash`" or "parts `big_…` of `worlds/edge/tiles.svg`".
/// </summary>
static partial class AssetRefParser
{
    [GeneratedRegex("`(?<name>[^`]+)`|(?<word>[a-z]+)|(?<end>;)")]
    private static partial Regex Words();

    /// <param name="drawn">The names of all pictures, for expanding prefixes.</param>
    public static List<AssetRef> Read(string text, IReadOnlyCollection<string> drawn)
    {
        List<AssetRef> asset = [];
        List<string> prefixes = [];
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
                prefixes.Add(name.TrimEnd('…'));
            }
            else if (name.Contains(".svg") && prefixes.Count > 0)
            {
                asset.AddRange(drawn.Where(picture => prefixes.Any(prefix => picture.StartsWith($"{name}#{prefix}"))).Order(StringComparer.Ordinal).Select(Picture));
                prefixes.Clear();
            }
            else if (kind == "skin" && asset.Count > 0)
            {
                // "rig, skin" is one asset; "rig; skin" is the plain rig and the skinned one.
                AssetRef rig = asset[^1];
                if (isSameThing)
                {
                    asset.Remove(rig);
                }
                asset.Add(rig with { Skin = name });
            }
            else if (Find(kind, name) is { } one)
            {
                asset.Add(one);
                isSameThing = true;
            }
        }
        return asset;
    }

    static string ReadKind(string word, string before)
    {
        return word switch
        {
            "rig" or "rigs" => "rig",
            "effect" or "effects" => "effect",
            "sound" or "sounds" => "sound",
            "skin" or "music" or "record" or "animation" or "slots" => word,
            "in" when before == "record" => "file",
            _ => before,
        };
    }

    /// <summary>Returns null for names that are only notes to the reader, such as animations and slots.</summary>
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
