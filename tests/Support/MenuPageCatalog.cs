namespace Brimquaver.Testing;

/// <summary>Finds every menu page by reflection, so that a new page is tested and measured without being listed.</summary>
public static class MenuPageCatalog
{
    static readonly Dictionary<string, Type> _kPages = typeof(CanvasMenuPage).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(CanvasMenuPage)) && type.GetProperty("I") != null)
        .ToDictionary(static type => type.Name);

    /// <summary>The class names of the pages.</summary>
    public static IEnumerable<string> Names => _kPages.Keys.Order();

    /// <summary>Builds the page if necessary and shows it.</summary>
    public static void Open(string name) => MenuController.I!.ShowNextPage((CanvasMenuPage)_kPages[name].GetProperty("I")!.GetValue(null)!);
}
