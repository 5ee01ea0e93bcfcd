/*
 * Builds the panel's column and the rows that Show fills. FillColumn creates the fixed rows once
 * and wires them to the panel's handlers or to the editor. AddDoubleButton and AddSingleButton run
 * later, when Show needs more rows than its pools hold, and use sibling indices to put them
 * between the soul row and the portal button.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

public sealed partial class ObjectPropPanel
{
    const float _kRowWidth = 392f;
    const float _kRowHeight = 72f;
    /// <summary>
    /// Two halves and the gap fill a row: 192 + 8 + 192 = 392.
    /// </summary>
    const float _kHalfWidth = 192f;
    const float _kSpacing = 8f;
    const float _kLampSize = 20f;

    /// <summary>
    /// This pool and the next only grow; rows that an object does not need are deactivated and
    /// reused later.
    /// </summary>
    readonly List<Button> _prefSingleButtons = [];
    readonly List<Rect> _prefDoubleButtons = [];
    Rect _prefColumn = null!;
    ObjectIcon _prefIcon = null!;
    Label _prefTitle = null!;
    Button _prefSpawnChanceBtn = null!;
    GameObject _prefHasSoulRow = null!;
    ToggleButton _prefHasSoulToggleBtn = null!;
    Button _prefPortalPropsBtn = null!;
    Button _prefDuplicateBtn = null!;

    public static ObjectPropPanel Build(Rect parent, Spot spot, CanvasMapMaker editor)
    {
        // The extra 56 is the side padding, 28 on the left and 28 on the right.
        Rect column = parent.Panel(spot with { Size = new Vector2(_kRowWidth + 56f, 0f) }, cornerScale: 0.8f).InColumn(_kSpacing, new Edges(28f, 26f));
        column.Get<Image>()!.CatchesPointers = true;
        return column.GameObject.Add<ObjectPropPanel>(panel => panel.FillColumn(column, editor));
    }

    void FillColumn(Rect column, CanvasMapMaker editor)
    {
        // Must be set before the first AddValueRow, which reads the field.
        _prefColumn = column;
        Rect header = column.Place(Next(_kRowWidth, 80f), "Header");
        _prefIcon = ObjectIcon.Build(header, Left(0f, 68f, 68f));
        // Ends 24 units before the row's right edge (392 - 80 - 288), clear of the close button,
        // which reaches 60 - 42 = 18 units into the header.
        _prefTitle = header.Bold("", 34f, Left(80f, _kRowWidth - 104f, 80f));
        Button close = header.Button(ButtonKind.Quiet, TopRight(-42f, -42f, 60f, 58f), icon: "icons/signs.svg#Close", does: () => editor.SelectLevelObject(null));
        close.GameObject.Add<BackButton>();
        _prefSpawnChanceBtn = AddValueRow().Does(OnSpawnChanceClicked);
        Rect soul = column.Plate("row", Next(_kRowWidth, _kRowHeight));
        soul.Text(G.lang.souls, 30f, Left(34f, 240f, _kRowHeight)).In(Kit.Cream);
        _prefHasSoulToggleBtn = soul.Switch(false, Right(20f, 80f, 80f), OnHasSoulToggled);
        _prefHasSoulRow = soul.GameObject;
        Spot wide = Next(_kRowWidth, 80f);
        // The cast holds because Show activates this button only for an NPCPortal.
        _prefPortalPropsBtn = column.Button(ButtonKind.Plain, wide, G.lang.editorPhases, "icons/signs.svg#Clock", does: () => onPortalPropsClicked?.Invoke((NPCPortal)_lo));
        column.Button(ButtonKind.Plain, wide, G.lang.editorActions, "icons/signs.svg#Target", does: editor.OnShowActionsBtnClicked);
        Rect footer = column.Row(_kSpacing, wide, Align.Middle);
        _prefDuplicateBtn = footer.Button(ButtonKind.Quiet, Next(_kHalfWidth, 80f), icon: "icons/signs.svg#Duplicate", does: editor.OnDuplicateObjBtnClicked);
        footer.Button(ButtonKind.Danger, Next(_kHalfWidth, 80f), icon: "icons/signs.svg#Trash", does: editor.RemoveSelectedObject);
    }

    /// <summary>A row that shows a value and steps to the next one when clicked.</summary>
    Button AddValueRow()
    {
        Button row = _prefColumn.Line(Next(_kRowWidth, _kRowHeight));
        row.Caption = row.Content.Text("", 30f, Next(_kRowWidth - 96f, _kRowHeight)).In(Kit.Cream);
        row.Content.Icon("icons/signs.svg#ArrowRight", 26f, Next());
        return row;
    }

    Button AddSingleButton(int index)
    {
        Button button = AddValueRow();
        // Makes room for the lamp and its gap: the caption shrinks from 296 to 266 units.
        button.Caption!.Rect.Size -= new Vector2(_kLampSize + 10f, 0f);
        button.Content.Shade(default, default, Next(_kLampSize, _kLampSize)).Transform.SiblingIndex = 0;
        // Taking the portal button's index pushes that button down by one, so the next single
        // button lands after this one and creation order is kept.
        button.Transform.SiblingIndex = _prefPortalPropsBtn.Transform.SiblingIndex;
        return button;
    }

    Rect AddDoubleButton(int index)
    {
        Rect row = _prefColumn.Row(_kSpacing, Next(_kRowWidth, 76f));
        // Show finds these by position, the left one first, and replaces both captions.
        row.Button(ButtonKind.Quiet, Next(_kHalfWidth, 76f), "-");
        row.Button(ButtonKind.Quiet, Next(_kHalfWidth, 76f), "+");
        // Pairs come before single buttons, whichever was needed first.
        row.Transform.SiblingIndex = _prefHasSoulRow.Transform.SiblingIndex + 1 + index;
        return row;
    }
}
