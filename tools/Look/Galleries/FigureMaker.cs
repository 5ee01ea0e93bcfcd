namespace Look;

/// <summary>Puts one figure into the scene again and again, each time at another moment of a motion.</summary>
sealed class FigureMaker
{
    readonly FigureArt _art;
    readonly string _skin;
    readonly FigureLight? _light;
    readonly Vector2 _drawing;

    /// <param name="light">None: that of the world in which it stands.</param>
    /// <param name="isLarge">With the pages of menus, which hunters have beside those of levels.</param>
    public FigureMaker(Rig rig, string skin, FigureLight? light, bool isLarge)
    {
        string group = Packs.Pages.Where(pages => pages.Value.Pictures.Keys.Any(name => name.StartsWith(rig.Name + "@", StringComparison.Ordinal)))
            .MaxBy(pages => pages.Key.StartsWith("hunter-", StringComparison.Ordinal) == isLarge).Key ?? throw new ArgumentException($"No pages hold {rig.Name}.");
        SpriteAtlas book = Packs.Book(group);
        _art = new FigureArt(rig, rig.FindSkin(skin), slot => book.FindPart(rig.Name, skin, slot.Name));
        _light = light;
        _skin = skin;
        _drawing = rig.Slots.Select(slot => _art.Find(slot)?.Paint.Drawing.Size ?? Vector2.Zero).MaxBy(size => size.Y) / rig.Unit;
    }

    /// <summary>The drawing in pixels, with so many for each unit of the world.</summary>
    public Vector2 SizeAt(float scale)
    {
        return _drawing * scale;
    }

    /// <summary>Pixels for each unit of the world with which the drawing fits a room.</summary>
    public float ScaleFor(Vector2 room)
    {
        Vector2 fitting = room / _drawing;
        return MathF.Min(fitting.X, fitting.Y);
    }

    /// <summary>A figure that stands still in one moment of a motion.</summary>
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

        // At its very end it would begin anew.
        skeleton.GetCurrent(track: 0)!.Time = MathF.Min(time, motion.Length * 0.999f);
        skeleton.TimeScale = 0f;
    }
}
