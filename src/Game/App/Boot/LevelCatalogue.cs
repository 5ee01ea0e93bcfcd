using System.Text;

namespace Brimquaver.App;

/// <summary>Fills <see cref="G.levels"/> with the metadata of the shipped levels and of the player's custom levels.</summary>
static class LevelCatalogue
{
    const string _kTutorialName = "edge_tutorial";
    const string _kMetasFileEnd = "_metas.json";
    const string _kMetaFileEnd = $"{LevelMeta.kMetaSuffix}.json";

    /// <summary>Loads the catalogue unless it is already loaded. A file that fails is logged and skipped.</summary>
    public static void LoadLevels()
    {
        if (G.tutorialLevel != null)
        {
            return;
        }
        foreach (TextAsset asset in AddressManager.I.GetLevelMetas())
        {
            Try(asset.Name, () => AddShipped(asset));
        }
        foreach (G.Levels levels in G.levels.Values)
        {
            levels.intro.Sort(static (one, other) => one.WorldIndex.CompareTo(other.WorldIndex));
        }
        List<LevelMeta> custom = [];
        foreach (string fileName in PlayerState.Current.Folder.List(K.tmpLevelsFolderName))
        {
            Try(fileName, () => custom.TryAdd(ReadCustom(fileName)));
        }
        foreach (LevelMeta meta in custom.OrderBy(static meta => meta.index))
        {
            G.levels.AddOrGet(meta.Visual).temp.Add(meta);
        }
    }

    internal static void WarmUp(GameContent content)
    {
        string name = content.Index.Addresses.Keys.First(static address => address.EndsWith(_kMetasFileEnd, StringComparison.Ordinal));
        foreach ((_, JsonValue json) in ParseRawMeta(new TextAsset(name, content.ReadText(name))))
        {
            new LevelMeta().Load(json);
        }
    }

    /// <summary>
    /// Parses a meta file, which describes one level or holds a "metas" array. In an array each level has its name in "target", and the
    /// fields of "common" are copied into every level.
    /// </summary>
    internal static List<(string Name, JsonValue Meta)> ParseRawMeta(TextAsset asset)
    {
        JsonValue file = JsonValue.Parse(asset.Text);
        if (file.GetArray("metas") is not { } metas)
        {
            return [(CutAt(asset.Name, ".json"), file)];
        }
        foreach (JsonValue meta in metas)
        {
            foreach ((string key, JsonValue value) in file["common"]?.Fields ?? [])
            {
                meta[key] = value;
            }
        }
        return [.. metas.Select(static meta => (meta["target"]?.Text ?? throw new FormatException("A level has no name."), meta))];
    }

    static void AddShipped(TextAsset asset)
    {
        foreach ((string name, JsonValue json) in ParseRawMeta(asset))
        {
            LevelMeta meta = new()
            {
                baseFileName = CutAt(name, LevelMeta.kMetaSuffix),
                WorldIndex = name.Contains('_') ? name.Split('_')[0].ToInt() : -1,
            };
            meta.Load(json);
            Add(name, meta);
            D.Log(meta.baseFileName, meta.isPrefab.v, meta.Visual, meta.Mode);
        }
    }

    static void Add(string name, LevelMeta meta)
    {
        G.Levels levels = G.levels.AddOrGet(meta.Visual);
        if (name == _kTutorialName)
        {
            G.tutorialLevel = meta;
        }
        else if (meta.WorldIndex >= 0)
        {
            levels.intro.Add(meta);
        }
        else if (meta.Mode == LevelMeta.ModeType.HUNTING)
        {
            levels.huntings.Add(meta);
        }
        else
        {
            levels.procedural[meta.Mode] = meta;
        }
    }

    /// <summary>Reads the metadata of a custom level. Returns null if the file is not a meta file.</summary>
    static LevelMeta? ReadCustom(string fileName)
    {
        if (!fileName.EndsWith(_kMetaFileEnd, StringComparison.Ordinal))
        {
            return null;
        }
        string name = CutAt(fileName, LevelMeta.kMetaSuffix);
        if (!LevelMeta.IsValidName(name))
        {
            throw new FormatException("A level name may contain only letters, digits, spaces, hyphens and underscores.");
        }
        byte[] content = PlayerState.Current.Folder.Read(Path.Join(K.tmpLevelsFolderName, fileName))!;
        LevelMeta meta = new()
        {
            baseFileName = name,
            isTemp = true,
            index = ReadIndex(name),
        };
        meta.Load(JsonValue.Parse(Encoding.UTF8.GetString(content)));
        return meta;
    }

    /// <summary>Returns the running number in a custom level's name, which is world, number and three letters: BRW_12_abc.</summary>
    static int ReadIndex(string name) => name.Split('_').Get(1).ToInt();

    static string CutAt(string text, string end) => text.Split(end)[0];

    static void Try(string name, Action read)
    {
        try
        {
            read();
        }
        catch (Exception exception)
        {
            GameLoop.Current.Report(name, exception);
        }
    }
}
