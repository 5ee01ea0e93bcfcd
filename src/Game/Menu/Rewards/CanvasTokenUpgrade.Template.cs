/*
 * Builds the page that celebrates a new star and draws its row of stars. Fill creates the parts
 * once, with the flash hidden. ShowStars has to fill the row before AnimateStar can pick a star
 * from it.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// What the celebration of a star looks like.
public sealed partial class CanvasTokenUpgrade
{
    const int Order = 45;
    const float StarSize = 84f;
    const string StarOff = "icons/signs.svg#StarOff";
    const string StarOn = "icons/signs.svg#StarOn";

    readonly AnimXColor _animFlash = new() { length = 0.6f, to = UColor.clearWhite, easing = UMath.Easing.OUT_QUAD };

    TokenFrame _prefTokenFrame = null!;
    Rect _prefStars = null!;
    Button _prefUpgradeBtn = null!;
    Button _prefClickArea = null!;
    Label _prefTextDesc = null!;
    Shade _prefFlash = null!;

    /// <summary>Appear with the star.</summary>
    List<GameObject> _prefTokenUpgradeObjects = [];

    static void Fill(Rect page)
    {
        Burst.Build(page);
        page.GameObject.Add<CanvasTokenUpgrade>(canvas =>
        {
            Label title = page.Title(G.lang.starIsGained, 100f, Top(60f, 1400f, 150f));
            canvas._prefTokenFrame = TokenFrame.Build(page, Middle(400f, 400f).Moved(0f, -70f));
            canvas._prefTokenFrame.SetStarsVisible(false);
            canvas._prefStars = page.Row(6f, Middle(0f, StarSize).Moved(0f, 230f));
            canvas._prefTextDesc = page.Text("", 36f, Bottom(140f, 1200f, 110f)).In(Kit.Cream);
            Label hint = TapHint.Build(page);
            // Added before the upgrade button, so that the button lies above this area and
            // receives its own presses.
            canvas._prefClickArea = page.PressArea(canvas.OnBgClicked);
            canvas._prefUpgradeBtn = page.Button(ButtonKind.Main, Bottom(90f, 440f, 124f), G.lang.upgrade, does: canvas.OnUpgradeClicked);
            // Spot is spelled out because this class has its own Fill, which hides the imported
            // one. The shade is opaque white over the whole page, so it has to start inactive.
            canvas._prefFlash = page.Shade(Color.White, Color.White, Spot.Fill());
            canvas._prefFlash.GameObject.SetActive(false);
            canvas._prefTokenUpgradeObjects = [title.GameObject, canvas._prefTextDesc.GameObject, hint.GameObject];
        });
    }

    /// <summary>
    /// Adds only the icons that are missing, then sets every picture again, so the row can be
    /// reused. With 3 stars, indexes 0 to 2 are lit. Without upgrades the row keeps its present
    /// length.
    /// </summary>
    void ShowStars(int stars)
    {
        int total = _upgrades.Count > 0 ? _upgrades[0].Token.meta.TotalStars : _prefStars.Transform.Children.Count;
        while (_prefStars.Transform.Children.Count < total)
        {
            _prefStars.Icon(StarOff, StarSize, Next());
        }
        for (int i = 0; i < _prefStars.Transform.Children.Count; i++)
        {
            _prefStars.Transform.Children[i].GameObject.Get<Image>()!.Picture = UserInterface.Current.Kit.Find(i < stars ? StarOn : StarOff);
        }
    }

    /// <summary>
    /// The index counts from zero, so the third star is 2, and it must already be in the row.
    /// </summary>
    void AnimateStar(int index)
    {
        new AnimXScale(0.35f, _prefStars.Transform.Children[index], 1.8f, 1f, UMath.Easing.OUT_QUAD, isFixedUpdate: false).Play();
    }
}
