namespace Engine.Ui;

/// <summary>
/// Draws UI in the world, such as an enemy's health bar. It receives no input. One canvas unit is one world unit, so scale the object
/// down.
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
