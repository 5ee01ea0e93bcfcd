using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>An amount of a currency that counts up or down to what the player has.</summary>
public sealed class CurrencyButton : Component
{
    public const float kHeight = 60f;

    /// <summary>So much of the way goes by in a second.</summary>
    const float Pace = 4f;

    Label _prefText = null!;
    Label _prefAutoFill = null!;
    Image _prefCurrencyIcon = null!;

    LibCurrency.Currency? _currency;
    bool _isIndependant;
    int _displayCount;
    int _currentCount;
    int _refillTime = -1;

    bool IsRefilled => GetCurrencyType() == LibCurrency.Type.SOUL_SEEKERS;

    public static CurrencyButton Build(Rect parent, Spot spot)
    {
        Rect plate = parent.Plate("counter", spot with { Size = new Vector2(0f, kHeight) }, 0.75f).InRow(0f, new Edges(66f, 0f, 22f, 0f));
        Label text = plate.Bold("", 32f, Next(0f, kHeight));
        Image icon = plate.Picture("icons/currencies.svg#CurrencySouls", Left(-9f, 66f, 66f));
        icon.Rect.IsFree = true;
        Label refill = plate.Text("", 27f, Bottom(-36f));
        refill.Rect.IsFree = true;
        return plate.GameObject.Add<CurrencyButton>(button =>
        {
            button._prefText = text;
            button._prefCurrencyIcon = icon;
            button._prefAutoFill = refill;
        });
    }

    /// <param name="isIndependant">The caller says how much there is. Otherwise it is what the player has.</param>
    public void SetCurrency(LibCurrency.Type type, bool isIndependant)
    {
        _currency = LibCurrency.I.Get(type);
        _isIndependant = isIndependant;
        _prefCurrencyIcon.Picture = _currency == null ? null : AddressManager.I.GetSprite(_currency.iconPath);
        _currentCount = isIndependant ? 0 : _currency?.Value ?? 0;
        SetCountText(_currentCount);
        ShowRefill();
    }

    public LibCurrency.Type GetCurrencyType() => _currency?.type ?? LibCurrency.Type.UNKNOWN;

    /// <summary>It counts until it is there.</summary>
    public void SetCount(int count) => _currentCount = count;

    public void SetCountText(int count)
    {
        _displayCount = count;
        string limit = IsRefilled ? $" / {LibCurrency.kMaxSoulSeekersRefreshCount}" : "";
        _prefText.Text = count.F().Format(UFloat.FormatValue.THOUSANDS) + limit;
    }

    protected override void OnFrame()
    {
        if (_currency != null && !_isIndependant)
        {
            _currentCount = _currency.Value;
        }
        if (_displayCount != _currentCount)
        {
            int way = _currentCount - _displayCount;
            int step = (Time.Delta * way.Abs() * Pace).Round().Clamp(1, way.Abs());
            SetCountText(_displayCount + way.Sign() * step);
        }
        ShowRefill();
    }

    /// <summary>Until the next one comes by itself.</summary>
    void ShowRefill()
    {
        bool isWaiting = IsRefilled && _currentCount < LibCurrency.kMaxSoulSeekersRefreshCount;
        int left = isWaiting ? LibGeneral.I.GetSecondsBeforeNextHour() : 0;
        if (left != _refillTime)
        {
            _refillTime = left;
            _prefAutoFill.Text = isWaiting ? UTime.SecondsToLongTimer(left, includeSeconds: true) : "";
        }
    }
}
