using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>Shows the player's amount of a currency or token, and counts up or down when it changes.</summary>
public sealed class CurrencyButton : Component
{
    public const float kHeight = 60f;

    /// <summary>The fraction of the remaining difference counted per second.</summary>
    const float _kCountSpeed = 4f;

    Label _prefText = null!;
    Label _prefAutoFill = null!;
    Image _prefCurrencyIcon = null!;
    TokenFrame? _tokenFrame;

    LibCurrency.Type _type = LibCurrency.Type.UNKNOWN;
    LibToken.Meta? _token;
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

    /// <summary>Binds the button to a currency. Does nothing if it shows that currency already, so that a running count goes on.</summary>
    /// <param name="isIndependant">True to start at 0 and follow <see cref="SetCount"/> instead of the player's balance.</param>
    public void SetCurrency(LibCurrency.Type type, bool isIndependant)
    {
        if (type == _type)
        {
            return;
        }
        Clear();
        _type = type;
        _prefCurrencyIcon.Picture = LibCurrency.I.Get(type) is { } currency ? AddressManager.I.GetSprite(currency.iconPath) : null;
        StartCounting(isIndependant);
    }

    /// <summary>Binds the button to the tokens collected towards the next star. Does nothing if it shows that token already.</summary>
    /// <inheritdoc cref="SetCurrency"/>
    public void SetToken(LibToken.Data data, bool isIndependant)
    {
        if (data.meta == _token)
        {
            return;
        }
        Clear();
        _token = data.meta;
        _tokenFrame ??= TokenFrame.BuildPlain(_prefCurrencyIcon.Rect, Middle(72f, 72f));
        _tokenFrame.GameObject.SetActive(true);
        _tokenFrame.SetData(data);
        StartCounting(isIndependant);
    }

    /// <summary>Unbinds the button.</summary>
    public void Clear()
    {
        _type = LibCurrency.Type.UNKNOWN;
        _token = null;
        _prefCurrencyIcon.Picture = null;
        _tokenFrame?.GameObject.SetActive(false);
    }

    /// <summary>Returns the bound currency, or UNKNOWN if the button shows a token or nothing.</summary>
    public LibCurrency.Type GetCurrencyType() => _type;

    /// <summary>Returns the bound token, or null if the button shows a currency or nothing.</summary>
    public LibToken.Data? GetData() => _token == null ? null : LibToken.GetData(_token);

    /// <summary>Sets the value that an independent button counts toward.</summary>
    public void SetCount(int count) => _currentCount = count;

    public void SetCountText(int count)
    {
        _displayCount = count;
        // The limit applies only to the hourly refill, so it is hidden when the player has more.
        string limit = IsRefilled && count <= LibCurrency.kMaxSoulSeekersRefreshCount ? $" / {LibCurrency.kMaxSoulSeekersRefreshCount}" : "";
        _prefText.Text = count.F().Format(UFloat.FormatValue.THOUSANDS) + limit;
    }

    protected override void OnFrame()
    {
        if (!_isIndependant)
        {
            _currentCount = GetOwnedCount();
        }
        if (_displayCount != _currentCount)
        {
            int difference = _currentCount - _displayCount;
            int step = (Time.Delta * difference.Abs() * _kCountSpeed).Round().Clamp(1, difference.Abs());
            SetCountText(_displayCount + difference.Sign() * step);
        }
        ShowRefill();
    }

    protected override void OnDisabled() => Clear();

    int GetOwnedCount() => GetData()?.GetTokens() ?? LibCurrency.I.Get(_type)?.Value ?? 0;

    void StartCounting(bool isIndependant)
    {
        _isIndependant = isIndependant;
        _currentCount = isIndependant ? 0 : GetOwnedCount();
        SetCountText(_currentCount);
        ShowRefill();
    }

    /// <summary>Shows the time until the next automatic refill.</summary>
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
