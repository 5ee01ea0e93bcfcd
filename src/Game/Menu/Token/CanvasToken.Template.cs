/*
 * Lays out the token page and wires its controls to the handlers of the class. AddContent builds
 * the stage first, then places the podium and skin controls in the space left of the panel, and
 * finally fills the panel. Titles, names and descriptions are created empty here and get their
 * text when a token is shown. The fields set here are therefore valid only after AddContent has
 * run.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// The layout of the token page: the podium with the skin controls on the left, the panel of stats on the right.
public sealed partial class CanvasToken
{
    const float _kPanelWidth = 848f;
    const float _kMargin = 72f;

    Label _prefTitle = null!;
    Label _prefHeroName = null!;
    Label _prefHeroDesc = null!;
    TokenFrame _prefTokenFrame = null!;
    StarRow _prefStars = null!;
    TokenProgressBar _prefProgressBar = null!;
    TokenStatsPanel _prefTokenStatsPanel = null!;
    Button _prefSelectBtn = null!;
    UpgradeBtn _prefUpgradeBtn = null!;

    TokenPodium _prefPodium = null!;
    PageFlash _prefFlash = null!;
    GameObject _prefGroupSkinControls = null!;
    Image _prefSkinIcon = null!;
    Label _prefSkinTitle = null!;
    Image _prefSkinLock = null!;

    static void AddContent(CanvasToken canvas, Rect page)
    {
        canvas._prefDisableWhenHidden = true;
        canvas.prefDisplayCurrencies = [LibCurrency.Type.SOULS];
        Rect stage = page.Stage();
        // The podium leaves 848 + 72 = 920 units free on the right for the panel and its margin.
        // The skin controls below use the same sum, so both stay centred on the same area.
        canvas._prefPodium = TokenPodium.Build(stage, _kPanelWidth + _kMargin);
        // The flash is attached to the podium's feet, so the podium has to exist first.
        canvas._prefFlash = PageFlash.Build(canvas._prefPodium.Feet, Middle().Moved(0f, -280f), radius: 520f);
        canvas.AddSkinControls(stage.Place(AlongBottom(88f, 40f, right: _kPanelWidth + _kMargin), "Skins"));
        canvas._prefTitle = canvas.AddHeader(page, "");
        canvas.AddPanel(stage.Panel(TopRight(_kMargin, 152f, _kPanelWidth, 856f)));
    }

    void AddSkinControls(Rect place)
    {
        // Keeps the object that holds the arrows and the plate, so that all skin controls can be
        // switched together.
        _prefGroupSkinControls = place.GameObject;
        Rect row = place.Row(8f, Middle());
        ShrinkToFit.Add(row, margin: 24f);
        row.Button(ButtonKind.Plain, Next(84f, 88f), icon: "icons/signs.svg#ArrowLeft", size: 38f, does: OnSkinLeftBtnClicked);
        // A fixed width keeps the arrows under the pointer from one skin to the next.
        Rect plate = row.Plate("title", Next(410f, 76f), 0.95f).InRow(8f, along: Align.Middle);
        _prefSkinIcon = plate.Place(Next(56f, 56f), "Icon").GameObject.Add<Image>();
        _prefSkinTitle = plate.Bold("", 32f, Next(0f, 76f));
        // The icon, the lock and two gaps take 56 + 44 + 16 = 116 of the plate's 410 units. Of the
        // 294 left, the title may use 240, so a long name can't push the lock out.
        _prefSkinTitle.MaxWidth = 240f;
        _prefSkinLock = plate.Icon("icons/signs.svg#Lock", 44f, Next());
        row.Button(ButtonKind.Plain, Next(84f, 88f), icon: "icons/signs.svg#ArrowRight", size: 38f, does: OnSkinRightBtnClicked);
    }

    void AddPanel(Rect panel)
    {
        _prefTokenFrame = TokenFrame.Build(panel, TopLeft(32f, 24f, 154f, 154f));
        // The stars have their own row beside the frame, so the frame does not repeat them.
        _prefTokenFrame.SetStarsVisible(false);
        _prefHeroName = panel.Title("", 88f, TopLeft(204f, 22f, 596f, 116f));
        _prefStars = StarRow.Build(panel, TopLeft(202f, 142f, 315f, 35f));
        _prefProgressBar = TokenProgressBar.Build(panel, TopRight(42f, 141f, 270f, 38f));
        // Makes the progress bar itself a press target, with no separate button drawn for it.
        _prefProgressBar.Get<Rect>()!.PressArea(OnTokensButtonClicked);
        _prefHeroDesc = panel.Label("", UserInterface.Current.Kit.Text with { Size = 30f, LineHeight = 1.1f }, TopLeft(48f, 200f, 752f, 120f));
        _prefTokenStatsPanel = TokenStatsPanel.Build(panel, Top(318f, 776f, 366f));
        _prefSelectBtn = panel.Button(ButtonKind.Plain, BottomLeft(40f, 30f, 270f, 104f), G.lang.select, size: 38f, does: OnSelectBtnClicked);
        _prefUpgradeBtn = UpgradeBtn.Build(panel, OnPowerUpBtnClicked);
    }
}
