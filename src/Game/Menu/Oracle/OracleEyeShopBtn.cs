/*
 * Shows a token on a card of the eye shop. Build adds a token frame to the picture area of the
 * card that OracleShopBtn lays out, and ShowItem fills that frame and the title from the given
 * counter.
 */
namespace Brimquaver.Menu;

/// <summary>A card that sells tokens for oracle eyes.</summary>
public sealed class OracleEyeShopBtn : OracleShopBtn
{
    static readonly Measures _kMeasures = new(Margin: 30f, TitleHeight: 130f, TitleSize: 34f, MedalSize: 190f);

    TokenFrame _prefTokenFrame = null!;

    protected override bool IsPawShop => false;

    public static OracleEyeShopBtn Build(Rect parent)
    {
        return Build<OracleEyeShopBtn>(parent, _kMeasures, static (card, picture) =>
        {
            card._prefTokenFrame = TokenFrame.Build(picture, Spot.Middle(_kMeasures.MedalSize, _kMeasures.MedalSize).Moved(0f, -20f));
            card._prefTokenFrame.SetStarsVisible(false);
        });
    }

    protected override void ShowItem(LibCurrency.Counter counter)
    {
        // A counter without token data leaves the card's picture and title as they were.
        if (counter.GetData() is { } token)
        {
            _prefTokenFrame.SetData(token);
            _prefTokenFrame.SetLabelText($"x{counter.count}");
            _prefTxtTitle.Text = G.lang.tokensOfF.Format(token.meta.GetTitle());
        }
    }
}
