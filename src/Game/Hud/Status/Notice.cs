namespace Brimquaver.Hud;

/// <summary>Something on a page that pops up, and fades again after a while if it has a time to stay.</summary>
public sealed class Notice
{
    const float _kPopTime = 0.25f;
    const float _kFadeTime = 0.4f;

    readonly Rect _rect;
    readonly float _stay;
    readonly AnimXScale _popping;
    readonly AnimXColor _fading;
    Action? _onFaded;

    /// <param name="from">It starts so much larger.</param>
    /// <param name="stay">In seconds. Without a time it stays until it is hidden.</param>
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

    /// <summary>From the beginning, even if it is there already.</summary>
    /// <param name="onFaded">Isn't called when somebody hides it first.</param>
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
