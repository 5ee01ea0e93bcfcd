using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The map of the run. It scrolls past the fights just won to the next one.</summary>
public sealed class CanvasPortalTransition_Map : Component
{
    /// <summary>The screen position of the next fight's card.</summary>
    public static readonly Vector2 kCurrentCardPosition = new(0f, -50f);

    const float _kStepTime = 0.5f;
    const float _kCardScale = 0.78f;
    const float _kSkullsHeight = -410f;

    /// <summary>Width of the world list on the right.</summary>
    const float _kSideWidth = 196f;

    /// <summary>Pieces closer than this to the right edge fade out, to leave room for the world list.</summary>
    const float _kFadeDistance = 290f;
    const float _kFadeLength = 70f;

    static readonly Color _kNight = Color.Parse("#07171e");

    /// <summary>Horizontal and vertical distance between cards.</summary>
    static readonly Vector2 _kStep = new(330f, 414f);

    /// <summary>The cards, keyed by row and index within the row.</summary>
    readonly Dictionary<(int Row, int Index), CanvasPortalTransition_WorldCard> _cards = [];
    Action? _arrive;

    /// <summary>Every element that scrolls and fades with the map.</summary>
    readonly List<(Rect Piece, Group Group)> _pieces = [];

    Rect _prefMap = null!;
    Rect _prefLayoutSkulls = null!;
    Rect _prefLayoutSideWorlds = null!;
    Label _prefTitle = null!;
    Label _prefText = null!;

    public static CanvasPortalTransition_Map Build(Rect page)
    {
        Rect root = page.Place(Fill(), "Map");
        // The map extends far beyond the window.
        root.GameObject.Add<Mask>();
        return root.GameObject.Add<CanvasPortalTransition_Map>(map =>
        {
            map._prefMap = root.Place(Middle(10f, 10f), "Cards");
            map._prefLayoutSkulls = root.Place(Middle(10f, 10f), "Skulls");
            map._prefLayoutSideWorlds = root.Place(Right(0f, _kSideWidth, 10f), "Side").Place(Middle(10f, 10f), "Worlds");
            map._prefTitle = root.Title("", 72f, TopLeft(72f, 44f, 720f, 90f));
            map._prefText = root.Text("", 30f, TopLeft(74f, 136f, 720f, 84f));
            map._prefText.VerticalAlign = Align.Start;
        });
    }

    /// <param name="defeatedBosses">Bosses defeated in the finished level. The run's totals already include them.</param>
    /// <param name="distance">The text that says how far away the Edge is.</param>
    /// <param name="onArrived">Called with the card of the next fight when the map stops scrolling.</param>
    public void Show(int defeatedBosses, string distance, Action<CanvasPortalTransition_WorldCard> onArrived)
    {
        GameObject.SetActive(true);
        Adventure run = Adventure.I;
        RunMap map = new([.. run.GetCycleInfo().worlds.Select(
            (world, index) => new RunMap.Stage(world.worldType, world.leadersCount, run.GetDefeatedBosses(index)))]);
        int row = run.GetWorldIndex();
        int defeated = run.GetDefeatedBosses();
        int before = defeated - defeatedBosses;
        bool isLift = defeated >= run.GetWorldRequiredLeadersCount() && row < map.Rows.Count - 1;
        _prefTitle.Text = World.GetTitle(map.Rows[row].World);
        _prefText.Text = $"{G.lang.leadersDefeatedF.Format(defeatedBosses)}\n{distance}";
        map.Rows.ForEach(AddBridges);
        map.Rows.ForEach(shown => AddCards(shown, shown == map.Rows[row] ? before : run.GetDefeatedBosses(shown.Fights[0].Row)));
        map.Rows.ForEach(AddWorld);
        int first = map.Rows[row].Fights[0].Number + before;
        AddSkulls(map.Rows[^1].Fights[^1].Number, first + defeatedBosses);
        Travel(new Vector2(map.Rows[row].Start + before, row), first, defeatedBosses, isLift);
        for (int i = 0; i < defeatedBosses; i++)
        {
            CanvasPortalTransition_WorldCard? card = _cards.GetValueOrDefault((row, before + i));
            this.Delay((i + 1) * _kStepTime, () => Stamp(card), isFixed: false, NONE);
        }
        CanvasPortalTransition_WorldCard next = _cards.GetValueOrDefault(isLift ? (row + 1, 0) : (row, defeated)) ?? _cards[(row, 0)];
        _arrive = Arrive;
        this.Delay((defeatedBosses + 1) * _kStepTime, FinishTravel, isFixed: false, NONE);

        void Stamp(CanvasPortalTransition_WorldCard? card)
        {
            // The sounds of a skipped map must not go on over the next pages.
            if (_arrive != null)
            {
                card?.AnimateDefeated();
            }
        }

        void Arrive()
        {
            _prefTitle.Text = World.GetTitle(next.Fight!.World);
            onArrived(next);
        }
    }

    /// <summary>Reports the card of the next fight now, if the map has not arrived there yet.</summary>
    public void FinishTravel()
    {
        _arrive?.Invoke();
        _arrive = null;
    }

    /// <summary>Slides the map away and deactivates it after half a second.</summary>
    public void Hide() => Get<Rect>()!.SlideOut(new Vector2(-160f, 0f), time: 0.5f);

    protected override void OnLateFrame()
    {
        float right = Get<Rect>()!.Size.X / 2f - _kFadeDistance;
        foreach ((Rect piece, Group group) in _pieces)
        {
            Vector2 place = piece.AnchoredPosition + piece.Parent!.AnchoredPosition;
            float below = piece.Parent == _prefLayoutSkulls ? 0f : (kCurrentCardPosition.Y - place.Y) / (_kStep.Y / 2f);
            group.Alpha = (1f - (place.X - right) / _kFadeLength).Clamp01() * (1f - below).Clamp01();
            piece.GameObject.SetActive(group.Alpha > 0f);
        }
    }

    /// <summary>Scrolls the map by one card for each fight won. With <paramref name="isLift"/>, the last step goes up to the next world.</summary>
    void Travel(Vector2 from, int number, int steps, bool isLift)
    {
        AnimXPosition cards = new() { delay = _kStepTime, rects = [_prefMap] };
        AnimXPosition skulls = new() { delay = _kStepTime, rects = [_prefLayoutSkulls] };
        AnimXPosition worlds = new() { delay = _kStepTime, rects = [_prefLayoutSideWorlds] };
        Vector2 place = from;
        for (int i = 0; i < steps.Max(1); i++)
        {
            Vector2 offset = steps == 0 ? Vector2.Zero : isLift && i == steps - 1 ? Vector2.UnitY : Vector2.UnitX;
            float across = steps.Min(1) * _kStep.X;
            Add(cards, kCurrentCardPosition, place * _kStep, offset * _kStep);
            Add(skulls, new Vector2(0f, _kSkullsHeight), new Vector2((number + i) * _kStep.X, 0f), new Vector2(across, 0f));
            Add(worlds, kCurrentCardPosition, new Vector2(0f, place.Y * _kStep.Y), new Vector2(0f, offset.Y * _kStep.Y));
            place += offset;
        }
        PageMotion.Start(cards, skulls, worlds);

        static void Add(AnimXPosition tween, Vector2 home, Vector2 place, Vector2 offset)
        {
            tween.AddStep(_kStepTime, home - place, home - place - offset, UMath.Easing.OUT_QUAD);
        }
    }

    /// <summary>Adds a container that scrolls and fades as one piece.</summary>
    /// <param name="place">The position, measured in cards.</param>
    Rect AddPiece(Rect parent, Vector2 place)
    {
        Rect piece = parent.Place(Middle(1f, 1f), "Piece");
        piece.AnchoredPosition = place * _kStep;
        _pieces.Add((piece, piece.GameObject.Add<Group>()));
        return piece;
    }

    void AddBridges(RunMap.Row row)
    {
        foreach (RunMap.Fight fight in row.Fights.Skip(1))
        {
            AddPiece(_prefMap, new Vector2(fight.Column, fight.Row)).Drawing("ui/world-card.svg#bridge_across", Middle().Moved(-_kStep.X / 2f, 0f));
        }
        if (row.HasNext)
        {
            AddPiece(_prefMap, new Vector2(row.Exit, row.Fights[0].Row)).Drawing("ui/world-card.svg#bridge_up", Middle().Moved(0f, -_kStep.Y / 2f));
        }
    }

    void AddCards(RunMap.Row row, int defeated)
    {
        List<List<World.Type>>? curses = Adventure.I.GetAllCurses().GetValue(row.World);
        foreach ((int index, RunMap.Fight fight) in row.Fights.Index())
        {
            Rect piece = AddPiece(_prefMap, new Vector2(fight.Column, fight.Row));
            CanvasPortalTransition_WorldCard card = CanvasPortalTransition_WorldCard.Build(piece, Middle(), _kCardScale, isShining: false);
            card.Prepare(fight, isDefeated: index < defeated, curses?.Get(index) ?? []);
            _cards.Add((fight.Row, index), card);
        }
    }

    /// <param name="reached">The number of the next fight.</param>
    void AddSkulls(int last, int reached)
    {
        // Right to left, so that each medal is drawn over the line to the next one.
        for (int number = last; number >= 0; number--)
        {
            bool isReached = number <= reached;
            Rect piece = AddPiece(_prefLayoutSkulls, new Vector2(number, 0f));
            if (number > 0)
            {
                Rect offset = piece.Shade(_kNight, _kNight, Middle(_kStep.X, 10f).Moved(-_kStep.X / 2f, 0f)).Rect;
                offset.Shade(Color.Parse("#ffd45e"), Color.Parse("#dd7f2e"), Fill(new Edges(0f, 3f))).Enabled = isReached;
            }
            float scale = number == reached ? 1.3f : 1f;
            Rect medal = piece.Icon($"control.svg#{(isReached ? "medal_small" : "medal_plain")}", 68f * scale, Middle()).Rect;
            medal.Bold($"{RunMap.GetDifficulty(number)}", 32f * scale, Middle()).In(isReached ? Kit.Cream : Kit.Shadowed);
        }
    }

    void AddWorld(RunMap.Row row)
    {
        int number = row.Fights[0].Row;
        Rect world = AddPiece(_prefLayoutSideWorlds, new Vector2(0f, number));
        if (row.HasNext)
        {
            // The connecting line ends below the next world's name.
            world.Shade(_kNight, _kNight, Middle(8f, _kStep.Y - 110f)).Rect.AnchoredPosition = new Vector2(0f, (_kStep.Y - 110f) / 2f);
        }
        world.Art(MenuArt.GetWorldIcon(row.World), Middle(104f, 104f));
        world.Text($"{G.lang.world} {number + 1}", 28f, Middle(170f, 40f).Moved(0f, 78f)).In(Kit.Cream);
    }
}
