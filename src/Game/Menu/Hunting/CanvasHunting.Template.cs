/*
 * Builds the hunt page once: the banners and the road preview share one object, the full trophy
 * road is another, and SetRoadOpen shows one of the two.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// Layout: a banner for each hunt on the left, the next steps of the trophy road on the right.
public sealed partial class CanvasHunting
{
    const float _kMargin = 72f;
    const float _kTop = 152f;
    /// <summary>
    /// A banner's height of 416 plus a gap of 24, so rows start at 152, 592 and so on.
    /// </summary>
    const float _kBannerPitch = 440f;

    Label _prefTitle = null!;
    GameObject _prefPageMain = null!;
    List<ButtonHunt> _prefHuntButtons = [];
    TrophyRoadPreview _prefRoadPreview = null!;
    PageTrophies _prefPageTrophies = null!;

    void FillPage(Rect page)
    {
        prefDisplayCurrencies = [LibCurrency.Type.HUNT_TROPHIES, LibCurrency.Type.SOUL_COINS];
        PageBackdrop.Build(page, "HUNT");
        Rect hunts = ShrinkToFit.BuildPage(page, "Hunts");
        _prefPageMain = hunts.GameObject;
        // All banners start in the same place; RefreshMainLayout gives each its row.
        _prefHuntButtons = LibHunting.Type.COUNT.ToList().ConvertAll(type => ButtonHunt.Build(hunts, TopLeft(_kMargin, _kTop, 1172f, 416f), type));
        _prefRoadPreview = TrophyRoadPreview.Build(hunts, TopRight(_kMargin, _kTop, 580f, 856f), ShowTrophyRoad);
        _prefPageTrophies = PageTrophies.Build(page, ClaimTrophy);
        // The active state doubles as IsRoadOpen, so the page starts on the hunts.
        _prefPageTrophies.GameObject.SetActive(false);
        _prefTitle = AddHeader(page, G.lang.hunting);
    }
}
