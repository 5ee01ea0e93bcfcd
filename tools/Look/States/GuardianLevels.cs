/*
 * Loads the guardian and obelisk levels through the game's own level loading. Each dictionary
 * entry sets the level meta and context, and Open runs that entry before it changes to the level
 * scene. Obelisk states go through OpenAtObelisk, which calls Open and then moves the hero and the
 * camera.
 */
namespace Look;

/// <summary>
/// The guardians and obelisks in their own levels. The "hunted" states use the hunt's difficulty. The hero has enough health to
/// survive.
/// </summary>
sealed class GuardianLevels : IStateSet
{
    /// <summary>Seconds until the camera rests on the guardian.</summary>
    public const float Entrance = 5.5f;

    static readonly Dictionary<string, Action> _all = new()
    {
        ["Guardians/Hatred"] = static () => LoadBossLevel(World.Type.FIRE_LAIR, G.LevelContext.Type.TEST),
        ["Guardians/Hatred, hunted"] = static () => LoadBossLevel(World.Type.FIRE_LAIR, G.LevelContext.Type.HUNTING),
        ["Guardians/Fear"] = static () => LoadBossLevel(World.Type.MIRROR_SANDS, G.LevelContext.Type.TEST),
        ["Guardians/Fear, hunted"] = static () => LoadBossLevel(World.Type.MIRROR_SANDS, G.LevelContext.Type.HUNTING),
        ["Guardians/Oracle"] = static () => LoadBossLevel(World.Type.EDGE, G.LevelContext.Type.TEST),
        ["Guardians/Obelisks"] = static () => HuntObelisks(part: 0),
        ["Guardians/Obelisks, golden"] = static () => HuntObelisks(part: 2),
    };

    static IEnumerable<string> Names => _all.Keys;

    public IEnumerable<LookState> States => Names.Select(static name => name.Contains("Obelisks", StringComparison.Ordinal)
        ? new LookState(name, game => OpenAtObelisk(game, name), 1.5f)
        : new LookState(name, _ => Open(name), name == "Guardians/Oracle" ? 16f : Entrance));

    public static void Open(string name)
    {
        // The entry must come first, because it chooses the level that the scene then builds.
        _all[name]();
        Template level = Template.Find(SceneSwitch.kSceneLevel)!;
        GameLoop.Current.Scenes.Change(SceneSwitch.kSceneLevel, () =>
        {
            level.Make();
            AfterFirstFrame.Add(static () =>
            {
                // Done after the first frame, when the level controller exists. Assigning null
                // drops whatever handlers were set for the hunt's preparation.
                LevelController.I!.onHuntPreparing = null;
                // Health is set on each change of hero, so a replacement gets it too, and a change
                // to no hero is ignored.
                LevelController.I.onHeroChanged += static hero => hero?.SetMaxHp(100000, isSetCurrentHp: true);
            });
        });
    }

    /// <summary>The obelisks stand out of view of the entry, so the hero is moved to one.</summary>
    static void OpenAtObelisk(HeadlessGame game, string name)
    {
        Open(name);
        // The positions below can be read only once both the hero and an obelisk exist.
        game.WaitUntil(static () => LevelController.CurrentHero != null && HeadlessGame.FindAll<BossObelisk>().Count > 0, 20);
        Vector2 obelisk = HeadlessGame.FindAll<BossObelisk>()[0].Center();
        // The hero lands 3 units to one side of the obelisk, chosen by which side the hero came
        // from.
        Vector2 position = obelisk + (obelisk.X < game.Hero.Center().X).HVector(3f);
        game.Hero.GPhysics!.SetPos(position);
        // Without the jump the camera would still be at the entry.
        LevelCamera.I!.JumpTo(position);
    }

    static void LoadBossLevel(World.Type world, G.LevelContext.Type context)
    {
        G.levelMeta = G.levels[world].procedural[LevelMeta.ModeType.BOSS];
        G.levelContext.huntingType = LibHunting.Type.BOSS;
        SceneSwitch.LoadLevel(context, isFirstLoad: true);
    }

    static void HuntObelisks(int part)
    {
        // The part must be stored before the level meta is set up, since that call receives just
        // the hunting type.
        LibHunting.I.GetData(LibHunting.Type.OBELISK).levelIndex.v = part;
        LibHunting.I.SetupLevelMeta(LibHunting.Type.OBELISK);
        SceneSwitch.LoadLevel(G.LevelContext.Type.HUNTING, isFirstLoad: true);
    }
}
