using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>The bar in the top right corner that shows the player's currencies.</summary>
public sealed class CanvasCurrency : CanvasSingleton
{
    const int _kOrder = 10;
    const float _kMargin = 72f;

    /// <summary>Leaves room for the main page's settings button.</summary>
    const float _kShiftedMargin = 204f;

    readonly List<CurrencyButton> _currencyButtons = [];

    Rect _prefGroup = null!;

    public static CanvasCurrency I => GetInstance<CanvasCurrency>() ?? Template.Find(AddressLib.Global.canvasCurrency)!.Make().Get<CanvasCurrency>()!;

    /// <summary>Sets the currencies to show. The first is rightmost, or topmost in a vertical bar.</summary>
    public void ShowCurrencies(bool isHorizontal, bool isShifted, params IReadOnlyList<LibCurrency.Type> currencies)
    {
        LayoutGroup layout = _prefGroup.Get<LayoutGroup>()!;
        layout.IsVertical = !isHorizontal;
        layout.Across = isHorizontal ? Align.Middle : Align.End;
        ShiftCurrencies(isShifted);
        while (_currencyButtons.Count < currencies.Count)
        {
            AddButton();
        }
        for (int i = 0; i < _currencyButtons.Count; i++)
        {
            bool isUsed = i < currencies.Count;
            _currencyButtons[i].GameObject.SetActive(isUsed);
            if (isUsed)
            {
                _currencyButtons[i].SetCurrency(currencies[isHorizontal ? currencies.Count - 1 - i : i], isIndependant: false);
            }
        }
    }

    /// <summary>Moves the bar to the left of the main page's settings button, or back into the corner.</summary>
    public void ShiftCurrencies(bool isShifted)
    {
        _prefGroup.AnchoredPosition = _prefGroup.AnchoredPosition with { X = isShifted ? -_kShiftedMargin : -_kMargin };
    }

    public void Clear() => ShowCurrencies(isHorizontal: true, isShifted: false);

    /// <summary>Returns the button that shows the currency, or null.</summary>
    public CurrencyButton? GetButton(LibCurrency.Type currency) => GetShownButtons().Find(button => button.GetCurrencyType() == currency);

    /// <summary>Returns the button that shows the token, or null.</summary>
    public CurrencyButton? GetButton(LibToken.Data token) => GetShownButtons().Find(button => button.GetData()?.meta == token.meta);

    /// <summary>Returns the last button that is shown, or null when the bar is empty.</summary>
    public CurrencyButton? GetCornerButton() => GetShownButtons().LastOrDefault();

    /// <summary>Adds a button that counts the tokens towards the next star. It stays until the bar is filled again.</summary>
    public void ShowToken(LibToken.Data token)
    {
        CurrencyButton button = _currencyButtons.Find(static button => !button.GameObject.IsActiveSelf) ?? AddButton();
        button.GameObject.SetActive(true);
        button.SetToken(token, isIndependant: false);
    }

    public void HideTokens() => _currencyButtons.FindAll(static button => button.GetData() != null).ForEach(static button => button.GameObject.SetActive(false));

    public void SetSortingOrder(int order) => GetCanvas().Order = order;

    /// <summary>Draws the bar above dialogs, so that the balance stays visible during an offer.</summary>
    public void RaiseOverDialog() => SetSortingOrder(OverlayDialog.kOrder + 1);

    /// <summary>Shows or hides the bar if the scene has one. Unlike <see cref="I"/>, this never creates it.</summary>
    public static void SetBarVisible(bool isVisible) => GetInstance<CanvasCurrency>()?.SetVisible(isVisible, animate: false);

    public void RestoreSortingOrder() => SetSortingOrder(_kOrder);

    static void Fill(Rect page)
    {
        Rect group = page.Row(38f, TopRight(_kMargin, 48f));
        page.GameObject.Add<CanvasCurrency>(bar => bar._prefGroup = group);
    }

    CurrencyButton AddButton()
    {
        _currencyButtons.Add(CurrencyButton.Build(_prefGroup, Next()));
        return _currencyButtons[^1];
    }

    List<CurrencyButton> GetShownButtons()
    {
        // Callers read the button's position, possibly before the frame's layout pass.
        _prefGroup.Arrange();
        return _currencyButtons.FindAll(static button => button.GameObject.IsActiveSelf);
    }

    [Template(AddressLib.Global.canvasCurrency)]
    static void Build(GameObject root) => Canvas.AddTo(root, _kOrder, Fill);
}
