using Engine.Assets;

namespace ContentBuilder.Building;

/// <summary>The folder of finished packs. Only those that changed are written.</summary>
/// <param name="folder">Where the packs lie.</param>
/// <param name="note">A file that tells of which sources all of them were made; it is missing while they are not complete.</param>
sealed class PackOutput(string folder, string note)
{
    readonly HashSet<string> _wanted = [];

    public string PathOf(string name)
    {
        return Path.Combine(folder, name);
    }

    /// <summary>Whether all packs stand here as these sources demand.</summary>
    public bool IsComplete(string fingerprint)
    {
        string[] lines = File.Exists(note) ? File.ReadAllLines(note) : [""];
        return lines[0] == fingerprint && lines.Skip(1).All(name => File.Exists(PathOf(name)));
    }

    public void Open()
    {
        Directory.CreateDirectory(folder);
        Directory.CreateDirectory(Path.GetDirectoryName(note)!);
        File.Delete(note);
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

    /// <summary>Throws away packs that are no longer made, and notes that the others are complete.</summary>
    public void Close(string fingerprint)
    {
        foreach (string file in Directory.GetFiles(folder).Where(file => !_wanted.Contains(Path.GetFileName(file))))
        {
            File.Delete(file);
        }
        File.WriteAllLines(note, _wanted.Order(StringComparer.Ordinal).Prepend(fingerprint));
    }

    /// <summary>Of what the pack that lies here was made.</summary>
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
