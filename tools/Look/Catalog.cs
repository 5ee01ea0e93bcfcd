namespace Look;

/// <summary>Lists and finds the states that can be drawn.</summary>
static class Catalog
{
    public static readonly (int Width, int Height) DefaultSize = (1280, 720);

    /// <summary>All states. Levels and templates are listed only while a game runs.</summary>
    public static IEnumerable<LookState> States => typeof(Catalog).Assembly.GetTypes()
        .Where(static type => !type.IsAbstract && type.IsAssignableTo(typeof(IStateSet)))
        .OrderBy(static type => type.Name, StringComparer.Ordinal)
        .SelectMany(static type => ((IStateSet)Activator.CreateInstance(type)!).States)
        .DistinctBy(static state => state.Name);

    public static LookState Find(string name)
    {
        return States.FirstOrDefault(state => state.Name == name) ?? throw new ArgumentException($"Unknown name \"{name}\". Try: look list");
    }
}
