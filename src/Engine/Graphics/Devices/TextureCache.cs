namespace Engine.Graphics;

/// <summary>Keeps the reloadable textures within a memory budget, by unloading those that were not used for longest.</summary>
sealed class TextureCache
{
    /// <summary>In pixels, without mipmaps: about 140 MB. It is exceeded only while more than that is pinned or on screen.</summary>
    const long Budget = 26L * 1024 * 1024;

    readonly List<Texture> _loaded = [];

    /// <summary>Starts at 2, so that 0 is older than the previous frame.</summary>
    public int Frame { get; private set; } = 2;

    public void EndFrame() => Frame++;

    /// <summary>Makes room for a texture that is about to be loaded.</summary>
    public void Add(Texture texture)
    {
        _loaded.Add(texture);
        Trim(spared: texture);
    }

    /// <summary>Unloads textures until the rest fits the budget, or is pinned or on screen.</summary>
    public void Trim(Texture? spared = null)
    {
        while (_loaded.Sum(static loaded => (long)loaded.Width * loaded.Height * loaded.Pages) > Budget
            && _loaded.Where(loaded => loaded != spared && !loaded.IsPinned && loaded.LastDrawn < Frame - 1).MinBy(static loaded => loaded.LastUsed) is { } oldest)
        {
            oldest.Unload();
        }
    }

    public void Remove(Texture texture) => _loaded.Remove(texture);
}
