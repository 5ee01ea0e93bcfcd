/*
 * Shows objects and interface parts of the level modes on a bare preview scene, without a running
 * level. States makes one state per dictionary entry, and Build lays out the world, the ground and
 * the view before it runs the entry's action with a delay of 0. Choice and Summons place level
 * objects on the ground through Make, while Cards and Reports build a canvas of their own. The
 * states play for Rest seconds, so animations started here have to end within that time.
 */
namespace Look;

/// <summary>The portals, cards and reports of the level modes, shown without playing up to them.</summary>
sealed class ModePages : IStateSet
{
    /// <summary>Seconds until all entrance animations have finished.</summary>
    public const float Rest = 2.5f;

    static readonly Dictionary<string, Action> _all = new()
    {
        ["Modes/Choice"] = Choice,
        ["Modes/Summons"] = Summons,
        ["Modes/Cards"] = Cards,
        ["Modes/Reports"] = Reports,
        ["Modes/Stage"] = static () => OverlayStageCompleted.I.Show(
            isSuccess: true,
            new() { bonusSouls = 1200, hasRune = true, bonusRevivalTears = 1, maxMania = 4, maniaSouls = 300, hitlessSouls = 150, hitlessCarbo = 2 },
            static () => { }),
    };

    static IEnumerable<string> Names => _all.Keys;

    public IEnumerable<LookState> States => Names.Select(static name => LookState.InNewScene(name, () => Build(name), Rest));

    static void Build(string name)
    {
        PreviewScene.Open(World.Type.BROKEN_WORLD);
        PreviewScene.AddGround(isBig: true, surface: Vector2.Zero, tiles: 15);
        // The view is 28.4 wide and starts at -14.2, which centres it on x = 0. Choice and Summons
        // place their objects around that point.
        PreviewScene.LookAt(-14.2f, -3f, 28.4f, 16f);
        // Delayed, because components are not initialized until the whole scene is built.
        GameControllerU.Delay(0f, _all[name], isFixed: false, TimeX.TimeLayer.NONE);
    }

    /// <summary>The exit and the extra challenge that are offered after a boss is unlocked.</summary>
    static void Choice()
    {
        // The two offers stand at -3.5 and 3.5, the same distance from the centre. The challenge
        // gets its data before it is shown.
        LabeledLevelPortal exit = Make<LabeledLevelPortal>(AddressLib.Level.labeledLevelPortal, -3.5f);
        exit.Show(isGolden: false);
        ChoiceAreaExtraChallenge challenge = Make<ChoiceAreaExtraChallenge>(AddressLib.Level.choiceAreaExtraChallenge, 3.5f);
        challenge.SetData(difficulty: 1, time: 20);
        challenge.Show(isGolden: false);
    }

    static void Summons()
    {
        // Areas stand 6 apart, at -9, -3, 3 and so on. Those right of the centre are golden, so
        // the first two bosses get the plain look and the golden one starts with the third.
        int place = -9;
        foreach (LevelObject.Type type in World.Bosses(World.Type.BROKEN_WORLD)!)
        {
            ChoiceAreaBossSummon area = Make<ChoiceAreaBossSummon>(AddressLib.Level.choiceAreaSummon, place);
            area.Prepare(new BossLevelController.BossInfo { type = type, isGolden = place > 0 }, onSummoned: null, extraTime: 10);
            place += 6;
        }
    }

    /// <summary>The run map's card for every boss and guardian, and for three champions.</summary>
    static void Cards()
    {
        // Gives one fight per leader of each world in the last cycle: a world with 3 leaders
        // yields bosses 0, 1 and 2. The query is lazy and runs again for the champions below,
        // which yields equal records.
        IEnumerable<RunMap.Fight> bosses =
            from world in Adventure.kCycleInfos[^1].worlds
            from boss in Enumerable.Range(0, world.leadersCount)
            select new RunMap.Fight(world.worldType, boss, IsChampion: false, Number: boss, Column: 0, Row: 0);
        Canvas.Build("Cards", order: 0, page =>
        {
            PageBackdrop.Build(page);
            // The first three fights are repeated as champions after all the bosses, so their
            // cards come last in the grid.
            foreach ((int index, RunMap.Fight fight) in bosses.Concat(bosses.Take(3).Select(static fight => fight with { IsChampion = true })).Index())
            {
                // Lays the cards out in rows of six, 300 apart across and 350 between rows. Index
                // 0 lands at (-750, -350) and index 7 at (-450, 0). The offsets centre three rows,
                // so more than 18 cards would make the grid lopsided.
                Spot place = Spot.Middle().Moved((index % 6 - 2.5f) * 300f, (index / 6 - 1) * 350f);
                CanvasPortalTransition_WorldCard.Build(page, place, scale: 0.84f, isShining: false).Prepare(fight, isDefeated: false, curses: []);
            }
        });
    }

    static void Reports()
    {
        Canvas.Build("Reports", order: 0, static page =>
        {
            PageBackdrop.Build(page);
            // The three reports start 0.2 seconds apart. The last one has no counter and shows the
            // report without a reward.
            BonusPortalReport.Build(page, Spot.TopLeft(200f, 120f)).Show(new LibCurrency.Counter(1500, LibCurrency.Type.SOULS), delay: 0f);
            BonusPortalReport.Build(page, Spot.TopLeft(500f, 120f)).Show(new LibCurrency.Counter(12, LibToken.LibType.HERO, "lexie"), delay: 0.2f);
            BonusPortalReport.Build(page, Spot.TopLeft(800f, 120f)).Show(counter: null, delay: 0.4f);
            LevelEarningReport.Build(page, Spot.TopLeft(200f, 500f), LibCurrency.Type.SOUL_COINS).Show(36);
            OracleVisionsReport visions = OracleVisionsReport.Build(page, Spot.TopLeft(200f, 640f));
            // The visions are added and filled before Animate brings in the report.
            visions.AddVision().Prepare(LibHero.I.GetData("ash")!, count: 3);
            visions.AddVision().Prepare(LevelObject.Type.NPC_WITCH, count: 14);
            visions.Animate(isShow: true);
            NextPortalChoiceButton.Build(page, Spot.Right(240f)).PrepareSimpleSelection(World.Type.MIRROR_SANDS);
        });
    }

    /// <summary>
    /// Puts a template on the ground, whose surface is at y = 0, and returns its T. The address
    /// must exist and the object must carry a T: a missing template fails here, a missing component
    /// at the caller's first use.
    /// </summary>
    static T Make<T>(string address, float x) where T : Component => Template.Find(address)!.Make(position: new Vector2(x, 0f)).Get<T>()!;
}
