/*
 * Sticks a mark to an enemy, keeps it there for 1.2 seconds and then deals its damage in a burst.
 * SetTarget chooses the enemy and raises its scar count, OnExecute starts the countdown, OnFrame
 * moves the mark along, and Explode ends it. Each accepted scar must lower the count once, whether
 * it explodes or sleeps early, and Detach sees to that through the shared _target field.
 */
using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

/// <summary>The arcane scar boost: a mark on an enemy that explodes after a delay if the enemy is still alive.</summary>
public sealed class MagicBoostArcaneScar : Magic
{
    /// <summary>Maximum number of scars on one enemy.</summary>
    public const int kMaxPerEnemy = 5;

    const float _kDelay = 1.2f;

    /// <summary>Seconds that the explosion is shown.</summary>
    const float _kBurstLength = 0.4f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 20f)];

    EffectRenderer _prefScar = null!;
    EffectRenderer _prefBurst = null!;

    NPC? _target;
    Vector2 _offset;
    float _angle;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    public void SetTarget(NPC target)
    {
        // A refused target leaves before the count is raised and before Detach is hooked up, so
        // the count stays balanced.
        if (target.IsDizzy || target.Physics is not { } physics)
        {
            Sleep();
            return;
        }
        _target = target;
        _offset = target.GetRandomColliderPos() - physics.Collider.Bounds.Center;
        _angle = 360f * URandom.Value();
        target.AddArcaneScar(1);
        delOnSleep += _ => Detach();
        Follow(target);
    }

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        // Explode hides the mark, so a reused scar has to show it again.
        _prefScar.GameObject.SetActive(true);
        _prefScar.Play();
        Delay(_kDelay, Explode);
    }

    protected override void OnFrame()
    {
        if (_target == null)
        {
            return;
        }
        // An enemy that dies or becomes dizzy during the countdown ends the scar without a burst.
        if (_target.Exists() && !_target.IsDizzy)
        {
            Follow(_target);
        }
        else
        {
            Sleep();
        }
    }

    /// <summary>A scar's damage triggers neither scars nor shatter.</summary>
    protected override void AdjustDmgInfo(DamageInfo info) => info.customValue = new Hero.DamageInfoCustomData(skipShatter: true, skipArcane: true);

    void Follow(NPC target)
    {
        Transform.Position = target.Transform.Position + _offset;
        // The angle's sign depends on the enemy's facing, so the mark turns over when the enemy
        // does.
        Transform.LocalRotation = target.IsFacedRight.Sign(_angle);
    }

    void Explode()
    {
        if (_target.Exists() && !_target.IsDizzy)
        {
            DealDmg(_target, Transform.Position, Transform.Position, _dmg, PURPLE, isHitVFXNearSource: true);
        }
        // Clearing the target here, after the damage, frees the enemy's scar slot and makes
        // OnFrame return early, so the burst stays where it started.
        Detach();
        SFX.PlayAt("boost_scar", Transform.Position);
        _prefScar.GameObject.SetActive(false);
        _prefBurst.Play();
        SleepAfter(_kBurstLength);
    }

    void Detach()
    {
        if (_target.Exists())
        {
            _target.AddArcaneScar(-1);
        }
        // With the target cleared, the second call, made on sleep after an explosion, can't lower
        // the count again.
        _target = null;
    }

    [Template(AddressLib.Level.Hero.magicBoostArcaneScar)]
    static void Build(GameObject root)
    {
        MagicBoostArcaneScar magic = root.Add<MagicBoostArcaneScar>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefScar = root.AddEffect("arcane_scar");
        magic._prefBurst = root.AddEffect("arcane_scar_burst");
    }
}
