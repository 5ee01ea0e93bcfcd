using static Brimquaver.Level.LevelObject.Type;
using static Engine.Ui.Spot;
using Info = Brimquaver.Editor.BottomPanelButton.Info;

namespace Brimquaver.Editor;

/// <summary>The palette: four tabs over a scrolling row of cards. Dragging sideways scrolls the row; dragging up takes an entry out.</summary>
public sealed class BottomPanel : Component
{
    /// <summary>Without the tabs, in canvas units.</summary>
    public const float kHeight = 188f;
    public const float kTabHeight = 62f;

    /// <summary>The index of the tab with the level portals.</summary>
    public const int kLogicTab = 3;

    /// <summary>A drag that rises more steeply than this does not scroll the row.</summary>
    const float _kScrollSlope = 0.5f;

    /// <summary>Raised with the pointer that dragged an entry out of the palette, or with null if the entry was clicked.</summary>
    public Action<Info, Pointer?>? delOnObjectButtonActivated;

    readonly List<BottomPanelButton> _buttons = [];
    List<Info>[] _entries = null!;
    RadioGroup _prefTabs = null!;
    ScrollView _prefScrollRect = null!;
    Label _prefName = null!;
    (Info Entry, Pointer Pointer, Vector2 Offset)? _press;

    public static BottomPanel Build(Rect page, World.Type world)
    {
        Rect rect = page.Place(AlongBottom(kHeight), "Palette");
        BottomPanel panel = rect.GameObject.Add<BottomPanel>();
        panel.AddTabs(rect, world);
        rect.Shade(Color.Parse("#173c48"), Color.Parse("#0c2531"), Fill()).CatchesPointers = true;
        rect.Shade(Color.Parse("#5fb3ab"), Color.Parse("#5fb3ab"), AlongTop(4f));
        panel._prefScrollRect = rect.Scroll(Fill(new Edges(0f, 4f, 0f, 0f)), static view => view.Place(Left(0f)).InRow(10f, new Edges(32f, 0f)));
        panel._prefName = rect.Bold("", 34f, TopRight(32f, -kTabHeight, 0f, kTabHeight)).Outlined();
        panel.ShowTab(0);
        return panel;
    }

    /// <summary>Returns the entries of the tabs Layout, Enemies, Objects and Logic.</summary>
    public static List<Info>[] MakeTabs(World.Type world)
    {
        IEnumerable<Info> enemies = NPC.kNpcTypes.SelectMany(
            static type => Enumerable.Range(0, ObjectIcon.kMaxLevel + 1).Select(level => new BottomPanelButton.NPCInfo(type, level)));
        return
        [
            Entries(World.GetLayoutTypes(world)),
            [new Info(NPC_PORTAL), .. enemies],
            Entries([BONUS_SHIELD, JURROW]),
            Entries([LEVEL_ENTER_PORTAL, LEVEL_EXIT_PORTAL, TRIGGER_REGION, STORY_TELLER, OBJECTS_BUNDLE, DEV_MARK, CAMERA_PUSHER, WALL, TUTORIAL_EYE, TIMER]),
        ];

        static List<Info> Entries(List<LevelObjectType> types) => types.ConvertAll(static type => new Info(type));
    }

    public void ShowTab(int index)
    {
        _prefTabs.Chosen = index;
        SetButtonsInfos(_entries[index]);
    }

    public void SetButtonsInfos(List<Info> entries)
    {
        _buttons.ShowFirst(entries.Count, _ => BottomPanelButton.Build(_prefScrollRect.Content, this));
        for (int i = 0; i < entries.Count; i++)
        {
            _buttons[i].Show(entries[i]);
        }
        _prefScrollRect.Stop();
        _prefScrollRect.Offset = Vector2.Zero;
    }

    public void OnButtonPressed(BottomPanelButton button, Pointer pointer)
    {
        _press = pointer.IsKey ? null : (button.Entry, pointer, _prefScrollRect.Offset);
    }

    /// <summary>Shows the name of the entry under the mouse.</summary>
    public void ShowName(string name) => _prefName.Text = name;

    protected override void OnFrame()
    {
        if (_press is not var (entry, pointer, offset))
        {
            return;
        }
        Vector2 way = pointer.Position - pointer.PressPosition;
        bool hasLeft = pointer.Position.Y > Get<Rect>()!.ScreenBox.Top;
        if (hasLeft || (pointer.IsDragged && way.Y > MathF.Abs(way.X) * _kScrollSlope))
        {
            _prefScrollRect.Stop();
            _prefScrollRect.Offset = offset;
        }
        if (hasLeft)
        {
            _press = null;
            ShowName("");
            delOnObjectButtonActivated?.Invoke(entry, pointer);
        }
        else if (!pointer.IsHeld)
        {
            _press = null;
        }
    }

    void AddTabs(Rect rect, World.Type world)
    {
        _entries = MakeTabs(world);
        _prefTabs = rect.ArtTabs(
            kTabHeight,
            TopLeft(32f, 2f - kTabHeight),
            (_entries[0][0].objInfo.mmIconPath, G.lang.editorLayout),
            ("ui/icons/signs.svg#Skull", G.lang.editorEnemies),
            (AddressLib.Level.MapMaker.bonusShieldIcon, G.lang.editorObjects),
            (AddressLib.Level.MapMaker.triggerZoneIcon, G.lang.editorLogic));
        _prefTabs.Changed += ShowTab;
    }
}
