using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>Something that can be had for a price or for a short break, and now and then for nothing.</summary>
public sealed class GroupAdChoice : Component
{
    const float Height = 92f;
    const float PayWidth = 320f;
    const float AdWidth = 420f;
    const float TextSize = 34f;
    const float IconSize = 46f;

    /// <summary>Around the price, which has to be read in red as well.</summary>
    static readonly Color Night = Color.Parse("#0a2029");

    Label _prefTxtTitle = null!;
    ButtonAd _prefBtnAd = null!;
    Label _prefBtnText = null!;
    Image _prefBtnPayIcon = null!;
    Button _prefBtnFree = null!;

    Action? _onPurchased;

    /// <summary>Null when the caller takes the price.</summary>
    LibCurrency.Currency? _currency;
    int _price;

    public Label Title => _prefTxtTitle;

    /// <summary>The two offers side by side, with room for a title above them.</summary>
    /// <param name="pay">The kind of the button with the price.</param>
    public static GroupAdChoice Build(Rect parent, Spot spot, ButtonKind pay = ButtonKind.Plain, float payWidth = PayWidth)
    {
        Rect column = parent.Column(14f, spot);
        column.Get<LayoutGroup>()!.Across = Align.Middle;
        Label title = column.Text("", 30f, Next());
        Rect row = column.Row(24f, Next());
        Button payment = row.Button(pay, Next(payWidth, Height));
        Image icon = payment.Content.Picture("icons/currencies.svg#CurrencySoulCoins", Next(IconSize, IconSize));
        Label price = payment.Content.Bold("", TextSize, Next());
        price.Look = price.Look with { Outline = new Outline(Night, 0.08f) };
        ButtonAd ad = ButtonAd.Build(row, AdWidth, Height);
        Button free = row.Button(ButtonKind.Plain, Next(AdWidth, Height), G.lang.freeOffer, "icons/signs.svg#Refresh", TextSize);
        return column.GameObject.Add<GroupAdChoice>(group =>
        {
            group._prefTxtTitle = title;
            group._prefBtnAd = ad;
            group._prefBtnText = price;
            group._prefBtnPayIcon = icon;
            group._prefBtnFree = free;
            group.SetTitleVisible(false);
            payment.Does(group.PurchaseClicked);
        });
    }

    /// <summary>Paid in a currency. The price is taken first, and then the caller gives what it was for.</summary>
    /// <param name="placement">The name of the offer, as in <see cref="AdsManager"/>.</param>
    public void Prepare(int price, Action onPurchased, Action onAdViewed, string placement, int adsLeft, LibCurrency.Type currency)
    {
        Follow(LibCurrency.I.Get(currency));
        Picture? icon = _currency == null ? null : AddressManager.I.GetSprite(_currency.iconPath);
        Show(price, icon, onPurchased, onAdViewed, placement, adsLeft);
    }

    /// <summary>Price and icon are only shown: the caller sees to the payment.</summary>
    public void Prepare(int price, Picture? payIcon, Action onPurchased, Action onAdViewed, string placement, int adsLeft)
    {
        Follow(null);
        Show(price, payIcon, onPurchased, onAdViewed, placement, adsLeft);
    }

    public void SetTitle(string title) => _prefTxtTitle.Text = title;

    public void SetTitleVisible(bool isVisible) => _prefTxtTitle.GameObject.SetActive(isVisible);

    /// <summary>For nothing instead of for a break.</summary>
    public void SetFreeButtonVisible(bool isVisible, Action? action)
    {
        _prefBtnFree.Does(action);
        _prefBtnFree.GameObject.SetActive(isVisible);
        _prefBtnAd.GameObject.SetActive(!isVisible);
    }

    public bool IsPurchaseAvailable() => _currency == null || _currency.Value >= _price;

    public void UpdatePurchaseBtn() => _prefBtnText.Color = IsPurchaseAvailable() ? Kit.Cream : K.redTextColor;

    public void PurchaseClicked()
    {
        if (!IsPurchaseAvailable())
        {
            CanvasWarning.I.Show(G.lang.notEnoughResources, playNegativeSFX: true);
            return;
        }
        if (_currency != null)
        {
            _currency.Value -= _price;
        }
        _onPurchased?.Invoke();
    }

    protected override void OnDestroyed() => Follow(null);

    void Show(int price, Picture? icon, Action onPurchased, Action onAdViewed, string placement, int adsLeft)
    {
        _price = price;
        _onPurchased = onPurchased;
        _prefBtnText.Text = price.ToString(CultureInfo.InvariantCulture);
        _prefBtnPayIcon.Picture = icon;
        SetFreeButtonVisible(isVisible: false, action: null);
        _prefBtnAd.Prepare(onAdViewed, placement, adsLeft);
        UpdatePurchaseBtn();
    }

    /// <summary>The price turns red when the player can't pay it any more.</summary>
    void Follow(LibCurrency.Currency? currency)
    {
        _currency?.onChanged -= UpdatePurchaseBtn;
        _currency = currency;
        _currency?.onChanged += UpdatePurchaseBtn;
    }
}
