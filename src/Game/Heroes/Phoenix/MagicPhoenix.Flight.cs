using static Brimquaver.Heroes.MagicPhoenix.FlyType;

namespace Brimquaver.Heroes;

// The flight paths: straight, spiral and orbit.
public sealed partial class MagicPhoenix
{
    const float _kHideLength = 0.25f;

    const float _kStraightLength = 0.55f;

    const float _kSpiralRadius = 4.5f;
    const float _kSpiralLength = 0.8f;

    /// <summary>Seconds before the end of a spiral at which the next bird starts.</summary>
    const float _kSpiralOverlap = 0.15f;

    const float _kOrbitRadius = 6f;
    const float _kFlyOffLength = 0.8f;

    /// <summary>Speed of a guarding bird, in units per second.</summary>
    const float _kFlyAroundSpeed = 11f;

    /// <summary>Turn rate of a guarding bird, in degrees per second.</summary>
    const float _kTurnSpeed = 180f;

    /// <summary>Seconds until a guarding bird flies back to the hero.</summary>
    const float _kLifetime = 6.5f;
    const float _kFlyBackLength = 1f;

    /// <summary>A guarding bird's target distance from the hero.</summary>
    float _flyAroundDist;

    AnimXPosition? _animStraight;
    AnimXFloat? _animSpiral;
    (float StartAngle, bool IsFlipped) _spiral;
    Action? _hide;

    protected override void OnFixedStep()
    {
        if (_launchData is { Type: CIRCLE } && !_isDying)
        {
            CircleHero();
        }
    }

    void Fly(LaunchData launch)
    {
        switch (launch.Type)
        {
            case STRAIGHT:
                SFX.Play("fire_bird");
                FlyStraight(launch.Target);
                break;
            case SPIRAL_OUT or SPIRAL_OUT_FLIPPED:
                SFX.PlayAt("fire_bird", _initPos);
                FlySpiral(launch.Target, launch.Type == SPIRAL_OUT_FLIPPED);
                break;
            case CIRCLE:
                SFX.Play("fire_bird_guardian");
                StartGuarding();
                break;
        }
    }

    void FlyStraight(Vector2 target)
    {
        _rb.Rotation = _initPos.AngleTo(target);
        _animStraight ??= new AnimXPosition(_kStraightLength, _rb, _initPos, _initPos, UMath.Easing.OUT_LIGHT_QUAD, substeps: null, isFixedUpdate: true)
        {
            onCompleted = EndStraight,
        };
        _animStraight.steps[0].from = _initPos;
        _animStraight.steps[0].to = _initPos + kRange * _initPos.DirectionTo(target);
        Play(_animStraight);
        Delay(_kStraightLength - _kHideLength, _hide ??= Hide, isFixed: true);
    }

    void EndStraight()
    {
        LaunchNext(_animStraight!.steps[0].to);
        Hybernate();
    }

    void FlySpiral(Vector2 target, bool isFlipped)
    {
        _spiral = (_initPos.AngleTo(target), isFlipped);
        _rb.Rotation = _spiral.StartAngle;
        _animSpiral ??= new AnimXFloat(_kSpiralLength, 0f, 1f, UMath.Easing.OUT_LIGHT_QUAD, isFixedUpdate: true)
        {
            onUpdate = FollowSpiral,
            onCompleted = Hybernate,
        };
        Play(_animSpiral);
        Delay(_kSpiralLength - _kHideLength, _hide ??= Hide, isFixed: true);
        Delay(_kSpiralLength - _kSpiralOverlap, () => LaunchNext(_initPos + _kSpiralRadius * _initPos.DirectionTo(target)), isFixed: true);
    }

    void FollowSpiral()
    {
        float progress = _animSpiral!.GetValue();
        float direction = _spiral.StartAngle + (_spiral.IsFlipped ? -360f : 360f) * progress;
        _rb.RotateTo(direction + (_spiral.IsFlipped ? 270f : 90f));
        _rb.MoveTo(_initPos + (_kSpiralRadius * progress).HVector().Rotate(direction));
    }

    /// <summary>Launches the next bird of a chain. All of a chain's birds turn the same way, upward first.</summary>
    void LaunchNext(Vector2 from)
    {
        LaunchData launch = _launchData!.Value;
        if (_isDying || (launch.Type == STRAIGHT && launch.BouncesLeft == 0))
        {
            return;
        }
        MagicPhoenix next = (MagicPhoenix)MagicControl.I!.Prepare(path, ownerGo, from);
        next._burnDamage = _burnDamage;
        if (launch.BouncesLeft > 0)
        {
            bool isClockwise = launch.Type == SPIRAL_OUT_FLIPPED || (launch.Type == STRAIGHT && from.X < _initPos.X);
            Vector2 way = _initPos.DirectionTo(from).Rotate(isClockwise ? -90f : 90f);
            next._launchData = new LaunchData(isClockwise ? SPIRAL_OUT_FLIPPED : SPIRAL_OUT, from + kRange * way, launch.BouncesLeft - 1);
        }
        else
        {
            next._launchData = new LaunchData(CIRCLE, from, BouncesLeft: 0);
            (OwnerHero as HeroPhoenix)?.guardingPhoenixes.Add(next);
        }
        next.Execute(_dmg);
    }

    void StartGuarding()
    {
        _flyAroundDist = 0f;
        AnimXFloat flyOff = new(_kFlyOffLength, 0f, _kOrbitRadius, UMath.Easing.LINEAR, isFixedUpdate: true);
        flyOff.onUpdate = () => _flyAroundDist = flyOff.GetValue();
        Play(flyOff);
        Delay(_kLifetime, () => _flyAroundDist = 0f, isFixed: true);
        Delay(_kLifetime + _kFlyBackLength - _kHideLength, Hide, isFixed: true);
        Delay(_kLifetime + _kFlyBackLength, Hybernate, isFixed: true);
    }

    /// <summary>Steers a guarding bird toward its evenly spaced slot on the orbit, which it trails without quite reaching.</summary>
    void CircleHero()
    {
        if (OwnerHero is not HeroPhoenix phoenix || !phoenix.Exists())
        {
            Hide();
            Hybernate();
            return;
        }
        List<MagicPhoenix> guardians = phoenix.guardingPhoenixes;
        float share = phoenix.flyAroundProgress + guardians.IndexOf(this) / (float)Math.Max(guardians.Count, 1);
        Vector2 goal = phoenix.Center() + _flyAroundDist.HVector().Rotate(360f * share);
        float delta = TimeX.fdtHero;
        float rotation = _rb.Rotation.ToVector().HomingDirection(goal - _rb.Position, _kTurnSpeed * delta).Angle();
        _rb.RotateTo(rotation);
        _rb.MoveTo(_rb.Position + (_kFlyAroundSpeed * delta).HVector().Rotate(rotation));
    }
}
