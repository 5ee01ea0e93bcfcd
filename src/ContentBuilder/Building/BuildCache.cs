namespace ContentBuilder.Building;

/// <summary>Stores recipe results on disk by key, so that unchanged assets are not rebuilt.</summary>
sealed class BuildCache(string folder)
{
    readonly HashSet<string> _used = [];

    public bool Has(string key)
    {
        lock (_used)
        {
            _used.Add(key);
        }
        return File.Exists(Path.Combine(folder, key));
    }

    public byte[] Read(string key)
    {
        return File.ReadAllBytes(Path.Combine(folder, key));
    }

    public void Store(string key, byte[] bytes)
    {
        Directory.CreateDirectory(folder);
        string draft = Path.Combine(folder, key + ".new");
        File.WriteAllBytes(draft, bytes);
        File.Move(draft, Path.Combine(folder, key), overwrite: true);
    }

    /// <summary>Deletes the entries that this build did not use.</summary>
    public void Prune()
    {
        foreach (string file in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
        {
            if (!_used.Contains(Path.GetFileName(file)))
            {
                File.Delete(file);
            }
        }
    }
}
