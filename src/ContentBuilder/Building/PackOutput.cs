using Engine.Assets;

namespace ContentBuilder.Building;

/// <summary>The output folder. Writes only the packs that changed.</summary>
/// <param name="folder">The folder for the packs.</param>
/// <param name="stampFile">A file with the source fingerprint and the pack names. It exists only after a complete build.</param>
sealed class PackOutput(string folder, string stampFile)
{
    readonly HashSet<string> _wanted = [];

    public string PathOf(string name)
    {
        return Path.Combine(folder, name);
    }

    /// <summary>True if all packs exist and were built from sources with this fingerprint.</summary>
    public bool IsComplete(string fingerprint)
    {
        string[] lines = File.Exists(stampFile) ? File.ReadAllLines(stampFile) : [""];
        return lines[0] == fingerprint && lines.Skip(1).All(name => File.Exists(PathOf(name)));
    }

    public void Open()
    {
        Directory.CreateDirectory(folder);
        Directory.CreateDirectory(Path.GetDirectoryName(stampFile)!);
        File.Delete(stampFile);
    }

    public void Write(string name, string key, Func<IReadOnlyCollection<KeyValuePair<string, byte[]>>> files)
    {
        lock (_wanted)
        {
            _wanted.Add(name);
        }
        if (FindKey(name) != key)
        {
            Pack.Write(PathOf(name), key, files());
        }
    }

    /// <summary>Deletes obsolete packs and marks the build as complete.</summary>
    public void Close(string fingerprint)
    {
        foreach (string file in Directory.GetFiles(folder).Where(file => !_wanted.Contains(Path.GetFileName(file))))
        {
            File.Delete(file);
        }
        File.WriteAllLines(stampFile, _wanted.Order(StringComparer.Ordinal).Prepend(fingerprint));
    }

    /// <summary>Returns the key of the existing pack, or "" if it is missing or unreadable.</summary>
    string FindKey(string name)
    {
        try
        {
            using Pack pack = new(PathOf(name));
            return pack.Key;
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            return "";
        }
    }
}
