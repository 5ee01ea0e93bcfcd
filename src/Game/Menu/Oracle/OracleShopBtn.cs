namespace Brimquaver.Menu;

/// <summary>A card in one of the oracle's shops. The front offers an item, the back says that it is purchased or locked.</summary>
public abstract partial class OracleShopBtn : RotatingButton
{
    const string _kPurchaseSound = "oracle_buy";

    int _index;

    protected abstract bool IsPawShop { get; }

    LibCurrency.Currency Currency => LibCurrency.I.Get(IsPawShop ? LibCurrency.Type.ORACLE_PAW : LibCurrency.Type.ORACLE_EYES)!;

    /// <summary>Null until the cloud has filled the shop.</summary>
    LibOracle.ShopItem? Item => IsPawShop ? LibOracle.I.GetPawShopItem(_index) : LibOracle.I.GetEyeShopItem(_index);

    int RequiredLevel => IsPawShop
        ? LibOracle.I.GetPawShopItemReputationLevelRequired(_index)
        : LibOracle.I.GetEyeShopItemReputationLevelRequired(_index);

    bool IsLocked => LibOracle.I.GetReputationLevel() < RequiredLevel;

    /// <summary>Shows the item of a slot and flips to the side that fits it.</summary>
    public void Prepare(int index)
    {
        _index = index;
        GameObject.SetActive(Item != null);
        if (Item is not { } item)
        {
            return;
        }
        ShowItem(item.counter);
        _prefTxtBackTitle.Text = _prefTxtTitle.Text;
        _prefTxtRequiredLevel.Text = OracleProgressBar.FormatLevel(RequiredLevel);
        _prefTxtPrice.Text = item.GetPrice().ToThousands(' ');
        _prefPriceIcon.Picture = AddressManager.I.GetSprite(Currency.iconPath);
        ShowPriceColor();
        if (IsLocked || item.isPurchased.v)
        {
            AnimateBack(disableButton: false);
        }
        else
        {
            AnimateFront();
        }
    }

    /// <summary>Follows a purchase from another card, which may have made this one too dear or unlocked it.</summary>
    public void Refresh()
    {
        ShowPriceColor();
        if (_prefGroupBtnBack.IsActiveSelf && !IsLocked && Item is { isPurchased.v: false })
        {
            AnimateFront();
        }
    }

    public void OnClicked()
    {
        if (Item is not { } item)
        {
            return;
        }
        if (item.isPurchased.v)
        {
            CanvasOracle.I!.ShowRefreshTutorial();
        }
        else if (IsLocked)
        {
            CanvasOracle.I!.ShowReputationTutorial();
        }
        else if (Currency.Value < item.GetPrice())
        {
            CanvasWarning.I.Show(G.lang.notEnoughResources, playNegativeSFX: true);
        }
        else
        {
            Purchase();
        }
    }

    /// <summary>Sets the title and the picture on the front.</summary>
    protected abstract void ShowItem(LibCurrency.Counter counter);

    protected override void OnFlippedBack()
    {
        base.OnFlippedBack();
        _prefGroupUnavailable.SetActive(IsLocked);
        _prefGroupPurchased.SetActive(!IsLocked);
    }

    protected override void ShowState()
    {
        base.ShowState();
        _prefHover.Enabled = IsHovered;
    }

    void ShowPriceColor() => _prefTxtPrice.Color = Currency.Value >= Item?.GetPrice() ? Color.White : K.redTextColor;

    void Purchase()
    {
        if (LibOracle.I.PurchaseShopItem(IsPawShop, _index) is not (LibCurrency.Counter bought, int stars))
        {
            return;
        }
        SFX.Play(_kPurchaseSound);
        // A cloud reply may rewrite the library's counter while the new star is shown.
        LibCurrency.Counter counter = new(bought);
        if (stars > 0)
        {
            CanvasTokenUpgrade.I.Animate(counter.GetData()!, stars, () => AnimatePurchase(counter), CanvasOracle.I);
        }
        else
        {
            AnimatePurchase(counter);
        }
    }

    void AnimatePurchase(LibCurrency.Counter counter)
    {
        CanvasRewardsParticles particles = CanvasRewardsParticles.I;
        Vector2 corner = CanvasOracle.I!.GetCanvas().Rect.Size / 2f;
        particles.Animate(counter, counter.count, particles.GetCanvas().FromScreen(Rect.ScreenBox.Center), corner);
        AnimateBack(disableButton: false);
        CanvasOracle.I.OnReputationGained();
    }
}
