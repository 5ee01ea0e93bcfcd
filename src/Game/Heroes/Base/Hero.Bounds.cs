namespace Brimquaver.Heroes;

/// <summary>
/// The edges of the level. To the sides the hero can't leave it, and when he falls out of it he is hurt and thrown back: higher each
/// time, as long as he keeps falling.
/// </summary>
public abstract partial class Hero
{
    /// <summary>Of all his health.</summary>
    const float _kFallDmg = 0.34f;

    const float _kThrowForce = 29f;
    const float _kMoreForcePerFall = 4f;

    /// <summary>The root of the level's gravity, so that he gets as high as the forces were meant for.</summary>
    const float _kThrowScale = 0.8944272f;

    /// <summary>Between two falls that hurt. The first one hurts at once.</summary>
    readonly UpdateBool _fallDamageTimer = new(1f) { periodLeft = 0f };

    /// <summary>After that time without a fall they are forgotten.</summary>
    readonly UpdateBool _sequentFallTimer = new(6f);
    int _sequentFalls;

    void KeepInLevel(float delta)
    {
        if (_sequentFalls > 0 && _sequentFallTimer.Update(delta, includeReset: true))
        {
            _sequentFalls = 0;
        }
        bool canFall = _fallDamageTimer.Update(delta, includeReset: false);
        if (LevelCamera.I?.globalBounds is not { } bounds)
        {
            return;
        }
        if (canFall && GPhysics!.Pos().Y <= bounds.bot)
        {
            Fall();
        }
        float x = GPhysics!.LastPos.X;
        GPhysics.MoveBy((x.Clamped(bounds.left, bounds.right) - x).HVector());
    }

    void Fall()
    {
        TakeDamage(new DamageInfo((_kFallDmg * MaxHealth).Round()));
        GPhysics!.ResetGravity();
        float force = _kThrowForce + _kMoreForcePerFall * _sequentFalls;
        GPhysics.AddForce((force * _kThrowScale).VVector(), isSelfLimited: true);
        _sequentFalls++;
        _sequentFallTimer.Reset(-1f);
        _fallDamageTimer.Reset(-1f);
        AnimateDoubleJump();
    }
}
