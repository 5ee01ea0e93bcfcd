namespace Engine.Ui;

/// <summary>A component that positions its children or sizes itself to its content.</summary>
interface IArranged
{
    /// <summary>Performs the layout. Descendants have been laid out already.</summary>
    void Arrange();
}

/// <summary>Runs the layout components of a UI hierarchy.</summary>
public static class LayoutPass
{
    /// <summary>
    /// Lays out a rectangle and its descendants now, even if hidden, so that they can be measured. Visible UI is laid out automatically
    /// every frame.
    /// </summary>
    public static void Arrange(this Rect rect)
    {
        Arrange(rect.Transform);
    }

    /// <summary>Lays out children first, since a group's size may depend on them.</summary>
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
                arranged.Dispatch(static (arranged, _) => arranged.Arrange(), 0);
            }
        }
    }
}
