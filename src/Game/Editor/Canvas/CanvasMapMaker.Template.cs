using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

public sealed partial class CanvasMapMaker
{
    const float _kToolbarHeight = 104f;

    Canvas _prefCanvas = null!;
    MapMakerNavigator _prefNavigator = null!;
    BottomPanel _prefPalette = null!;
    ObjectPropPanel _prefPropsWindow = null!;
    ActionsWindow _prefActionsWindow = null!;
    SelectionFrame _selectionArea = null!;
    Label _prefLevelName = null!;

    /// <summary>The toolbar, the palette and the properties.</summary>
    GameObject _prefPanels = null!;

    /// <summary>Replaces the panels while a target is picked.</summary>
    GameObject _prefPickingBar = null!;

    [Template(AddressLib.Level.MapMaker.mainCanvas)]
    static void Build(GameObject root)
    {
        GValues.sLayerBgInteract.AssignTo(root.AddChild("Grid").Add<EditorGrid>(), 1);
        root.Add<CanvasMapMaker>(static editor =>
        {
            editor._selectionArea = AddressManager.I.MakeGo(AddressLib.Level.MapMaker.selectionArea)!.Get<SelectionFrame>()!;
            editor._prefActionsWindow = ActionsWindow.Build();
            editor._prefCanvas = Canvas.Build("Editor", order: 0, editor.FillPage);
            editor._prefCanvas.Enabled = false;
        });
    }

    static Rect AddBar(Rect parent)
    {
        Shade bar = parent.Shade(Color.Parse("#102d39").Faded(0.94f), Color.Parse("#0c2531").Faded(0.88f), AlongTop(_kToolbarHeight));
        bar.CatchesPointers = true;
        bar.Rect.Shade(Color.Parse("#d9a24c"), Color.Parse("#d9a24c"), AlongBottom(3f, -3f));
        return bar.Rect;
    }

    void FillPage(Rect page)
    {
        _prefNavigator = page.Cover().GameObject.Add<MapMakerNavigator>();
        _prefNavigator.delOnDragStarted = TryDragSelected;
        _prefNavigator.delOnScreenPosClicked = OnScreenPosClicked;
        Rect panels = page.Place(Fill(), "Panels");
        _prefPanels = panels.GameObject;
        // Before the toolbar, so that Escape finds its close button first and clears the selection.
        _prefPropsWindow = ObjectPropPanel.Build(panels, TopRight(24f, _kToolbarHeight + 24f), this);
        _prefPropsWindow.onPortalPropsClicked = PortalWindow.Build().Show;
        _prefPropsWindow.GameObject.SetActive(false);
        _prefPalette = BottomPanel.Build(panels, G.levelMeta!.Visual);
        _prefPalette.delOnObjectButtonActivated = OnBottomPanelDraggedObject;
        FillToolbar(AddBar(panels));
        FillPickingBar(AddBar(page));
    }

    void FillToolbar(Rect bar)
    {
        bar.SignButton(ButtonKind.Plain, "Exit", Left(32f), OnBtnExitClicked).GameObject.Add<BackButton>();
        bar.SignButton(ButtonKind.Plain, "Save", Left(128f), OnSaveBtnClicked);
        bar.Bold(G.levelMeta!.GetWorldTitle(), 36f, TopLeft(244f, 10f, 660f, 48f));
        _prefLevelName = bar.Text("", 28f, TopLeft(244f, 56f, 660f, 38f));
        bar.SignButton(ButtonKind.Plain, "ZoomOut", Right(384f), OnZoomOutClicked);
        bar.SignButton(ButtonKind.Plain, "ZoomIn", Right(288f), OnZoomInClicked);
        bar.Button(ButtonKind.Main, Right(32f, 236f, 84f), G.lang.play, "icons/signs.svg#Play", does: OnPlayBtnClicked);
    }

    void FillPickingBar(Rect bar)
    {
        Rect hint = bar.Row(16f, Middle());
        hint.Icon("icons/signs.svg#Target", 56f, Next());
        hint.Bold(G.lang.editorPickTarget, 40f, Next());
        bar.Button(ButtonKind.Plain, Right(32f, 236f, 84f), G.lang.editorCancel, does: () => SelectTarget(null)).GameObject.Add<BackButton>();
        _prefPickingBar = bar.GameObject;
        _prefPickingBar.SetActive(false);
    }
}
