namespace Look;

/// <summary>Has its turn as soon as the rest of a new scene has had its first frame.</summary>
sealed class AfterFirstFrame : Component
{
    Action? _show;

    public static void Add(Action? show) => new GameObject("Opener").Add<AfterFirstFrame>(opener => opener._show = show);

    protected override void OnFirstFrame() => _show?.Invoke();
}
