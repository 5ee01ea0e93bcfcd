namespace Brimquaver.Editor;

// Placing, selecting, moving, duplicating and removing objects.
public sealed partial class CanvasMapMaker
{
    /// <summary>How far from its source a duplicate lands, in world units.</summary>
    const float _kDuplicateDistance = 2f;

    LevelObject? _draggingObject;
    Vector2 _draggingObjectOffset;
    Pointer _pointer = null!;

    /// <summary>False until a drag from the palette has left the bottom margin, where it would scroll the view at once.</summary>
    bool _isEdgeScrollOn;

    /// <summary>Set while the user picks the target of a level action.</summary>
    Action<LevelObject, LevelObject>? _onSelectedTargetFunc;

    public PlacedObjects Objects { get; } = new();

    /// <summary>Null if nothing is selected.</summary>
    public LevelObject? Selected { get; private set; }

    public void OnLevelObjectAdded(LevelObject lo) => Objects.Add(lo);

    /// <param name="lo">Null clears the selection.</param>
    public void SelectLevelObject(LevelObject? lo)
    {
        Selected = _selectionArea.Target = lo;
        _prefPropsWindow.GameObject.SetActive(lo != null);
        if (lo != null)
        {
            Objects.BringToFront(lo);
            _prefPropsWindow.Show(lo);
        }
    }

    /// <summary>Creates the object of a palette entry, or takes the existing one if the level may hold no more.</summary>
    /// <param name="pointer">The pointer that the object follows. Null puts the object in or near the middle of the view.</param>
    public void OnBottomPanelDraggedObject(BottomPanelButton.Info entry, Pointer? pointer)
    {
        SelectLevelObject(null);
        List<LevelObject> sameType = [.. Objects.All.Where(lo => lo.prefType == entry.objType)];
        int max = entry.objInfo.maxCountPerLevel;
        LevelObject placed = max >= 1 && sameType.Count >= max ? sameType[0] : Create(entry);
        placed.GameObject.SetActive(true);
        if (pointer == null)
        {
            PutInMiddle(placed);
            SelectLevelObject(placed);
        }
        else
        {
            BeginDrag(placed, pointer, Vector2.Zero);
            _isEdgeScrollOn = false;
        }
    }

    public void OnScreenPosClicked(Vector2 pixel)
    {
        LevelObject? hit = Objects.Pick(Camera.ToWorld(pixel));
        if (_onSelectedTargetFunc is not { } onPicked)
        {
            SelectLevelObject(hit);
        }
        else if (hit != null)
        {
            SelectTarget(null);
            onPicked(Selected!, hit);
        }
    }

    /// <summary>Hides the panels until the user clicks an object.</summary>
    /// <param name="onPicked">Receives the selected object and the clicked one. Null ends the picking.</param>
    public void SelectTarget(Action<LevelObject, LevelObject>? onPicked)
    {
        bool isPicking = onPicked != null;
        _onSelectedTargetFunc = onPicked;
        _selectionArea.Enabled = !isPicking;
        _prefPanels.SetActive(!isPicking);
        _prefPickingBar.SetActive(isPicking);
        _prefActionsWindow.SetHidden(isPicking);
    }

    public void OnDuplicateObjBtnClicked()
    {
        if (Selected is not { info.maxCountPerLevel: not 1 } source)
        {
            return;
        }
        LevelObject copy = source.Duplicate();
        copy.Transform.Position = MapMakerNavigator.GetCellCenter(source.Transform.Position + URandom.OnCircle(_kDuplicateDistance), null);
        OnLevelObjectAdded(copy);
        SelectLevelObject(copy);
    }

    /// <summary>Destroys the selected object. Level actions that point at it keep their target id.</summary>
    public void RemoveSelectedObject()
    {
        if (Selected is not { } lo)
        {
            return;
        }
        SelectLevelObject(null);
        LevelMakerController.I!.RemoveLevelObject(lo);
        Objects.Remove(lo);
        lo.GameObject.Destroy();
    }

    /// <summary>Puts an object in the middle of the visible level, or near it if something is in the way. Ground is placed by its surface.</summary>
    void PutInMiddle(LevelObject lo)
    {
        UserInterface ui = UserInterface.Current;
        Vector2 bottom = new(0f, (BottomPanel.kHeight + BottomPanel.kTabHeight) * ui.Scale);
        Vector2 top = ui.ScreenSize - new Vector2(0f, _kToolbarHeight * ui.Scale);
        float surface = lo is LevelGround ground ? ground.LeftWalkEdge().Y - lo.Transform.Position.Y : 0f;
        lo.Transform.Position = MapMakerNavigator.GetCellCenter(Camera.Transform.Position - new Vector2(0f, surface), lo);
        lo.Transform.Position = FreePlace.Find(lo, Objects.All, new Box(Camera.ToWorld(bottom), Camera.ToWorld(top)));
    }

    LevelObject Create(BottomPanelButton.Info entry)
    {
        LevelObject lo = AddressManager.I.MakeGo(entry.objInfo.prefMMPath)!.Get<LevelObject>()!;
        if (entry is BottomPanelButton.NPCInfo npcInfo)
        {
            ((NPC)lo).SetArmorLevel(npcInfo.level);
        }
        // Objects set up their sprites when they load a record.
        lo.LoadJson(lo.Raw());
        OnLevelObjectAdded(lo);
        return lo;
    }

    /// <summary>Starts moving the selected object if the press began on it.</summary>
    bool TryDragSelected(Pointer pointer)
    {
        Vector2 point = Camera.ToWorld(pointer.PressPosition);
        if (_onSelectedTargetFunc != null || Selected?.GetMMSelectionRect().Contains(point.X, point.Y) != true)
        {
            return false;
        }
        BeginDrag(Selected, pointer, Selected.Transform.Position - point);
        _isEdgeScrollOn = true;
        return true;
    }

    void BeginDrag(LevelObject lo, Pointer pointer, Vector2 offset)
    {
        _draggingObject = _selectionArea.Target = lo;
        _pointer = pointer;
        _draggingObjectOffset = offset;
        _prefPropsWindow.GameObject.SetActive(false);
    }

    void UpdateDrag()
    {
        if (_draggingObject is not { } lo)
        {
            return;
        }
        Vector2 pixel = _pointer.Position;
        _isEdgeScrollOn |= pixel.Y > UserInterface.Current.ScreenSize.Y * Camera.EdgeMargins.Y;
        if (_isEdgeScrollOn)
        {
            Camera.ScrollAtEdges(pixel);
        }
        lo.Transform.Position = MapMakerNavigator.GetCellCenter(Camera.ToWorld(pixel) + _draggingObjectOffset, lo);
        if (!_pointer.IsHeld)
        {
            _draggingObject = null;
            SelectLevelObject(lo);
        }
    }
}
