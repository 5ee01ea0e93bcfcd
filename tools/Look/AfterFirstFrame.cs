namespace Look;

/// <summary>Runs an action once the rest of a new scene has had its first frame.</summary>
sealed class AfterFirstFrame : Component
{
    Action? _action;

    public static void Add(Action? action) => new GameObject("Opener").Add<AfterFirstFrame>(component => component._action = action);

    protected override void OnFirstFrame() => _action?.Invoke();
}
