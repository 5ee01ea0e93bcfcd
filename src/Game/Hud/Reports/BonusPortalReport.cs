/*
 * Shows a portal's reward on a card that Build creates inactive. Show sorts the counter into one
 * of three cases (token, currency or nothing), fills the card, and pops it up after a delay. The
 * token frame and the plain icon share one spot, so Show must turn on at most one of them.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>A small card that shows the reward found behind a portal, or that there was none.</summary>
public sealed class BonusPortalReport : Component
{
    const float _kIconSize = 130f;

    Image _prefBg = null!;
    Image _prefIcon = null!;
    TokenFrame _prefTokenFrame = null!;
    Label _prefTitle = null!;
    Label _prefCount = null!;

    public static BonusPortalReport Build(Rect parent, Spot spot)
    {
        Image card = parent.Picture("card.svg#card", spot with { Size = new Vector2(270f, 320f) }, 0.7f);
        card.GameObject.SetActive(false);
        return card.GameObject.Add<BonusPortalReport>(report =>
        {
            report._prefBg = card;
            report._prefIcon = card.Rect.Place(Top(30f, _kIconSize, _kIconSize), "Icon").GameObject.Add<Image>();
            report._prefTokenFrame = TokenFrame.BuildPlain(card.Rect, Top(30f, _kIconSize, _kIconSize));
            report._prefCount = card.Rect.Bold("", 40f, Top(166f, 230f, 50f)).In(Kit.Amber);
            report._prefTitle = card.Rect.Text("", 28f, Bottom(24f, 230f, 80f)).In(Kit.Cream);
        });
    }

    /// <param name="counter">The reward, or null if there was none.</param>
    /// <param name="delay">Seconds until the card pops up.</param>
    public void Show(LibCurrency.Counter? counter, float delay)
    {
        // The token is asked for first and the currency only if there is none, so at most one of
        // the two is set. Both are null when the counter is null.
        LibToken.Data? token = counter?.GetData();
        LibCurrency.Currency? currency = token == null ? counter?.GetCurrency() : null;
        _prefBg.Picture = UserInterface.Current.Kit.Find(counter == null ? "card.svg#card_off" : "card.svg#card");
        _prefIcon.Picture = currency == null ? null : AddressManager.I.GetSprite(currency.iconPath);
        _prefIcon.Enabled = currency != null;
        _prefTokenFrame.GameObject.SetActive(token != null);
        if (token != null)
        {
            _prefTokenFrame.SetData(token);
        }
        _prefCount.Text = counter == null ? "" : $"x{counter.count}";
        // A token wins over a currency, and the "not found" text is the last resort.
        _prefTitle.Text = token != null ? G.lang.tokensOfF.Format(token.meta.GetTitle()) : currency?.GetTitle() ?? G.lang.notFound;
        // Without a reward the icon and count are empty, so the title moves up from 24 to 120 to
        // fill the gap.
        _prefTitle.Rect.AnchoredPosition = new Vector2(0f, counter == null ? 120f : 24f);
        // The card is activated now but has no size, which keeps it unseen until Appear scales it
        // up.
        Transform.LocalScale = Vector2.Zero;
        GameObject.SetActive(true);
        this.Delay(delay, Appear, isFixed: false, TimeX.TimeLayer.NONE);

        void Appear()
        {
            Transform.Pop(from: 0f, time: 0.3f);
            // The sound is tied to a real reward, so an empty card pops up silently.
            if (counter != null)
            {
                SFX.Play("reward_appear");
            }
        }
    }
}
