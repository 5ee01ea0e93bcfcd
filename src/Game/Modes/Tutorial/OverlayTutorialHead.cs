using static Engine.Ui.Spot;

namespace Brimquaver.Modes;

/// <summary>A hint panel with the oracle's head, which slides in from the right without pausing the level.</summary>
public sealed class OverlayTutorialHead : CanvasSingleton
{
    /// <summary>Below the story overlay.</summary>
    const int _kOrder = 6;

    const float _kSlideTime = 0.35f;

    /// <summary>The scale of the figure, which includes the plate behind the text.</summary>
    const float _kFigureScale = 72f;
    const float _kWidth = 820f;
    const float _kHeight = 170f;

    AnimXPosition _anim = null!;
    Rect _prefVisuals = null!;
    Label _prefText = null!;
    bool _isHidden = true;

    /// <summary>The text to show once the current one has slid out.</summary>
    string _replaceText = "";

    public static OverlayTutorialHead Create()
    {
        return GetInstance<OverlayTutorialHead>() ?? Canvas.Build("TutorialHead", _kOrder, Fill).Get<OverlayTutorialHead>()!;
    }

    public void Show(string text)
    {
        EnsureCreated();
        if (!_isHidden)
        {
            Hide();
            _replaceText = text;
            return;
        }
        _replaceText = "";
        _prefText.Text = text;
        _isHidden = false;
        _prefVisuals.GameObject.SetActive(true);
        _anim.Play();
    }

    /// <summary>Slides the panel out, reversing from its current position if it is still sliding in.</summary>
    public void Hide()
    {
        _replaceText = "";
        if (!_isHidden && !(_anim.IsPlaying && _anim.IsReversed))
        {
            _anim.PlayMirror();
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SetRaycastActive(false);
        Vector2 away = _prefVisuals.AnchoredPosition;
        _anim = new AnimXPosition(_kSlideTime, _prefVisuals, away, away - new Vector2(_kWidth, 0f), UMath.Easing.OUT_CUBIC, substeps: null, isFixedUpdate: false)
        {
            onCompleted = OnAnimCompleted,
        };
        _prefVisuals.GameObject.SetActive(false);
    }

    void OnAnimCompleted()
    {
        if (!_anim.IsReversed)
        {
            return;
        }
        _isHidden = true;
        _prefVisuals.GameObject.SetActive(false);
        if (_replaceText != "")
        {
            Show(_replaceText);
        }
    }

    static void Fill(Rect page)
    {
        page.GameObject.Add<OverlayTutorialHead>(head =>
        {
            head._prefVisuals = page.Place(Right(-_kWidth, _kWidth, _kHeight).Moved(0f, -60f), "Panel");
            GameObject figure = head._prefVisuals.Place(Bottom(0f, 1f, 1f)).GameObject.AddChild("Head");
            figure.Transform.LocalScale = new Vector2(_kFigureScale);
            figure.Add<SkeletonAnimation>(static made =>
            {
                made.prefRig = "objects/tutorial-head";
                made.prefAnimation = "idle";
            });
            head._prefText = head._prefVisuals.Text("", 32f, Right(44f, 412f, 136f)).In(Kit.Cream);
            head._prefText.Align = Align.Start;
        });
    }
}
