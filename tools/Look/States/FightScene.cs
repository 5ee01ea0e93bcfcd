/*
 * Shows one hero performing one action against three enemies who do not act. States pair every
 * hero prefab with the attacks, abilities and boosts, and Build reads both parts back from the
 * state's name. Open must run first, since it creates the level and resets the squad that the
 * boost, hero and enemies are then added to. HeroAction starts the action once the units have
 * settled. EnemyScene builds on the same Open, AddHero and Height.
 */
namespace Look;

/// <summary>
/// A hero who uses an attack, ability or boost on stationary enemies: "Fights/Lexie_SPARKLE/omega", "Fights/Ash/dash",
/// "Fights/Garlic/shatter".
/// </summary>
sealed class FightScene : IStateSet
{
    const string Folder = "Fights/";

    const string HeroFolder = "Assets/Prefabs/Level/Objects/Hero/";

    /// <summary>The distance from a hero's center to the feet.</summary>
    public const float Height = 1.06f;

    /// <summary>Seconds until the action starts, by which time all units have landed.</summary>
    const float StartTime = 0.5f;

    static readonly string[] _attacks = ["attack", "omega", "jump"];

    /// <summary>
    /// The keys double as the action part of the state names.
    /// </summary>
    static readonly Dictionary<string, LibAlchemy.BoostID> _boosts = new()
    {
        ["scar"] = LibAlchemy.RegularBoostID.ARCANE_SCAR,
        ["radiance"] = LibAlchemy.EpicBoostID.RADIANCE,
        ["shatter"] = LibAlchemy.EpicBoostID.SHATTER,
    };

    static IEnumerable<string> Names =>
        from hero in Heroes
        from action in _attacks.Concat(Abilities).Concat(_boosts.Keys)
        select $"{Folder}{hero}/{action}";

    /// <summary>
    /// The rest of the address becomes the hero part of the state's name. It must contain no
    /// further slash, because Build splits the name there.
    /// </summary>
    static IEnumerable<string> Heroes => Template.All
        .Select(template => template.Address)
        .Where(address => address.StartsWith(HeroFolder, StringComparison.Ordinal))
        .Select(address => address[HeroFolder.Length..]);

    /// <summary>
    /// The names are in lower case here and are parsed back without regard to case when the action
    /// begins.
    /// </summary>
    static IEnumerable<string> Abilities => Enum.GetValues<LibAbility.Type>()
        .Where(type => type != LibAbility.Type.COUNT)
        .Select(type => type.ToString().ToLowerInvariant());

    public IEnumerable<LookState> States => Names.Select(static name => LookState.InNewScene(name, () => Build(name)));

    static void Build(string name)
    {
        string[] words = name.Split('/');
        (string heroName, string action) = (words[1], words[2]);
        Open(World.Type.BROKEN_WORLD, view: new Vector2(2f, 2f));
        LevelSquad squad = LevelSquad.I;
        if (_boosts.TryGetValue(action, out LibAlchemy.BoostID boost))
        {
            squad.AddBoost(boost);
        }
        Hero hero = AddHero(heroName);
        // AddHero has just replaced the squad's hero data, so the range must be read after it.
        float reach = LevelSquad.I.heroData.meta.range / 100f;
        for (int i = 0; i < 3; i++)
        {
            // The first enemy stands at three quarters of the hero's reach. A range of 400 gives a
            // reach of 4 and enemies at 3, 4.8 and 6.6.
            AddEnemy(reach * 0.75f + 1.8f * i);
        }
        // Keeps the hero from attacking until HeroAction decides whether automatic attacks belong
        // to the state.
        hero.autoSpellRadar!.Enabled = false;
        hero.GameObject.Add<HeroAction>(made => made.Name = action);
    }

    /// <summary>Builds a level with flat ground and a camera. A hero standing in the middle is centered on the origin.</summary>
    public static void Open(World.Type world, Vector2 view)
    {
        GValues.SetUpPhysics(BodyWorld.Current);
        PreviewScene.Open<LevelController>(world);
        // The surface lies one hero height below zero, which puts the center of a standing hero at
        // y = 0.
        PreviewScene.AddGround(isBig: true, surface: new Vector2(0f, -Height), tiles: 19);
        LevelCamera camera = new GameObject("Camera").Add<LevelCamera>();
        camera.EnsureCreated();
        camera.SetPos(view);
        LevelSquad.I.Reset();
    }

    public static Hero AddHero(string heroName)
    {
        // The part before the underscore selects the hero's data, and the full name selects the
        // prefab: "Lexie_SPARKLE" gives the id "lexie".
        string id = heroName.Split('_')[0].ToLowerInvariant();
        LevelSquad.HeroData data = LevelSquad.MakeHeroData(LibHero.I.GetData(id)!);
        LevelSquad.I.heroData = data;
        Hero hero = Template.Find(HeroFolder + heroName)!.Make().Get<Hero>()!;
        hero.EnsureCreated();
        hero.SetHeroData(data);
        hero.SetMaxHp(data.GetScaledMaxHp(), isSetCurrentHp: true);
        // The hero is shared through the level controller, just as its data is shared through the
        // squad, so one scene holds one current hero.
        LevelController.I!.hero = hero;
        return hero;
    }

    static void AddEnemy(float x)
    {
        NPC enemy = Template.Find("Assets/Prefabs/Level/Objects/NPC/BrokenWorld/NPCAncientWarrior")!.Make(position: new Vector2(x, 0.2f)).Get<NPC>()!;
        enemy.EnsureCreated();
        enemy.StartLogic();
        enemy.SetMaxHp(100000, isSetCurrentHp: true);
        enemy.FacedDirectionOverride = -1;
        // Disabled only after its creation, logic start and health are done, so the enemy is
        // complete but stays put.
        enemy.Enabled = false;
        // The disabled enemy does not register itself with the level.
        LevelController.I!.OnNpcStart(enemy);
        LevelController.I.quadrantNPCMap.Push(enemy, enemy.Center());
    }

    /// <summary>Starts the state's action on the hero after a delay.</summary>
    sealed class HeroAction : Component
    {
        float _time;

        public string Name { get; set; } = "";

        protected override void OnFixedStep()
        {
            Hero hero = Get<Hero>()!;
            // Comparing the time before and after the step makes Begin run once, in the step that
            // crosses StartTime.
            bool wasDue = _time >= StartTime;
            _time += FrameTime.FixedDelta;
            if (!wasDue && _time >= StartTime)
            {
                Begin(hero);
            }
        }

        /// <summary>Automatic attacks are turned off for abilities, so that the ability is seen alone.</summary>
        void Begin(Hero hero)
        {
            // The radar also drives plain attacks, omega and boosts, so it is on for them.
            // "extra_shot" is the one ability that keeps it on.
            hero.autoSpellRadar!.Enabled = !Abilities.Contains(Name) || Name == "extra_shot";
            if (Name != "omega")
            {
                // Adding the negative of the current mania brings it to zero, so that an omega
                // does not replace the action being shown. The omega state keeps its mania.
                hero.AddMania(-hero.Mania, applyBoosts: false);
            }
            if (Name == "jump")
            {
                hero.GPhysics!.Jump();
                // The delay lets the hero gain height before the jump spell is used.
                hero.Delay(0.35f, () => hero.JumpSpell!.Activate(Vector2.Zero), isFixed: true, TimeX.TimeLayer.HERO);
            }
            else if (Enum.TryParse(Name, ignoreCase: true, out LibAbility.Type ability))
            {
                hero.AddAbility(new LevelSquad.Ability(ability, level: 0, stars: 1).Make());
                // Index 0 relies on the ability just added being the hero's first. Names that do
                // not parse as an ability need no step here, since the radar acts for them.
                hero.GetAbilitySpells()[0].Activate(Vector2.UnitX);
            }
        }
    }
}
