/*
 * Lays out both faces of a shop card and keeps the parts that the rest of the class fills later.
 * Build nests the turning body in a fixed place, adds the front, lets the caller draw its picture
 * there, and then adds the back. Both faces take their spots from the same Measures, so the title
 * and the foot stay in place through a flip. Texts that depend on the item stay empty until
 * Prepare sets them, and Prepare also picks the side to show.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// Layout of both sides: the title, a picture below it, and the price or the state at the foot.
public abstract partial class OracleShopBtn
{
    const float _kCornerScale = 0.6f;

    protected Label _prefTxtTitle = null!;

    Label _prefTxtBackTitle = null!;
    Label _prefTxtPrice = null!;
    Label _prefTxtRequiredLevel = null!;
    Image _prefPriceIcon = null!;
    Image _prefHover = null!;
    /// <summary>
    /// This group and the next cover the same area of the back, so OnFlippedBack turns on exactly
    /// one of them, depending on IsLocked.
    /// </summary>
    GameObject _prefGroupPurchased = null!;
    GameObject _prefGroupUnavailable = null!;

    /// <summary>Builds a card that fills its parent.</summary>
    /// <param name="addPicture">Fills the space between the title and the price.</param>
    protected static T Build<T>(Rect parent, Measures measures, Action<T, Rect> addPicture) where T : OracleShopBtn, new()
    {
        Rect place = parent.Place(Fill(new Edges(6f)), typeof(T).Name);
        place.GameObject.Add<Shade>().CatchesPointers = true;
        Rect flipped = place.Place(Fill(), "Body").Place(Fill(), "Flipped");
        return place.GameObject.Add<T>(card =>
        {
            card.SquashPower = 0.05f;
            card._prefFlipped = flipped.Transform;
            // AddFront runs before addPicture because it is its argument. The callback can
            // therefore use the title and the front, but the back does not exist yet.
            addPicture(card, card.AddFront(flipped, measures));
            card.AddBack(flipped, measures);
            card.Does(card.OnClicked);
        });
    }

    /// <summary>Returns the space for the picture.</summary>
    Rect AddFront(Rect card, Measures measures)
    {
        Rect front = card.Picture("card.svg#card", Fill(), _kCornerScale).Rect;
        _prefGroupBtnFront = front.GameObject;
        _prefHover = front.Picture("card.svg#card_on", Fill(), _kCornerScale);
        _prefTxtTitle = front.Bold("", measures.TitleSize, measures.Title);
        Rect price = front.Picture("button.svg#quiet", measures.Foot, 0.65f).Rect.InRow(8f, new Edges(0f, 6f, 0f, 14f), Align.Middle);
        _prefPriceIcon = price.Place(Next(46f, 46f), "Icon").GameObject.Add<Image>();
        _prefTxtPrice = price.Bold("", 34f, Next()).Outlined();
        return front.Place(measures.Picture, "Item");
    }

    void AddBack(Rect card, Measures measures)
    {
        Rect back = card.Picture("card.svg#card_off", Fill(), _kCornerScale).Rect;
        _prefGroupBtnBack = back.GameObject;
        _prefTxtBackTitle = back.Bold("", measures.TitleSize, measures.Title).In(Kit.Shadowed);

        Rect purchased = AddMark("Check");
        purchased.Bold(G.lang.purchased, 30f, measures.Foot).In(Kit.Mint);
        _prefGroupPurchased = purchased.GameObject;

        Rect locked = AddMark("Lock");
        Rect required = locked.Place(measures.Foot, "Required");
        required.Text(G.lang.required, 27f, Top(-8f));
        // The plate takes 44 of the foot's 72 units, which leaves 28 for the caption above it.
        _prefTxtRequiredLevel = required.Plate("level", Bottom(0f, 116f, 44f), 0.44f).Bold("", 27f, Middle()).In(Kit.Amber);
        _prefGroupUnavailable = locked.GameObject;

        // Puts the medal and its sign into one group over the whole back. The caller adds the foot
        // text to the same group, so a single SetActive switches all of it.
        Rect AddMark(string sign)
        {
            Rect mark = back.Place(Fill(), sign);
            Rect medal = mark.Place(measures.Picture).Icon("control.svg#medal_plain", measures.MedalSize, Middle().Moved(0f, -6f)).Rect;
            medal.Icon($"icons/signs.svg#{sign}", measures.MedalSize * 0.55f, Middle());
            return mark;
        }
    }

    /// <summary>The sizes in which the tall cards of the eye shop and the low ones of the paw shop differ.</summary>
    protected readonly record struct Measures(float Margin, float TitleHeight, float TitleSize, float MedalSize)
    {
        const float _kFootHeight = 72f;

        public Spot Title => AlongTop(TitleHeight, Margin, 16f, 16f);

        /// <summary>
        /// Runs from the lower edge of the title to the upper edge of the foot. With a Margin of 20
        /// and a TitleHeight of 50 it leaves 70 free above and 20 + 72 + 8 = 100 below.
        /// </summary>
        public Spot Picture => Fill(new Edges(0f, Margin + TitleHeight, 0f, Margin + _kFootHeight + 8f));

        public Spot Foot => AlongBottom(_kFootHeight, Margin + 8f, 26f, 26f);
    }
}
