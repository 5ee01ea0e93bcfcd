/*
 * Builds the alchemy page once and keeps the controls that the rest of the class updates later.
 * AddContent is the callback that the page's accessor passes to GetOrBuild; it places the wheel
 * and then calls AddTabs, AddUpgrade and AddDiamondOffer for the right side. Prices, badges, tab
 * looks and the visibility of the upgrade button are left open here. They get their values from
 * Refresh, which SetVisible calls whenever the page is shown.
 */
using static Brimquaver.State.LibCurrency.Type;
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// The layout of the alchemy page: the wheel on the left; the tabs, the upgrade button and the diamond offer on the right.
public sealed partial class CanvasAlchemy
{
    const float _kSideWidth = 744f;
    const float _kMargin = 72f;
    const string _kDiamondIcon = "icons/currencies.svg#AlchemyDiamonds";

    AlchemyWheel _prefWheel = null!;

    /// <summary>Indexed by group.</summary>
    List<HeaderBtn> _prefBtnHeaders = [];

    PurchaseButton _prefUpgradeBtn = null!;
    Label _prefTxtUpgradePriceShards = null!;
    Label _prefTxtUpgradePriceDiamond = null!;
    Label _prefTxtMaxLevel = null!;
    Button _prefBtnDiamond = null!;

    static void AddContent(CanvasAlchemy canvas, Rect page)
    {
        canvas._prefDisableWhenHidden = true;
        canvas.prefDisplayCurrencies = [ALCHEMY_DIAMONDS, DIAMOND_SHARDS, SOUL_COINS];
        PageBackdrop.Build(page);
        // Keeps 744 + 72 = 816 clear at the right edge for the side column, so the wheel is
        // centred in what remains.
        Rect left = page.Place(Fill(new Edges(0f, 0f, _kSideWidth + _kMargin, 0f)), "Left");
        canvas._prefWheel = AlchemyWheel.Build(left, Middle().Moved(0f, 50f));
        canvas.AddHeader(page, G.lang.alchemy);
        // Of the height of 856, the tabs start at 0, the upgrade block covers 410 to 558, and the
        // offer of 264 sits at the bottom from 592. A taller block must fit these gaps.
        Rect side = page.Place(Right(_kMargin, _kSideWidth, 856f).Moved(0f, 40f), "Side");
        canvas.AddTabs(side.Column(12f, Top(0f, _kSideWidth)));
        canvas.AddUpgrade(side.Place(Top(410f, _kSideWidth, 148f), "Upgrade"));
        canvas.AddDiamondOffer(side.Panel(Bottom(0f, _kSideWidth, 264f), "epic"));
    }

    void AddTabs(Rect column)
    {
        // The tabs are looked up with (int)group, so the emblems must stand in the numeric order
        // of BoostGroupType. A new group needs an entry here and in _kGroups.
        LibAlchemy.BoostID[] emblems = [LibAlchemy.PermaBoostID.BASE_HP, LibAlchemy.RegularBoostID.ARMOR, LibAlchemy.EpicBoostID.RADIANCE];
        _prefBtnHeaders = [.. emblems.Select(emblem => HeaderBtn.Build(column, emblem, () => SetPageActive(emblem.Group)))];
    }

    void AddUpgrade(Rect place)
    {
        // Takes the same place as the upgrade button below; UpdateUpgradeButton shows one and
        // hides the other.
        _prefTxtMaxLevel = place.Bold(G.lang.maxLevelReached, 44f, Left(0f, 640f, 148f)).In(Kit.Amber).Outlined();
        _prefTxtMaxLevel.Align = Align.Middle;
        _prefUpgradeBtn = PurchaseButton.Build(place, Left(0f, 640f, 148f), G.lang.upgrade, 52f, OnUpgradeClicked);
        // The limit on the caption leaves at most 370 of the button's 640 for two icons of 70 and
        // two prices.
        _prefUpgradeBtn.Button.Caption!.MaxWidth = 270f;
        Rect content = _prefUpgradeBtn.Button.Content;
        // Next() lines the parts up in the order of these calls, so each icon must come right
        // before its own price.
        content.Icon("icons/currencies.svg#DiamondShards", 70f, Next());
        _prefTxtUpgradePriceShards = content.Bold("", 48f, Next());
        content.Icon(_kDiamondIcon, 70f, Next());
        _prefTxtUpgradePriceDiamond = content.Bold("", 48f, Next());
        place.Button(ButtonKind.Quiet, Right(0f, 88f, 88f), icon: "icons/signs.svg#Info", size: 36f, does: OnInfoPressed);
    }

    void AddDiamondOffer(Rect panel)
    {
        PageLight.Build(panel, TopLeft(150f, 128f), Color.Parse("#d9b0ff").Faded(0.4f), 150f);
        panel.Icon(_kDiamondIcon, 164f, TopLeft(68f, 42f));
        panel.Plate("level", TopLeft(177f, 160f, 78f, 56f), 0.56f).Bold($"x{LibAlchemy.kDiamondPurchaseCount}", 36f, Middle()).In(Color.Parse("#ffe3a6"));
        panel.Bold(G.lang.diamonds, 46f, TopLeft(290f, 40f, 410f, 62f));
        panel.Text(G.lang.alchemyTransformation, 28f, TopLeft(290f, 100f, 410f, 40f)).In(Color.Parse("#d9c2ff"));
        _prefBtnDiamond = panel.Button(
            ButtonKind.Epic, TopLeft(286f, 148f, 300f, 88f), $"{LibAlchemy.kDiamondsPurchasePrice}", "icons/currencies.svg#CurrencySoulCoins", 40f, OnDiamondPurchaseClicked);
    }
}
