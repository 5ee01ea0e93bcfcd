namespace Brimquaver.Menu;

/// <summary>The shop: a scrolling row with the free daily gift and the skins that are still for sale.</summary>
public sealed partial class CanvasShop : CanvasMenuPage
{
    /// <summary>Where rewards fly when the currency bar has no counter for them, relative to their start.</summary>
    static readonly Vector2 _kOffScreen = new(1000f);

    readonly List<ShopHunterSkinOOSButton> _skinOOSButtons = [];

    public static CanvasShop? I => GetOrBuild<CanvasShop>(static (shop, page) => shop.FillPage(page));

    /// <summary>The count on the shop's entry button.</summary>
    public static int CountNotifications() => ShopFreeGiftButton.IsAvailable().Bit(1);

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        _skinOOSButtons.ForEach(button => button.SetVisible(isVisible));
        if (!isVisible)
        {
            return;
        }
        _prefOracleProgressBar.UpdateData(hasChanges: false);
        _prefFreeGiftBtn.LoadData();
        UpdateLayout();
        // Never a skin: the Enter that closes a reward screen, pressed once more, would buy it.
        UserInterface.Current.Focus.Set(_prefFreeGiftBtn.GameObject.IsActiveSelf ? _prefFreeGiftBtn : GameObject.GetAllBelow<BackButton>()[0].Get<Button>()!);
    }

    /// <summary>Centres and focuses the card that sells a skin. Does nothing if there is none.</summary>
    public void ScrollToSkin(LibToken.Meta meta, int skin)
    {
        if (_skinOOSButtons.Find(button => button.IsDataMatch(meta, skin)) is { } card)
        {
            UserInterface.Current.Focus.Set(card);
            _prefScrollRect.Stop();
            _prefScrollRect.Offset += new Vector2(card.Rect.PositionOn(GetCanvas()).X, 0f);
        }
    }

    /// <summary>Grants and shows the rewards, then lets them fly from the button to the currency bar.</summary>
    public void AnimatePurchase(Rect buttonRect, List<LibCurrency.Counter> rewards, bool isSfxOn)
    {
        if (isSfxOn)
        {
            SFX.Play("bonus_positive");
        }
        CanvasReward.I.onExit = () => rewards.ForEach(reward => Fly(reward, buttonRect));
        CanvasReward.I.ConsumeAndShow(rewards, title: null, this);
    }

    public void RemoveSkinOOSButton(ShopHunterSkinOOSButton btn)
    {
        btn.SetVisible(false);
        btn.GameObject.SetActive(false);
        _skinOOSButtons.Remove(btn);
        UpdateLayout();
    }

    /// <summary>Centres the row when it is narrower than the window.</summary>
    public void UpdateLayout()
    {
        _layoutWidth = _prefScrollRect.Rect.Size.X;
        float width = _kGiftWidth + _skinOOSButtons.Count * (_kSkinWidth + _kGap);
        _prefScrollRect.Content.Get<LayoutGroup>()!.Padding = new Edges(MathF.Max((_layoutWidth - width) / 2f, _kMargin), 0f);
        _prefScrollRect.Content.Arrange();
    }

    protected override void OnFrame()
    {
        if (IsOpen && _layoutWidth != _prefScrollRect.Rect.Size.X)
        {
            UpdateLayout();
        }
    }

    static void Fly(LibCurrency.Counter reward, Rect from)
    {
        Canvas canvas = CanvasRewardsParticles.I.GetCanvas();
        Vector2 start = from.PositionOn(canvas);
        CurrencyButton? counter = CanvasCurrency.I.GetButton(reward.GetCurrency()?.type ?? LibCurrency.Type.UNKNOWN) ?? CanvasCurrency.I.GetCornerButton();
        CanvasRewardsParticles.I.Animate(reward, reward.count, start, counter?.Get<Rect>()!.PositionOn(canvas) ?? start + _kOffScreen);
    }
}
