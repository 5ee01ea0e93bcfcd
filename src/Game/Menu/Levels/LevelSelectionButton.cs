/*
 * One selectable row that shows a level and carries its edit, duplicate and delete buttons. Build
 * creates the row once, and Load can then give it a new level any number of times, so the button
 * handlers read LevelMeta_ when they run. The row changes the level files itself through
 * CustomLevels but not the list around it: it reports a copy or a removal through the two
 * callbacks, and the owner reloads. Load must come before any click, since LevelMeta_ is null
 * until then.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>A row of the level list, with buttons to edit, duplicate and delete its level.</summary>
public sealed class LevelSelectionButton : Button
{
    const float _kHeight = 104f;

    /// <summary>The room for the three buttons at the right end.</summary>
    const float _kButtonsWidth = 320f;

    /// <summary>
    /// Raised after the level has been deleted.
    /// </summary>
    public Action? onLevelRemoved;

    /// <summary>Raised with the copy.</summary>
    public Action<LevelMeta>? onLevelDuplicated;

    PortalInfo _prefPortalInfo = null!;
    Button _prefEditBtn = null!;
    Button _prefDeleteBtn = null!;
    ButtonLook _prefSelectedLook = null!;
    bool _isSelected;

    public LevelMeta LevelMeta_ { get; private set; } = null!;

    /// <summary>
    /// Selection swaps the whole look, so a selected row also loses the hover picture that Look
    /// has.
    /// </summary>
    protected override ButtonLook? CurrentLook => _isSelected ? _prefSelectedLook : Look;

    public static LevelSelectionButton Build(Rect list)
    {
        Kit kit = UserInterface.Current.Kit;
        // The width of 1000 is only a start value, as the level list sets the width of its rows to
        // fit the window.
        Image face = list.Picture("plate.svg#counter", Next(1000f, _kHeight), 1f);
        face.CatchesPointers = true;
        Rect row = face.Rect;
        return row.GameObject.Add<LevelSelectionButton>(button =>
        {
            button.Face = face;
            button.SquashPower = 0f;
            button.Look = new ButtonLook(face.Picture, Kit.Cream, Hovered: kit.Find("plate.svg#row"));
            button._prefSelectedLook = new ButtonLook(kit.Find("plate.svg#row_on"), Kit.Cream);
            // The info stops 320 before the right end. The buttons start at 24, 120 and 216 from
            // that end, a pitch of 96.
            button._prefPortalInfo = PortalInfo.Build(row, Fill(new Edges(24f, 0f, _kButtonsWidth, 0f)));
            button._prefEditBtn = row.SignButton(ButtonKind.Plain, "Edit", Right(216f), button.OnEditLvlBtnClicked);
            row.SignButton(ButtonKind.Quiet, "Duplicate", Right(120f), button.DuplicateLevel);
            button._prefDeleteBtn = row.SignButton(ButtonKind.Danger, "Trash", Right(24f), button.ConfirmRemoval);
        });
    }

    public void Load(LevelMeta lm)
    {
        LevelMeta_ = lm;
        _prefPortalInfo.Prepare(lm);
        // Only player-made levels can be deleted. This is set on each load because a reused row
        // may have held the other kind before.
        _prefDeleteBtn.GameObject.SetActive(lm.isTemp);
    }

    public void SetSelected(bool isSelected)
    {
        // CurrentLook depends on this flag, so it has to be set before ShowState applies the look.
        _isSelected = isSelected;
        ShowState();
    }

    public void OnEditLvlBtnClicked()
    {
        // The level is handed over through this global, so it must be set before the scene switch.
        G.levelMeta = LevelMeta_;
        SceneSwitch.LoadLevelMaker();
    }

    public void DuplicateLevel()
    {
        // A null result means there is no copy, and then the list is not told anything.
        if (CustomLevels.SaveWithToast(() => CustomLevels.Duplicate(LevelMeta_)) is { } copy)
        {
            onLevelDuplicated?.Invoke(copy);
        }
    }

    /// <summary>
    /// Deletes without asking; the row's own button goes through ConfirmRemoval. The file goes
    /// first, because the callback makes the list reload and the level must be gone by then.
    /// </summary>
    public void RemoveLevel()
    {
        CustomLevels.Delete(LevelMeta_);
        onLevelRemoved?.Invoke();
    }

    /// <summary>The row's buttons lie inside it, so the search for a neighbour would prefer a tab above.</summary>
    protected override bool OnDirection(Direction direction)
    {
        // Only Right is handled here, by moving the focus to the edit button, the leftmost of the
        // three. False leaves the other directions to the caller.
        if (direction != Direction.Right)
        {
            return false;
        }
        UserInterface.Current.Focus.Set(_prefEditBtn);
        return true;
    }

    void ConfirmRemoval() => OverlayDialog.I.ShowOk(G.lang.editorDeleteLevel, LevelMeta_.baseFileName, G.lang.confirm, RemoveLevel);
}
