namespace Engine.Graphics;

/// <summary>Sorts an object and its descendants as one unit, so that nothing is drawn between them. Groups can be nested.</summary>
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
