namespace Look;

/// <summary>
/// Enemies in their own world: "Foes/NPCSkyMage/alone", "/crowd" with four of them, "/chase" with a hero who runs to and fro, and "/duel"
/// with one who defends himself. Otherwise he only stands there. He has more health than he can lose.
/// </summary>
sealed class EnemyScene : IStateSet
{
    const string Folder = "Foes/";
    const float HeroX = -2f;

    /// <summary>As far as anybody can go to the left. There is more room on the right.</summary>
    const float Edge = 10f;
    const float TurningPoint = 7f;
    const float FirstX = 6f;

    static readonly string[] _kinds = ["alone", "crowd", "chase", "duel"];

    static IEnumerable<string> Names =>
        from type in NPC.kNpcTypes.Concat(NPC.kBossTypes)
        where FindTemplate(type) != null
        // He needs the floor and the ceiling of his own level: "Guardians/Fear".
        where type != LevelObjectType.GUARDIAN_BOSS_FEAR
        from kind in _kinds
        select $"{Folder}{NPC.GetId(type)}/{kind}";

    public IEnumerable<LookState> States => Names.Select(static name => LookState.InNewScene(name, () => Build(name)));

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
        // Those who stay where they appear look for the ground there.
        GameControllerU.Delay(0.1f, () => AddFoes(type, count: words[2] == "crowd" ? 4 : 1), isFixed: true, TimeX.TimeLayer.NONE);
    }

    static void AddFoes(LevelObjectType type, int count)
    {
        // A frost giant dives only at those who are well below it.
        float height = type is LevelObjectType.NPC_FROST_GIANT or LevelObjectType.NPC_BOSS_FROST_GIANT ? 4.5f : 2f;
        for (int i = 0; i < count; i++)
        {
            NPC foe = FindTemplate(type)!.Make(position: new Vector2(FirstX + 2.5f * i, height)).Get<NPC>()!;
            foe.SetArmorLevel(0);
            foe.bossData?.hasTwoAbils = true;
            foe.StartLogic();
            (foe as GuardianBossOracle)?.AnimateHeadAppearance(isHard: false);
        }
    }

    static Template? FindTemplate(LevelObjectType type) => Template.Find(NPC.CreateNPCObjectMeta(type)?.GetLevelPath() ?? "");

    /// <summary>Nobody sees it, and nobody gets out of the picture.</summary>
    static void AddWall(float x)
    {
        GameObject wall = new("Wall") { Layer = GValues.layerIDGround };
        wall.Transform.Position = new Vector2(x, 0f);
        wall.Add<Collider>().Shape = Shape.Box(new Vector2(1f, 40f));
    }

    /// <summary>Turns round before the ground ends.</summary>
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
