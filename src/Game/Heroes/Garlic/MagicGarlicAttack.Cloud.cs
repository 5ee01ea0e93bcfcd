using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

// The gas cloud: the initial burst, damage over time and the slow.
public sealed partial class MagicGarlicAttack
{
    const float _kCloudRadius = 2.6f;
    const int _kTicksCount = 4;

    /// <summary>Seconds between damage ticks.</summary>
    const float _kPeriod = 0.55f;

    /// <summary>Slightly longer than the ticks take, so that rounding to steps can't drop the last one.</summary>
    const float _kActiveLength = (_kTicksCount + 0.4f) * _kPeriod;

    /// <summary>Seconds during which the burst hits targets that enter.</summary>
    const float _kBurstLength = 0.3f;

    /// <summary>Seconds over which the sound fades after the last tick.</summary>
    const float _kDyingTime = 2.3f;

    /// <summary>Seconds over which a new cloud fades in as an older one at the same place ends.</summary>
    const float _kHandover = 0.5f;

    /// <summary>Density of a cloud that overlaps an older one.</summary>
    const float _kThinnest = 0.45f;

    readonly ContactTimer _timeSpendInCloud = new(_kPeriod);
    readonly HashSet<Unit> _unitsInCloud = [];
    readonly AnimXFloat _hissFade = new(_kDyingTime, 1f, 0f, UMath.Easing.LINEAR, isFixedUpdate: false) { delay = _kTicksCount * _kPeriod };

    /// <summary>The targets that the burst has hit.</summary>
    readonly HashSet<IDamageable> _explosionTargets = [];

    /// <summary>A per-step copy of the targets inside, because hits may remove them.</summary>
    readonly List<KeyValuePair<Collider, IDamageable>> _targetsInStep = [];

    EffectRenderer _prefCloud = null!;

    Collider _region = null!;
    HeroGarlic? _garlic;

    RegionNotifier.Notification<IDamageable> _cloudNotif = null!;
    SFXPlayer? _hiss;
    bool _isDealingDamage;
    bool _isBursting;
    Action? _endBurst;
    Action? _endCloud;

    MagicUse<MagicGarlicAttack>? _overlapOldCloud;
    float _activeTimeLeft;

    /// <summary>Returns the seconds until the cloud stops dealing damage, or -1 if it is inactive.</summary>
    public float ActiveTimeLeft() => _isDealingDamage ? _activeTimeLeft : -1f;

    protected override void OnFixedStep()
    {
        if (!_isDealingDamage)
        {
            return;
        }
        _activeTimeLeft -= TimeX.fdtHero;
        ShowDensity();
        _targetsInStep.Clear();
        _targetsInStep.AddRange(_cloudNotif.objectsInRegion!);
        foreach ((Collider collider, IDamageable target) in _targetsInStep)
        {
            if (collider.Exists() && target is not Hero && CountHits(collider, target) is > 0 and int hits)
            {
                DealDmg(target, Transform.Position, collider.Bounds.Center, _dmg * hits, GREEN);
            }
        }
    }

    int CountHits(Collider collider, IDamageable target)
    {
        int ticks = _timeSpendInCloud.Count(collider, TimeX.fdtHero);
        return _isBursting && _explosionTargets.Add(target) ? 1 : ticks;
    }

    void SetUpCloud()
    {
        _cloudNotif = new RegionNotifier.Notification<IDamageable>(callLimit: -1, ignoreObjects: null, OnDamageableEntered, OnDamageableExited)
        {
            objectsInRegion = [],
        };
        _hissFade.onUpdate = () => _hiss!.maxVolume = _hissFade.GetValue();
        _hissFade.onCompleted = () => _hiss!.Stop();
    }

    void Burst()
    {
        _hiss = PlayLoop("gas_cloud");
        if (_hiss != null)
        {
            _hissFade.steps[0].from = _hiss.maxVolume;
            Play(_hissFade);
        }
        _overlapOldCloud = FindOldCloud() is { } old ? new MagicUse<MagicGarlicAttack>(old) : null;
        _garlic!.clouds.Add(this);
        _isDealingDamage = _isBursting = true;
        _explosionTargets.Clear();
        _timeSpendInCloud.Clear();
        _cloudNotif.objectsInRegion!.Clear();
        Get<RegionNotifier>()!.AddNotification(_cloudNotif);
        _activeTimeLeft = _kActiveLength;
        OpenRegion(_region);
        ShowDensity();
        _prefCloud.Play();
        delOnSleep += static cloud => ((MagicGarlicAttack)cloud).EndCloud();
        Delay(_kBurstLength, _endBurst ??= () => _isBursting = false, isFixed: true);
        Delay(_kActiveLength, _endCloud ??= EndCloud, isFixed: true);
        SleepAfter(_kTicksCount * _kPeriod + _kDyingTime);
    }

    /// <summary>Stops the damage and removes the slow from all units, even if the hero is already gone.</summary>
    void EndCloud()
    {
        _isDealingDamage = false;
        _garlic!.clouds.Remove(this);
        foreach (Unit unit in _unitsInCloud)
        {
            _garlic.RemoveEnemyFromCloud(unit, this);
        }
        _unitsInCloud.Clear();
        Get<RegionNotifier>()!.Remove<IDamageable>();
        CloseRegion(_region);
    }

    void OnDamageableEntered(IDamageable target)
    {
        if (target is Unit unit and not Hero)
        {
            _garlic!.AddEnemyInCloud(unit, this);
            _unitsInCloud.Add(unit);
        }
    }

    void OnDamageableExited(IDamageable target)
    {
        if (target is Unit unit)
        {
            _garlic!.RemoveEnemyFromCloud(unit, this);
        }
    }

    /// <summary>Returns the longest-lasting cloud at the same place, or null.</summary>
    MagicGarlicAttack? FindOldCloud()
    {
        MagicGarlicAttack? longest = null;
        foreach (MagicGarlicAttack cloud in _garlic!.clouds)
        {
            if (cloud.ActiveTimeLeft() > (longest?.ActiveTimeLeft() ?? _kHandover) && cloud.Transform.Position.IsNear(Transform.Position, 1f))
            {
                longest = cloud;
            }
        }
        return longest;
    }

    /// <summary>Keeps a new cloud thin until the one under it ends, so that the two look like one.</summary>
    void ShowDensity()
    {
        float left = _overlapOldCloud?.Magic?.ActiveTimeLeft() ?? -1f;
        float density = (1f - left / _kHandover).Clamp01();
        _prefCloud.Set("density", Utils.lerp(_kThinnest, 1f, density));
    }
}
