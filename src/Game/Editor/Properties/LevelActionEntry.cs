/*
 * Edits one LevelAction in place through the controls of a single row. Build creates the row and
 * FillRow wires its controls; Load must then supply the owner and the action, because the handlers
 * read both. Handlers for the target, the chosen action and the yes/no value write to Action first
 * and then redraw what they affect. A target changed by the user can also swap the action, in
 * OnTargetChanged, while Refresh only displays what is stored.
 */
using static Brimquaver.Level.LevelAction;
using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

/// <summary>A row that edits one level action. Showing an action never changes it, even if its values are out of range.</summary>
public sealed class LevelActionEntry : Component
{
    /// <summary>-1 stands for no limit.</summary>
    const int _kMinCalls = -1;
    const int _kMaxCalls = 5;

    public Action<LevelActionEntry>? dOnRemovedClicked;

    DropDown _prefDropDown = null!;
    Button _prefTargetTypeBtn = null!;
    Button _prefChooseTargetBtn = null!;
    Button _prefInputBoolBtn = null!;
    ScrollBar _prefInputIntScrollBar = null!;
    ScrollBar _prefExecCountScrollBar = null!;

    /// <summary>The catalogue entries in the drop-down, in its order.</summary>
    List<LevelAction> _actions = [];
    /// <summary>
    /// The target for SELF, and the object whose class decides which actions are offered for SELF
    /// and TRIGGER.
    /// </summary>
    LevelObject _owner = null!;

    public LevelAction Action { get; private set; } = null!;

    public static LevelActionEntry Build(Rect list)
    {
        Rect row = list.Plate("row", Next(1260f, 216f), 1.1f);
        return row.GameObject.Add<LevelActionEntry>(entry => entry.FillRow(row));
    }

    public void Load(LevelObject owner, LevelAction action)
    {
        _owner = owner;
        Action = action;
        // Without notification the callback that writes maxExecCount does not run, so a stored 9,
        // above the limit of 5, is still 9 after loading.
        _prefExecCountScrollBar.UpdateValues(_kMinCalls, _kMaxCalls, action.maxExecCount.v, notify: false);
        Refresh();
    }

    /// <summary>Returns null if the target is missing, or is the trigger, which is only known in play.</summary>
    public LevelObject? GetActionTarget()
    {
        // A STATIC_ID whose id is 0 or less fails the guard and ends in the last arm, like
        // TRIGGER, without a lookup in the map.
        return Action.TargetTypeV switch
        {
            TargetType.SELF => _owner,
            TargetType.STATIC_ID when Action.input.targetId.v > 0 => LevelMakerController.I!.LoadedLevelObjectsMap.GetValueOrDefault(Action.input.targetId.v),
            _ => null,
        };
    }

    public void OnTargetTypeBtnClicked()
    {
        // Cycles SELF, TRIGGER, STATIC_ID and back to SELF. The stored target id is left alone, so
        // a full round returns to the same fixed target.
        Action.TargetTypeV = Action.TargetTypeV switch
        {
            TargetType.SELF => TargetType.TRIGGER,
            TargetType.TRIGGER => TargetType.STATIC_ID,
            _ => TargetType.SELF,
        };
        OnTargetChanged();
    }

    /// <summary>Picking the owner itself makes the target SELF.</summary>
    public void OnTargetSelected(LevelObject current, LevelObject selected)
    {
        if (selected == current)
        {
            Action.TargetTypeV = TargetType.SELF;
        }
        else
        {
            // The type needs no change here, because the button that starts the picking is enabled
            // only for STATIC_ID.
            Action.input.targetId.v = selected.loadId.v;
        }
        OnTargetChanged();
    }

    public void OnChooseTargetBtnClicked() => CanvasMapMaker.I!.SelectTarget(OnTargetSelected);

    public void OnRemovedBtnClicked() => dOnRemovedClicked?.Invoke(this);

    public void OnActionSelected(int index)
    {
        // The index counts in _actions, so that list must keep the order of the drop-down. Filling
        // Action in place keeps the instance that Load received, which ActionPanel hands on when
        // the row is removed.
        _actions[index].FillAnother(Action);
        Refresh();
    }

    public void OnInputBoolBtnClicked()
    {
        Action.input.vb.v = !Action.input.vb.v;
        UpdateInputBoolButton();
    }

    /// <summary>Returns the actions that the target supports, or null if a fixed target is missing.</summary>
    List<LevelAction>? GetOfferedActions()
    {
        // The trigger is unknown while editing, so TRIGGER offers the owner's actions. Only
        // STATIC_ID can end in null here.
        LevelObject? lo = Action.TargetTypeV == TargetType.STATIC_ID ? GetActionTarget() : _owner;
        return lo == null ? null : LibLevelAction.I.GetActions(LibLevelAction.I.GetListedType(lo));
    }

    /// <summary>Replaces an action that the new target does not support with the first that it does.</summary>
    void OnTargetChanged()
    {
        // Runs before Refresh, which would otherwise list the unsupported action as an extra
        // entry. With a missing fixed target nothing is offered and the action stays as it is.
        if (GetOfferedActions() is { } offered && !offered.Exists(Action.IsSame))
        {
            offered[0].FillAnother(Action);
        }
        Refresh();
    }

    void Refresh()
    {
        UpdateActionList();
        UpdateTargetButtons();
        UpdateInputBoolButton();
        UpdateInputIntRangeScroll();
    }

    void UpdateActionList()
    {
        // With a missing fixed target the previous list stays in use; on a first load that list is
        // empty, so the stored action becomes its one entry. That entry is a clone because
        // choosing another one overwrites Action, and the entry must keep its own values.
        _actions = GetOfferedActions() ?? _actions;
        if (!_actions.Exists(Action.IsSame))
        {
            // The stored action stays visible although its target does not offer it.
            _actions.Add(Action.Clone());
        }
        _prefDropDown.Options = _actions.ConvertAll(static action => action.func == null ? action.ActId : action.GetFullDisplayName());
        // The step above ensures a match, so the index can be used for the caption without a check
        // for -1.
        _prefDropDown.Chosen = _actions.FindIndex(Action.IsSame);
        _prefDropDown.Caption!.Text = _prefDropDown.Options[_prefDropDown.Chosen];
    }

    void UpdateTargetButtons()
    {
        _prefTargetTypeBtn.Caption!.Text = $"Target: {Action.TargetTypeV}";
        _prefChooseTargetBtn.Caption!.Text = Action.GetTargetDisplayName();
        _prefChooseTargetBtn.IsEnabled = Action.TargetTypeV == TargetType.STATIC_ID;
    }

    void UpdateInputBoolButton()
    {
        // This button and the number bar share the bottom right corner. InputTypeV shows one of
        // them for BOOL or INT, and neither for other types.
        _prefInputBoolBtn.GameObject.SetActive(Action.InputTypeV == InputType.BOOL);
        _prefInputBoolBtn.Caption!.Text = Action.input.vb.v ? G.lang.yes : G.lang.no;
    }

    void UpdateInputIntRangeScroll()
    {
        _prefInputIntScrollBar.GameObject.SetActive(Action.InputTypeV == InputType.INT);
        // The target is null for TRIGGER and for a missing object, so the range must also be
        // available without one.
        PairI range = Action.GetInputIntRange(GetActionTarget());
        _prefInputIntScrollBar.UpdateValues(range.first, range.second, Action.input.vi.v, notify: false);
    }

    void FillRow(Rect row)
    {
        _prefTargetTypeBtn = row.Button(ButtonKind.Plain, TopLeft(24f, 20f, 330f, 80f), "Target", size: 28f, does: OnTargetTypeBtnClicked);
        _prefChooseTargetBtn = row.Button(
            ButtonKind.Plain, TopLeft(362f, 20f, 400f, 80f), "<>", "icons/signs.svg#Target", 28f, OnChooseTargetBtnClicked);
        // Object names are shown literally, so angle brackets in them are not read as markup.
        _prefChooseTargetBtn.Caption!.HasTags = false;
        _prefDropDown = row.DropDown(TopRight(24f, 22f, 462f, 74f));
        _prefDropDown.Caption!.In(Kit.Cream).HasTags = false;
        _prefDropDown.Changed += OnActionSelected;
        _prefExecCountScrollBar = ScrollBar.Build(row, BottomLeft(132f, 18f, 480f));
        _prefExecCountScrollBar.SetTitle("Max calls [{0}]");
        // The bar reports fractions while the count is whole. Action is read when the value
        // changes, so the callback follows a later Load.
        _prefExecCountScrollBar.delOnValueChanged = value => Action.maxExecCount.v = value.Round();
        _prefInputIntScrollBar = ScrollBar.Build(row, BottomRight(40f, 18f, 430f));
        _prefInputIntScrollBar.SetTitle("Set to [{0}]");
        _prefInputIntScrollBar.delOnValueChanged = value => Action.input.vi.v = value.Round();
        _prefInputBoolBtn = row.Button(ButtonKind.Quiet, BottomRight(145f, 20f, 220f, 80f), G.lang.no, does: OnInputBoolBtnClicked);
        row.SignButton(ButtonKind.Danger, "Trash", BottomLeft(24f, 20f), OnRemovedBtnClicked);
    }
}
