using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>
/// A screen that pauses the game for a few seconds and shows a tip. It stands in for a rewarded ad: the player is rewarded for waiting
/// until the end.
/// </summary>
public sealed class ShortBreak : CanvasSingleton
{
    public const float Length = 5f;

    /// <summary>Above all pages and dialogs, below the loading screen.</summary>
    const int _kOrder = 94;

    const float _kFadeTime = 0.25f;

    /// <summary>The amplitude of the oracle's bobbing, in canvas units.</summary>
    const float _kFloatHeight = 16f;
    const float _kFloatPeriod = 2.5f;

    static readonly Color _kSky = Color.Parse("#2b6470");
    static readonly Color _kGround = Color.Parse("#0a1f29");

    float _time;
    float _end = float.PositiveInfinity;
    float _length = Length;
    Action<bool>? _onClosed;
    Rect _prefOracle = null!;
    ProgressBar _prefProgress = null!;
    Label _prefSeconds = null!;

    /// <param name="length">The duration in seconds.</param>
    /// <param name="onClosed">Called once, with true if the player stayed to the end.</param>
    public static void Show(float length, Action<bool> onClosed)
    {
        ShortBreak shown = Canvas.Build("Break", _kOrder, Fill).Get<ShortBreak>()!;
        shown._length = length;
        shown._onClosed = onClosed;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
    }

    protected override void OnFrame()
    {
        _time += Time.Delta;
        ShowTime();
        if (_time >= _length && float.IsPositiveInfinity(_end))
        {
            Leave();
        }
        if (_time >= _end + _kFadeTime)
        {
            GameObject.Destroy();
        }
    }

    protected override void OnDestroyed()
    {
        TimeX.RemoveTimeScale(this);
        ReportClosed(isCompleted: false);
        base.OnDestroyed();
    }

    static void Fill(Rect page)
    {
        page.Shade(_kSky, _kGround, Spot.Fill()).CatchesPointers = true;
        Rect oracle = page.Place(Top(110f, 560f, 440f)).Place(Middle(560f, 440f), "Oracle");
        OracleFigure.Build(oracle, Bottom(-20f), scale: 84f);
        page.Bold(G.lang.tip, 44f, Top(620f)).In(Kit.Amber);
        page.Text(KeyCaps.PickTip(), 36f, Top(690f, 1200f, 110f)).In(Kit.Cream);
        ProgressBar progress = page.Bar("mint", 0f, Bottom(140f, 620f, 34f));
        Label seconds = page.Bold("", 38f, Bottom(70f));
        ShortBreak shown = page.GameObject.Add<ShortBreak>();
        shown._prefOracle = oracle;
        shown._prefProgress = progress;
        shown._prefSeconds = seconds;
        Button leave = page.Button(ButtonKind.Danger, TopRight(72f, 36f, 92f, 84f), icon: "icons/signs.svg#Close", does: shown.Leave);
        leave.GameObject.Add<BackButton>();
    }

    void ShowTime()
    {
        _prefOracle.AnchoredPosition = new Vector2(0f, _kFloatHeight * MathF.Sin(_time * MathF.Tau / _kFloatPeriod));
        _prefProgress.Jump(_time / _length);
        _prefSeconds.Text = (_length - _time).CeilToInt().Max(0).ToString();
        float shown = Math.Min(_time, _end + _kFadeTime - _time) / _kFadeTime;
        Get<Group>()!.Alpha = shown.Clamp01();
    }

    void Leave()
    {
        _end = Math.Min(_end, _time);
        SetRaycastActive(false);
        ReportClosed(isCompleted: _time >= _length);
    }

    void ReportClosed(bool isCompleted)
    {
        Action<bool>? onClosed = _onClosed;
        _onClosed = null;
        onClosed?.Invoke(isCompleted);
    }
}
