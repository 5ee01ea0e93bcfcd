namespace Brimquaver.Heroes;

// Level bounds. The hero can't leave sideways; falling out deals damage and launches the hero back up, higher with each fall in a row.
public abstract partial class Hero
{
    /// <summary>Fall damage as a fraction of the maximum health.</summary>
    const float _kFallDmg = 0.34f;

    const float _kThrowForce = 29f;
    const float _kMoreForcePerFall = 4f;

    /// <summary>Square root of the level's gravity scale, so that the launch reaches the height that the forces were tuned for.</summary>
    const float _kThrowScale = 0.8944272f;

    /// <summary>Cooldown between falls. The first counts at once.</summary>
    readonly UpdateBool _fallDamageTimer = new(1f) { periodLeft = 0f };

    /// <summary>Time without a fall after which the streak resets.</summary>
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
