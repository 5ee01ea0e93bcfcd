namespace Brimquaver.Heroes;

/// <summary>Procedural animation of Ash's tail. It waves, lags behind when he rises or falls, and curls up when he rolls.</summary>
[Order(-1)]
public sealed class AshTail : Component
{
    const string _kJoint = "tail";

    /// <summary>Seconds that the tail stays curled.</summary>
    const float _kTuckLength = 0.35f;

    /// <summary>Total bend of the curled tail, in degrees.</summary>
    const float _kTuckAngle = 125f;

    public SkeletonAnimation prefSpine = null!;

    /// <summary>True while Ash is moving.</summary>
    [Fresh]
    public bool isRunning;

    /// <summary>Speed multiplier of the wave while running.</summary>
    public float extraSinSpeed = 1f;

    public float prefTailLength = 1.35f;

    /// <summary>Height of the wave. The next two fields are the number of waves along the tail and the period in seconds while running.</summary>
    public float prefSineAmplitude = 0.16f;
    public float prefSineFrequency = 0.9f;
    public float prefSinTime = 0.9f;

    /// <summary>The higher this is, the closer to the root the wave reaches its full height.</summary>
    public float prefAmlplitudeFading = 1.4f;

    /// <summary>Tail angle in degrees when rising at <see cref="prefMaxVelocity"/>. <see cref="prefUpAngle"/> applies when falling.</summary>
    public float prefDownAngle = 50f;
    public float prefUpAngle = -50f;
    public float prefMaxVelocity = 14f;

    /// <summary>Smoothing rate with which the tip follows the root.</summary>
    public float prefDelayedAngleSpeed = 9f;

    /// <summary>Joint positions from root to tip, relative to the root, in world units.</summary>
    Vector2[] _points = [];
    int[] _bones = [];

    float _wave;
    float _delayedAngle;
    float _lastHeight;
    bool _isTuck;
    GameController.DelayedTask? _untuckTask;

    public void Tuck()
    {
        _isTuck = true;
        _untuckTask?.Cancel();
        _untuckTask = this.Delay(_kTuckLength, () => _isTuck = false, isFixed: false, TimeX.TimeLayer.HERO);
    }

    protected override void OnFirstFrame()
    {
        Rig rig = prefSpine.Rig;
        _bones = [.. Enumerable.Range(1, rig.Bones.Count(static bone => bone.Name.StartsWith(_kJoint, StringComparison.Ordinal))).Select(number => rig.FindBone($"{_kJoint}{number}"))];
        _points = new Vector2[_bones.Length];
        _wave = URandom.Value();
        _lastHeight = Transform.Position.Y;
    }

    /// <summary>Overrides the tail's joints after the skeleton is posed and before it is drawn.</summary>
    protected override void OnLateFrame()
    {
        // Keep the previous shape during a pause.
        if (TimeX.dtHero > 0f)
        {
            Bend(TimeX.dtHero);
        }
        Pose pose = prefSpine.Pose;
        Vector2 root = pose.Joint(_bones[0]);
        Matrix3x2 roll = _isTuck ? pose.Matrix(_bones[0]) : Matrix3x2.Identity;
        for (int i = 1; i < _bones.Length; i++)
        {
            // The rig's Y axis points down.
            Vector2 way = prefSpine.Rig.Unit * _points[i].GetMultY(-1f);
            pose.MoveJoint(_bones[i], root + Vector2.TransformNormal(way, roll));
        }
    }

    void Bend(float delta)
    {
        _wave += delta / (isRunning ? prefSinTime / extraSinSpeed : 2f * prefSinTime);
        float height = Transform.Position.Y;
        float speed = ((height - _lastHeight) / (prefMaxVelocity * delta)).Clamped(-1f, 1f);
        _lastHeight = height;
        float angle = speed > 0f ? prefDownAngle * speed : -prefUpAngle * speed;
        _delayedAngle = Utils.lerp(_delayedAngle, angle, (prefDelayedAngleSpeed * delta).Clamp01());
        int last = _points.Length - 1;
        for (int i = 1; i <= last; i++)
        {
            _points[i] = _isTuck
                ? _points[i - 1] - (prefTailLength / last).HVector().Rotate(_kTuckAngle * i / last)
                : GetPoint(i / (float)last, angle, speed);
        }
    }

    /// <param name="share">0 at the root, 1 at the tip.</param>
    Vector2 GetPoint(float share, float angle, float speed)
    {
        float wave = MathF.Sin(MathF.Tau * prefSineFrequency * (share - _wave)) * prefSineAmplitude * (share * prefAmlplitudeFading).Clamp01();
        Vector2 point = new(-share * prefTailLength, wave * (1f - speed.Abs()));
        return point.Rotate(Utils.lerp(angle, _delayedAngle, share));
    }
}
