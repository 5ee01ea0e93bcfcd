namespace Engine.Objects;

static class SafeDispatch
{
    /// <summary>Tells a component of an event. One that fails is reported, and the player's next events still arrive.</summary>
    public static void Tell<TTarget, TValue>(this TTarget? target, Action<TTarget, TValue> handler, TValue value) where TTarget : class
    {
        if (target is not Component { IsDestroyed: false } component)
        {
            return;
        }
        try
        {
            handler(target, value);
        }
        catch (Exception exception)
        {
            component.Loop.Report(component, exception);
        }
    }
}
