/*
 * Shows a star's token count as text over a bar, with the token's icon at the left end. Build
 * creates the parts, and each SetData call refreshes them from the record.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The tokens collected towards the next star. Hidden at the last star.</summary>
public sealed class TokenProgressBar : Component
{
    const float _kTokenSize = 54f;

    ProgressBar _prefBar = null!;
    Label _prefProgress = null!;
    TokenFrame _prefToken = null!;

    public static TokenProgressBar Build(Rect parent, Spot spot)
    {
        Rect place = parent.Place(spot, "Tokens");
        return place.GameObject.Add<TokenProgressBar>(progress =>
        {
            // The bar starts 0.7 of an icon's width from the left, so the 54-wide icon covers its
            // first 16.2 units.
            progress._prefBar = place.Bar("gold", 0f, Right(0f, spot.Size.X - _kTokenSize * 0.7f, spot.Size.Y));
            // The count is unreadable on the full brightness of the fill.
            progress._prefBar.Fill.Tint = Color.Parse("#b98f5a");
            progress._prefProgress = progress._prefBar.Get<Rect>()!.Bold("", 27f, Middle()).Outlined();
            progress._prefToken = TokenFrame.BuildPlain(place, Left(0f, _kTokenSize, _kTokenSize));
        });
    }

    public void SetData(LibToken.Data data)
    {
        int required = data.StarTokensRequired();
        // Nothing required means no bar, and the check below also keeps zero out of the division.
        GameObject.SetActive(required > 0);
        if (required > 0)
        {
            _prefProgress.Text = $"{data.GetTokens()} / {required}";
            _prefBar.Jump((float)data.GetTokens() / required);
            _prefToken.SetData(data);
        }
    }
}
