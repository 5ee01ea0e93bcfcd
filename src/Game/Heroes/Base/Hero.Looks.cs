namespace Brimquaver.Heroes;

// Visuals common to all heroes: facing, the target ring and the curse icon.
public abstract partial class Hero
{
    /// <summary>The transform that is mirrored when the hero turns.</summary>
    protected Transform? _prefAppearanceTransform;

    /// <summary>The ring that marks the current target.</summary>
    protected Transform? _prefHeroTargetLock;

    AnimXScale? _animTargetAppear;
    Transform? _lastTargetLockAnimTarget;

    protected override void OnFacedRightChanged(bool isFacedRight)
    {
        _prefAppearanceTransform?.LocalScale = _prefAppearanceTransform.LocalScale.GetMultX(-1f);
    }

    protected override void OnBuffAdded(Buff buff)
    {
        base.OnBuffAdded(buff);
        ShowCurse(buff, isVisible: true);
    }

    protected override void OnBuffRemoved(Buff buff)
    {
        base.OnBuffRemoved(buff);
        ShowCurse(buff, isVisible: false);
    }

    void ShowCurse(Buff buff, bool isVisible)
    {
        if (buff.tag == Buff.UniqueTag.GUARDIAN_FEAR && hStatsBar != null)
        {
            hStatsBar.SetCurseVisible(isVisible);
            LevelController.I?.SetFearCurseVisible(isVisible);
        }
    }

    void InitLooks()
    {
        if (_prefHeroTargetLock is { } ring)
        {
            float scale = ring.LocalScale.X;
            _animTargetAppear = new AnimXScale(0.4f, ring, 2f * scale, scale, UMath.Easing.OUT_LIGHT_QUAD, isFixedUpdate: false);
        }
    }

    void ShowTargetLock()
    {
        if (_prefHeroTargetLock is not { } ring)
        {
            return;
        }
        Transform? target = GetAimedTarget();
        ring.GameObject.SetActive(target != null);
        if (target != null)
        {
            ring.Position = target.Position;
            if (target != _lastTargetLockAnimTarget)
            {
                _animTargetAppear!.Play(0f);
            }
        }
        _lastTargetLockAnimTarget = target;
    }
}
