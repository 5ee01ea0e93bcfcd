/*
 * Shows an amount of a currency on a card of the paw shop. Build adds an icon and a count, side by
 * side, to the picture area of the card that OracleShopBtn lays out, and ShowItem fills them and
 * the title.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>A card that sells a currency for oracle paws.</summary>
public sealed class OraclePawShopBtn : OracleShopBtn
{
    static readonly Measures _kMeasures = new(Margin: 14f, TitleHeight: 76f, TitleSize: 29f, MedalSize: 92f);

    Image _prefIcon = null!;
    Label _prefTxtCount = null!;

    protected override bool IsPawShop => true;

    public static OraclePawShopBtn Build(Rect parent)
    {
        return Build<OraclePawShopBtn>(parent, _kMeasures, static (card, picture) =>
        {
            Rect row = picture.Row(4f, Middle().Moved(0f, -4f));
            card._prefIcon = row.Place(Next(88f, 88f), "Icon").GameObject.Add<Image>();
            card._prefTxtCount = row.Bold("", 34f, Next()).In(Kit.Amber);
        });
    }

    protected override void ShowItem(LibCurrency.Counter counter)
    {
        // A counter that holds no currency changes nothing on the card.
        if (counter.GetCurrency() is { } currency)
        {
            _prefIcon.Picture = AddressManager.I.GetSprite(currency.iconPath);
            _prefTxtTitle.Text = currency.GetTitle(counter.count);
            // Thousands are split by a space, so 12500 reads "x12 500".
            _prefTxtCount.Text = $"x{counter.count.ToThousands(' ')}";
        }
    }
}
