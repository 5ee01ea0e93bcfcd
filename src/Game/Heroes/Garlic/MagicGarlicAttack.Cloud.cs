using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

public sealed partial class MagicGarlicAttack
{
    const float _kCloudRadius = 2.6f;
    const int _kTicksCount = 4;

    /// <summary>Between two stings.</summary>
    const float _kPeriod = 0.55f;

    /// <summary>A little longer than the stings, so that the last one is not missed by a step.</summary>
    const float _kActiveLength = (_kTicksCount + 0.4f) * _kPeriod;

    /// <summary>So long the burst itself still hits whoever comes.</summary>
    const float _kBurstLength = 0.3f;

    /// <summary>In which the sound goes, after the last sting.</summary>
    const float _kDyingTime = 2.3f;

    /// <summary>For so long before its end an older cloud makes way for a new one at the same place.</summary>
    const float _kHandover = 0.5f;

    /// <summary>Of a cloud that lies over another.</summary>
    const float _kThinnest = 0.45f;

    readonly ContactTimer _timeSpendInCloud = new(_kPeriod);
    readonly HashSet<Unit> _unitsInCloud = [];

    /// <summary>Those inside, for one step: hits may end them.</summary>
    readonly List<KeyValuePair<Collider, IDamageable>> _targetsInStep = [];

    EffectRenderer _prefCloud = null!;

    Collider _region = null!;
    HeroGarlic? _garlic;

    /// <summary>There while the cloud stings.</summary>
    RegionNotifier.Notification<IDamageable>? _cloudNotif;

    /// <summary>Whom the burst has hit. There as long as it hits.</summary>
    HashSet<IDamageable>? _explosionTargets;

    MagicUse<MagicGarlicAttack>? _overlapOldCloud;
    float _activeTimeLeft;

    /// <summary>Until it stops to sting, or −1.</summary>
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
        Delay(_kTicksCount * _kPeriod + _kDyingTime, Sleep);
    }

    /// <summary>Nobody stays slow because of a cloud that is gone, even if the hero has ended before it.</summary>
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

    /// <summary>Of those at the same place, the one that lasts longest.</summary>
    MagicGarlicAttack? FindOldCloud()
    {
        return _garlic!.clouds
            .Where(cloud => cloud.ActiveTimeLeft() > _kHandover && cloud.Transform.Position.IsNear(Transform.Position, 1f))
            .MaxBy(static cloud => cloud.ActiveTimeLeft());
    }

    /// <summary>Two clouds at one place look like one: the new one is thin until the old one goes.</summary>
    void ShowDensity()
    {
        float left = _overlapOldCloud?.Magic?.ActiveTimeLeft() ?? -1f;
        float density = (1f - left / _kHandover).Clamp01();
        _prefCloud.Set("density", Utils.lerp(_kThinnest, 1f, density));
    }
}
