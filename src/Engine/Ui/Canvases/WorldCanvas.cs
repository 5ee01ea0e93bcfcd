namespace Engine.Ui;

/// <summary>
/// A page that stands in the level, such as the bar above an enemy. What is below it is built like any other page, out of reach
/// for pointers. Scale its object, for a unit of the page is one of the world.
/// </summary>
public sealed class WorldCanvas : Visual, IVisualHolder
{
    bool IVisualHolder.IsHolding => true;

    DrawList? IVisualHolder.List => null;

    public override void Draw(Batch batch)
    {
        UserInterface.Current.Painter.Draw(Transform, 1f);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        UserInterface.Current.InWorld.Add(this);
    }

    protected override void OnDisabled()
    {
        UserInterface.Current.InWorld.Remove(this);
        base.OnDisabled();
    }
}
