/*
 * Fills an offer card with a world's icon, title and a select label. Build lays out the empty
 * parts on the body and action areas of the base card, and PrepareSimpleSelection then supplies
 * the world and plays the pop.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>A card that offers the next world.</summary>
public sealed class NextPortalChoiceButton : OfferCard
{
    Image _prefIcon = null!;
    Label _prefTitle = null!;
    Label _prefSelect = null!;

    public static NextPortalChoiceButton Build(Rect parent, Spot spot)
    {
        return Build<NextPortalChoiceButton>(parent, spot with { Size = new Vector2(372f, 440f) }, static card =>
        {
            card._prefIcon = card._prefBody.Place(Top(40f, 180f, 180f), "Icon").GameObject.Add<Image>();
            card._prefTitle = card._prefBody.Bold("", 38f, Top(228f, 330f, 84f));
            card._prefSelect = card._prefAction.Bold(G.lang.select, 38f, Next());
        });
    }

    /// <summary>Shows the world as the only choice, which is always highlighted.</summary>
    public void PrepareSimpleSelection(World.Type world)
    {
        _prefTitle.Text = World.GetTitle(world);
        _prefIcon.Picture = AddressManager.I.GetSprite(MenuArt.GetWorldIcon(world));
        // Marks the card as the single offer, for the highlighting in the base class.
        IsAlone = true;
        AnimatePop(from: 0.6f, time: 0.3f);
    }

    /// <summary>
    /// Only the select label follows the highlight; the title keeps its color.
    /// </summary>
    protected override void UpdateTextColors(bool isLit) => _prefSelect.Color = isLit ? Kit.Brown : Kit.Cream;
}
