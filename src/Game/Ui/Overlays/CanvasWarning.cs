using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>A toast message that pops up above everything and fades out. A new message replaces the current one.</summary>
public sealed class CanvasWarning : CanvasSingleton
{
    const string _kSound = "ui_message";
    const int _kOrder = 95;
    const float _kPopTime = 0.25f;
    const float _kStayTime = 0.5f;
    const float _kFadeTime = 0.5f;

    /// <summary>The toast's distance above the screen's center.</summary>
    const float _kHeight = 190f;

    /// <summary>Padding on each side of the text.</summary>
    const float _kMargin = 70f;

    readonly AnimXScale _animScale = new();
    readonly AnimXColor _animColor = new() { length = _kFadeTime, to = UColor.clearWhite };

    Rect _prefToast = null!;
    LayoutGroupAddons _prefLayout = null!;

    /// <summary>The scene's instance, created on first use.</summary>
    public static CanvasWarning I => GetInstance<CanvasWarning>() ?? Build();

    /// <param name="playNegativeSFX">True for a refused action, which uses the error sound and style.</param>
    /// <param name="stay">Seconds until the message starts to fade.</param>
    public void Show(string text, bool playNegativeSFX, float stay = _kStayTime)
    {
        SFX.Play(_kSound);
        if (playNegativeSFX)
        {
            SFX.Play(AddressLib.Global.audioBonusNegative);
        }
        _prefToast.Get<Image>()!.Picture = UserInterface.Current.Kit.Find($"plate.svg#{(playNegativeSFX ? "toast" : "title")}");
        _prefLayout.SetText(text);
        _animColor.Stop(AnimX.StopType.RESET_TO_START);
        _animColor.delay = stay;
        _prefToast.GameObject.SetActive(true);
        _animScale.Play(startFrom: 0f);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _animScale.Init(_kPopTime, _prefToast.Transform, new Vector2(3f), Vector2.One, UMath.Easing.OUT_LIGHT_QUAD);
        _animScale.onCompleted = AnimateDissapear;
        _animColor.targetsCanvasGroups.Add(_prefToast.Get<Group>()!);
        _animColor.onCompleted = () => _prefToast.GameObject.SetActive(false);
    }

    void AnimateDissapear() => _animColor.Play(startFrom: 0f);

    static CanvasWarning Build()
    {
        Canvas canvas = Canvas.Build("Warning", _kOrder, static page =>
        {
            Rect toast = page.Plate("toast", Middle(600f, 84f), 1.05f);
            toast.AnchoredPosition = new Vector2(0f, _kHeight);
            toast.GameObject.Add<Group>();
            toast.GameObject.SetActive(false);
            Label text = toast.Bold("", 36f, Middle());
            page.GameObject.Add<CanvasWarning>(warning =>
            {
                warning._prefToast = toast;
                warning._prefLayout = LayoutGroupAddons.AddTo(toast, _kMargin, text);
            });
        });
        return canvas.Get<CanvasWarning>()!;
    }
}
