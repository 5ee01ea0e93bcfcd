using RectangleF = System.Drawing.RectangleF;

namespace Brimquaver.Editor;

/// <summary>The objects of the edited level. Decides their drawing order, which one a click picks, and the order they are saved in.</summary>
public sealed class PlacedObjects
{
    /// <summary>Saves objects without a container after the others of their layer.</summary>
    const int _kNoContainerKey = 30000;

    /// <summary>How far the view may move before objects are culled again, in world units.</summary>
    const float _kCullStep = 2f;

    /// <summary>Covers <see cref="_kCullStep"/> and the parts of a sprite that reach beyond its selection rectangle.</summary>
    const float _kCullMargin = 5f;

    readonly List<LevelObject> _objects = [];

    /// <summary>Starts below the ground container's order of 0, so that objects stand behind the ground's edge as they do in play.</summary>
    int _nextOrder = -20000;
    Box _culledView;

    /// <summary>All objects, in the order in which they were placed.</summary>
    public IReadOnlyList<LevelObject> All => _objects;

    /// <summary>Registers an object, freezes it and puts it in front of the others of its layer.</summary>
    public void Add(LevelObject lo)
    {
        _objects.Add(lo);
        lo.GameObject.GetAllBelow<Body>().ForEach(static body => body.Simulated = false);
        lo.GameObject.GetAllBelow<Collider>().ForEach(static collider => collider.Enabled = false);
        if (lo.Get<SortingGroup>() == null)
        {
            byte layer = FindLayer(lo);
            lo.GameObject.Add<SortingGroup>().SortingLayer = layer;
        }
        BringToFront(lo);
    }

    public void Remove(LevelObject lo) => _objects.Remove(lo);

    public void BringToFront(LevelObject lo) => lo.Get<SortingGroup>()!.Order = _nextOrder++;

    /// <summary>Returns the frontmost object whose selection rectangle contains a world point, or null.</summary>
    public LevelObject? Pick(Vector2 point)
    {
        // All rows report the order of their shared container, so their own order breaks the tie.
        return _objects
            .Where(lo => lo.GetMMSelectionRect().Contains(point.X, point.Y))
            .MaxBy(static lo => (lo.GetSlayer(), lo.GetSortingOrder(), lo.Get<SortingGroup>()!.Order));
    }

    /// <summary>Returns the objects by sorting layer, then by container, then in the order in which they were placed.</summary>
    public List<LevelObject> InSavingOrder()
    {
        return [.. _objects.OrderBy(static lo => (lo.GetSlayer(), lo.GetContainerSubOrder() is >= 0 and int key ? key : _kNoContainerKey))];
    }

    /// <summary>Deactivates the objects far outside the view, so that a frame's cost does not grow with the level.</summary>
    /// <param name="kept">Stays active wherever it is.</param>
    public void Cull(Box view, LevelObject? kept)
    {
        if (view.Min.IsNear(_culledView.Min, _kCullStep * _kCullStep) && view.Max.IsNear(_culledView.Max, _kCullStep * _kCullStep))
        {
            return;
        }
        _culledView = view;
        RectangleF near = new(view.Left, view.Bottom, view.Width, view.Height);
        near.Inflate(_kCullMargin, _kCullMargin);
        foreach (LevelObject lo in _objects)
        {
            // These two follow the camera with their sprites.
            bool isActive = lo == kept || lo is FireLairGround or LevelLayoutEndlessFloor || near.IntersectsWith(lo.GetMMSelectionRect());
            if (isActive != lo.GameObject.IsActiveSelf)
            {
                lo.GameObject.SetActive(isActive);
            }
        }
    }

    /// <summary>Low props lie wholly inside the selection rectangle of their ground, so they go on a layer above it.</summary>
    static byte FindLayer(LevelObject lo)
    {
        SLayer fallback = lo is WorldProp ? GValues.sLayerObjectsFg : GValues.sLayerObjectsBg;
        return lo.Get<Visual>()?.SortingLayer ?? (byte)fallback.layerOrder;
    }
}
