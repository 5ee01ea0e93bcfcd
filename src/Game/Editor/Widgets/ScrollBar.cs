using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

/// <summary>A slider that snaps to steps, with labels for both ends and a title that shows the value.</summary>
public sealed class ScrollBar : Component
{
    const float _kHeight = 88f;
    const float _kEndWidth = 64f;

    /// <summary>Raised when the user changes the value.</summary>
    public Action<float>? delOnValueChanged;

    Slider _prefSlider = null!;
    Label _prefMinText = null!;
    Label _prefMaxText = null!;
    Label _prefTitle = null!;
    string _dynTitle = "{0}";
    Action<string, float>? _titleFunc;
    bool _isInt = true;

    public float CurrentValue => _prefSlider.Value;

    /// <summary>Builds a bar for whole numbers. The spot gives its position and width.</summary>
    public static ScrollBar Build(Rect parent, Spot spot)
    {
        Rect rect = parent.Place(spot with { Size = spot.Size with { Y = _kHeight } }, "ScrollBar");
        ScrollBar bar = rect.GameObject.Add<ScrollBar>();
        bar._prefTitle = rect.Text("", 30f, Top(0f, spot.Size.X, 42f)).In(Kit.Cream);
        bar._prefMinText = rect.Text("", 28f, BottomLeft(0f, 2f, _kEndWidth, 40f));
        bar._prefMaxText = rect.Text("", 28f, BottomRight(0f, 2f, _kEndWidth, 40f));
        bar._prefSlider = rect.Slider(0f, Bottom(6f, spot.Size.X - 2f * _kEndWidth, 32f));
        // The handle is taller than the rail, and all of it must take presses.
        bar._prefSlider.Handle.Get<Image>()!.CatchesPointers = true;
        bar._prefSlider.Changed += bar.OnChanged;
        bar.Init(step: 1f, isInt: true);
        return bar;
    }

    public void Init(float step, bool isInt)
    {
        _prefSlider.Step = step;
        _isInt = isInt;
    }

    /// <param name="title">A format with "{0}" for the value.</param>
    /// <param name="titleFunc">If set, it receives the format and the value, and shows the title instead of the bar.</param>
    public void SetTitle(string title, Action<string, float>? titleFunc = null)
    {
        _dynTitle = title;
        _titleFunc = titleFunc;
        UpdateTitle();
    }

    /// <summary>Sets the range and shows the value clamped to it. An empty range shows its minimum.</summary>
    /// <param name="notify">True to raise <see cref="delOnValueChanged"/> with the clamped value.</param>
    public void UpdateValues(float min, float max, float current, bool notify)
    {
        _prefSlider.Min = min;
        _prefSlider.Max = MathF.Max(min, max);
        _prefSlider.Value = current;
        _prefMinText.Text = ToText(min);
        _prefMaxText.Text = ToText(_prefSlider.Max);
        UpdateTitle();
        if (notify)
        {
            delOnValueChanged?.Invoke(CurrentValue);
        }
    }

    static string ToText(float value) => value.ToString(CultureInfo.InvariantCulture);

    void OnChanged(float value)
    {
        UpdateTitle();
        delOnValueChanged?.Invoke(value);
    }

    void UpdateTitle()
    {
        if (_titleFunc != null)
        {
            _titleFunc(_dynTitle, CurrentValue);
        }
        else
        {
            _prefTitle.Text = _dynTitle.Format(ToText(_isInt ? CurrentValue.Round() : CurrentValue));
        }
    }
}
