namespace Look;

/// <summary>
/// What can be looked at: scenes, levels by the names of their files, templates on a piece of ground, effects, the widgets of the
/// interface, and galleries of all that was drawn.
/// </summary>
static class Catalog
{
    public static readonly (int Width, int Height) UsualSize = (1280, 720);

    const string Widgets = "Widgets";

    static readonly string[] _scenes = [SceneSwitch.kSceneBoot, SceneSwitch.kSceneMenu];

    static readonly Dictionary<string, Gallery> _galleries = new()
    {
        ["Characters"] = new Characters(),
        ["Icons"] = new Icons(),
        ["Worlds"] = new Worlds(),
    };

    public static IEnumerable<string> Names()
    {
        return _scenes
            .Concat(Levels().Select(level => level.baseFileName))
            .Concat(Template.All.Select(template => template.Address))
            .Concat(EffectScene.Names)
            .Concat(FightScene.Names)
            .Concat(EnemyScene.Names)
            .Concat(GuardianLevels.Names)
            .Append(Widgets)
            .Concat(GameWidgets.Names)
            .Concat(MenuPages.Names)
            .Concat(RunPages.Names)
            .Concat(ModePages.Names)
            .Concat(_galleries.Values.SelectMany(gallery => gallery.Names))
            .Distinct();
    }

    /// <summary>The second that is shown when none is asked for.</summary>
    public static float BestMoment(string name)
    {
        // The menu is first seen through its cover.
        return EffectScene.Has(name) ? EffectScene.BestMoment(name)
            : MenuPages.Has(name) || name == SceneSwitch.kSceneMenu ? MenuPages.BestMoment(name)
            : RunPages.Has(name) ? RunPages.BestMoment(name)
            : ModePages.Has(name) ? ModePages.Rest
            : GuardianLevels.Has(name) ? GuardianLevels.Entrance
            : 1f;
    }

    /// <summary>The size of the picture in pixels, when nobody asks for another one.</summary>
    public static (int Width, int Height) SizeOf(string name)
    {
        return FindGallery(name)?.SizeOf(name) ?? UsualSize;
    }

    public static void Open(string name)
    {
        if (_scenes.Contains(name))
        {
            // Whoever asks for the boot wants to see its clip.
            TestConfig.I.skipSplashScreen = name != SceneSwitch.kSceneBoot;
            SceneSwitch.LoadScene(name);
        }
        else if (Levels().FirstOrDefault(level => level.baseFileName == name) is { } level)
        {
            G.levelMeta = level;
            SceneSwitch.LoadTestLevel();
        }
        else if (GuardianLevels.Has(name))
        {
            GuardianLevels.Open(name);
        }
        else
        {
            GameLoop.Current.Scenes.Change(name, FindStand(name));
        }
    }

    /// <summary>What fills an empty scene for a thing that is not a scene of its own.</summary>
    static Action FindStand(string name)
    {
        if (name == Widgets)
        {
            return WidgetScreen.Build;
        }
        if (GameWidgets.Has(name))
        {
            return () => GameWidgets.Build(name);
        }
        if (MenuPages.Has(name))
        {
            return () => MenuPages.Build(name);
        }
        if (RunPages.Has(name))
        {
            return () => RunPages.Build(name);
        }
        if (ModePages.Has(name))
        {
            return () => ModePages.Build(name);
        }
        if (EffectScene.Has(name))
        {
            return () => EffectScene.Build(name);
        }
        if (FightScene.Has(name))
        {
            return () => FightScene.Build(name);
        }
        if (EnemyScene.Has(name))
        {
            return () => EnemyScene.Build(name);
        }
        if (FindGallery(name) is { } gallery)
        {
            return () => gallery.Show(name);
        }
        Template template = Template.Find(name) ?? throw new ArgumentException($"There is nothing called \"{name}\".");
        return () => Present(template);
    }

    /// <summary>Names of a gallery begin with its own: "Worlds/EDGE".</summary>
    static Gallery? FindGallery(string name)
    {
        return name.Contains('/') ? _galleries.GetValueOrDefault(name[..name.IndexOf('/')]) : null;
    }

    static IEnumerable<LevelMeta> Levels()
    {
        return G.levels.Values.SelectMany(levels => levels.intro.Concat(levels.huntings).Concat(levels.procedural.Values)).Append(G.tutorialLevel!);
    }

    static void Present(Template template)
    {
        const float Above = 1.06f;
        PreviewScene.Open(World.Type.BROKEN_WORLD);
        PreviewScene.AddGround(isBig: true, surface: Vector2.Zero, tiles: 5);
        template.Make(position: new Vector2(0f, Above));
        PreviewScene.LookAt(-5.3f, -1.5f, 10.6f, 6f);
    }
}
