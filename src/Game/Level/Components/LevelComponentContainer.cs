namespace Brimquaver.Level;

/// <summary>Gives the sorting group of its object the next order of its layer, so that containers are drawn in creation order.</summary>
public sealed class LevelComponentContainer : Component
{
    /// <summary>The container lies on a ground and follows that ground's order.</summary>
    public bool isGroundOverlay;

    /// <summary>Makes an object's renderers one group on a sorting layer.</summary>
    public static LevelComponentContainer AddTo(GameObject part, SLayer layer, bool isGroundOverlay = false)
    {
        part.Add<SortingGroup>().SortingLayer = (byte)layer.layerOrder;
        return part.Add<LevelComponentContainer>(container => container.isGroundOverlay = isGroundOverlay);
    }

    /// <summary>Returns a new object with the same name, sorting group and container, but without children.</summary>
    public GameObject Clone()
    {
        GameObject clone = new(GameObject.Name);
        Utils.CopyComponent(Get<SortingGroup>()!, clone);
        Utils.CopyComponent(this, clone);
        return clone;
    }

    public void UpdateGroundSortingOrder(int groundSortingOrder)
    {
        if (isGroundOverlay)
        {
            Get<SortingGroup>()!.Order = groundSortingOrder;
        }
    }

    protected override void OnCreated() => SortingGroupInit.UpdateSortingOrder(Get<SortingGroup>());
}
