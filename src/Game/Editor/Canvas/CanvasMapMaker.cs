namespace Brimquaver.Editor;

/// <summary>The editor's screen. This file has the toolbar and the shortcuts; placing and selecting are in CanvasMapMaker.Objects.cs.</summary>
public sealed partial class CanvasMapMaker : MonoSingleton
{
    /// <summary>Keyboard pan speed in view heights per second.</summary>
    const float _kKeyPanSpeed = 1.2f;

    EditorKeys _keys = null!;

    /// <summary>The level as it was last loaded or saved, to detect unsaved changes.</summary>
    (LevelMeta? Meta, string Content) _saved;

    /// <summary>True if the level had an entry portal when it was last loaded or saved.</summary>
    bool _hasSavedEntrance;
    LevelMeta? _shownMeta;
    bool _isAskingToQuit;

    /// <summary>Null outside the editor.</summary>
    public static CanvasMapMaker? I => GetInstance<CanvasMapMaker>();

    static LevelMakerCamera Camera => LevelMakerCamera.I!;

    bool HasEntrance => Objects.All.Any(static lo => lo.prefType == LevelObjectType.LEVEL_ENTER_PORTAL);

    static Vector2 ScreenCenter => UserInterface.Current.ScreenSize / 2f;

    /// <summary>Registers the loaded objects and enables the canvas.</summary>
    public void Show()
    {
        LevelMakerController.I!.loadedLevelObjects.ForEach(OnLevelObjectAdded);
        OnSaved();
        _prefCanvas.Enabled = true;
    }

    public void OnSaveBtnClicked()
    {
        if (LevelMakerController.I!.SaveLevel(Objects.InSavingOrder()))
        {
            OnSaved();
        }
    }

    /// <summary>Starts a test run of the level as it was last saved, or shows what is missing for one.</summary>
    public void OnPlayBtnClicked()
    {
        if (!HasEntrance)
        {
            _prefPalette.ShowTab(BottomPanel.kLogicTab);
            CanvasWarning.I.Show(G.lang.editorPlaceEntranceFirst, playNegativeSFX: true, stay: 1f);
            return;
        }
        if (G.levelMeta!.baseFileName == "" || !_hasSavedEntrance)
        {
            CanvasWarning.I.Show(G.lang.editorSaveFirst, playNegativeSFX: true, stay: 1f);
            return;
        }
        ConfirmLeaving(static () => LevelMakerController.StartTestRun(G.levelMeta!));
    }

    public void OnBtnExitClicked() => ConfirmLeaving(LevelMakerController.I!.LoadMenu);

    /// <summary>Asks whether to quit if there are unsaved changes. Returns false if the question is already open, so that closing twice quits.</summary>
    public bool TryAskBeforeQuit()
    {
        if (_isAskingToQuit || !_prefCanvas.Enabled || TakeSnapshot() == _saved)
        {
            return false;
        }
        _isAskingToQuit = OverlayDialog.I.ShowOk(
            G.lang.editorDiscardChanges, "", G.lang.quit, GameProcess.Current.Quit, onDismissed: () => _isAskingToQuit = false) != null;
        return _isAskingToQuit;
    }

    public void OnZoomInClicked() => Camera.ZoomAt(ScreenCenter, -1f);

    public void OnZoomOutClicked() => Camera.ZoomAt(ScreenCenter, 1f);

    public void OnShowActionsBtnClicked()
    {
        if (Selected is { } lo)
        {
            _prefActionsWindow.Show(lo);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _keys = new EditorKeys(GameHost.I.Controls);
    }

    protected override void OnFrame()
    {
        if (!_prefCanvas.Enabled)
        {
            return;
        }
        // Windows, dialogs and the loading screen all cover the middle of the screen.
        if (UserInterface.Current.FindAt(ScreenCenter) == _prefNavigator.GameObject)
        {
            HandleKeys();
        }
        UpdateDrag();
        Objects.Cull(Box.Around(Camera.Transform.Position, Camera.cameraSize.X, Camera.cameraSize.Y), _draggingObject ?? Selected);
        if (_shownMeta != G.levelMeta)
        {
            _shownMeta = G.levelMeta!;
            _prefLevelName.Text = _shownMeta.baseFileName == "" ? G.lang.editorNewLevel : _shownMeta.baseFileName;
        }
    }

    protected override void OnDestroyed()
    {
        _keys.Dispose();
        base.OnDestroyed();
    }

    void HandleKeys()
    {
        Camera.Pan(_keys.Pan.InFrame * (Camera.cameraSize.Y * _kKeyPanSpeed * Time.Delta));
        if (_keys.ZoomIn.InFrame.WasPressed)
        {
            OnZoomInClicked();
        }
        if (_keys.ZoomOut.InFrame.WasPressed)
        {
            OnZoomOutClicked();
        }
        if (_onSelectedTargetFunc != null || _draggingObject != null)
        {
            return;
        }
        if (_keys.Save.InFrame.WasPressed)
        {
            OnSaveBtnClicked();
        }
        if (_keys.Duplicate.InFrame.WasPressed)
        {
            OnDuplicateObjBtnClicked();
        }
        if (_keys.Remove.InFrame.WasPressed)
        {
            RemoveSelectedObject();
        }
    }

    void OnSaved()
    {
        _saved = TakeSnapshot();
        _hasSavedEntrance = HasEntrance;
    }

    (LevelMeta? Meta, string Content) TakeSnapshot() => (G.levelMeta, LevelMakerController.Serialize(Objects.InSavingOrder()).ToString());

    void ConfirmLeaving(Action leave)
    {
        if (TakeSnapshot() == _saved)
        {
            leave();
        }
        else
        {
            OverlayDialog.I.ShowOk(G.lang.editorDiscardChanges, "", G.lang.confirm, leave);
        }
    }
}
