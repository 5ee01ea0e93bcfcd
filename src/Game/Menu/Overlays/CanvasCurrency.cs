using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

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

    /// <summary>The first one stands on the right.</summary>
    public void ShowCurrencies(bool isShifted, params IReadOnlyList<LibCurrency.Type> currencies)
    {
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
                _currencyButtons[i].SetCurrency(currencies[currencies.Count - 1 - i], isIndependant: false);
            }
        }
    }

    public void Clear() => ShowCurrencies(isShifted: false);

    /// <summary>Where that currency is shown, or else the button in the corner. Null when the bar is empty.</summary>
    public CurrencyButton? GetButton(LibCurrency.Type currency)
    {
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
        Rect group = page.Row(38f, TopRight(Margin, 48f, 0f, CurrencyButton.kHeight));
        page.GameObject.Add<CanvasCurrency>(bar => bar._prefGroup = group);
    }
}
