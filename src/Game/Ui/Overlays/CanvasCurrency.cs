using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>What the player can spend on the current page, at the upper right.</summary>
public sealed class CanvasCurrency : CanvasSingleton
{
    const int Order = 10;
    const float Margin = 72f;

    /// <summary>The main page has a button beside the bar.</summary>
    const float ShiftedMargin = 204f;

    readonly List<CurrencyButton> _currencyButtons = [];

    Rect _prefGroup = null!;

    public static CanvasCurrency I => GetInstance<CanvasCurrency>() ?? Canvas.Build("Currencies", Order, Fill).Get<CanvasCurrency>()!;

    /// <summary>The first one stands on the right, or on top.</summary>
    public void ShowCurrencies(bool isHorizontal, bool isShifted, params IReadOnlyList<LibCurrency.Type> currencies)
    {
        LayoutGroup layout = _prefGroup.Get<LayoutGroup>()!;
        layout.IsVertical = !isHorizontal;
        layout.Across = isHorizontal ? Align.Middle : Align.End;
        _prefGroup.OffsetMax = _prefGroup.OffsetMax with { X = isShifted ? -ShiftedMargin : -Margin };
        while (_currencyButtons.Count < currencies.Count)
        {
            _currencyButtons.Add(CurrencyButton.Build(_prefGroup, Next()));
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

    public void Clear() => ShowCurrencies(isHorizontal: true, isShifted: false);

    /// <summary>Where that currency is shown, or else the button in the corner. Null when the bar is empty.</summary>
    public CurrencyButton? GetButton(LibCurrency.Type currency)
    {
        // Whoever asks wants to know where it is, perhaps before its first frame.
        _prefGroup.Arrange();
        List<CurrencyButton> shown = _currencyButtons.FindAll(static button => button.GameObject.IsActiveSelf);
        return shown.Find(button => button.GetCurrencyType() == currency) ?? shown.LastOrDefault();
    }

    /// <summary>Lets the player see what he has while a dialog asks for it.</summary>
    public void RaiseOverDialog() => GetCanvas().Order = OverlayDialog.kOrder + 1;

    /// <summary>Levels have no bar, and need none for this.</summary>
    public static void SetBarVisible(bool isVisible) => GetInstance<CanvasCurrency>()?.SetVisible(isVisible, animate: false);

    public void RestoreSortingOrder() => GetCanvas().Order = Order;

    static void Fill(Rect page)
    {
        Rect group = page.Row(38f, TopRight(Margin, 48f));
        page.GameObject.Add<CanvasCurrency>(bar => bar._prefGroup = group);
    }
}
