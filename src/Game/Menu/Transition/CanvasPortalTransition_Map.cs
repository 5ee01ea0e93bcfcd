/*
 * Draws the run as a grid of fight cards joined by bridges, with a line of numbered medals below
 * and a column of worlds at the side, then scrolls it to the next fight. Build makes three empty
 * layouts, and Show fills them from the run's state, starts Travel and schedules the defeats and
 * the arrival callback. The level's wins are already in the run when Show reads it, so it
 * subtracts them to draw the earlier state and plays them back. Scroll and callbacks stay in time
 * only because both count in StepTime.
 */
using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The map of the run. After a fight it goes on to the next one, card by card.</summary>
public sealed class CanvasPortalTransition_Map : Component
{
    const float StepTime = 0.5f;
    const float CardScale = 0.78f;
    const float SkullsHeight = -400f;

    /// <summary>Of the list of worlds on the right.</summary>
    const float SideWidth = 196f;

    static readonly Color Night = Color.Parse("#07171e");

    /// <summary>Where the next fight lies.</summary>
    static readonly Vector2 Home = new(0f, -50f);

    /// <summary>From one card to the next, across and upwards.</summary>
    static readonly Vector2 Step = new(330f, 414f);

    /// <summary>By the row and the place in it.</summary>
    readonly Dictionary<(int Row, int Index), CanvasPortalTransition_WorldCard> _cards = [];

    /// <summary>
    /// Parent of the cards and bridges. Travel scrolls the three layouts, so what lies in them
    /// keeps its fixed position.
    /// </summary>
    Rect _prefMap = null!;
    Rect _prefLayoutSkulls = null!;
    Rect _prefLayoutSideWorlds = null!;

    public static CanvasPortalTransition_Map Build(Rect page)
    {
        Rect whole = page.Place(Fill(), "Map");
        Rect view = whole.Place(Fill(new Edges(0f, 0f, SideWidth, 0f)), "View");
        view.GameObject.Add<Mask>();
        // The view is narrower by SideWidth on one side, which puts its middle 98 off that of the
        // page. Moving by half of 196 brings the origin of the cards back to the page's middle.
        Rect middle = view.Place(Middle(10f, 10f).Moved(SideWidth / 2f, 0f), "Middle");
        return whole.GameObject.Add<CanvasPortalTransition_Map>(map =>
        {
            map._prefMap = middle.Place(Middle(10f, 10f), "Cards");
            map._prefLayoutSkulls = middle.Place(Middle(10f, 10f), "Skulls");
            Rect side = whole.Place(new Spot(Anchor.RightSide, default, new Vector2(SideWidth, 0f)), "Side");
            side.GameObject.Add<Mask>();
            map._prefLayoutSideWorlds = side.Place(Middle(10f, 10f), "Worlds");
        });
    }

    /// <param name="defeatedBosses">In the level that was left. They count as defeated already.</param>
    /// <param name="onArrived">Hears of the card of the next fight.</param>
    public void Show(int defeatedBosses, Action<CanvasPortalTransition_WorldCard> onArrived)
    {
        Adventure run = Adventure.I;
        RunMap map = new([.. run.GetCycleInfo().worlds.Select(
            (world, index) => new RunMap.Stage(world.worldType, world.leadersCount, run.GetDefeatedBosses(index)))]);
        int row = run.GetWorldIndex();
        int defeated = run.GetDefeatedBosses();
        // A lift needs a row above, so a win in the last world moves across like any other.
        bool isLift = defeated >= run.GetWorldRequiredLeadersCount() && row < map.Rows.Count - 1;
        map.Rows.ForEach(AddBridges);
        // The current world gets its count from before the level, so that the new wins are still
        // open and can be animated. With 3 defeated, 2 of them just now, only the first card
        // starts as defeated.
        map.Rows.ForEach(shown => AddCards(shown, shown.World == map.Rows[row].World ? defeated - defeatedBosses : run.GetDefeatedBosses(shown.Fights[0].Row)));
        map.Rows.ForEach(AddSideWorld);
        int first = map.Rows[row].Fights[0].Number + defeated - defeatedBosses;
        AddSkulls(map.Rows[^1].Fights[^1].Number, first + defeatedBosses);
        // Starts at the first fight won in this level. With Start 0, 3 defeated and 2 of them new,
        // that is column 1.
        Travel(new Vector2(map.Rows[row].Start + defeated - defeatedBosses, row), first, defeatedBosses, isLift);
        for (int i = 0; i < defeatedBosses; i++)
        {
            CanvasPortalTransition_WorldCard? card = _cards.GetValueOrDefault((row, defeated - defeatedBosses + i));
            // Travel also waits one StepTime, so each card is struck as the map begins to leave
            // it: at 0.5 and 1 second for two wins.
            this.Delay((i + 1) * StepTime, () => card?.AnimateDefeated(), isFixed: false, NONE);
        }
        // A lift leads to the first card of the row above, otherwise the next card in this row. If
        // there is no card at that place, the row's first one is used.
        CanvasPortalTransition_WorldCard next = _cards.GetValueOrDefault(isLift ? (row + 1, 0) : (row, defeated)) ?? _cards[(row, 0)];
        // For two wins this is 1.5 seconds, when the second move ends. Without wins it is 0.5.
        this.Delay((defeatedBosses + 1) * StepTime, () => onArrived(next), isFixed: false, NONE);
    }

    /// <summary>Moves the map on, a card for each fight that was won. After the last one of a world it goes up.</summary>
    void Travel(Vector2 from, int number, int steps, bool isLift)
    {
        AnimXPosition cards = new() { delay = StepTime, rects = [_prefMap] };
        AnimXPosition skulls = new() { delay = StepTime, rects = [_prefLayoutSkulls] };
        AnimXPosition worlds = new() { delay = StepTime, rects = [_prefLayoutSideWorlds] };
        Vector2 place = from;
        for (int i = 0; i < steps.Max(1); i++)
        {
            // Without wins the loop still runs once with no movement, which gives the tweens a
            // step that holds the starting place. In a lift only the last step goes up, and those
            // before it go across.
            Vector2 way = steps == 0 ? Vector2.Zero : isLift && i == steps - 1 ? Vector2.UnitY : Vector2.UnitX;
            float across = steps.Min(1) * Step.X;
            Add(cards, Home, place * Step, way * Step);
            // The medals move across even during a lift, because they are placed by fight number
            // and not by column.
            Add(skulls, new Vector2(0f, SkullsHeight), new Vector2((number + i) * Step.X, 0f), new Vector2(across, 0f));
            Add(worlds, Home, new Vector2(0f, place.Y * Step.Y), new Vector2(0f, way.Y * Step.Y));
            place += way;
        }
        foreach (AnimXPosition tween in new[] { cards, skulls, worlds })
        {
            tween.Play();
            // The tweens wait before they move, so the first frame is applied now to put the
            // layouts at their starting place.
            tween.ForceAnimateFrame(0f, callUpdates: false);
        }

        static void Add(AnimXPosition tween, Vector2 home, Vector2 place, Vector2 way)
        {
            // The layout moves against the way travelled, which brings the place to home. From
            // column 2, row 1, the cards start at (-660, -464), and a step across ends at (-990,
            // -464).
            tween.AddStep(StepTime, home - place, home - place - way, UMath.Easing.OUT_QUAD);
        }
    }

    void AddBridges(RunMap.Row row)
    {
        for (int i = 1; i < row.Fights.Count; i++)
        {
            // Half a column back lies midway between cards i - 1 and i.
            AddBridge("bridge_across", new Vector2(row.Start + i - 0.5f, row.Fights[0].Row));
        }
        if (row.HasNext)
        {
            AddBridge("bridge_up", new Vector2(row.Exit, row.Fights[0].Row + 0.5f));
        }
    }

    void AddBridge(string part, Vector2 place)
    {
        _prefMap.Art($"ui/world-card.svg#{part}", Middle()).Rect.AnchoredPosition = place * Step;
    }

    void AddCards(RunMap.Row row, int defeated)
    {
        List<List<World.Type>>? curses = Adventure.I.GetAllCurses().GetValue(row.World);
        foreach ((int index, RunMap.Fight fight) in row.Fights.Index())
        {
            CanvasPortalTransition_WorldCard card = CanvasPortalTransition_WorldCard.Build(_prefMap, Middle(), CardScale);
            card.Get<Rect>()!.AnchoredPosition = new Vector2(fight.Column, fight.Row) * Step;
            card.Prepare(fight, isDefeated: index < defeated, curses?.Get(index) ?? []);
            // Add throws on a key that is already there, so Show can fill a built map only once.
            _cards.Add((fight.Row, index), card);
        }
    }

    /// <param name="reached">The number of the next fight.</param>
    void AddSkulls(int last, int reached)
    {
        // Reaches from medal 0 to the last one, which takes as many steps as the last number.
        Shade line = _prefLayoutSkulls.Shade(Night, Night, Left(0f, last * Step.X, 10f));
        line.Rect.AnchoredPosition = Vector2.Zero;
        for (int number = 0; number <= last; number++)
        {
            bool isReached = number <= reached;
            Rect medal = _prefLayoutSkulls.Icon($"control.svg#{(isReached ? "medal_small" : "medal_plain")}", 68f, Middle()).Rect;
            medal.AnchoredPosition = new Vector2(number * Step.X, 0f);
            medal.Bold($"{RunMap.GetDifficulty(number)}", 32f, Middle()).In(isReached ? Kit.Cream : Kit.Shadowed);
        }
    }

    void AddSideWorld(RunMap.Row row)
    {
        int number = row.Fights[0].Row;
        Rect world = _prefLayoutSideWorlds.Place(Middle(10f, 10f), "World");
        world.AnchoredPosition = new Vector2(0f, number * Step.Y);
        if (row.HasNext)
        {
            // Moved up by half its height, 207, the bar runs from this world's middle to that of
            // the next.
            world.Shade(Night, Night, Middle(8f, Step.Y)).Rect.AnchoredPosition = new Vector2(0f, Step.Y / 2f);
        }
        world.Art($"ui/icons/worlds.svg#WorldIcon {World.GetAbbreviation(row.World)}", Middle(104f, 104f));
        world.Text($"{G.lang.world} {number + 1}", 28f, Middle(170f, 40f).Moved(0f, 82f)).In(Kit.Cream);
    }
}
