/*
 * Builds the shop page in FillPage: a scrolling row whose first column holds the gift and the
 * reputation bar, followed by the cards that AddSkin lets through. Each card also goes into
 * _skinOOSButtons, from which the rest of the class switches previews, finds a skin and computes
 * the row width. That computation uses the width and gap constants below, so they must match what
 * is placed.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// Layout: the gift above the reputation bar, then a tall card for each skin.
public sealed partial class CanvasShop
{
    const float _kMargin = 72f;
    const float _kGap = 24f;
    const float _kGiftWidth = 426f;
    const float _kSkinWidth = 651f;
    const float _kRowHeight = 856f;

    ScrollView _prefScrollRect = null!;
    ShopFreeGiftButton _prefFreeGiftBtn = null!;
    OracleProgressBar _prefOracleProgressBar = null!;

    /// <summary>The window width for which the row was centred.</summary>
    float _layoutWidth;

    void FillPage(Rect page)
    {
        prefDisplayCurrencies = [LibCurrency.Type.SOUL_COINS];
        PageBackdrop.Build(page, "SHOP");
        Rect area = WideArea.Build(page, Fill(new Edges(0f, 124f, 0f, 0f)));
        _prefScrollRect = area.Scroll(Fill(), static view => view.Row(_kGap, Left(0f, 0f, _kRowHeight).Moved(0f, -22f)));
        Rect row = _prefScrollRect.Content;
        Rect column = row.Place(Next(_kGiftWidth, _kRowHeight), "Gift");
        _prefFreeGiftBtn = ShopFreeGiftButton.Build(column, AlongTop(620f));
        _prefOracleProgressBar = OracleProgressBar.Build(column, AlongBottom(216f));
        AddSkin(row, "daded", [(int)HeroDaded.SkinType.SANTA], "card_ice", ShopSkinEffect.BuildDadedSanta);
        AddSkin(row, "phoenix", [(int)HeroPhoenix.SkinType.FROZEN_SPARK, (int)HeroPhoenix.SkinType.FROZEN_FLAME], "card_epic", ShopSkinEffect.BuildPhoenixFrozen);
        AddHeader(page, G.lang.shop);
    }

    /// <summary>
    /// Adds a card only while the first skin is locked. The other ids are not checked, so skins[0]
    /// stands for the whole purchase and the array must not be empty.
    /// </summary>
    void AddSkin(Rect row, string hero, int[] skins, string card, Func<Rect, ShopSkinEffect> buildPreview)
    {
        LibToken.Descriptor descriptor = new(LibToken.LibType.HERO, hero);
        if (!LibCollection.I.IsSkinUnlocked(descriptor.GetData()!.meta, skins[0]))
        {
            _skinOOSButtons.Add(ShopHunterSkinOOSButton.Build(row, Next(_kSkinWidth, _kRowHeight), descriptor, skins, card, buildPreview));
        }
    }
}
