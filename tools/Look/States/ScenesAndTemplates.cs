namespace Look;

/// <summary>The boot and menu scenes, every level by its file name, and every template on a piece of ground.</summary>
sealed class ScenesAndTemplates : IStateSet
{
    public IEnumerable<LookState> States =>
    [
        new(SceneSwitch.kSceneBoot, static _ => ShowBoot()),
        new(SceneSwitch.kSceneMenu, static _ => SceneSwitch.LoadScene(SceneSwitch.kSceneMenu), Moment: 3f),
        LookState.InNewScene("Widgets", WidgetScreen.Build),
        .. Levels.Select(static level => new LookState(level.baseFileName, _ => Play(level))),
        .. Template.All.Where(CanStandAlone).Select(static template => LookState.InNewScene(template.Address, () => Present(template))),
    ];

    public static IEnumerable<LevelMeta> Levels => G.levels.Values
        .SelectMany(static levels => levels.intro.Concat(levels.huntings).Concat(levels.procedural.Values))
        .Append(G.tutorialLevel!);

    /// <summary>The level scene and the editor's canvas need a level. Other states show them with one.</summary>
    static bool CanStandAlone(Template template) => template.Address is not (SceneSwitch.kSceneLevel or AddressLib.Level.MapMaker.mainCanvas);

    static void ShowBoot()
    {
        TestConfig.I.skipSplashScreen = false;
        SceneSwitch.LoadScene(SceneSwitch.kSceneBoot);
    }

    static void Play(LevelMeta level)
    {
        G.levelMeta = level;
        SceneSwitch.LoadTestLevel();
    }

    static void Present(Template template)
    {
        PreviewScene.Open<LevelController>(World.Type.BROKEN_WORLD);
        PreviewScene.AddGround(isBig: true, surface: Vector2.Zero, tiles: 5);
        template.Make(position: new Vector2(0f, 1.06f));
        PreviewScene.LookAt(-5.3f, -1.5f, 10.6f, 6f);
    }
}
