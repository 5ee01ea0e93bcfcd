namespace Look;

/// <summary>Has its turn as soon as the rest of a new scene has had its first frame.</summary>
sealed class Opener : Component
{
    Action? _show;

    public static void Add(Action? show) => new GameObject("Opener").Add<Opener>(opener => opener._show = show);

    protected override void OnFirstFrame() => _show?.Invoke();
}
