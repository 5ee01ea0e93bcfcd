using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>A pair of buttons that offer something for a price or for a short break. A free button can replace the break.</summary>
public sealed class GroupAdChoice : Component
{
    const float _kHeight = 92f;
    const float _kPayWidth = 320f;
    const float _kAdWidth = 420f;
    const float _kTextSize = 34f;
    const float _kIconSize = 46f;

    /// <summary>Seconds after a purchase in which the price ignores clicks, so that a double click pays once.</summary>
    const double _kRepeatGuard = 0.35;

    /// <summary>The price's outline color, which keeps it readable in red.</summary>
    static readonly Color _kNight = Color.Parse("#0a2029");

    Label _prefTxtTitle = null!;
    ButtonAd _prefBtnAd = null!;
    Label _prefBtnText = null!;
    Image _prefBtnPayIcon = null!;
    Button _prefBtnFree = null!;

    Action? _onPurchased;

    /// <summary>The currency to charge, or null if the caller handles the payment.</summary>
    LibCurrency.Currency? _currency;
    int _price;
    long? _purchaseTimestamp;

    public Label Title => _prefTxtTitle;

    /// <summary>Builds the two buttons side by side, with an optional title above.</summary>
    /// <param name="pay">The style of the pay button.</param>
    public static GroupAdChoice Build(Rect parent, Spot spot, ButtonKind pay = ButtonKind.Plain, float payWidth = _kPayWidth)
    {
        Rect column = parent.Column(14f, spot);
        column.Get<LayoutGroup>()!.Across = Align.Middle;
        Label title = column.Text("", 30f, Next());
        Rect row = column.Row(24f, Next());
        Button payment = row.Button(pay, Next(payWidth, _kHeight));
        Image icon = payment.Content.Picture("icons/currencies.svg#CurrencySoulCoins", Next(_kIconSize, _kIconSize));
        Label price = payment.Content.Bold("", _kTextSize, Next());
        price.Look = price.Look with { Outline = new Outline(_kNight, 0.08f) };
        ButtonAd ad = ButtonAd.Build(row, _kAdWidth, _kHeight);
        Button free = row.Button(ButtonKind.Plain, Next(_kAdWidth, _kHeight), G.lang.freeOffer, "icons/signs.svg#Refresh", _kTextSize);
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

    /// <summary>Sets up an offer paid in a currency. The price is deducted before <paramref name="onPurchased"/> is called.</summary>
    /// <param name="placement">The offer's name, one of the constants in <see cref="AdsManager"/>.</param>
    public void Prepare(int price, Action onPurchased, Action onAdViewed, string placement, int adsLeft, LibCurrency.Type currency)
    {
        Follow(LibCurrency.I.Get(currency));
        Picture? icon = _currency == null ? null : AddressManager.I.GetSprite(_currency.iconPath);
        Show(price, icon, onPurchased, onAdViewed, placement, adsLeft);
    }

    /// <summary>Sets up an offer whose price is only displayed. The caller handles the payment.</summary>
    public void Prepare(int price, Picture? payIcon, Action onPurchased, Action onAdViewed, string placement, int adsLeft)
    {
        Follow(null);
        Show(price, payIcon, onPurchased, onAdViewed, placement, adsLeft);
    }

    public void SetTitle(string title) => _prefTxtTitle.Text = title;

    public void SetTitleVisible(bool isVisible) => _prefTxtTitle.GameObject.SetActive(isVisible);

    /// <summary>Shows or hides a free button in place of the break button.</summary>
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
        if (_purchaseTimestamp is { } last && Loop.Clock.GetElapsedTime(last).TotalSeconds < _kRepeatGuard)
        {
            return;
        }
        if (!IsPurchaseAvailable())
        {
            CanvasWarning.I.Show(G.lang.notEnoughResources, playNegativeSFX: true);
            return;
        }
        if (_currency != null)
        {
            _purchaseTimestamp = Loop.Clock.GetTimestamp();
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

    /// <summary>Subscribes to a currency's changes, so that the price turns red when it becomes unaffordable.</summary>
    void Follow(LibCurrency.Currency? currency)
    {
        _currency?.onChanged -= UpdatePurchaseBtn;
        _currency = currency;
        _currency?.onChanged += UpdatePurchaseBtn;
    }
}
