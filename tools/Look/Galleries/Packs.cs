/*
 * Serves the galleries from the content folder beside the program: page files are indexed together
 * on first use, while an atlas is built and kept only once its group, a key of that index, is
 * requested.
 */
using System.Text.Json.Nodes;

namespace Look;

/// <summary>Enumerates the packed content. The game only loads by address, but a gallery needs to list everything.</summary>
static class Packs
{
    /// <summary>
    /// Must stay above the content property, since static initializers run in textual order and
    /// that one reads this path.
    /// </summary>
    static readonly string _folder = Path.Combine(AppContext.BaseDirectory, "content");
    static readonly Dictionary<string, AtlasFile> _atlasFiles = new(StringComparer.Ordinal);
    static readonly Dictionary<string, SpriteAtlas> _atlases = [];

    public static GameContent Content { get; } = new(_folder);

    /// <summary>The atlas files by group name.</summary>
    public static IReadOnlyDictionary<string, AtlasFile> AtlasFiles
    {
        get
        {
            if (_atlasFiles.Count == 0)
            {
                foreach (string file in Directory.GetFiles(_folder, "*" + GameContent.PageExtension).Order(StringComparer.Ordinal))
                {
                    _atlasFiles.Add(Path.GetFileNameWithoutExtension(file), new AtlasFile(file));
                }
            }
            return _atlasFiles;
        }
    }

    public static SpriteAtlas GetAtlas(string group)
    {
        if (!_atlases.TryGetValue(group, out SpriteAtlas? atlas))
        {
            // Needs a running game host, whose device the atlas is built on.
            atlas = new SpriteAtlas(GameHost.I.Device, Content.OpenPages(group));
            _atlases.Add(group, atlas);
        }
        return atlas;
    }

    public static JsonObject Read(string name)
    {
        // Parses anew on each call, and throws if the root is not a JSON object.
        return JsonNode.Parse(Content.ReadText(name))!.AsObject();
    }
}
