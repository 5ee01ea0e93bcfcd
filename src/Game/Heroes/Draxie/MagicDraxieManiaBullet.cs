/*
 * Flies a fireball to a point, explodes it once and sets off turning jets there. PrepareData must
 * run before execution, because OnExecute builds the flight from the stored target. The flight
 * ends in Explode by itself, unless OnEntered cuts it short when an enemy meets the region.
 * Explode widens that same region for the burst and passes its position to DraxieJets, whose jets
 * are separate magics turned by one shared animation. Instances are reused, so OnExecute and the
 * sleep callbacks restore what a run has changed.
 */
using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

/// <summary>Draxie's omega fireball. It explodes at the first enemy or at its target and leaves jets that spin half a turn.</summary>
public sealed class MagicDraxieManiaBullet : Magic
{
    const float _kMaxRange = 10f;

    /// <summary>Flight time in seconds per unit.</summary>
    const float _kSecondsPerUnit = 0.055f;

    /// <summary>Distance that the ball moves on after a hit, so that it explodes in the middle of a group.</summary>
    const float _kPush = 1.25f;

    const float _kFlightRadius = 0.72f;
    const float _kBurstRadius = 3f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 20f)];

    EffectRenderer _prefCore = null!;
    EffectRenderer _prefExplosion = null!;

    Body _body = null!;
    Collider _region = null!;
    SFXPlayer? _flightSound;
    AnimXPosition? _flight;
    Vector2 _targetPosition;
    Vector2 _direction;
    (int Count, int Dmg) _jets;
    bool _isExploding;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    /// <param name="waveCount">Both the number of jets and the number of waves in each.</param>
    public void PrepareData(Vector2 targetPosition, int waveCount, int waveDmg)
    {
        _targetPosition = Transform.Position.Raycast(targetPosition, _kMaxRange);
        _jets = (waveCount, waveDmg);
    }

    protected override void OnCreated()
    {
        _body = Get<Body>()!;
        _region = Get<Collider>()!;
    }

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        _isExploding = false;
        SetRegionNotification<NPC>(Get<RegionNotifier>()!, _dmg, RED, onSuccess: _ => OnEntered());
        // Explode leaves the region at the burst radius, so a reused ball has to shrink it before
        // opening it.
        _region.Shape = Shape.Circle(_kFlightRadius);
        OpenRegion(_region);
        Vector2 from = _body.Position;
        Vector2 way = _targetPosition - from;
        // A target at the ball's own position gives no direction, and the push after a hit is then
        // zero.
        _direction = way.IsZero() ? Vector2.Zero : Vector2.Normalize(way);
        _prefCore.Play();
        _flightSound = SFX.PlayLoop("fireball_fly", () => Transform.Position);
        // Covers a ball that goes to sleep before Explode has stopped the loop.
        delOnSleep += _ => _flightSound?.Stop();
        // The flight lasts at least one step, even at zero distance.
        float length = (way.Length() * _kSecondsPerUnit).Max(TimeX.fdtHero);
        _flight = new AnimXPosition(length, _body, from, _targetPosition, UMath.Easing.OUT_LIGHT_QUAD, substeps: null, isFixedUpdate: true)
        {
            onCompleted = Explode,
        };
        Play(_flight);
        Delay(0.2f, () => (OwnerHero as HeroDraxie)?.SetAttackAngle(0f));
    }

    void OnEntered()
    {
        // The region stays open for a moment after the explosion, and enemies that enter then must
        // not push the ball again.
        if (!_isExploding)
        {
            _flight!.Stop(AnimX.StopType.STOP);
            _body.Position += _kPush * _direction;
            Explode();
        }
    }

    void Explode()
    {
        // Both the end of the flight and a hit lead here, and only the first may set off the burst
        // and the jets.
        if (_isExploding.Block(true))
        {
            return;
        }
        _flightSound?.Stop();
        _prefCore.GameObject.SetActive(false);
        // Without this, the next run of a reused ball would fly with its core still hidden.
        delOnSleep += _ => _prefCore.GameObject.SetActive(true);
        _prefExplosion.Play();
        SFX.PlayAt("fireball_burst", _body.Position);
        _region.Shape = Shape.Circle(_kBurstRadius);
        Delay(0.1f, () => CloseRegion(_region), isFixed: true);
        DraxieJets.Light(_jets.Count, _jets.Count, _jets.Dmg, ownerGo, _body.Position, timeLayer);
        SleepAfter(1f);
    }

    [Template(AddressLib.Level.Hero.magicDraxieManiaFireball)]
    static void Build(GameObject root)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Circle(_kFlightRadius));
        MagicDraxieManiaBullet magic = root.Add<MagicDraxieManiaBullet>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefCore = root.AddEffect("draxie_fireball");
        magic._prefExplosion = root.AddEffect("draxie_fireball_burst");
    }
}

/// <summary>Spawns jets of fire that aren't attached to a dragon.</summary>
static class DraxieJets
{
    const float _kTurnLength = 0.5f;

    /// <summary>Spawns jets 90 degrees apart that sweep half a turn.</summary>
    public static void Light(int count, int waveCount, int dmg, GameObject? owner, Vector2 pos, TimeX.TimeLayer layer)
    {
        List<MagicUse<MagicDraxieAttack>> jets = [];
        for (int i = 0; i < count; i++)
        {
            MagicDraxieAttack jet = (MagicDraxieAttack)MagicControl.I!.Prepare(AddressLib.Level.Hero.magicDraxieAttack, owner, pos);
            // The aim point lies one unit out at the jet's starting angle, which agrees with the
            // turn's first value of 0.
            jet.PrepareData(waveCount, pos + GetAngle(i).ToVector(), attachedDraxie: null);
            jet.Execute(dmg);
            jets.Add(new MagicUse<MagicDraxieAttack>(jet));
        }
        AnimXFloat turn = new(_kTurnLength, 0f, 180f, UMath.Easing.LINEAR, isFixedUpdate: false) { levelTimeLayer = layer };
        turn.onUpdate = () =>
        {
            for (int i = 0; i < count; i++)
            {
                // The first jet sweeps from 45 to 225 degrees. One whose Magic is null is skipped
                // while the others go on turning.
                jets[i].Magic?.SetAttackAngle(turn.GetValue() + GetAngle(i));
            }
        };
        turn.Play();
    }

    /// <summary>
    /// Four jets start on the diagonals, at 45, 135, 225 and 315 degrees. A fifth would lie on the
    /// first, at 405.
    /// </summary>
    static float GetAngle(int jet) => 45f + 90f * jet;
}
