namespace Engine.Ui;

/// <summary>A component that puts its children in order, or takes its size from its content.</summary>
interface IArranged
{
    /// <summary>Everything below is in order already.</summary>
    void Arrange();
}

public static class LayoutPass
{
    /// <summary>
    /// Puts the object and all below it in order now, shown or not, for those who measure in the same call. What is shown is
    /// put in order before every frame anyway.
    /// </summary>
    public static void Arrange(this Rect rect)
    {
        Arrange(rect.Transform);
    }

    /// <summary>From the inside out, since groups may be as large as what they hold.</summary>
    internal static void Arrange(Transform transform)
    {
        foreach (Transform child in transform.Children)
        {
            if (child.GameObject.IsActiveSelf)
            {
                Arrange(child);
            }
        }
        foreach (Component component in transform.GameObject.Components)
        {
            if (component is IArranged arranged && component.Enabled)
            {
                arranged.Tell(static (arranged, _) => arranged.Arrange(), 0);
            }
        }
    }
}
