/*
 * Offers one hunter on a card for a price in soul coins, and pops that card in and out. Build lays
 * out the empty parts, Animate stores the hunter and the price and hides the card, and Appear
 * fills and shows it after the delay. A press passes the card itself to the callback, which can
 * read Data from it. The card takes no coins: a price out of reach only turns red.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>A hunter who would take over, and what that costs.</summary>
public sealed class AscensionBtn : Component
{
    public static readonly Vector2 kSize = new(380f, 654f);

    const float HunterScale = 156f;
    const float StarSize = 30f;
    const float PopTime = 0.3f;
    const string Stars = "icons/signs.svg#Star";

    /// <summary>Around the price, which has to be read in red as well.</summary>
    static readonly Color Night = Color.Parse("#0a2029");

    HunterFigure _prefHunter = null!;
    Label _prefTitle = null!;
    Rect _prefStars = null!;
    Button _prefButton = null!;
    Image _prefPriceIcon = null!;
    Label _prefPrice = null!;

    /// <summary>
    /// Kept from Animate until Appear reads it after the delay.
    /// </summary>
    int _price;

    /// <summary>
    /// Null until Animate is called, and then set at once, before the card becomes visible.
    /// </summary>
    public LibHero.Data Data { get; private set; } = null!;

    public Button Button => _prefButton;

    public static AscensionBtn Build(Rect parent, Spot spot, Action<AscensionBtn> onSelected)
    {
        // The size in the given spot is replaced, so callers choose only the position.
        Rect place = parent.Place(spot with { Size = kSize }, "Hunter");
        Rect card = place.Picture("card.svg#card", Fill(), 1f).Rect;
        card.GameObject.Add<Mask>();
        return place.GameObject.Add<AscensionBtn>(made =>
        {
            made._prefHunter = HunterFigure.Build(card, Top(400f), HunterScale);
            made._prefTitle = card.Bold("", 48f, Top(428f, 340f, 64f));
            made._prefStars = card.Row(0f, Top(490f, 0f, StarSize));
            made._prefButton = card.Button(ButtonKind.Plain, Bottom(30f, 300f, 92f), does: () => onSelected(made));
            made._prefPriceIcon = made._prefButton.Content.Icon("icons/currencies.svg#CurrencySoulCoins", 56f, Next());
            made._prefPrice = made._prefButton.Content.Bold("", 40f, Next());
            made._prefPrice.MaxWidth = 240f;
            made._prefPrice.Look = made._prefPrice.Look with { Outline = new Outline(Night, 0.08f) };
        });
    }

    public void Animate(LibHero.Data hunter, float delay, int price)
    {
        Data = hunter;
        _price = price;
        GameObject.SetActive(false);
        this.Delay(delay, Appear, isFixed: false, TimeX.TimeLayer.NONE);
    }

    public void AnimateClose()
    {
        AnimXScale closing = new(PopTime, Transform, 1f, 0f, UMath.Easing.OUT_LIGHT_QUAD, isFixedUpdate: false);
        // The card is switched off only at the end, since the shrinking would not be seen
        // otherwise.
        closing.onCompleted = () => GameObject.SetActive(false);
        closing.Play();
    }

    void Appear()
    {
        GameObject.SetActive(true);
        _prefHunter.Show(Data);
        _prefTitle.Text = Data.meta.GetTitle();
        for (int star = 0; star < Data.meta.TotalStars; star++)
        {
            // With 3 of 5 stars, indexes 0 to 2 are lit and 3 and 4 are dark.
            _prefStars.Icon(Stars + (star < Data.stars ? "On" : "Off"), StarSize, Next());
        }
        _prefPriceIcon.GameObject.SetActive(_price > 0);
        // A price of zero shows the word for selecting instead of a number, and the coin icon is
        // hidden with it.
        _prefPrice.Text = _price > 0 ? _price.F().Format(UFloat.FormatValue.THOUSANDS) : G.lang.select;
        _prefPrice.Color = LibCurrency.I.SoulCoins < _price ? K.redTextColor : Kit.Cream;
        AnimXScale pop = new(PopTime, Transform, 0f, 1f, UMath.Easing.OUT_LIGHT_QUAD, isFixedUpdate: false);
        pop.Play();
        // Applies the first frame at once, so that the card, which is already active, is not drawn
        // at full size before the animation's first update.
        pop.ForceAnimateFrame(0f, callUpdates: false);
    }
}
