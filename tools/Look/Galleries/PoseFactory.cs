namespace Look;

/// <summary>Adds frozen poses of one rig and skin to the scene.</summary>
sealed class PoseFactory
{
    readonly FigureArt _art;
    readonly string _skin;
    readonly FigureLight? _light;
    readonly Vector2 _size;

    /// <param name="light">The lighting, or null for that of the current world.</param>
    /// <param name="isLarge">True to use the high-resolution atlas that heroes have for menus.</param>
    public PoseFactory(Rig rig, string skin, FigureLight? light, bool isLarge)
    {
        string group = Packs.AtlasFiles.Where(pages => pages.Value.Pictures.Keys.Any(name => name.StartsWith(rig.Name + "@", StringComparison.Ordinal)))
            .MaxBy(pages => pages.Key.StartsWith("hunter-", StringComparison.Ordinal) == isLarge).Key ?? throw new ArgumentException($"No atlas contains {rig.Name}.");
        SpriteAtlas atlas = Packs.GetAtlas(group);
        _art = new FigureArt(rig, rig.FindSkin(skin), slot => atlas.FindPart(rig.Name, skin, slot.Name));
        _light = light;
        _skin = skin;
        _size = rig.Slots.Select(slot => _art.Find(slot)?.Paint.Drawing.Size ?? Vector2.Zero).MaxBy(size => size.Y) / rig.Unit;
    }

    /// <summary>Returns the character's size in pixels at the given pixels per world unit.</summary>
    public Vector2 SizeAt(float scale)
    {
        return _size * scale;
    }

    /// <summary>Returns the pixels per world unit at which the character fits the given size.</summary>
    public float ScaleFor(Vector2 size)
    {
        Vector2 fitting = size / _size;
        return MathF.Min(fitting.X, fitting.Y);
    }

    /// <summary>Adds the character, frozen at <paramref name="time"/> seconds into an animation.</summary>
    public void Make(Motion motion, float time, Vector2 feet, float scale)
    {
        GameObject figure = new("Figure");
        figure.Transform.LocalPosition = feet;
        figure.Transform.LocalScale = new Vector2(scale);
        SkeletonAnimation skeleton = figure.Add<SkeletonAnimation>(made =>
        {
            made.prefRig = _art.Rig.Name;
            made.prefSkin = _skin;
            made.Art = _art;
            made.Light = _light;
            made.prefAnimation = motion.Name;
            made.SortingLayer = (byte)GValues.sLayerHero.layerOrder;
        });
        skeleton.EnsureCreated();

        // A looping animation would wrap around at its exact end.
        skeleton.GetCurrent(track: 0)!.Time = MathF.Min(time, motion.Length * 0.999f);
        skeleton.TimeScale = 0f;
    }
}
