/*
 * Builds the new-star screen when its template is made and hands the elements to the component.
 * The token frame, stars and waves serve star after star. The upgrade button and the revealed
 * group take turns: ShowNextData hides both, ShowButton brings in the button, and ShowEarnedStar
 * brings in the group.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

// The layout of the new-star screen.
public sealed partial class CanvasTokenUpgrade
{
    const int _kOrder = 45;
    const float _kStarSize = 84f;

    TokenFrame _prefTokenFrame = null!;
    StarRow _prefStars = null!;
    Button _prefUpgradeBtn = null!;
    Button _prefClickArea = null!;
    Label _prefTextDesc = null!;
    ChargeWaves _prefWaves = null!;
    StarExplosion _prefExplosion = null!;

    /// <summary>The elements that appear when the star is revealed.</summary>
    List<GameObject> _prefTokenUpgradeObjects = [];

    static void Fill(Rect page)
    {
        Burst.Build(page);
        page.GameObject.Add<CanvasTokenUpgrade>(canvas =>
        {
            canvas._prefWaves = ChargeWaves.Build(page, Middle().Moved(0f, -70f));
            Rect stage = page.Stage();
            Label title = stage.Title(G.lang.starIsGained, 100f, Top(60f, 1400f, 150f));
            PageLight.Build(page, Middle().Moved(0f, -70f), PageLight.kGolden.Faded(0.6f), 440f);
            canvas._prefTokenFrame = TokenFrame.Build(page, Middle(400f, 400f).Moved(0f, -70f));
            // The separate star row shows the stars instead, with the new one still missing until
            // the reveal.
            canvas._prefTokenFrame.SetStarsVisible(false);
            canvas._prefStars = StarRow.Build(page, Middle(0f, _kStarSize).Moved(0f, 222f));
            canvas._prefTextDesc = stage.Text("", 36f, Bottom(140f, 1200f, 110f)).In(Kit.Cream).Outlined();
            Rect hint = TapHint.Build(page);
            canvas._prefClickArea = page.PressArea(canvas.OnBgClicked);
            canvas._prefClickArea.GameObject.Add<BackButton>();
            canvas._prefUpgradeBtn = page.Button(ButtonKind.Main, Bottom(90f, 440f, 124f), G.lang.upgrade, does: canvas.OnUpgradeClicked);
            canvas._prefExplosion = StarExplosion.Build(page);
            // ShowNextData and ShowEarnedStar switch these together. The upgrade button shares the
            // bottom area with the description, so it isn't part of the list.
            canvas._prefTokenUpgradeObjects = [title.GameObject, canvas._prefTextDesc.GameObject, hint.GameObject];
        });
    }
}
