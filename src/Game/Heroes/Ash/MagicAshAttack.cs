using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

/// <summary>
/// Ash's claw swipe. It hits everything in its area and heals him on the first hit. A power shot is larger, reaches farther, and
/// doubles the damage and the healing.
/// </summary>
public sealed class MagicAshAttack : Magic
{
    public const float kRange = 2.9f;

    const string _kSound = "claw_swipe";
    const string _kPowerSound = "claw_power";

    /// <summary>Distance from the hero to the center of the hit area.</summary>
    const float _kDistance = 1.33f;
    const float _kPowerDistance = 1.83f;
    const float _kPowerScale = 1.4f;

    /// <summary>How far the hit area is ahead of the drawn swipe, because an enemy that walks away gains a little before it hits.</summary>
    const float _kLead = 0.4f;

    /// <summary>Below this distance, the direction to the target is ignored.</summary>
    const float _kMinAimDistance = 0.5f;

    /// <summary>Upward force given by an attack in the air, unless he is already rising.</summary>
    const float _kPushUp = 4.5f;

    /// <summary>Length of the swipe in seconds. It hits during the first half.</summary>
    const float _kLength = 0.47f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 20f)];

    EffectRenderer _prefSwipes = null!;
    EffectRenderer _prefHealing = null!;

    Collider _collider = null!;
    bool _hasHealed;
    bool _isPowerShot;
    int _heal;
    Vector2 _targetPos;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    int Power => _isPowerShot ? 2 : 1;

    public void PrepareData(Vector2 targetPos, bool isDoubled, int healPower)
    {
        _targetPos = targetPos;
        _isPowerShot = isDoubled;
        _heal = healPower;
    }

    protected override void OnCreated() => _collider = Get<Collider>()!;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        if (OwnerHero is not { } hero)
        {
            Sleep();
            return;
        }
        base.OnExecute(executeParams);
        _hasHealed = false;
        RegionNotifier region = Get<RegionNotifier>()!;
        region.Clear();
        region.Add<IDamageable>(OnEnemyEnter, ignoreObject: hero, exit: null, callLimit: 1);
        Place(hero.Transform.Position);
        hero.HoldInAir(_kPushUp);
        Delay(0.1f, Animate);
    }

    protected override void PlaySFX()
    {
        if (_isPowerShot)
        {
            SFX.Play(_kPowerSound);
        }
        else
        {
            SFX.PlayAt(_kSound, Transform.Position);
        }
    }

    /// <summary>Aims the swipe at the target, mirrored for a target on the left so that the claws always come from above.</summary>
    void Place(Vector2 from)
    {
        bool isRight = _targetPos.X > from.X;
        float angle = from.IsNear(_targetPos, _kMinAimDistance * _kMinAimDistance) ? 0f : from.AngleTo(_targetPos) - isRight.ABit(180);
        float distance = _isPowerShot ? _kPowerDistance : _kDistance;
        Transform.LocalRotation = angle;
        Transform.Position += isRight.Sign(distance).HVector().Rotate(angle);
        Transform.LocalScale = new Vector2(_isPowerShot ? _kPowerScale : 1f).SignX(isRight);
    }

    void Animate()
    {
        _prefSwipes.Set("power", _isPowerShot.Bit(1));
        _prefSwipes.Play();
        OpenRegion(_collider, 0.5f * _kLength);
        SleepAfter(_kLength + 1f);
    }

    void OnEnemyEnter(RegionNotifier.NotificationParams<IDamageable> info)
    {
        if (!info.obj.CanDamage())
        {
            return;
        }
        if (!_hasHealed.Block(true) && OwnerHero is { } hero && hero.Heal(_heal * Power))
        {
            _prefHealing.Transform.Position = info.go.Transform.Position;
            _prefHealing.Target = hero.Transform;
            _prefHealing.Play();
        }
        DealDmg(info, _dmg * Power, ORANGE);
    }

    [Template(AddressLib.Level.Hero.magicAshAttack)]
    static void Build(GameObject root)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Circle(kRange - _kDistance, _kLead.HVector()));
        MagicAshAttack magic = root.Add<MagicAshAttack>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefSwipes = root.AddEffect("ash_attack");
        magic._prefHealing = root.AddEffect("ash_heal");
    }
}
