namespace Look;

/// <summary>Contact sheets of one kind of art. Their names start with the gallery's class name, as in "Worlds/EDGE".</summary>
abstract class Gallery : IStateSet
{
    public abstract IEnumerable<string> Names { get; }

    public IEnumerable<LookState> States => Names.Select(name => LookState.InNewScene(name, () => Show(name)));

    /// <summary>Returns the picture size of a gallery's sheet, or null if the name is not that of a gallery.</summary>
    public static (int Width, int Height)? FindSize(string name)
    {
        Gallery[] galleries = [new Characters(), new Icons(), new Worlds()];
        return galleries.FirstOrDefault(gallery => name.StartsWith($"{gallery.GetType().Name}/", StringComparison.Ordinal))?.SizeOf(name);
    }

    public virtual (int Width, int Height) SizeOf(string name) => Catalog.DefaultSize;

    /// <summary>Fills the empty scene.</summary>
    public abstract void Show(string name);
}
