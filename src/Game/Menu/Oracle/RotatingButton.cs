namespace Brimquaver.Menu;

/// <summary>A card that flips between its front and its back. It can be clicked on either side.</summary>
public abstract class RotatingButton : Button
{
    const float _kFlipTime = 0.25f;

    protected GameObject _prefGroupBtnFront = null!;
    protected GameObject _prefGroupBtnBack = null!;

    /// <summary>The part that turns. The click area keeps its size, so that the keyboard focus stays on it.</summary>
    protected Transform _prefFlipped = null!;

    AnimXScale? _animFlip;

    /// <summary>Stops a flip and shows the front.</summary>
    public void ClearFlipAnimation()
    {
        _animFlip?.Stop(AnimX.StopType.STOP);
        _prefFlipped.LocalScale = Vector2.One;
        _prefGroupBtnBack.SetActive(false);
        _prefGroupBtnFront.SetActive(true);
        IsEnabled = true;
    }

    /// <summary>Turns the front in. Clicks are ignored meanwhile.</summary>
    public void AnimateFront()
    {
        ClearFlipAnimation();
        IsEnabled = false;
        Turn(from: 0f, to: 1f, () => IsEnabled = true);
    }

    public void AnimateBack(bool disableButton)
    {
        ClearFlipAnimation();
        IsEnabled = !disableButton;
        Turn(from: 1f, to: 0f, () =>
        {
            Turn(from: 0f, to: 1f, onCompleted: null);
            OnFlippedBack();
        });
    }

    /// <summary>Called when the card is edge-on. Overrides must call the base method.</summary>
    protected virtual void OnFlippedBack()
    {
        _prefGroupBtnBack.SetActive(true);
        _prefGroupBtnFront.SetActive(false);
    }

    void Turn(float from, float to, Action? onCompleted)
    {
        _animFlip = new AnimXScale(_kFlipTime, _prefFlipped, new Vector2(from, 1f), new Vector2(to, 1f), UMath.Easing.IN_OUT_SINE, isFixedUpdate: false)
        {
            onCompleted = onCompleted,
        };
        PageMotion.Start(_animFlip);
    }
}
