using static Brimquaver.Heroes.MagicPhoenix.FlyType;
using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

/// <summary>A bird of fire that sets the enemies it hits ablaze. In an omega attack it is the first of a chain.</summary>
public sealed partial class MagicPhoenix : Magic
{
    /// <summary>The flight path of a bird.</summary>
    public enum FlyType
    {
        STRAIGHT = 0,

        /// <summary>Spirals outward in one counterclockwise turn.</summary>
        SPIRAL_OUT = 1,
        SPIRAL_OUT_FLIPPED = 2,

        /// <summary>Orbits the hero as a guard.</summary>
        CIRCLE = 3,
    }

    public const float kRange = 6f;

    /// <summary>Number of spiraling birds in an omega attack, not counting the first bird and the guard.</summary>
    const int _kChainLength = 4;

    /// <summary>Seconds that the trail stays visible after the bird has gone.</summary>
    const float _kAfterglow = 1f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 15f), new(10, 5f)];

    bool _prefIsFrozen;
    EffectRenderer _prefTails = null!;
    EffectRenderer _prefFlare = null!;
    Transform _prefBird = null!;
    SkeletonAnimation _prefSpine = null!;

    Body _rb = null!;
    Collider _region = null!;
    RegionNotifier.Notification<IDamageable> _hits = null!;
    AnimXScale _animShow = null!;
    AnimXScale _animHide = null!;
    bool _isDying;
    Vector2 _initPos;
    LaunchData? _launchData;
    int _burnDamage;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    public void SetLaunchData(Vector2 target, int burnDamage, bool isOmega)
    {
        _launchData = new LaunchData(STRAIGHT, target, isOmega ? _kChainLength : 0);
        _burnDamage = burnDamage;
    }

    protected override void OnCreated()
    {
        _rb = Get<Body>()!;
        _region = Get<Collider>()!;
        _hits = Get<RegionNotifier>()!.Add<IDamageable>(OnEnemyEntered, ignoreObject: null, exit: null, callLimit: 1);
        _animShow = new AnimXScale(0.35f, _prefBird, from: 0f, to: 1f, UMath.Easing.OUT_QUAD, isFixedUpdate: false);
        _animHide = new AnimXScale(_kHideLength, _prefBird, from: 1f, to: 0f, UMath.Easing.IN_QUAD, isFixedUpdate: false);
    }

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        if (_launchData is not { } launch)
        {
            Sleep();
            return;
        }
        base.OnExecute(executeParams);
        _isDying = false;
        _initPos = _rb.Position;
        _hits.Clear();
        _hits.ignoreObject = ownerUnit;
        _hits.callLimit = launch.Type == CIRCLE ? -1 : 1;
        OpenRegion(_region);
        _prefBird.GameObject.SetActive(true);
        if (_prefSpine.IsReady)
        {
            _prefSpine.Play(track: 0, _prefSpine.Rig.FindMotion(launch.Type == CIRCLE ? "guard" : "fly"), isLooping: true);
        }
        Play(_animShow);
        Fly(launch);
        _prefTails.Play();
        _prefFlare.Play();
    }

    protected override void OnFrame()
    {
        _prefSpine.TimeScale = TimeX.GetScale(timeLayer);
        // Flip the bird so that it is never upside down.
        bool isToTheRight = _prefBird.Rotation.ToVector().X >= 0f;
        _prefSpine.Transform.LocalScale = new Vector2(1f, isToTheRight.Sign(1f));
    }

    void OnEnemyEntered(RegionNotifier.NotificationParams<IDamageable> info)
    {
        if (!DealDmg(info, _dmg, _prefIsFrozen ? CYAN : ORANGE) || info.obj is not Unit unit)
        {
            return;
        }
        string burnPath = AddressLib.Level.Hero.magicPhoenixBurn + (_prefIsFrozen ? _kFrozen : "");
        MagicPhoenixBurn burn = (MagicPhoenixBurn)MagicControl.I!.Prepare(burnPath, ownerGo, unit.Center(), spell);
        burn.SetUnit(unit);
        burn.Execute(_burnDamage);
    }

    /// <summary>Shrinks the bird away, so that it is gone before the next of its chain has grown.</summary>
    void Hide()
    {
        if (!_isDying)
        {
            Play(_animHide);
            _prefTails.Stop();
        }
    }

    void Hybernate()
    {
        if (_isDying.Block(true))
        {
            return;
        }
        (OwnerHero as HeroPhoenix)?.guardingPhoenixes.Remove(this);
        CloseRegion(_region);
        _prefBird.GameObject.SetActive(false);
        _prefTails.Stop();
        SleepAfter(_kAfterglow);
    }

    /// <summary>A bird's path and its place in a chain.</summary>
    /// <param name="BouncesLeft">The number of spiraling birds still to come.</param>
    readonly record struct LaunchData(FlyType Type, Vector2 Target, int BouncesLeft);
}
