namespace Brimquaver.Level;

/// <summary>Bounds for level files. Players write and share them, and no file may hang the game or exhaust its memory.</summary>
public static class LevelLimits
{
    public const int kMaxRecords = 3000;
    public const int kMaxArmorLevel = 10;

    /// <summary>Living enemies that the portals of a level have spawned on schedule. At the limit, portals wait.</summary>
    public const int kMaxPortalEnemies = 100;

    /// <summary>Tiles in one row, and in all rows together.</summary>
    public const int kMaxRowWidth = 200;
    public const int kMaxTiles = 30_000;

    /// <summary>The largest distance from the origin on each axis, in world units.</summary>
    public const float kMaxCoordinate = 1000f;

    /// <summary>Returns false for a level that is too large to load.</summary>
    public static bool Allows(IReadOnlyCollection<JsonValue> records)
    {
        return records.Count <= kMaxRecords && records.Sum(static record => record.GetInt("width", 0).Clamp(0, kMaxRowWidth)) <= kMaxTiles;
    }

    public static Vector2 ClampPosition(Vector2 position) => Vector2.Clamp(position, new Vector2(-kMaxCoordinate), new Vector2(kMaxCoordinate));

    /// <summary>Clamps a number to a range. NaN becomes the fallback.</summary>
    public static float Clamp(float value, float min, float max, float fallback) => float.IsNaN(value) ? fallback : Math.Clamp(value, min, max);

    /// <summary>Clamps the size of a wall or a bundle.</summary>
    public static Vector2 ClampSize(Vector2 size) => new(Clamp(size.X, 0.1f, 500f, 1f), Clamp(size.Y, 0.1f, 500f, 1f));
}
