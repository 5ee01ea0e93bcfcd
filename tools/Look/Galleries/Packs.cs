using System.Text.Json.Nodes;

namespace Look;

/// <summary>What the content builder has packed, with its names: the game asks by address, a gallery wants to know all there is.</summary>
static class Packs
{
    static readonly string _folder = Path.Combine(AppContext.BaseDirectory, "content");
    static readonly Dictionary<string, AtlasFile> _pages = new(StringComparer.Ordinal);
    static readonly Dictionary<string, SpriteAtlas> _books = [];

    public static GameContent Content { get; } = new(_folder);

    /// <summary>The pages by the name of their group.</summary>
    public static IReadOnlyDictionary<string, AtlasFile> Pages
    {
        get
        {
            if (_pages.Count == 0)
            {
                foreach (string file in Directory.GetFiles(_folder, "*" + GameContent.PageExtension).Order(StringComparer.Ordinal))
                {
                    _pages.Add(Path.GetFileNameWithoutExtension(file), new AtlasFile(file));
                }
            }
            return _pages;
        }
    }

    public static SpriteAtlas Book(string group)
    {
        if (!_books.TryGetValue(group, out SpriteAtlas? book))
        {
            book = new SpriteAtlas(GameHost.I.Device, Content.OpenPages(group));
            _books.Add(group, book);
        }
        return book;
    }

    public static JsonObject Read(string name)
    {
        return JsonNode.Parse(Content.ReadText(name))!.AsObject();
    }
}
