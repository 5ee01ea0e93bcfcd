namespace Look;

/// <summary>Things of one kind that can be looked at. Their names begin with that of the gallery.</summary>
abstract class Gallery
{
    public abstract IEnumerable<string> Names { get; }

    /// <summary>The size of the picture in pixels, when nobody asks for another one.</summary>
    public virtual (int Width, int Height) SizeOf(string name)
    {
        return Catalog.UsualSize;
    }

    /// <summary>Fills the empty scene.</summary>
    public abstract void Show(string name);
}
