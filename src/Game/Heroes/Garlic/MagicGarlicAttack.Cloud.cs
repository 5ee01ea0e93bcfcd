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

    /// <summary>A per-step copy of the targets inside, because hits may remove them.</summary>
    readonly List<KeyValuePair<Collider, IDamageable>> _targetsInStep = [];

    EffectRenderer _prefCloud = null!;

    Collider _region = null!;
    HeroGarlic? _garlic;

    /// <summary>The region listener. Null unless the cloud is dealing damage.</summary>
    RegionNotifier.Notification<IDamageable>? _cloudNotif;

    /// <summary>The targets that the burst has hit. Null once the burst is over.</summary>
    HashSet<IDamageable>? _explosionTargets;

    MagicUse<MagicGarlicAttack>? _overlapOldCloud;
    float _activeTimeLeft;

    /// <summary>Returns the seconds until the cloud stops dealing damage, or -1 if it is inactive.</summary>
    public float ActiveTimeLeft() => _cloudNotif == null ? -1f : _activeTimeLeft;

    protected override void OnFixedStep()
    {
        if (_cloudNotif?.objectsInRegion is not { } inside)
        {
            return;
        }
        _activeTimeLeft -= TimeX.fdtHero;
        ShowDensity();
        _targetsInStep.Clear();
        _targetsInStep.AddRange(inside);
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
        return _explosionTargets?.Add(target) == true ? 1 : ticks;
    }

    void Burst()
    {
        FadeOut(PlayLoop("gas_cloud"), _kDyingTime, delay: _kTicksCount * _kPeriod);
        _overlapOldCloud = FindOldCloud() is { } old ? new MagicUse<MagicGarlicAttack>(old) : null;
        _garlic!.clouds.Add(this);
        _explosionTargets = [];
        _timeSpendInCloud.Clear();
        RegionNotifier region = Get<RegionNotifier>()!;
        region.Clear();
        _cloudNotif = region.Add<IDamageable>(OnDamageableEntered, exit: OnDamageableExited, callLimit: -1, ignoreObjects: null);
        _cloudNotif.objectsInRegion = [];
        _activeTimeLeft = _kActiveLength;
        OpenRegion(_region);
        ShowDensity();
        _prefCloud.Play();
        delOnSleep += _ => EndCloud();
        Delay(_kBurstLength, () => _explosionTargets = null, isFixed: true);
        Delay(_kActiveLength, EndCloud, isFixed: true);
        SleepAfter(_kTicksCount * _kPeriod + _kDyingTime);
    }

    /// <summary>Stops the damage and removes the slow from all units, even if the hero is already gone.</summary>
    void EndCloud()
    {
        _cloudNotif = null;
        _garlic!.clouds.Remove(this);
        foreach (Unit unit in _unitsInCloud)
        {
            _garlic.RemoveEnemyFromCloud(unit, this);
        }
        _unitsInCloud.Clear();
        Get<RegionNotifier>()!.Clear();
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
        return _garlic!.clouds
            .Where(cloud => cloud.ActiveTimeLeft() > _kHandover && cloud.Transform.Position.IsNear(Transform.Position, 1f))
            .MaxBy(static cloud => cloud.ActiveTimeLeft());
    }

    /// <summary>Keeps a new cloud thin until the one under it ends, so that the two look like one.</summary>
    void ShowDensity()
    {
        float left = _overlapOldCloud?.Magic?.ActiveTimeLeft() ?? -1f;
        float density = (1f - left / _kHandover).Clamp01();
        _prefCloud.Set("density", Utils.lerp(_kThinnest, 1f, density));
    }
}
