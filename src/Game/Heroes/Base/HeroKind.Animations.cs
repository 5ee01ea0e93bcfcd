using static Brimquaver.Heroes.HeroKind.AnimType;

namespace Brimquaver.Heroes;

// Animation selection. Full-body animations play on track 0, overlaid attacks on track 1.
public abstract partial class HeroKind
{
    /// <summary>The hero's animations. A rig that names one differently maps it in its profile's <c>animNames</c>.</summary>
    public enum AnimType
    {
        NONE = 0,
        IDLE = 1,
        RUNNING = 2,
        ATTACK = 3,
        JUMP_UP = 4,
        JUMP_LOOP = 5,
        JUMP_DOWN = 6,
        RUNNING_BACKWARDS = 7,
        ROLL_LOOP = 8,
        FALL = 9,
        DOUBLE_JUMP = 10,
        ATTACK_TOP = 11,
        ATTACK_BOT = 12,
    }

    /// <summary>Fraction of a full-body attack that plays before movement animations resume.</summary>
    const float _kAttackShare = 0.6f;

    IAnimPlayer<AnimType> _prefSpine = null!;

    /// <summary>The animation of the current or most recent attack.</summary>
    protected virtual AnimType AttackAnim => ATTACK;

    int AttackTrack => Profile.isAttackLaidOver.Bit(1);

    SkeletonAnimation? _skeleton;
    double _leftGround;
    bool _isFlipping;

    public override void AnimateDoubleJump()
    {
        SFX.Play(Profile.airJumpSound, volume: 0.5f);
        _prefSpine.Play(Profile.airJump, 0, Profile.isAirJumpLooped);
        _isFlipping = Profile.isAirJumpFlip;
        _prefSpine.PlayAppend(JUMP_LOOP, Profile.airJumpLength, loop: true, 0);
        ShowAirJump();
    }

    protected override void AnimateAttack() => _prefSpine.Play(AttackAnim, AttackTrack, loop: false);

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        GPhysics?.delOnGroundedChanged += AnimateGrounded;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (GPhysics is not { } physics)
        {
            return;
        }
        ShowOmega();
        LowerWeapon();
        bool isAttacking = !Profile.isAttackLaidOver && _prefSpine.IsPlaying(AttackAnim, 0);
        float progress = _prefSpine.GetAnimProgress(0);
        if (!physics.IsGrounded)
        {
            if (isAttacking && progress > _kAttackShare)
            {
                _prefSpine.Play(JUMP_LOOP, 0, loop: true);
            }
            return;
        }
        bool isLanding = _prefSpine.IsPlaying(JUMP_DOWN, 0) && progress < Profile.landingShare;
        if (!isLanding && !(isAttacking && progress < _kAttackShare))
        {
            _prefSpine.TryPlay(GetWalk(physics.movingDirection.X), 0, loop: true);
        }
    }

    void InitFigure()
    {
        InitEffects();
        _prefSpine.Init();
        _skeleton = GameObject.GetBelow<SkeletonAnimation>();
        _skeleton?.Started += CutFlip;
        if (Profile.isAttackLaidOver)
        {
            _prefSpine.SetTrackClearOnComplete(AttackTrack, Profile.attackMix);
        }
    }

    /// <summary>Skips the crossfade after a flip. While it faded out, the hero would turn on and back, with his head in the ground.</summary>
    void CutFlip(TrackEntry next)
    {
        if (next.TrackIndex == 0 && _isFlipping)
        {
            _isFlipping = false;
            _skeleton!.SkipCrossfade(next.TrackIndex);
        }
    }

    void AnimateGrounded()
    {
        if (GPhysics!.IsGrounded)
        {
            _prefSpine.Play(JUMP_DOWN, 0, loop: false);
            if (Time.Now - _leftGround > VFXHeroLanding.kLeastFall)
            {
                MagicControl.I?.Execute(VFXHeroLanding.kPath, owner: null, GPhysics.GetFeetPos());
            }
            return;
        }
        _leftGround = Time.Now;
        _prefSpine.Play(GPhysics.inertia.Y > 1f ? JUMP_UP : Profile.fall, 0, loop: false);
        _prefSpine.PlayAppend(JUMP_LOOP, 0f, loop: true, 0);
    }

    /// <summary>Returns the movement animation. A hero who moves away from the target runs backward.</summary>
    AnimType GetWalk(float direction)
    {
        if (direction.Abs() <= 0.01f)
        {
            return IDLE;
        }
        return FacedDirectionOverride * direction < 0f ? RUNNING_BACKWARDS : RUNNING;
    }
}
