namespace Engine.Objects;

/// <summary>Calls event handlers on components without letting their exceptions escape.</summary>
static class SafeDispatch
{
    /// <summary>
    /// Calls a handler unless the component is null or destroyed. An exception is reported, so that later input events still arrive.
    /// </summary>
    public static void Dispatch<TTarget, TValue>(this TTarget? target, Action<TTarget, TValue> handler, TValue value) where TTarget : class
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
