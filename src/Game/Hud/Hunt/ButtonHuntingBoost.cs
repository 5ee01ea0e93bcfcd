/*
 * Builds and fills the card of one boost. Build lays out an empty card once, and Prepare must then
 * bind a boost to it, because Info and the info button read _info without a null check. Background
 * and selection are handled by SelectableCard, which asks CardPicture what to draw.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The selectable card of a boost offered before a hunt.</summary>
public sealed class ButtonHuntingBoost : SelectableCard
{
    Image _prefIcon = null!;
    Label _prefTitle = null!;
    Label _prefTextLvl = null!;
    PageLight _prefEpicLight = null!;
    LibAlchemy.BoostMeta? _info;

    public LibAlchemy.BoostMeta Info => _info!;

    /// <summary>
    /// _info can be null here: the base Build draws the card once before Prepare has run. Selection
    /// wins over epic, so a selected epic card looks like any other selected one.
    /// </summary>
    protected override string CardPicture => _info?.IsEpic() == true && !IsSelected ? "card.svg#card_epic" : base.CardPicture;

    public static ButtonHuntingBoost Build(Rect parent, Spot spot)
    {
        return Build<ButtonHuntingBoost>(parent, spot, static (card, body) =>
        {
            card._prefEpicLight = PageLight.Build(body, Top(110f), Color.Parse("#c060ff").Faded(0.7f), 140f);
            card._prefIcon = body.Place(Top(38f, 140f, 140f), "Icon").GameObject.Add<Image>();
            card._prefTitle = body.Bold("", 32f, Bottom(24f, 244f, 96f));
            card._prefTextLvl = body.Plate("level", Top(-11f, 124f, 46f), 0.46f).Bold("", 27f, Middle(108f, 46f));
            ButtonInfo.Build(body, TopLeft(-12f, -12f), () => (card.Info.GetTitle(), card.Info.GetDesc(level: 1))).TakesKeys = false;
        });
    }

    public void Prepare(LibAlchemy.BoostMeta info)
    {
        _info = info;
        _prefIcon.Picture = AddressManager.I.GetSprite(info.GetIconAddress());
        _prefTitle.Text = info.GetTitle();
        Hint = info.GetDesc(level: 1);
        _prefEpicLight.Enabled = info.IsEpic();
        int level = info.id.GetAlchemyLevel();
        _prefTextLvl.Text = $"{G.lang.levelShort} {level + 1}";
        // The label's parent is the plate, so level 0 hides both; a stored level 1 reads as 2.
        _prefTextLvl.Rect.Parent!.GameObject.SetActive(level > 0);
        ShowState();
    }
}
