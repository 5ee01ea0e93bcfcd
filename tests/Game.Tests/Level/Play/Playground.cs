/*
 * Builds a small level by hand inside a HeadlessGame that does not boot, so that tests control the
 * camera, the objects and the hero. The constructor creates the physics values, camera and level
 * in that order, then runs the first frames. Open goes on to fill it from a shipped level file,
 * while other tests call Add and AddHero themselves. Play and Wait then advance time at the chosen
 * frame rate. The owner must dispose of it, which also frees the thread's game state.
 */
using Brimquaver.Combat.Tests.Fighting;

namespace Brimquaver.Level.Tests.Play;

/// <summary>A headless level with a <see cref="TestHero"/> who is driven by a movement script.</summary>
sealed class Playground : IDisposable
{
    readonly HeadlessGame _game = new(new HeadlessOptions { Boots = false, IsNewPlayer = true, Seed = 7 });
    readonly int _framesPerSecond;

    public Playground(int framesPerSecond = 40)
    {
        _framesPerSecond = framesPerSecond;
        G.isGameLoaded = true;
        GValues.SetUpPhysics(BodyWorld.Current);
        Camera = new GameObject("Camera").Add<TestCamera>();
        // A view 16 units high centered at 80 has its lower edge at 72, exactly on the floor set
        // next.
        Camera.JumpTo(new Vector2(0f, 80f));
        Camera.worldFloor = 72f;
        Level = new GameObject("Level").Add<TestLevel>();
        // The scene's clock starts on its first frame.
        Wait(0.05f);
    }

    public GameLoop Loop => _game.Host.Loop;

    public TestLevel Level { get; }

    public TestCamera Camera { get; }

    /// <summary>
    /// Stays null until AddHero or Open has run, so a script can't be played before that.
    /// </summary>
    public TestHero Hero { get; private set; } = null!;

    /// <summary>Loads the objects of a shipped level that have a template, and puts the hero at the entry portal.</summary>
    public static Playground Open(string name, World.Type world, int framesPerSecond = 40)
    {
        Playground playground = new(framesPerSecond);
        try
        {
            playground.Load(name, world);
            return playground;
        }
        catch
        {
            // Releases the thread's game state for the next test.
            playground.Dispose();
            throw;
        }
    }

    public TestHero AddHero(Vector2 feet)
    {
        Hero = TestHero.Make(feet);
        Level.hero = Hero;
        return Hero;
    }

    /// <summary>
    /// Creates the object from its type's template and registers it with the level. Returns null
    /// for portals and for types without a template. The ID is passed on after LoadJson, when the
    /// record has been read.
    /// </summary>
    public LevelObject? Add(JsonValue record)
    {
        LevelObjectType type = (LevelObjectType)LevelObject.LoadType(record);
        if (type is LevelObjectType.LEVEL_ENTER_PORTAL or LevelObjectType.LEVEL_EXIT_PORTAL)
        {
            // Portals need skeletons, which are not loaded here.
            return null;
        }
        LevelObject? made = Template.Find(LevelObject.kTypeInfoMap.GetValue(type)?.GetLevelPath() ?? "")?.Make().Get<LevelObject>();
        if (made != null)
        {
            made.LoadJson(record);
            Level.AddLoadedLevelObject(made, made.loadId.v);
        }
        return made;
    }

    public LevelObject Add(string record) => Add(JsonValue.Parse(record))!;

    /// <summary>Plays a script such as "right 1.5, jump, down 0.2": directions with their seconds, and jumps.</summary>
    public void Play(string script)
    {
        // A direction stays set until the next command with a time. In "right 0.2, jump, right 1"
        // the jump takes no time and the hero keeps running through it. Words other than the three
        // directions, such as "wait", stop the hero for their seconds. Trimming and dropping empty
        // entries allows scripts with line breaks and trailing commas.
        foreach (string command in script.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            string[] words = command.Split(' ');
            if (words[0] == "jump")
            {
                Hero.Jump();
                continue;
            }
            Hero.Physics.movingDirection = words[0] switch
            {
                "right" => Vector2.UnitX,
                "left" => -Vector2.UnitX,
                "down" => -Vector2.UnitY,
                _ => Vector2.Zero,
            };
            Wait(float.Parse(words[1], CultureInfo.InvariantCulture));
        }
    }

    public void Wait(float seconds) => _game.Play(seconds, _framesPerSecond);

    /// <summary>Plays a single frame of the given length.</summary>
    public void RunFrame(float seconds) => _game.PlayFrame(seconds);

    public void Dispose() => _game.Dispose();

    void Load(string name, World.Type world)
    {
        string maps = Path.Combine(AppContext.BaseDirectory, "authored", "Assets");
        // Single throws if the name matches no file or several.
        string file = Directory.GetFiles(maps, $"{name}.json", SearchOption.AllDirectories).Single();
        List<JsonValue> records = JsonValue.Parse(File.ReadAllText(file)).GetArray("level_objects")!;
        records.ForEach(record => Add(record));
        string? floor = world switch
        {
            World.Type.MIRROR_SANDS => "MS_Layout_Floor",
            World.Type.EDGE => "EDGE_Layout_Floor",
            _ => null,
        };
        if (floor != null)
        {
            AddFloor(floor);
        }
        if (world == World.Type.MIRROR_SANDS)
        {
            // Mirror Sands gets a second floor that is flipped.
            AddFloor(floor!).Flip();
        }
        JsonValue entry = records.First(record => LevelObject.LoadType(record) == (int)LevelObjectType.LEVEL_ENTER_PORTAL);
        // Add skipped the portal, so its position comes from the record. The feet go 1.6 below it:
        // a portal at height 1.65 puts them at 0.05.
        AddHero(UVector.FromRaw(entry["pos"]!.Text).V2() - new Vector2(0f, 1.6f));
        // Needs the floors to be in place already, and at least one visible ground, as Min throws
        // on an empty list.
        float lowest = Level.visibleGrounds.Min(static ground => ground.LeftWalkEdge().Y);
        Camera.globalBounds.bot = lowest - 5f;
    }

    LevelLayoutEndlessFloor AddFloor(string template)
    {
        return Template.Find($"Assets/Prefabs/Level/Layout/{template}")!.Make().Get<LevelLayoutEndlessFloor>()!;
    }
}
