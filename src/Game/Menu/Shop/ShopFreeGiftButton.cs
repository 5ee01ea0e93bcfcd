/*
 * Shows and claims the daily gift, whose state lives in LibShop and is read afresh on each use.
 * LoadData turns that state into one of three looks: hidden without token data, claimable, or
 * dimmed with a countdown. It runs when the shop opens, after a successful claim and on the
 * library's two events. A click claims through the library first, and only then hands the reward
 * to CanvasShop for the animation.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The shop's free gift of the day: tokens that a click claims.</summary>
public sealed class ShopFreeGiftButton : Button
{
    Rect _prefHighlight = null!;
    Group _prefReward = null!;
    TokenFrame _prefTokenFrame = null!;
    Label _prefContents = null!;
    GameObject _prefGroupLimitedDeal = null!;
    GameObject _prefOverlayPurchased = null!;

    static LibShop.FreeDailyGift Gift => LibShop.I.freeDailyGift;

    /// <summary>
    /// Besides holding a token, the gift needs time left in the day, so at zero seconds it can't be
    /// claimed even if nobody took it.
    /// </summary>
    public static bool IsValid() => Gift.counter.IsToken() && LibGeneral.I.GetSecondsBeforeNextDay() > 0;

    public static bool IsPurchased() => Gift.isClaimed.v;

    public static bool IsAvailable() => IsValid() && !IsPurchased();

    public static ShopFreeGiftButton Build(Rect parent, Spot spot)
    {
        Rect place = parent.Place(spot, "FreeGift");
        place.GameObject.Add<Shade>().CatchesPointers = true;
        return place.GameObject.Add<ShopFreeGiftButton>(button =>
        {
            button.SquashPower = 0.04f;
            button.FillBody(place.Panel(Fill()));
        });
    }

    /// <summary>Shows the library's current gift. Until the cloud has sent one, the card is hidden.</summary>
    public void LoadData()
    {
        LibToken.Data? token = Gift.counter.GetData();
        GameObject.SetActive(token != null);
        if (token == null)
        {
            return;
        }
        _prefContents.Text = $"{token.meta.GetTitle()} x{Gift.counter.count}";
        _prefTokenFrame.SetData(token);
        // The overlay follows availability and not just the claim, so an unclaimed gift whose day
        // has run out is dimmed too.
        SetPurchasedOverlayVisible(!IsAvailable());
    }

    /// <summary>
    /// Swaps the two groups that FillBody lays over the same panel. The claim button's face sits in
    /// the deal group and disappears with it, but the card itself still takes clicks, which OnClick
    /// then answers with a warning.
    /// </summary>
    public void SetPurchasedOverlayVisible(bool isVisible)
    {
        _prefHighlight.GameObject.SetActive(!isVisible);
        _prefGroupLimitedDeal.SetActive(!isVisible);
        _prefOverlayPurchased.SetActive(isVisible);
        _prefReward.Alpha = isVisible ? 0.5f : 1f;
    }

    protected override void OnClick()
    {
        // The order matters: the claim is attempted only if the gift is available, and a null
        // result ends in the same warning with nothing granted.
        if (!IsAvailable() || LibShop.I.ClaimDailyGift() is not { } reward)
        {
            CanvasWarning.I.Show(G.lang.pleaseWait, playNegativeSFX: true);
            return;
        }
        // A copy, because a cloud reply may put tomorrow's gift into the library's counter before the icons fly.
        CanvasShop.I!.AnimatePurchase(Rect, [new LibCurrency.Counter(reward)], isSfxOn: true);
        LoadData();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Both handlers are removed again in OnDestroyed. Without that, the library's events would
        // go on calling LoadData on a destroyed button.
        LibShop.I.onDailyUpdate += LoadData;
        LibShop.I.onLoaded += LoadData;
    }

    protected override void OnDestroyed()
    {
        LibShop.I.onDailyUpdate -= LoadData;
        LibShop.I.onLoaded -= LoadData;
        base.OnDestroyed();
    }

    /// <summary>
    /// Hands over a function instead of a number, so the remaining seconds can be read anew.
    /// </summary>
    static void AddCountdown(Label label, string format) => CountdownLabel.Add(label, static () => LibGeneral.I.GetSecondsBeforeNextDay(), format, includeSeconds: true);

    void FillBody(Rect panel)
    {
        _prefHighlight = panel.Place(Top(184f, 1f, 1f), "Highlight");
        PageLight.Build(_prefHighlight, Middle(), PageLight.kGolden.Faded(0.6f), 250f);
        Rect rays = Burst.AddRays(_prefHighlight, Middle());
        rays.Transform.LocalScale = new Vector2(0.62f);
        rays.Get<Image>()!.Tint = Color.White.Faded(0.5f);
        Rect reward = panel.Place(Top(72f, 224f, 224f), "Reward");
        _prefReward = reward.GameObject.Add<Group>();
        FloatingMotion.Add(reward, height: 6f, period: 2.6f);
        _prefTokenFrame = TokenFrame.BuildPlain(reward, Middle(224f, 224f));
        panel.Bold(G.lang.dailyGift, 44f, Top(324f, 370f, 60f));
        _prefContents = panel.Text("", 30f, Top(382f, 380f, 44f)).In(Kit.Cream);

        Rect deal = panel.Place(Fill(), "Deal");
        _prefGroupLimitedDeal = deal.GameObject;
        Look = UserInterface.Current.Kit.Button(ButtonKind.Main);
        Face = deal.Picture("button.svg#main", Bottom(72f, 346f, 106f), 0.96f);
        Caption = Face.Rect.Bold(G.lang.claim, 44f, Fill(new Edges(30f, 9f, 30f, 22f)));
        Rect timer = deal.Row(8f, Bottom(28f));
        timer.Icon("icons/signs.svg#Clock", 34f, Next());
        AddCountdown(timer.Text("", 27f, Next()), "{0}");

        Rect claimed = panel.Place(Fill(), "Claimed");
        _prefOverlayPurchased = claimed.GameObject;
        claimed.Icon("icons/signs.svg#Check", 110f, Top(204f).Moved(90f, 0f));
        AddCountdown(claimed.Plate("counter", Bottom(44f, 360f, 112f), 1f).Text("", 28f, Middle(310f, 96f)), G.lang.availableInF);
    }
}
