/*
 * Shows a hero with a figure, title, stars and price, and reports clicks to the caller. Animate
 * stores the hero and price and hides the card, and after the delay Appear fills it and pops it
 * up. The base class provides the body and action areas, while UpdateTextColors keeps the price
 * readable in each highlight state.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The card of a hero who can replace the dead one, with the revival price.</summary>
public sealed class AscensionBtn : OfferCard
{
    public static readonly Vector2 kSize = new(380f, 654f);

    const float _kHunterScale = 150f;
    const float _kPopTime = 0.3f;

    /// <summary>Color of an unaffordable price on a highlighted card, where the usual red is unreadable.</summary>
    static readonly Color _kUnaffordableOnAmber = Color.Parse("#b3101c");

    HeroFigure _prefHunter = null!;
    Label _prefTitle = null!;
    StarRow _prefStars = null!;
    Image _prefPriceIcon = null!;
    Label _prefPrice = null!;

    /// <summary>
    /// Kept from Animate because Appear and UpdateTextColors need it later.
    /// </summary>
    int _price;

    /// <summary>
    /// Null until the first Animate, so the click handler must not read it before then.
    /// </summary>
    public LibHero.Data Data { get; private set; } = null!;

    public static AscensionBtn Build(Rect parent, Spot spot, Action<AscensionBtn> onSelected)
    {
        return Build<AscensionBtn>(parent, spot with { Size = kSize }, card =>
        {
            Rect window = card._prefBody.Place(Fill(new Edges(14f)), "Window");
            // Clips the light and the hero figure to the window inside the card.
            window.GameObject.Add<Mask>();
            PageLight.Build(window, Top(220f), Color.Parse("#7dffd6").Faded(0.3f), 230f);
            card._prefHunter = HeroFigure.Build(window, Top(396f), _kHunterScale);
            card._prefTitle = card._prefBody.Bold("", 48f, Top(424f, 340f, 64f));
            card._prefStars = StarRow.Build(card._prefBody, Top(490f, 0f, 30f));
            card._prefPriceIcon = card._prefAction.Icon("icons/currencies.svg#CurrencySoulCoins", 56f, Next());
            card._prefPrice = card._prefAction.Bold("", 40f, Next());
            card._prefPrice.MaxWidth = 240f;
            // Passes the card itself, so the receiver can read Data and animate the chosen card.
            card.Does(() => onSelected(card));
        });
    }

    public void Animate(LibHero.Data hunter, float delay, int price)
    {
        Data = hunter;
        _price = price;
        // A card still visible from an earlier use disappears at once, and the new hero is not
        // shown before Appear.
        GameObject.SetActive(false);
        this.Delay(delay, Appear, isFixed: false, TimeX.TimeLayer.NONE);
    }

    /// <summary>Shakes the price to show that the player cannot afford it.</summary>
    public void AnimateRefusal() => _prefAction.Transform.MakeShake().Play();

    /// <summary>
    /// Only shrinks the card; Data stays readable for the caller.
    /// </summary>
    public void AnimateClose() => Transform.Shrink(_kPopTime);

    protected override void UpdateTextColors(bool isLit)
    {
        // Reads the balance at the time of the call. With 3 coins a price of 5 is unaffordable,
        // while a price of 3 is not.
        bool isUnaffordable = LibCurrency.I.SoulCoins < _price;
        // On a lit card the price is dark red or brown; on an unlit one it is the usual red or
        // cream.
        _prefPrice.Color = isLit ? isUnaffordable ? _kUnaffordableOnAmber : Kit.Brown : isUnaffordable ? K.redTextColor : Kit.Cream;
        // The dark outline is for the unlit card and is dropped on the lit one.
        _prefPrice.Look = _prefPrice.Look with { Outline = isLit ? default : new Outline(Color.Parse("#0a2029"), 0.08f) };
    }

    void Appear()
    {
        GameObject.SetActive(true);
        _prefHunter.Show(Data);
        _prefTitle.Text = Data.meta.GetTitle();
        _prefStars.Show(Data);
        // A free revival hides the coin and shows the select text instead of "x0".
        _prefPriceIcon.GameObject.SetActive(_price > 0);
        _prefPrice.Text = _price > 0 ? $"x{_price.ToThousands(' ')}" : G.lang.select;
        AnimatePop(from: 0f, _kPopTime);
    }
}
