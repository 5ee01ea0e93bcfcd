using RectangleF = System.Drawing.RectangleF;

namespace Brimquaver.Editor;

/// <summary>
/// Finds a place near the middle of the view for an object that was clicked instead of dragged. A hero or an enemy inside the ground
/// falls out of the level, and the two hero portals hide whatever is in the same place.
/// </summary>
static class FreePlace
{
    /// <summary>How far areas may overlap, in world units. The surface of the ground is not on the grid, but portals should stand on it.</summary>
    const float _kOverlap = 0.25f;

    /// <summary>Distance from the end of a platform at which a hero does not slip off.</summary>
    const float _kEdge = 0.5f;

    /// <summary>Returns the place for an object that stands in the middle of the view, which stays there if the view has no free place.</summary>
    /// <param name="objects">The objects of the level.</param>
    public static Vector2 Find(LevelObject placed, IEnumerable<LevelObject> objects, Box view)
    {
        Vector2 middle = placed.Transform.Position;
        if (IsMark(placed))
        {
            return middle;
        }
        List<LevelObject> others = [.. objects.Where(lo => lo != placed && !IsMark(lo))];
        List<Box> grounds = [.. others.Where(static lo => lo is LevelGround).Select(AreaOf)];
        List<Box> obstacles = [.. others.Where(lo => placed is LevelGround || lo is LevelGround or LevelPortal).Select(lo => ObstacleOf(lo, placed))];
        if (placed.prefType == LevelObjectType.LEVEL_EXIT_PORTAL && !others.Exists(static lo => lo is LevelPortal))
        {
            // Leaves the middle to the entry, which is still missing and belongs above the ground.
            obstacles.Add(ObstacleOf(placed, placed));
        }
        Box area = AreaOf(placed).Grown(-_kOverlap).Moved(-middle);
        // All columns begin at the same height, so that both portals are level and stay above the ground if it is widened.
        float height = ListPlaces(middle, placed, area, view).FirstOrDefault(place => !grounds.Exists(ground => ground.Overlaps(area.Moved(place))), middle).Y;
        List<Vector2> free = [.. ListPlaces(middle with { Y = height }, placed, area, view).Where(place => !obstacles.Exists(obstacle => obstacle.Overlaps(area.Moved(place))))];
        // The floor of an endless world is not one of the level's objects.
        bool fallsOut = placed is not LevelGround && LevelMakerCamera.I!.worldFloor == null;
        List<Vector2> safe = fallsOut ? free.FindAll(place => grounds.Exists(ground => IsBelow(ground, place))) : free;
        return safe.Concat(free).Append(middle).First();
    }

    /// <summary>Lists the columns of the grid from the middle outward, each downward for ground and upward for anything else.</summary>
    static IEnumerable<Vector2> ListPlaces(Vector2 start, LevelObject placed, Box area, Box view)
    {
        float cell = MapMakerNavigator.GetCellSize(null);
        Vector2 surface = placed is LevelGround ? new Vector2(0f, area.Top) : Vector2.Zero;
        for (int i = 0; i * cell < view.Width; i++)
        {
            // Right of the middle, then left of it.
            Vector2 place = start + new Vector2((i + 1) / 2 * (i % 2 == 0 ? -cell : cell), 0f);
            for (; view.Contains(place + surface); place.Y += placed is LevelGround ? -cell : cell)
            {
                yield return place;
            }
        }
    }

    static bool IsBelow(in Box ground, Vector2 place)
    {
        return MathF.Abs(place.X - ground.Center.X) <= ground.HalfSize.X - _kEdge && ground.Top <= place.Y;
    }

    /// <summary>Returns the area that the new object must avoid. The hero walks from one portal to the other, so neither goes above the other.</summary>
    static Box ObstacleOf(LevelObject lo, LevelObject placed)
    {
        Box area = AreaOf(lo);
        return lo is LevelPortal && placed is LevelPortal ? area with { Bottom = float.MinValue, Top = float.MaxValue } : area;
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
