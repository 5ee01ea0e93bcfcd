using System.Text;

namespace Brimquaver.App;

/// <summary>Reads which levels there are, those of the game and those that the player has built.</summary>
static class LevelCatalogue
{
    const string TutorialName = "edge_tutorial";
    const string MetasFileEnd = "_metas.json";
    const string MetaFileEnd = $"{LevelMeta.kMetaSuffix}.json";

    /// <summary>Once. What fails is left out, and the log hears of it.</summary>
    public static void Load()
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
        List<LevelMeta> built = [];
        foreach (string fileName in PlayerState.Current.Folder.List(K.tmpLevelsFolderName))
        {
            Try(fileName, () => built.TryAdd(ReadBuilt(fileName)));
        }
        foreach (LevelMeta meta in built.OrderBy(static meta => meta.index))
        {
            G.levels.AddOrGet(meta.Visual).temp.Add(meta);
        }
    }

    internal static void Rehearse(GameContent content)
    {
        string name = content.Index.Addresses.Keys.First(static address => address.EndsWith(MetasFileEnd, StringComparison.Ordinal));
        foreach ((_, JsonValue json) in ParseRawMeta(new TextAsset(name, content.ReadText(name))))
        {
            new LevelMeta().Load(json);
        }
    }

    /// <summary>
    /// A file tells of one level, or of many: then each has its name in "target", and what stands in "common" holds for all.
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
        if (name == TutorialName)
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

    /// <summary>Nothing for files that tell of no level.</summary>
    static LevelMeta? ReadBuilt(string fileName)
    {
        if (!fileName.EndsWith(MetaFileEnd, StringComparison.Ordinal))
        {
            return null;
        }
        string name = CutAt(fileName, LevelMeta.kMetaSuffix);
        if (!LevelMeta.IsValidName(name))
        {
            throw new FormatException("The name of a level has letters and digits only.");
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

    /// <summary>The editor names its levels by their world, a running number and three letters: BRW_12_abc.</summary>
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
