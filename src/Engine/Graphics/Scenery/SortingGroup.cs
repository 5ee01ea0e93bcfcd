namespace Engine.Graphics;

/// <summary>
/// Lets an object lie in the drawing order with all below it as one thing, so that nothing comes between its parts. These are
/// sorted among themselves. Groups may lie within each other.
/// </summary>
public sealed class SortingGroup : Visual, IVisualHolder
{
    readonly DrawList _list = new();

    bool IVisualHolder.IsHolding => IsRunning;

    DrawList IVisualHolder.List => _list;

    public override void Draw(Batch batch)
    {
        _list.Draw(batch);
    }

    internal override void AddTo(DrawList list)
    {
        list.Add(this, DrawKey.Of(SortingLayer, Order, Transform.Depth), uint.MaxValue);
    }

    internal void Clear()
    {
        _list.Clear();
    }

    protected override void OnEnabled()
    {
        Loop.Life.TreeVersion++;
        base.OnEnabled();
    }

    protected override void OnDisabled()
    {
        Loop.Life.TreeVersion++;
        base.OnDisabled();
    }
}
