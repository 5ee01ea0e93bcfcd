/*
 * Builds the page's two views once, over a shared backdrop, and keeps the parts that the other
 * methods change. ShowFocusedMode later shows one view and hides the other. The ceremony's
 * background and its gift card lead to the same click handler.
 */
using static Brimquaver.State.LibCurrency.Type;
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// Layout of the page's two views.
public sealed partial class CanvasOracleGifts
{
    const float _kBigCardScale = 1.4f;

    GameObject _prefFullView = null!;
    GameObject _prefFocusedView = null!;
    GameObject _prefBackButton = null!;
    OracleGiftStrip _prefStrip = null!;
    Label _prefTitle = null!;
    GameObject _prefHint = null!;
    OracleGift _prefEnhancingGift = null!;
    Image _prefEnhancingEcho = null!;
    PageFlash _prefGiftFlash = null!;
    GameObject _prefGiftEpicFlash = null!;

    void Build(Rect page)
    {
        prefDisplayCurrencies = [SOUL_COINS, SOULS];
        PageBackdrop.Build(page, "MOONLIGHT");
        AddStrip(page.Place(Fill(), "Strip view"));
        AddCeremony(page.Place(Fill(), "Focused view"));
        // A child of the page and not of a view, so switching views leaves it as it is.
        _prefBackButton = BackButton.Build(page, OnBackBtnClicked).GameObject;
    }

    void AddStrip(Rect view)
    {
        Rect moon = view.Drawing("worlds/landmarks.svg#moon", Middle().Moved(0f, -120f));
        moon.Transform.LocalScale = new Vector2(1.4f);
        moon.GameObject.Add<Group>().Alpha = 0.35f;
        _prefStrip = OracleGiftStrip.Build(view, Fill(new Edges(0f, 130f)), OnGiftClicked);
        view.Title(G.lang.oracleGifts, 68f, TopLeft(192f, 36f, 700f, 84f));
        view.Text(G.lang.oracleGiftsDesc, 32f, Bottom(70f, 1300f, 50f)).In(Kit.Cream).Outlined();
        _prefFullView = view.GameObject;
    }

    void AddCeremony(Rect view)
    {
        Color night = Color.Parse("#0a1030").Faded(0.6f);
        // Shared by the light, the flash and the stage, which keeps them centred on each other.
        Spot center = Middle(1f, 1f).Moved(0f, 50f);
        view.Shade(night, night, Fill());
        Rect epic = view.Place(center, "Epic flash");
        PageLight.Build(epic, Middle(), PageLight.kWarm.Faded(0.6f), 900f);
        Burst.AddRays(epic, Middle());
        _prefGiftEpicFlash = epic.GameObject;
        _prefGiftFlash = PageFlash.Build(view, center, radius: 900f);
        _prefTitle = view.Title("", 64f, Top(126f, 1300f, 90f));
        _prefHint = TapHint.Build(view, bottom: 50f).GameObject;
        Button background = view.PressArea(OnEnchancedGiftClicked);
        // Leaves the keys to the gift card, which BeginCeremony focuses.
        background.TakesKeys = false;
        background.Sound = "";
        Rect stage = view.Place(center, "Stage");
        // Enlarges the stage because Prepare and the echo's animation set their own scales on its
        // children. A card of 312 by 500 takes up about 437 by 700.
        stage.Transform.LocalScale = new Vector2(_kBigCardScale);
        // Has the size and corners of the card's frame, so that the echo starts out exactly over
        // it.
        _prefEnhancingEcho = stage.Picture("card.svg#card", Middle(OracleGift.kSize.X, OracleGift.kSize.Y), OracleGift.kCornerScale);
        // Invisible until AnimateEcho runs.
        _prefEnhancingEcho.Tint = Color.Clear;
        _prefEnhancingGift = OracleGift.Build(stage, hasFoot: false);
        // The index is dropped, as the ceremony has only one gift.
        _prefEnhancingGift.onGiftClicked = _ => OnEnchancedGiftClicked();
        _prefFocusedView = view.GameObject;
        view.GameObject.SetActive(false);
    }
}
