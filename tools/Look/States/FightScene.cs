namespace Look;

/// <summary>
/// A hero in a fight, with real magics: "Fights/Lexie_SPARKLE/omega", "Fights/Ash/dash", "Fights/Garlic/shatter". His enemies stand
/// still.
/// </summary>
sealed class FightScene : IStateSet
{
    const string Folder = "Fights/";

    const string HeroFolder = "Assets/Prefabs/Level/Objects/Hero/";

    /// <summary>Between the middle of a hero and his feet.</summary>
    public const float Height = 1.06f;

    /// <summary>When the attack begins: by then everybody stands.</summary>
    const float Start = 0.5f;

    static readonly string[] _attacks = ["attack", "omega", "jump"];

    static readonly Dictionary<string, LibAlchemy.BoostID> _boosts = new()
    {
        ["scar"] = LibAlchemy.RegularBoostID.ARCANE_SCAR,
        ["radiance"] = LibAlchemy.EpicBoostID.RADIANCE,
        ["shatter"] = LibAlchemy.EpicBoostID.SHATTER,
    };

    static IEnumerable<string> Names =>
        from hero in Heroes
        from deed in _attacks.Concat(Abilities).Concat(_boosts.Keys)
        select $"{Folder}{hero}/{deed}";

    static IEnumerable<string> Heroes => Template.All
        .Select(template => template.Address)
        .Where(address => address.StartsWith(HeroFolder, StringComparison.Ordinal))
        .Select(address => address[HeroFolder.Length..]);

    static IEnumerable<string> Abilities => Enum.GetValues<LibAbility.Type>()
        .Where(type => type != LibAbility.Type.COUNT)
        .Select(type => type.ToString().ToLowerInvariant());

    public IEnumerable<LookState> States => Names.Select(static name => LookState.InNewScene(name, () => Build(name)));

    static void Build(string name)
    {
        string[] words = name.Split('/');
        (string look, string deed) = (words[1], words[2]);
        Open(World.Type.BROKEN_WORLD, view: new Vector2(2f, 2f));
        LevelSquad squad = LevelSquad.I;
        if (_boosts.TryGetValue(deed, out LibAlchemy.BoostID boost))
        {
            squad.AddBoost(boost);
        }
        Hero hero = AddHero(look);
        float reach = LevelSquad.I.heroData.meta.range / 100f;
        for (int i = 0; i < 3; i++)
        {
            AddFoe(reach * 0.75f + 1.8f * i);
        }
        hero.autoSpellRadar!.Enabled = false;
        hero.GameObject.Add<Deed>(made => made.Name = deed);
    }

    /// <summary>A ground to fight on. Whoever stands in its middle is at 0.</summary>
    public static void Open(World.Type world, Vector2 view)
    {
        GValues.SetUpPhysics(BodyWorld.Current);
        PreviewScene.Open<LevelController>(world);
        PreviewScene.AddGround(isBig: true, surface: new Vector2(0f, -Height), tiles: 19);
        LevelCamera camera = new GameObject("Camera").Add<LevelCamera>();
        camera.EnsureCreated();
        camera.SetPos(view);
        LevelSquad.I.Reset();
    }

    public static Hero AddHero(string look)
    {
        string id = look.Split('_')[0].ToLowerInvariant();
        LevelSquad.HeroData data = LevelSquad.MakeHeroData(LibHero.I.GetData(id)!);
        LevelSquad.I.heroData = data;
        Hero hero = Template.Find(HeroFolder + look)!.Make().Get<Hero>()!;
        hero.EnsureCreated();
        hero.SetHeroData(data);
        hero.SetMaxHp(data.GetScaledMaxHp(), isSetCurrentHp: true);
        LevelController.I!.hero = hero;
        return hero;
    }

    static void AddFoe(float x)
    {
        NPC foe = Template.Find("Assets/Prefabs/Level/Objects/NPC/BrokenWorld/NPCAncientWarrior")!.Make(position: new Vector2(x, 0.2f)).Get<NPC>()!;
        foe.EnsureCreated();
        foe.StartLogic();
        foe.SetMaxHp(100000, isSetCurrentHp: true);
        foe.FacedDirectionOverride = -1;
        foe.Enabled = false;
        // It doesn't tell the level itself any more.
        LevelController.I!.OnNpcStart(foe);
        LevelController.I.quadrantNPCMap.Push(foe, foe.Center());
    }

    /// <summary>What is to be seen, and when it begins.</summary>
    sealed class Deed : Component
    {
        float _time;

        public string Name { get; set; } = "";

        protected override void OnFixedStep()
        {
            Hero hero = Get<Hero>()!;
            bool wasDue = _time >= Start;
            _time += FrameTime.FixedDelta;
            if (!wasDue && _time >= Start)
            {
                Begin(hero);
            }
        }

        /// <summary>Whoever uses an ability doesn't attack as well, so that it is seen alone.</summary>
        void Begin(Hero hero)
        {
            hero.autoSpellRadar!.Enabled = !Abilities.Contains(Name) || Name == "extra_shot";
            if (Name != "omega")
            {
                hero.AddMania(-hero.Mania, applyBoosts: false);
            }
            if (Name == "jump")
            {
                hero.GPhysics!.Jump();
                hero.Delay(0.35f, () => hero.JumpSpell!.Activate(Vector2.Zero), isFixed: true, TimeX.TimeLayer.HERO);
            }
            else if (Enum.TryParse(Name, ignoreCase: true, out LibAbility.Type ability))
            {
                hero.AddAbility(new LevelSquad.Ability(ability, level: 0, stars: 1).Make());
                hero.GetAbilitySpells()[0].Activate(Vector2.UnitX);
            }
        }
    }
}
