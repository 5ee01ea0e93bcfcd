namespace Brimquaver.Level;

// The bounds that the view must stay within.
public partial class LevelCamera
{
    /// <summary>The extent used for unbounded directions.</summary>
    const float _kEndless = float.MaxValue / 2f;

    /// <summary>The margin added around each object. It is small at the bottom, to hide the underside of the ground.</summary>
    static readonly VectorBox _kCameraExtraBounds = new(left: -12f, top: 8f, right: 12f, bot: -4f);

    /// <summary>The area that the view stays within. Unbounded until a level is loaded.</summary>
    public VectorBox globalBounds { get; set; } = new(-_kEndless, _kEndless, _kEndless, -_kEndless);

    /// <summary>The Y coordinate of the background's ground line, or null in worlds without one.</summary>
    public float? worldFloor { get; set; }

    /// <param name="addBounds">True to extend the current bounds instead of replacing them.</param>
    public void LoadBounds(List<LevelObject> levelObjects, bool addBounds)
    {
        World.Type world = G.levelMeta?.Visual ?? World.Type.BROKEN_WORLD;
        bool hasWalls = world == World.Type.FIRE_LAIR;
        VectorBox bounds = addBounds ? globalBounds.Clone() : VectorBox.MakeInvalid();
        foreach (LevelObject levelObject in levelObjects)
        {
            VectorBox area = levelObject.GetActivityRect();
            if (!area.IsEmpty())
            {
                bounds.left = MathF.Min(bounds.left, area.left + (hasWalls ? 0f : _kCameraExtraBounds.left));
                bounds.right = MathF.Max(bounds.right, area.right + (hasWalls ? 0f : _kCameraExtraBounds.right));
                bounds.top = MathF.Max(bounds.top, area.top + _kCameraExtraBounds.top);
                bounds.bot = MathF.Min(bounds.bot, area.bot + (hasWalls ? 0f : _kCameraExtraBounds.bot));
            }
        }
        if (bounds.right < bounds.left)
        {
            // The level is empty, so use the current view.
            bounds = new VectorBox(Transform.Position, cameraSize);
        }
        if (worldFloor is { } floor)
        {
            bounds.bot = MathF.Max(bounds.bot, floor);
        }
        if (World.IsHorizInf(world))
        {
            bounds.left = -_kEndless;
            bounds.right = _kEndless;
            LevelLayoutEndlessFloor? ceiling = world != World.Type.MIRROR_SANDS ? null
                : levelObjects.OfType<LevelLayoutEndlessFloor>().FirstOrDefault(static floor => floor.isFlipped);
            bounds.top = ceiling?.GetCameraTopYBound() ?? MathF.Max(bounds.top, bounds.bot + cameraSize.Y);
        }
        globalBounds = bounds;
    }
}
