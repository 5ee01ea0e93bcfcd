namespace Look;

/// <summary>
/// Each enemy in its own world, as in "Enemies/NPCSkyMage/alone". "crowd" has four enemies, "chase" a hero who runs back and forth, and
/// "duel" a hero who fights back. Otherwise the hero stands still, with enough health to survive.
/// </summary>
sealed class EnemyScene : IStateSet
{
    const string Folder = "Enemies/";
    const float HeroX = -2f;

    /// <summary>The distance from the center to the left boundary. The right side has a little more room.</summary>
    const float Edge = 10f;
    const float TurningPoint = 7f;
    const float FirstX = 6f;

    static readonly string[] _variants = ["alone", "crowd", "chase", "duel"];

    static IEnumerable<string> Names =>
        from type in NPC.kNpcTypes.Concat(NPC.kBossTypes)
        where FindTemplate(type) != null
        // This guardian needs the floor and ceiling of its own level. See "Guardians/Fear".
        where type != LevelObjectType.GUARDIAN_BOSS_FEAR
        from variant in _variants
        select $"{Folder}{NPC.GetId(type)}/{variant}";

    public IEnumerable<LookState> States => Names.Select(static name => LookState.InNewScene(name, () => Build(name)))
        .Append(LookState.InNewScene($"{Folder}NPCFrozenStatue/rising", BuildRisingStatue, 0.6f));

    static void BuildRisingStatue()
    {
        Build($"{Folder}NPCFrozenStatue/alone");
        GameControllerU.Delay(0.15f, static () => HeadlessGame.FindAll<NPCFrozenStatue>()[0].AnimateRaise(), isFixed: true, TimeX.TimeLayer.NONE);
    }

    static void Build(string name)
    {
        string[] words = name.Split('/');
        LevelObjectType type = NPC.kNpcTypes.Concat(NPC.kBossTypes).First(type => NPC.GetId(type) == words[1]);
        FightScene.Open(World.FromNPC(type), view: new Vector2(1f, 4.4f));
        LevelCamera.I!.SetBaseZoom(7f);
        AddWall(-Edge - 1f);
        AddWall(Edge + 3f);
        PreviewScene.AddGround(isBig: false, surface: new Vector2(9f, 3.2f - FightScene.Height), tiles: 3);
        Hero hero = FightScene.AddHero("Daded_DEFAULT");
        hero.Transform.Position = new Vector2(HeroX, 0f);
        hero.SetMaxHp(100000, isSetCurrentHp: true);
        hero.autoSpellRadar!.Enabled = words[2] == "duel";
        if (words[2] == "chase")
        {
            hero.GameObject.Add<Runner>();
        }
        // Delayed, because stationary enemies look for the ground when they spawn.
        GameControllerU.Delay(0.1f, () => AddEnemies(type, count: words[2] == "crowd" ? 4 : 1), isFixed: true, TimeX.TimeLayer.NONE);
    }

    static void AddEnemies(LevelObjectType type, int count)
    {
        // A frost giant only dives at a hero well below it.
        float height = type is LevelObjectType.NPC_FROST_GIANT or LevelObjectType.NPC_BOSS_FROST_GIANT ? 4.5f : 2f;
        for (int i = 0; i < count; i++)
        {
            NPC enemy = FindTemplate(type)!.Make(position: new Vector2(FirstX + 2.5f * i, height)).Get<NPC>()!;
            enemy.SetArmorLevel(0);
            enemy.bossData?.hasTwoAbils = true;
            enemy.StartLogic();
            (enemy as GuardianBossOracle)?.AnimateHeadAppearance(isHard: false);
        }
    }

    static Template? FindTemplate(LevelObjectType type) => Template.Find(NPC.CreateNPCObjectMeta(type)?.GetLevelPath() ?? "");

    /// <summary>Adds an invisible wall that keeps units in the picture.</summary>
    static void AddWall(float x)
    {
        GameObject wall = new("Wall") { Layer = GValues.layerIDGround };
        wall.Transform.Position = new Vector2(x, 0f);
        wall.Add<Collider>().Shape = Shape.Box(new Vector2(1f, 40f));
    }

    /// <summary>Runs the hero back and forth, turning before the ground ends.</summary>
    sealed class Runner : Component
    {
        int _side = -1;

        protected override void OnFixedStep()
        {
            Hero hero = Get<Hero>()!;
            if (hero.Center().X * _side > TurningPoint)
            {
                _side = -_side;
            }
            hero.GPhysics!.movingDirection = new Vector2(_side, 0f);
        }
    }
}
