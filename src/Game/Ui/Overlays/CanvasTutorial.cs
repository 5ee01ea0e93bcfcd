using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>
/// A tutorial pointer that highlights one control and darkens the rest. A click on the highlight runs the caller's action, not the
/// control's.
/// </summary>
public sealed class CanvasTutorial : CanvasSingleton
{
    const int _kOrder = 50;

    /// <summary>Seconds during which clicks are ignored, to prevent accidental ones.</summary>
    const float _kTimeUntilClicks = 0.2f;

    const float _kMinWindowSize = 80f;
    const float _kMargin = 14f;

    /// <summary>The offset from the arrow to the title.</summary>
    static readonly Vector2 _kTitleOffset = new(60f, 130f);

    static readonly float[] _kAngles = [45f, 135f, 225f, 315f];
    static readonly Color _kNight = Color.Parse("#07171e");

    readonly AnimXScale _animScale = new() { loopType = AnimX.LoopType.PING_PONG };

    Rect _prefClickWindow = null!;
    Button _prefClickWindowBtn = null!;

    /// <summary>The shades to the left of, right of, above and below the highlight.</summary>
    List<Rect> _prefClickWindowSideShadows = [];

    Rect _prefArrow = null!;
    Rect _prefTitlePlate = null!;
    Label _prefTitle = null!;

    Action? _onClicked;
    Rect? _target;
    bool _isClicksBlocked;

    public static CanvasTutorial I => GetInstance<CanvasTutorial>() ?? Canvas.Build("Pointer", _kOrder, Fill).Get<CanvasTutorial>()!;

    /// <param name="onClicked">Called when the highlight is clicked. If null, a click anywhere closes the pointer.</param>
    public void Show(string title, Action? onClicked, Rect target)
    {
        _target = target;
        _onClicked = onClicked;
        _prefTitle.Text = title;
        _prefTitlePlate.Arrange();
        _isClicksBlocked = true;
        this.Delay(_kTimeUntilClicks, () => _isClicksBlocked = false, isFixed: false, TimeX.TimeLayer.NONE);
        SetVisible(true, animate: false);
        _animScale.Play(startFrom: 0f);
        Place();
        UserInterface.Current.Focus.Set(_prefClickWindowBtn);
    }

    public void Hide()
    {
        _animScale.Stop(AnimX.StopType.STOP);
        SetVisible(false, animate: false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _animScale.targets.AddRange([_prefArrow.Transform, _prefTitlePlate.Transform]);
        _animScale.AddStep(0.5f, 1f, 0.8f, UMath.Easing.OUT_LIGHT_QUAD);
        SetVisible(false, animate: false);
    }

    /// <summary>Repositions every frame, because the window can be resized.</summary>
    protected override void OnFrame()
    {
        if (GetCanvas().Enabled)
        {
            Place();
        }
    }

    static void Fill(Rect page)
    {
        page.GameObject.Add<CanvasTutorial>(pointer =>
        {
            page.PressArea(pointer.OnNothingClicked);
            for (int side = 0; side < 4; side++)
            {
                pointer._prefClickWindowSideShadows.Add(page.Shade(_kNight.Faded(0.8f), _kNight.Faded(0.8f), Spot.Fill()).Rect);
            }
            pointer._prefClickWindow = page.Place(Middle(_kMinWindowSize, _kMinWindowSize), "Window");
            pointer._prefClickWindowBtn = pointer._prefClickWindow.PressArea(pointer.OnTutorialClicked);
            pointer._prefClickWindowBtn.HasFocusFrame = false;
            pointer._prefClickWindow.Picture("button.svg#focus", Spot.Fill());
            pointer._prefArrow = page.Icon("icons/signs.svg#Pointer", 110f, Middle()).Rect;
            pointer._prefTitlePlate = page.Plate("tooltip", Middle(0f, 100f)).InRow(0f, new Edges(36f, 0f), Align.Middle);
            pointer._prefTitle = pointer._prefTitlePlate.Bold("", 46f, Next(0f, 100f));
            pointer._prefTitle.MaxWidth = 660f;
        });
    }

    void OnTutorialClicked()
    {
        if (_isClicksBlocked)
        {
            return;
        }
        Action? action = _onClicked;
        _onClicked = null;
        Hide();
        action?.Invoke();
    }

    void OnNothingClicked()
    {
        if (!_isClicksBlocked && _onClicked == null)
        {
            Hide();
        }
    }

    void Place()
    {
        if (!_target.Exists())
        {
            Hide();
            return;
        }
        Canvas canvas = GetCanvas();
        Box target = _target.ScreenBox;
        Vector2 middle = canvas.FromScreen(target.Center);
        Vector2 size = Vector2.Max(new Vector2(target.Width, target.Height) / canvas.Scale, new Vector2(_kMinWindowSize)) + new Vector2(2f * _kMargin);
        _prefClickWindow.AnchoredPosition = middle;
        _prefClickWindow.Size = size;
        PlaceShadows(middle - size / 2f + canvas.Rect.Size / 2f, size, canvas.Rect.Size);
        foreach (float angle in _kAngles)
        {
            if (TryPoint(middle, size, angle, canvas.Rect.Size / 2f))
            {
                return;
            }
        }
    }

    /// <param name="corner">The bottom left corner of the highlight.</param>
    void PlaceShadows(Vector2 corner, Vector2 size, Vector2 page)
    {
        Vector2 upper = page - corner - size;
        Set(0, 0f, 0f, page.X - corner.X, 0f);
        Set(1, corner.X + size.X, 0f, 0f, 0f);
        Set(2, corner.X, 0f, upper.X, page.Y - corner.Y - size.Y < 0f ? page.Y : page.Y - upper.Y);
        Set(3, corner.X, page.Y - corner.Y, upper.X, 0f);

        void Set(int side, float left, float top, float right, float bottom)
        {
            _prefClickWindowSideShadows[side].OffsetMin = new Vector2(left, bottom);
            _prefClickWindowSideShadows[side].OffsetMax = new Vector2(-right, -top);
        }
    }

    /// <summary>Places the arrow and title on one side of the highlight. Returns false if they don't fit on the page there.</summary>
    bool TryPoint(Vector2 window, Vector2 size, float angle, Vector2 page)
    {
        Vector2 direction = angle.ToVector();
        Vector2 side = new(direction.X.Sign(), direction.Y.Sign());
        Vector2 border = window + side * MathF.Min(size.X, size.Y) / 2f;
        Vector2 arrow = border + _prefArrow.Size * side / 2f + 10f * direction;
        Vector2 title = arrow + _kTitleOffset * side;
        if (MathF.Abs(title.Y - window.Y) < (size.Y + _prefTitlePlate.Size.Y) / 2f)
        {
            // Move the title sideways so that it doesn't overlap a tall highlight.
            title.X = window.X + side.X * ((size.X + _prefTitlePlate.Size.X) / 2f + _kMargin);
        }
        _prefArrow.AnchoredPosition = arrow;
        // The hand sprite points up.
        _prefArrow.Transform.LocalRotation = angle + 90f;
        _prefTitlePlate.AnchoredPosition = title;
        return IsWithin(arrow, _prefArrow.Size, 0.9f) && IsWithin(title, _prefTitlePlate.Size, 0.96f);

        bool IsWithin(Vector2 place, Vector2 size, float share)
        {
            Vector2 reach = Vector2.Abs(place) + size / 2f;
            return reach.X < page.X * share && reach.Y < page.Y * share;
        }
    }
}
