/*
 * Lists the levels of one world at a time in reusable rows under a row of world tabs. A tab or
 * SetVisible calls ShowPage, which stores the world and calls Highlight; Highlight reloads the
 * rows from GetLevels, marks the chosen one, fits the layout and scrolls to it. Clicks, duplicates
 * and deletions in a row come back to Highlight as well, so it is the one place where rows and
 * selection are brought in line. _highlightedLevel is either null or a level of the current list,
 * and the select button is enabled to match.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The level list: the shipped and player-made levels of each world, to play, edit, duplicate or delete.</summary>
public sealed class CanvasLevels : CanvasMenuPage
{
    const float _kTabHeight = 64f;
    const float _kRowSpacing = 10f;

    /// <summary>A window wide enough for several buttons of this width shows them side by side.</summary>
    const float _kMinButtonWidth = 1000f;

    readonly List<LevelSelectionButton> _buttons = [];
    RadioGroup _prefHeaders = null!;
    Rect _prefPanel = null!;
    ScrollView _prefList = null!;
    Label _prefEmptyText = null!;
    Button _prefSelectModeBtn = null!;
    /// <summary>
    /// COUNT is no real world, so the first ShowPage call gets past the check for an unchanged
    /// world.
    /// </summary>
    World.Type _currentWorld = World.Type.COUNT;
    LevelMeta? _highlightedLevel;

    public static CanvasLevels? I => GetOrBuild<CanvasLevels>(static (levels, page) => levels.FillPage(page));

    /// <summary>Returns a world's levels: the player's own first, newest on top, then the shipped ones.</summary>
    public static List<LevelMeta> GetLevels(World.Type world)
    {
        // A world without an entry gives an empty list instead of failing.
        G.Levels levels = G.levels.GetValueOrDefault(world) ?? new G.Levels();
        // The tutorial level is kept apart from the world lists and joins, last, only the world it
        // looks like.
        LevelMeta[] tutorial = G.tutorialLevel?.Visual == world ? [G.tutorialLevel] : [];
        return [.. Enumerable.Reverse(levels.temp), .. levels.intro, .. levels.procedural.Values, .. levels.huntings, .. tutorial];
    }

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        if (isVisible)
        {
            // If this world is already the current one, ShowPage returns at once and leaves the
            // rows, the scroll offset and the highlight as they are.
            ShowPage(World.Type.BROKEN_WORLD);
        }
    }

    public void ShowPage(World.Type worldType)
    {
        if (worldType == _currentWorld)
        {
            return;
        }
        // Set before the tabs change: should choosing a tab raise Changed, the nested ShowPage
        // call finds the same world and returns.
        _currentWorld = worldType;
        _prefHeaders.Chosen = (int)worldType;
        _prefList.Offset = Vector2.Zero;
        Highlight(null);
    }

    /// <summary>Fits the rows and the tabs to the width of the window.</summary>
    public void RefreshButtonsPositions()
    {
        // n columns have only n - 1 gaps, so one extra gap is added to let every column count as
        // row plus gap. A list 2100 wide gives 2110 / 1010, so 2 columns of 1055 - 10 = 1045, and
        // 1045 + 10 + 1045 fills it exactly.
        float width = _prefList.Rect.Size.X + _kRowSpacing;
        // A list narrower than one button would give 0 columns, and the width below divides by
        // this number.
        int columns = (width / (_kMinButtonWidth + _kRowSpacing)).FloorToInt().Max(1);
        // Rounding down keeps fractions from making a line slightly too wide, which would wrap its
        // last row.
        _buttons.ForEach(button => button.Rect.SetWidth(MathF.Floor(width / columns) - _kRowSpacing));
        Rect headers = _prefHeaders.Get<Rect>()!;
        // The captions must all be back before measuring, or an earlier narrow layout would make
        // the tabs look as if they fit.
        _prefHeaders.Toggles.ForEach(static tab => tab.Caption!.GameObject.SetActive(true));
        headers.Arrange();
        if (headers.Size.X > _prefPanel.Size.X - 32f)
        {
            // Only the chosen world keeps its name.
            _prefHeaders.Toggles.ForEach(static tab => tab.Caption!.GameObject.SetActive(tab.IsOn));
        }
        _prefList.Content.Arrange();
    }

    /// <summary>Starts a test run of the highlighted level, if there is one.</summary>
    public void OnSelectBtnClicked()
    {
        if (_highlightedLevel != null)
        {
            LevelMakerController.StartTestRun(_highlightedLevel);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The interface is shared and does not belong to this page, so OnDestroyed has to remove
        // the handler; otherwise a resize would still reach the destroyed page.
        UserInterface.Current.Resized += RefreshButtonsPositions;
    }

    protected override void OnDestroyed()
    {
        UserInterface.Current.Resized -= RefreshButtonsPositions;
        base.OnDestroyed();
    }

    /// <summary>Reloads the rows from the catalogue and scrolls to the highlighted one.</summary>
    void Highlight(LevelMeta? level)
    {
        List<LevelMeta> levels = GetLevels(_currentWorld);
        // A level that is gone or belongs to another world is dropped here, so callers may pass an
        // outdated one.
        _highlightedLevel = level != null && levels.Contains(level) ? level : null;
        _buttons.ShowFirst(levels.Count, _ => AddButton());
        // Zip ends with the shorter list, so rows beyond the number of levels are not loaded
        // again.
        foreach ((LevelSelectionButton button, LevelMeta meta) in _buttons.Zip(levels))
        {
            button.Load(meta);
            button.SetSelected(meta == level);
        }
        _prefEmptyText.GameObject.SetActive(levels.Count == 0);
        _prefSelectModeBtn.IsEnabled = _highlightedLevel != null;
        // Comes before Reveal, which needs the rows at their final positions. It also updates the
        // tab captions after a change of world.
        RefreshButtonsPositions();
        if (_highlightedLevel != null)
        {
            _prefList.Reveal(_buttons[levels.IndexOf(_highlightedLevel)].Rect);
        }
    }

    LevelSelectionButton AddButton()
    {
        LevelSelectionButton button = LevelSelectionButton.Build(_prefList.Content);
        // Handlers are attached once per row, while Load gives the row other levels later. They
        // therefore read LevelMeta_ at the time of the click and must not capture a level here.
        button.Does(() => Highlight(button.LevelMeta_));
        button.onLevelDuplicated = Highlight;
        // Keeps the selection when another row is deleted. If the selected level itself was
        // deleted, Highlight finds it missing and clears the selection.
        button.onLevelRemoved = () => Highlight(_highlightedLevel);
        return button;
    }

    void FillPage(Rect page)
    {
        PageBackdrop.Dusk(page, Color.Parse("#0b2430"), top: 0.5f, middle: 0.3f, foot: 0.7f);
        AddHeader(page, G.lang.editorLevels);
        // The tabs follow the numeric order of World.Type, so a tab's index can be cast straight
        // to its world here and in ShowPage.
        IEnumerable<World.Type> worlds = Enumerable.Range(0, (int)World.Type.COUNT).Select(static index => (World.Type)index);
        _prefHeaders = page.ArtTabs(_kTabHeight, TopLeft(88f, 152f), [.. worlds.Select(static world => (MenuArt.GetWorldIcon(world), World.GetTitle(world)))]);
        _prefHeaders.Changed += index => ShowPage((World.Type)index);
        _prefHeaders.Toggles[0].FocusPriority = 2;
        _prefPanel = page.Panel(Fill(new Edges(72f, 150f + _kTabHeight, 72f, 72f)));
        _prefList = _prefPanel.Scroll(Fill(new Edges(36f, 36f, 36f, 156f)), static view => view.Wrap(_kRowSpacing, AlongTop()));
        _prefEmptyText = _prefPanel.Text(G.lang.editorNoLevels, 38f, Middle().Moved(0f, -60f));
        _prefSelectModeBtn = _prefPanel.Button(ButtonKind.Main, BottomRight(36f, 32f, 420f, 108f), G.lang.select, "icons/signs.svg#Play", does: OnSelectBtnClicked);
    }
}
