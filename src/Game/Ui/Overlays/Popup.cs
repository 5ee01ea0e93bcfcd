namespace Brimquaver.Ui;

/// <summary>A canvas whose window scales in when it opens and scales out when it closes.</summary>
public abstract class Popup : CanvasSingleton
{
    const float _kLength = 0.4f;

    /// <summary>The fraction of the animation during which clicks are blocked, to prevent accidental ones.</summary>
    const float _kProtectedShare = 0.35f;

    protected Rect _prefWindow = null!;

    /// <summary>A full-screen shade that blocks clicks while active.</summary>
    protected Shade _prefClickProtector = null!;

    readonly AnimX _animAppear = new() { length = _kLength };
    GameController.DelayedTask? _taskProtector;

    public bool IsVisible { get; private set; }

    public override void SetVisible(bool isVisible, bool animate)
    {
        if (IsVisible == isVisible)
        {
            return;
        }
        IsVisible = isVisible;
        if (isVisible)
        {
            base.SetVisible(true, animate);
        }
        if (animate)
        {
            Animate();
            return;
        }
        _animAppear.Stop(AnimX.StopType.STOP);
        Show(isVisible ? 1f : 0f);
        if (!isVisible)
        {
            base.SetVisible(false, animate);
        }
    }

    public void AnimateShow() => SetVisible(true, animate: true);

    public void AnimateClose() => SetVisible(false, animate: true);

    protected override void OnCreated()
    {
        base.OnCreated();
        _animAppear.onUpdate = () => Show(IsVisible ? _animAppear.Progress : 1f - _animAppear.Progress);
        _animAppear.onCompleted = () =>
        {
            if (!IsVisible)
            {
                base.SetVisible(false, animate: false);
            }
        };
        base.SetVisible(false, animate: false);
    }

    /// <summary>Plays the open or close animation. If it reverses midway, it continues from the current size.</summary>
    void Animate()
    {
        float start = _animAppear.IsPlaying ? 1f - _animAppear.Progress : 0f;
        _animAppear.Stop(AnimX.StopType.STOP);
        _animAppear.Play(start);
        Show(IsVisible ? start : 1f - start);
        _prefClickProtector.GameObject.SetActive(true);
        _taskProtector?.Cancel();
        _taskProtector = this.Delay((1f - start) * _kLength * _kProtectedShare, EndProtection, isFixed: false, TimeX.TimeLayer.NONE);
    }

    void EndProtection()
    {
        _prefClickProtector.GameObject.SetActive(false);
        if (!IsVisible)
        {
            SetRaycastActive(false);
        }
    }

    void Show(float share)
    {
        float size = MathF.Pow(share - 1f, 3f) + 1f;
        Get<Group>()!.Alpha = size;
        _prefWindow.Transform.LocalScale = new Vector2(size);
    }
}
