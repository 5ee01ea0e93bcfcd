using Brimquaver.Combat.Tests.Fighting;

namespace Brimquaver.Enemies.Tests.Fighting;

/// <summary>A test fight on the terrain of a shipped level, with a log of what the watched units do.</summary>
sealed class Battlefield : IDisposable
{
    readonly List<string> _log = [];

    public Battlefield(string map, float difficulty = 1f, int seed = 7)
    {
        Arena = new Arena(difficulty, seed: seed);
        TestCamera camera = new GameObject("Camera").Add<TestCamera>();
        camera.globalBounds = new VectorBox(left: -30f, top: 20f, right: 40f, bot: -2f);
        camera.OnShake = Log;
        Arena.Loop.Scenes.Current.Find("Ground")!.GameObject.Destroy();
        string file = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "authored", "Assets"), $"{map}.json", SearchOption.AllDirectories).Single();
        JsonValue.Parse(File.ReadAllText(file)).GetArray("level_objects")!.ForEach(Add);
        Arena.Play(0.05);
        Arena.TakeLog();
    }

    public Arena Arena { get; }

    /// <param name="isArmed">False for a hero who never attacks.</param>
    public Duelist AddHero(Vector2 feet, bool isArmed = true)
    {
        GameObject made = GameObject.Build("Hero", static hero =>
        {
            hero.Layer = G.playerLayer.id;
            hero.Add<Body>();
            hero.Add<Collider>().Shape = Shape.Capsule(new Vector2(1f, 2.1f));
            hero.Add<Duelist>();
        }, position: feet + new Vector2(0f, 1.06f));
        Duelist duelist = made.Get<Duelist>()!;
        duelist.SetHeroData(new TestHeroStats(Dmg: 190, Speed: 0));
        duelist.SetMaxHp(1000, isSetCurrentHp: true);
        duelist.autoSpellRadar!.GameObject.SetActive(isArmed);
        Arena.Level.hero = duelist;
        return duelist;
    }

    /// <summary>Creates an enemy and starts its logic, as a portal does.</summary>
    public T AddEnemy<T>(LevelObjectType type, Vector2 feet) where T : NPC
    {
        T enemy = MakeEnemy<T>(type, feet);
        enemy.hasSoul.v = true;
        enemy.SetArmorLevel(0);
        enemy.StartLogic();
        return enemy;
    }

    /// <summary>Creates an enemy without starting its logic.</summary>
    public static T MakeEnemy<T>(LevelObjectType type, Vector2 feet) where T : NPC
    {
        string address = LevelObject.kTypeInfoMap[type].GetLevelPath();
        return Template.Find(address)!.Make(position: feet + new Vector2(0f, 3f)).Get<T>()!;
    }

    /// <summary>Logs the unit's animations, each ground it lands on, and its health after each hit.</summary>
    public void Watch(Unit unit, string name)
    {
        unit.delOnDamageTaken += (_, _, _) => Log($"{name} at {unit.Center().X:0} is hit and has {unit.CurrentHealth} left");
        unit.GameObject.GetBelow<SkeletonAnimation>()?.Started += entry => Log($"{name}: {entry.Motion?.Name}");
        LevelGround? last = null;
        unit.Get<FixedFrameReporter>()?.delReportCollisions += collisions =>
        {
            LevelGround? ground = collisions.Select(NPC.FindGround).FirstOrDefault(static found => found != null);
            if (ground != null && ground != last)
            {
                last = ground;
                Log($"{name} at {unit.Center().X:0} stands {ground.LeftWalkEdge().Y:0.0} high");
            }
        };
    }

    /// <summary>Takes the enemy's remaining health, moves the hero onto it, and logs the mania gained.</summary>
    public void Finish(Duelist hero, NPC enemy)
    {
        hero.AddMania(-hero.Mania, applyBoosts: false);
        enemy.TakeCriticalDmg();
        Arena.Play(0.5);
        hero.GPhysics!.SetPos(enemy.Center());
        Arena.Play(0.3);
        Log($"mania {hero.Mania}");
    }

    public void Log(string what) => _log.Add(what);

    public List<T> FindAll<T>() where T : Component => [.. Arena.Loop.Scenes.Current.Roots.SelectMany(static root => root.GameObject.GetAllBelow<T>())];

    /// <summary>Returns the logged events, one per line, and clears the log.</summary>
    public string TakeLog()
    {
        string log = string.Join('\n', _log);
        _log.Clear();
        return log;
    }

    void IDisposable.Dispose() => Arena.Dispose();

    /// <summary>Loads one level object. Entry portals, exit portals and props are skipped.</summary>
    static void Add(JsonValue record)
    {
        LevelObjectType type = (LevelObjectType)LevelObject.LoadType(record);
        if (type is not (LevelObjectType.LEVEL_ENTER_PORTAL or LevelObjectType.LEVEL_EXIT_PORTAL or LevelObjectType.BROKEN_WORLD_PROP))
        {
            Template.Find(LevelObject.kTypeInfoMap.GetValue(type)?.GetLevelPath() ?? "")?.Make().Get<LevelObject>()?.LoadJson(record);
        }
    }
}
