namespace Look;

/// <summary>Builds a minimal scene for previews: a world's background, ground, camera and characters.</summary>
static class PreviewScene
{
    static World.Type _world;

    /// <summary>Adds a world's lighting and background.</summary>
    public static void Open(World.Type world) => Open<GameController>(world);

    /// <summary>Adds a world's lighting and background, with a game controller of the given type.</summary>
    public static void Open<T>(World.Type world) where T : GameController, new()
    {
        _world = world;
        GameObject scene = new("Stage");
        scene.Add<T>().EnsureCreated();
        WorldBackground.Add(scene, world);
    }

    /// <summary>Adds a row of the world's tiles. A world without big tiles uses its small ones.</summary>
    public static void AddGround(bool isBig, Vector2 surface, int tiles)
    {
        List<LevelObject.Type> rows = World.GetLayoutTypes(_world);
        LevelObject.Type? row = Find(isBig ? "BIG_TILE" : "SMALL_TILE") ?? Find("SMALL_TILE");
        if (row is not { } type || Template.Find(LevelObject.kTypeInfoMap[type].GetLevelPath())?.Make().Get<LevelObject>() is not { } ground)
        {
            return;
        }
        ground.EnsureCreated();
        Vector2 position = surface - new Vector2(0f, $"{type}".Contains("BIG") ? 2f : 0.5f);
        ground.LoadJson(JsonValue.Parse(string.Create(CultureInfo.InvariantCulture, $$"""{"pos":"{{position.X}},{{position.Y}}","width":{{tiles}},"spawn_chance":1}""")));

        LevelObject.Type? Find(string kind)
        {
            return rows.Cast<LevelObject.Type?>().FirstOrDefault(type => $"{type}".EndsWith(kind, StringComparison.Ordinal));
        }
    }

    /// <summary>Adds a camera that shows the given box, in world units.</summary>
    public static void LookAt(float left, float bottom, float width, float height)
    {
        GameCamera camera = new GameObject("Camera").Add<GameCamera>();
        camera.EnsureCreated();
        camera.SetBaseZoom(MathF.Max(height, width / camera.aspectRatio) / 2f);
        camera.SetPos(new Vector2(left + width / 2f, bottom + height / 2f));
    }

    public static SkeletonAnimation AddFigure(string rig, string skin, string motion)
    {
        string[] names = motion.Split('+');
        SkeletonAnimation figure = new GameObject(rig).Add<SkeletonAnimation>(made =>
        {
            made.prefRig = rig;
            made.prefSkin = skin;
            made.prefAnimation = names[0];
            GValues.sLayerHero.AssignTo(made, 1);
        });
        figure.EnsureCreated();
        figure.GetCurrent(track: 0)!.Time = names.Length > 1 ? float.Parse(names[1], CultureInfo.InvariantCulture) : 0f;
        return figure;
    }
}
