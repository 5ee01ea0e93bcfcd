namespace Brimquaver.Hud;

/// <summary>Animates the title of a transition page: the old text shrinks away, then the new one pops in.</summary>
sealed class TransitionTitle
{
    const float _kHideTime = 0.2f;
    const float _kPopTime = 0.3f;

    readonly Label _label;
    readonly AnimXScale _animTextHide;
    readonly AnimXScale _animAppear;
    string _scheduledTitle = "";

    /// <param name="popScale">The scale at which a new text appears.</param>
    public TransitionTitle(Label label, float popScale)
    {
        _label = label;
        _animTextHide = new AnimXScale(_kHideTime, label.Transform, 1f, 0f, UMath.Easing.OUT_QUAD, isFixedUpdate: false)
        {
            onCompleted = () => AnimateTitleAppear(_scheduledTitle),
        };
        _animAppear = new AnimXScale(_kPopTime, label.Transform, popScale, 1f, UMath.Easing.OUT_QUAD, isFixedUpdate: false);
    }

    /// <summary>Shrinks the current text, then shows the new one.</summary>
    public void AnimateTitle(string title)
    {
        _scheduledTitle = title;
        _animAppear.Stop(AnimX.StopType.STOP);
        if (!_animTextHide.IsPlaying)
        {
            _animTextHide.Play(startFrom: 0f);
        }
    }

    /// <summary>Pops a text in at once.</summary>
    public void AnimateTitleAppear(string title)
    {
        _animTextHide.Stop(AnimX.StopType.STOP);
        _label.Text = title;
        _animAppear.Play(startFrom: 0f);
        _animAppear.ForceAnimateFrame(0f, callUpdates: false);
    }

    /// <summary>Replaces the text without an animation. While the old text shrinks, it replaces the one that follows.</summary>
    public void SetTitle(string text)
    {
        _scheduledTitle = text;
        if (!_animTextHide.IsPlaying)
        {
            _label.Text = text;
        }
    }
}
