using System.Text;

namespace Brimquaver.Editor;

/// <summary>Writes and deletes the files of player-made levels, and keeps <see cref="G.levels"/> in step with them.</summary>
public static class CustomLevels
{
    const int _kNameLetters = 25;
    const float _kFailureToastTime = 2.5f;

    static DataFolder Folder => GameHost.I.DirectFolder;

    static IEnumerable<LevelMeta> All => G.levels.Values.SelectMany(static levels => levels.temp);

    /// <summary>Saves a level. A level without a name gets one, and a shipped level is saved as a copy.</summary>
    /// <returns>The meta that the level was saved under.</returns>
    /// <exception cref="IOException">A file could not be written. The catalogue is unchanged.</exception>
    /// <exception cref="UnauthorizedAccessException">The same, for lack of permission.</exception>
    public static LevelMeta Save(LevelMeta meta, JsonValue level)
    {
        if (!meta.isTemp)
        {
            return Add(meta.DuplicateAsTmp("_saved_dupl"), level);
        }
        if (meta.baseFileName == "")
        {
            return Add(MakeNamedCopy(meta), level);
        }
        Write(meta, level);
        return meta;
    }

    /// <summary>Saves a copy of a level under a new name. Throws like <see cref="Save"/>.</summary>
    /// <exception cref="FormatException">The level file is not valid JSON.</exception>
    public static LevelMeta Duplicate(LevelMeta meta) => Add(meta.DuplicateAsTmp("_dupl"), meta.GetLevelData());

    /// <summary>Removes a player-made level from the catalogue, even if its files cannot be deleted.</summary>
    public static void Delete(LevelMeta meta)
    {
        if (G.levelMeta == meta)
        {
            G.levelMeta = null;
        }
        G.levels.GetValueOrDefault(meta.Visual)?.temp.Remove(meta);
        try
        {
            Folder.Delete(meta.GetRelativePath(LevelMeta.kMetaSuffix));
            Folder.Delete(meta.GetRelativePath());
        }
        catch (Exception exception) when (IsFileError(exception))
        {
            D.Print($"[CustomLevels] [Delete]: {exception.Message}", D.LogType.WARNING);
        }
    }

    /// <summary>Runs a save and shows a toast with its outcome. Returns the saved level, or null if it failed.</summary>
    public static LevelMeta? SaveWithToast(Func<LevelMeta> save)
    {
        try
        {
            LevelMeta saved = save();
            CanvasWarning.I.Show(G.lang.editorSavedF.Format(saved.baseFileName), playNegativeSFX: false, stay: 1f);
            return saved;
        }
        catch (Exception exception) when (IsFileError(exception) || exception is FormatException or InvalidDataException)
        {
            D.Print($"[CustomLevels] [SaveWithToast]: {exception.Message}", D.LogType.WARNING);
            string reason = exception switch
            {
                UnauthorizedAccessException => G.lang.editorSaveDenied,
                FormatException or InvalidDataException or FileNotFoundException => G.lang.levelIsBroken,
                _ => G.lang.editorSaveFailed,
            };
            CanvasWarning.I.Show(reason, playNegativeSFX: true, _kFailureToastTime);
            return null;
        }
    }

    static bool IsFileError(Exception exception) => exception is IOException or UnauthorizedAccessException;

    /// <summary>Names a level by its world, a number that counts over all worlds, and three random letters: BRW_4_KQA.</summary>
    static LevelMeta MakeNamedCopy(LevelMeta meta)
    {
        int index = All.Select(static other => other.index).Append(-1).Max() + 1;
        LevelMeta named = meta.DuplicateAsTmp($"{meta.GetWorldAbbr()}_{index}_{Letter()}{Letter()}{Letter()}");
        named.index = index;
        return named;

        static char Letter() => (char)('A' + GameLoop.Current.Random.Next(_kNameLetters));
    }

    static LevelMeta Add(LevelMeta meta, JsonValue level)
    {
        string wanted = meta.baseFileName;
        for (int number = 2; IsNameTaken(meta); number++)
        {
            meta.baseFileName = $"{wanted}_{number}";
        }
        Write(meta, level);
        G.levels.AddOrGet(meta.Visual).temp.Add(meta);
        return meta;
    }

    static bool IsNameTaken(LevelMeta meta)
    {
        return Folder.Has(meta.GetRelativePath())
            || Folder.Has(meta.GetRelativePath(LevelMeta.kMetaSuffix))
            || All.Any(other => other.baseFileName.Equals(meta.baseFileName, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>The meta file comes last, because it makes the level appear in the catalogue.</summary>
    static void Write(LevelMeta meta, JsonValue level)
    {
        Folder.Write(meta.GetRelativePath(), Encoding.UTF8.GetBytes(level.ToString()));
        string metaPath = meta.GetRelativePath(LevelMeta.kMetaSuffix);
        if (!Folder.Has(metaPath))
        {
            Folder.Write(metaPath, Encoding.UTF8.GetBytes(meta.Raw().ToString()));
        }
    }
}
