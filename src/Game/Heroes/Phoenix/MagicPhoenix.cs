using static Brimquaver.Heroes.MagicPhoenix.FlyType;
using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

/// <summary>
/// A bird of fire, which sets on fire whoever it hits. That of an omega attack is the first of a chain. How birds fly stands in a file
/// of its own.
/// </summary>
public sealed partial class MagicPhoenix : Magic
{
    public enum FlyType
    {
        STRAIGHT = 0,

        /// <summary>Away in a full turn, counter-clockwise.</summary>
        SPIRAL_OUT = 1,
        SPIRAL_OUT_FLIPPED = 2,

        /// <summary>A guardian around the hero.</summary>
        CIRCLE = 3,
    }

    public const float kRange = 6f;

    /// <summary>In an omega attack, without the first and the guardian.</summary>
    const int _kChainLength = 4;

    /// <summary>How long the end of a bird's tails is to be seen.</summary>
    const float _kAfterglow = 1f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 15f), new(10, 5f)];

    bool _prefIsFrozen;
    EffectRenderer _prefTails = null!;
    EffectRenderer _prefFlare = null!;
    Transform _prefBird = null!;
    SkeletonAnimation _prefSpine = null!;

    Body _rb = null!;
    Collider _region = null!;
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
        RegionNotifier region = Get<RegionNotifier>()!;
        region.Clear();
        region.Add<IDamageable>(OnEnemyEntered, ignoreObject: ownerUnit, exit: null, callLimit: launch.Type == CIRCLE ? -1 : 1);
        OpenRegion(_region);
        _prefBird.GameObject.SetActive(true);
        if (_prefSpine.IsReady)
        {
            _prefSpine.Play(track: 0, _prefSpine.Rig.FindMotion(launch.Type == CIRCLE ? "guard" : "fly"), isLooping: true);
        }
        ScaleBird(0f, 1f, 0.35f, UMath.Easing.OUT_QUAD);
        Fly(launch);
        _prefTails.Play();
        _prefFlare.Play();
    }

    protected override void OnFrame()
    {
        _prefSpine.TimeScale = TimeX.GetScale(timeLayer);
        // No bird flies on its back.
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

    /// <summary>A bird that ends beside the next of its chain is gone before that has grown.</summary>
    void Hide()
    {
        if (!_isDying)
        {
            ScaleBird(1f, 0f, _kHideLength, UMath.Easing.IN_QUAD);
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
        Delay(_kAfterglow, Sleep);
    }

    void ScaleBird(float from, float to, float length, UMath.Easing easing)
    {
        Play(new AnimXScale(length, _prefBird, from, to, easing, isFixedUpdate: false));
    }

    /// <param name="BouncesLeft">Birds still to come.</param>
    readonly record struct LaunchData(FlyType Type, Vector2 Target, int BouncesLeft);
}
