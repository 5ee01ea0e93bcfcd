namespace Brimquaver.Hud;

/// <summary>Animates a HUD element: it pops in and optionally fades out after a delay.</summary>
public sealed class Notice
{
    const float _kPopTime = 0.25f;
    const float _kFadeTime = 0.4f;

    readonly Rect _rect;
    readonly float _stay;
    readonly AnimXScale _popping;
    readonly AnimXColor _fading;
    Action? _onFaded;

    /// <param name="from">The scale at the start of the pop animation.</param>
    /// <param name="stay">Seconds until it fades out, or 0 to stay until <see cref="Hide"/> is called.</param>
    public Notice(Rect rect, float from, float stay = 0f)
    {
        _rect = rect;
        _stay = stay;
        _popping = new AnimXScale(_kPopTime, rect.Transform, from, 1f, UMath.Easing.OUT_LIGHT_QUAD, isFixedUpdate: false);
        _fading = new AnimXColor { length = _kFadeTime, delay = stay, to = UColor.clearWhite, onCompleted = OnFaded };
        _fading.targetsCanvasGroups.Add(rect.Get<Group>() ?? rect.GameObject.Add<Group>());
        rect.GameObject.SetActive(false);
    }

    public bool IsShown => _rect.GameObject.IsActive;

    /// <summary>Shows the element, restarting the animation if it is already visible.</summary>
    /// <param name="onFaded">Called after the fade-out, unless <see cref="Hide"/> is called first.</param>
    public void Show(Action? onFaded = null)
    {
        _onFaded = onFaded;
        _rect.GameObject.SetActive(true);
        _fading.Stop(AnimX.StopType.RESET_TO_START);
        _popping.Play(startFrom: 0f);
        _popping.ForceAnimateFrame(0f, callUpdates: false);
        if (_stay > 0f)
        {
            _fading.Play(startFrom: 0f);
        }
    }

    public void Hide()
    {
        _onFaded = null;
        _popping.Stop(AnimX.StopType.STOP);
        _fading.Stop(AnimX.StopType.STOP);
        _rect.GameObject.SetActive(false);
    }

    void OnFaded()
    {
        _rect.GameObject.SetActive(false);
        _onFaded?.Invoke();
    }
}
