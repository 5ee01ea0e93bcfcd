using RectangleF = System.Drawing.RectangleF;

namespace Brimquaver.Editor;

/// <summary>
/// Finds a place near the middle of the view for an object that was clicked instead of dragged. A hero or an enemy inside the ground
/// falls out of the level, and the two hero portals hide whatever is in the same place.
/// </summary>
sealed class FreePlace
{
    /// <summary>How far areas may overlap, in world units. The surface of the ground is not on the grid, but portals should stand on it.</summary>
    const float _kOverlap = 0.25f;

    readonly LevelObject _placed;
    readonly Vector2 _middle;

    /// <summary>The object's area, relative to its position.</summary>
    readonly Box _area;

    /// <summary>The areas of all ground or, if the object is ground itself, of everything that must not be inside it.</summary>
    readonly List<Box> _solids;

    /// <summary>The areas of the hero portals.</summary>
    readonly List<Box> _portals;

    /// <param name="placed">An object in the middle of the view.</param>
    /// <param name="objects">The objects of the level.</param>
    public FreePlace(LevelObject placed, IEnumerable<LevelObject> objects)
    {
        List<LevelObject> others = IsMark(placed) ? [] : [.. objects.Where(lo => lo != placed && !IsMark(lo))];
        _placed = placed;
        _middle = placed.Transform.Position;
        _area = AreaOf(placed).Grown(-_kOverlap).Moved(-_middle);
        _solids = [.. others.Where(lo => placed is LevelGround || lo is LevelGround).Select(AreaOf)];
        _portals = [.. others.Where(static lo => lo is LevelPortal).Select(AreaOf)];
        if (placed.prefType == LevelObjectType.LEVEL_EXIT_PORTAL && _portals.Count == 0)
        {
            // Leaves the middle to the entry, which is still missing and belongs above the ground.
            _portals.Add(AreaOf(placed));
        }
    }

    /// <summary>Returns the best place in the visible part of the level, or the middle if there is none.</summary>
    public Vector2 Find(Box view)
    {
        float cell = MapMakerNavigator.GetCellSize(null);
        Vector2 surface = _placed is LevelGround ? new Vector2(0f, _area.Top) : Vector2.Zero;
        List<Vector2> places = [];
        (int columns, int rows) = ((int)(view.Width / cell), (int)(view.Height / cell));
        for (int i = -columns; i <= columns; i++)
        {
            for (int j = -rows; j <= rows; j++)
            {
                Vector2 place = _middle + new Vector2(i, j) * cell;
                Box area = _area.Moved(place);
                if (view.Contains(place + surface) && !_solids.Exists(solid => solid.Overlaps(area)))
                {
                    places.Add(place);
                }
            }
        }
        return places.DefaultIfEmpty(_middle).MinBy(place => (Rank(place), Vector2.Distance(place, _middle), -place.X));
    }

    /// <summary>Rates a place that is clear of the ground. Lower is better, and the nearest of the best places wins.</summary>
    int Rank(Vector2 place)
    {
        if (_placed is LevelGround)
        {
            // Below whatever is in the middle, to carry it.
            return place.X != _middle.X ? 2 : place.Y > _middle.Y ? 1 : 0;
        }
        // The floor of an endless world is not one of the level's objects.
        bool hasGround = LevelMakerCamera.I!.worldFloor != null
            || _solids.Exists(ground => ground.Left <= place.X && place.X <= ground.Right && ground.Top <= place.Y);
        Box area = _area.Moved(place);
        if (_placed is LevelPortal)
        {
            // The hero walks from one portal to the other, so neither goes above the other.
            area = area with { Bottom = float.MinValue, Top = float.MaxValue };
        }
        if (_portals.Exists(portal => portal.Overlaps(area)))
        {
            return hasGround ? 2 : 3;
        }
        // Without ground, which may follow, an exit goes beside the entry and anything else above it.
        bool isInLine = _placed is LevelPortal ? _portals.Exists(portal => portal.Center.Y == place.Y) : place.X == _middle.X && place.Y > _middle.Y;
        return hasGround || place == _middle ? 0 : isInLine ? 1 : 3;
    }

    /// <summary>Returns true for marks and regions, which may overlap anything.</summary>
    static bool IsMark(LevelObject lo) => lo is not (LevelGround or LevelPortal or NPCPortal or Unit or BonusShield or Jurrow or WorldProp);

    /// <summary>Returns the frame of an object, but only the body of an enemy and the part of ground below its surface.</summary>
    static Box AreaOf(LevelObject lo)
    {
        if (lo is Unit && lo.Get<Collider>() is { } body)
        {
            return Box.Around(lo.Transform.Position + body.Shape.Offset, body.Shape.Size.X, body.Shape.Size.Y);
        }
        RectangleF frame = lo.GetMMFrameRect();
        return new Box(frame.Left, frame.Top, frame.Right, lo is LevelGround ground ? ground.LeftWalkEdge().Y : frame.Bottom);
    }
}
