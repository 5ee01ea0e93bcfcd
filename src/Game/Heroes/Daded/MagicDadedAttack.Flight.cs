/*
 * Moves a bolt along a bowed path and ends it on a hit or at the end of the path. Launch resets
 * the state left by the last use, opens the hit region and starts the animation through Fly. Both
 * endings meet in AnimateDeath, which stops the movement and plays the burst, and after a short
 * delay Hybernate closes the region and lets the bolt sleep. The _isDying flag makes sure that
 * this ending runs once per launch.
 */
using static Brimquaver.Heroes.HeroDaded.SkinType;
using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

// The flight and the end of a bolt.
public sealed partial class MagicDadedAttack
{
    const string _kSound = "bolt";

    const float _kFlightLength = 0.35f;

    /// <summary>Seconds that a bolt can still hit after it has stopped.</summary>
    const float _kAfterglow = 0.1f;

    /// <summary>
    /// Chosen when the template is built. It decides the hit color, whether a miss also bursts,
    /// whether a hit flashes, and how long the bolt stays awake afterward.
    /// </summary>
    HeroDaded.SkinType _prefSkin;
    EffectRenderer _prefVisuals = null!;
    EffectRenderer _prefExplosion = null!;

    Body _body = null!;
    Collider _collider = null!;
    RegionNotifier.Notification<IDamageable> _hits = null!;
    AnimXPosition _animMove = null!;
    AnimX[]? _flashTweens;
    Action? _hybernate;
    Vector2 _lastPosition;
    bool _isDying;

    protected override void OnCreated()
    {
        _body = Get<Body>()!;
        _collider = Get<Collider>()!;
        _hits = Get<RegionNotifier>()!.Add<IDamageable>(OnEnemyEnter, ignoreObject: null, exit: null, callLimit: 1);
        // Made once per instance and reused. The zero vectors are placeholders that Fly replaces
        // with the real path before each flight.
        _animMove = new AnimXPosition(
            _kFlightLength, _body, Vector2.Zero, Vector2.Zero, UMath.Easing.LINEAR, MagicParts.MakeBow(Vector2.Zero), isFixedUpdate: true)
        {
            onUpdate = PointAhead,
            onCompleted = () => AnimateDeath(isExplosive: false),
        };
    }

    protected override void PlaySFX()
    {
        // Only the first bolt of a fan plays the sound.
        if (_launchData.isSplit)
        {
            SFX.PlayAt(_kSound, Transform.Position);
        }
    }

    void Launch(Vector2 from, LaunchData launch)
    {
        _isDying = false;
        _body.Position = from;
        Vector2 way = GetFlightVector(from, launch.targetPoint);
        // Gives the bolt a heading before the first animation update, leaning toward the side it
        // will bend to. For a flight along (6, 0) with arc height 0.45, the sum is (6, 0) + 2 *
        // 0.45 * (0, 6) = (6, 5.4), about 42 degrees.
        _prefVisuals.Transform.Rotation = (way + 2f * way.Rotate(90f) * GetArcHeight(launch)).Angle();
        _prefVisuals.Play();
        _hits.Clear();
        // The notification outlives a single use while the owner can change, so the unit to ignore
        // is set on each launch.
        _hits.ignoreObject = ownerUnit;
        OpenRegion(_collider);
        Fly(from, way, way.Rotate(90f) * GetArcHeight(launch));
    }

    /// <param name="arc">Offset from the straight path at the middle of the flight.</param>
    void Fly(Vector2 from, Vector2 way, Vector2 arc)
    {
        // Must be reset, or the first PointAhead would measure its direction from where the
        // previous flight ended.
        _lastPosition = from;
        _animMove.steps[0].SetBow(from, from + way, arc);
        Play(_animMove);
    }

    void PointAhead()
    {
        // The heading is the direction from the previous position to the current one, so the old
        // position has to be read before it is overwritten.
        _prefVisuals.Transform.Rotation = _lastPosition.AngleTo(_animMove.GetValue());
        _lastPosition = _animMove.GetValue();
    }

    /// <summary>Returns the arc's height as a fraction of the flight's length. Positive is to the left of the flight.</summary>
    static float GetArcHeight(LaunchData launch)
    {
        // With a flight of 6 units, UP with index 0 bows 0.45 * 6 = 2.7 units to the left, and
        // with index 1 it bows 3.6. DOWN mirrors these, and FRONT with index -2 bows 1.2 to the
        // right.
        return launch.bend switch
        {
            BendType.UP => 0.45f + 0.15f * launch.bendIndex,
            BendType.DOWN => -0.45f - 0.15f * launch.bendIndex,
            _ => 0.1f * launch.bendIndex,
        };
    }

    void OnEnemyEnter(RegionNotifier.NotificationParams<IDamageable> info)
    {
        // If DealDmg returns false, the bolt flies on.
        if (DealDmg(info, _dmg, _prefSkin == SANTA ? RED : ORANGE, isHitVFXNearSource: true))
        {
            AnimateDeath(isExplosive: true);
        }
    }

    /// <param name="isExplosive">True if the bolt hit something. The Santa skin's bauble shatters either way.</param>
    void AnimateDeath(bool isExplosive)
    {
        // A hit and the end of the path can both lead here. The first call sets the flag and goes
        // on, and later ones return.
        if (_isDying.Block(true))
        {
            return;
        }
        _animMove.Stop(AnimX.StopType.STOP);
        _prefVisuals.Stop();
        if (isExplosive || _prefSkin == SANTA)
        {
            _prefExplosion.Play();
        }
        if (isExplosive && _prefSkin == DEFAULT)
        {
            ShowFlash();
        }
        // The region is still open during this delay. A default bolt that stopped without a hit
        // can thus still deal damage, but no longer bursts, because its ending has already begun.
        Delay(_kAfterglow, _hybernate ??= Hybernate);
    }

    void ShowFlash()
    {
        _flashTweens ??= VFXFlash.MakeTweens(0.3f, 1.5f, 2.5f, new ColorF(1f, 0.85f, 0.63f), timeLayer);
        LevelController.I?.ShowFlashFX(Transform.Position, _flashTweens);
    }

    /// <summary>Stops hitting, and sleeps once the effects have played out.</summary>
    void Hybernate()
    {
        CloseRegion(_collider);
        SleepAfter(_prefSkin == SANTA ? 1f : 0.5f);
    }

    [Template(AddressLib.Level.Hero.magicDadedAttack)]
    static void BuildDefault(GameObject root) => Build(root, DEFAULT, "daded_bolt", "daded_burst");

    [Template(AddressLib.Level.Hero.magicDadedAttack + "_SANTA")]
    static void BuildSanta(GameObject root) => Build(root, SANTA, "daded_bolt_santa", "daded_burst_santa");

    static void Build(GameObject root, HeroDaded.SkinType skin, string bolt, string burst)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Circle(0.35f));
        MagicDadedAttack magic = root.Add<MagicDadedAttack>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefSkin = skin;
        magic._prefVisuals = root.AddEffect(bolt);
        magic._prefExplosion = root.AddEffect(burst);
    }
}
