using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

/// <summary>
/// Draxie's jet of fire: a series of waves, each of which hits what it passes. It follows the dragon's head and then the aim. Without a
/// dragon it stays in place and is turned with <see cref="SetAttackAngle"/>.
/// </summary>
public sealed class MagicDraxieAttack : Magic
{
    public const float kRange = 4.5f;
    public const int kMinWaveCount = 4;
    public const int kMaxWaveCount = 8;

    const float _kWavePause = 0.1f;
    const float _kWaveLength = 0.35f;

    /// <summary>Fraction by which the last wave's flight is shorter than <see cref="_kWaveLength"/>.</summary>
    const float _kLateWaveSpeedup = 0.2f;

    /// <summary>Distance that the center of a wave travels.</summary>
    const float _kWaveDistance = 4.1f;

    /// <summary>Distance from Draxie's center to the dragon's mouth.</summary>
    const float _kMuzzleDistance = 1.6f;

    /// <summary>Height that a wave gains in flight, as a multiple of its initial height.</summary>
    const float _kWaveGrowth = 5.875f;

    /// <summary>Lifetime in seconds, long enough for the effects to play out.</summary>
    const float _kLength = 3f;

    static readonly Vector2 _kWaveSize = new(0.8f, 0.32f);
    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 20f), new(1, 30f), new(2, 40f)];

    readonly UpdateBool _isMoveWithHero = new(1f);

    List<Collider> _prefColliders = [];
    EffectRenderer _prefFlames = null!;
    EffectRenderer _prefFlash = null!;

    /// <summary>The space of the emitted flames, which moves forward with the hero.</summary>
    Transform _prefFlameSpace = null!;

    Action[] _waveLaunchers = [];
    AnimX[]? _flashTweens;
    HeroDraxie? _attachedDraxie;
    int _waveCount;
    float _angle;
    Vector2 _startHeroPos;
    Vector2 _targetPos;
    float _slide;
    bool _isFreeFire;
    bool _isDying;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    /// <param name="waveCount">Number of waves. 0 cancels the attack.</param>
    /// <param name="attachedDraxie">The hero whose dragon breathes the jet, or null for a free-standing one.</param>
    public void PrepareData(int waveCount, Vector2 targetPos, HeroDraxie? attachedDraxie)
    {
        _waveCount = waveCount;
        _targetPos = targetPos;
        _attachedDraxie = attachedDraxie;
    }

    public void SetAttackAngle(float angle)
    {
        _angle = angle;
        _prefFlames.Transform.Rotation = angle;
        PointDragon();
    }

    protected override void OnCreated() => _waveLaunchers = [.. _prefColliders.Select(MakeWaveLauncher)];

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        if (_waveCount == 0)
        {
            Sleep();
            return;
        }
        base.OnExecute(executeParams);
        _isFreeFire = false;
        _isDying = false;
        _slide = 0f;
        _isMoveWithHero.Reset(_waveCount * _kWavePause - 0.2f);
        Vector2 from = Transform.Position;
        if (_attachedDraxie is { } draxie)
        {
            draxie.fireAttacks.Add(this);
            delOnSleep += _ => DetachFrom(draxie);
            _startHeroPos = from = draxie.Center();
            Delay(0.2f - 0.05f * (_waveCount - kMinWaveCount), () => _isFreeFire = true);
        }
        SetAttackAngle(from.AngleTo(_targetPos));
        FollowDragon();
        _prefFlames.SetDuration(_waveCount * _kWavePause);
        _prefFlames.Play();
        _prefFlash.Play();
        _flashTweens ??= VFXFlash.MakeTweens(0.3f, 1.4f, 0.7f, new ColorF(1f, 0.7f, 0.4f), timeLayer);
        LevelController.I?.ShowFlashFX(Transform.Position, _flashTweens);
        ListenForEnemies();
        for (int wave = 0; wave < Math.Min(_prefColliders.Count, _waveCount - 1); wave++)
        {
            Delay((wave + 1) * _kWavePause, _waveLaunchers[wave]);
        }
        Delay((_prefColliders.Count + 1) * _kWavePause, EndFire);
        SleepAfter(_kLength);
    }

    protected override void OnFrame()
    {
        if (!_isDying)
        {
            FollowDragon();
        }
    }

    void ListenForEnemies()
    {
        RegionNotifier region = Get<RegionNotifier>()!;
        region.Clear();
        region.Add<IDamageable>(OnEnemyEnter, ignoreObject: ownerUnit, exit: null, callLimit: -1).callLimitPerCollider = 1;
    }

    void OnEnemyEnter(RegionNotifier.NotificationParams<IDamageable> info) => DealDmg(info, _dmg, ORANGE);

    /// <summary>Returns the action that launches one wave. Later waves fly faster.</summary>
    Action MakeWaveLauncher(Collider region, int wave)
    {
        float progress = (wave + 1f) / _prefColliders.Count;
        AnimXFloat flight = new(_kWaveLength * (1f - _kLateWaveSpeedup * progress), 0f, 1f, UMath.Easing.OUT_LIGHT_QUAD, isFixedUpdate: true);
        flight.onUpdate = () => region.Shape = GetWave(flight.GetValue());
        flight.onCompleted = () => CloseRegion(region);
        return () => LaunchWave(region, flight);
    }

    void LaunchWave(Collider region, AnimXFloat flight)
    {
        if (_attachedDraxie is { } draxie && !(draxie.Exists() && draxie.IsAlive))
        {
            return;
        }
        SFX.PlayAt("fire_wave", Transform.Position);
        region.Transform.LocalRotation = _angle;
        region.Shape = GetWave(0f);
        OpenRegion(region);
        Play(flight);
    }

    /// <summary>Returns a wave's shape, which grows taller in flight.</summary>
    Shape GetWave(float progress)
    {
        // A dragon's wave starts out reaching back to Draxie, or it would miss the enemies that are on top of her.
        float tail = _attachedDraxie == null ? 0f : _kMuzzleDistance * (1f - progress);
        Vector2 size = new(_kWaveSize.X + tail, _kWaveSize.Y * (1f + _kWaveGrowth * progress));
        return Shape.Box(size, (_kWaveDistance * progress - 0.5f * tail).HVector());
    }

    void FollowDragon()
    {
        if (_attachedDraxie is not { } draxie || !draxie.Exists() || !draxie.IsAlive)
        {
            return;
        }
        if (!_isMoveWithHero.Update(GetDeltaTime(isUpdate: true), includeReset: false))
        {
            Transform.Position = draxie.prefMuzzle.Position + 0.2f.HVector().Rotate(_angle);
        }
        if (_isFreeFire)
        {
            SetAttackAngle(draxie.attackAim is { } aim ? draxie.Center().AngleTo(aim.GetPoint(draxie.Center().Y)) : _angle);
            return;
        }
        // The flames move forward with the hero, but never backward.
        _slide = (draxie.Center() - _startHeroPos).Rotate(-_angle).X.Max(_slide);
        _prefFlameSpace.LocalPosition = _slide.HVector().Rotate(_angle);
    }

    void EndFire()
    {
        _isDying = true;
        if (_attachedDraxie is { } draxie)
        {
            DetachFrom(draxie);
        }
    }

    /// <summary>Detaches the jet, and aims the dragon along the next jet or straight ahead.</summary>
    void DetachFrom(HeroDraxie draxie)
    {
        if (draxie.fireAttacks.Remove(this) && draxie.Exists())
        {
            PointDragon();
        }
    }

    void PointDragon()
    {
        if (_attachedDraxie is { } draxie && draxie.Exists())
        {
            draxie.SetAttackAngle(draxie.fireAttacks.Count > 0 ? UMath.PositiveAngle(draxie.fireAttacks[0]._angle) : 0f);
        }
    }

    [Template(AddressLib.Level.Hero.magicDraxieAttack)]
    static void Build(GameObject root)
    {
        root.AddFreeBody();
        RegionNotifier notifier = root.Add<RegionNotifier>();
        MagicDraxieAttack magic = root.Add<MagicDraxieAttack>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        for (int i = 0; i < kMinWaveCount - 1; i++)
        {
            GameObject wave = root.AddChild("Wave");
            Collider region = wave.Add<Collider>();
            region.IsTrigger = true;
            region.Enabled = false;
            wave.Add<RegionNotifierRedirect>().regionNotifier = notifier;
            magic._prefColliders.Add(region);
        }
        magic._prefFlameSpace = root.AddChild("FlameSpace").Transform;
        magic._prefFlames = root.AddEffect("draxie_attack");
        magic._prefFlames.Slide = magic._prefFlameSpace;
        magic._prefFlash = root.AddEffect("draxie_flash");
    }
}
