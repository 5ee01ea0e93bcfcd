namespace Brimquaver.Heroes;

/// <summary>One sun ray, which flies in an arc to a position and explodes there.</summary>
public sealed class MagicAbilitySunRays_Ray : MagicExplosive
{
    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 10f)];

    EffectRenderer _prefTrail = null!;
    EffectRenderer _prefBurst = null!;

    Body _prefRb = null!;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    protected override void OnCreated() => _prefRb = Get<Body>()!;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        Vector2 from = _prefRb.Position;
        Vector2 goal = executeParams!.vValue;
        float distance = from.DistTo(goal);
        Vector2 top = (URandom.Sign() * distance * Utils.lerp(0.2f, 0.4f, URandom.Value())).VVector();
        float peak = Utils.lerp(0.2f, 0.7f, URandom.Value());
        // The body moves to the target at once; only the trail flies there.
        _prefRb.Position = goal;
        _prefTrail.Transform.Position = from;
        _prefTrail.Play();
        Play(new AnimXPosition(
            (0.0021f * distance * distance).Clamped(0.1f, 0.3f),
            _prefTrail.Transform,
            from,
            goal,
            UMath.Easing.LINEAR,
            MagicParts.MakeBow(top, peak, UMath.Easing.OUT_CUBIC, UMath.Easing.IN_CUBIC),
            isFixedUpdate: false)
        {
            isWorldPos = true,
            onCompleted = Explode,
        });
    }

    protected override void PlaySFX()
    {
        // The sound is played at the explosion instead.
    }

    void Explode()
    {
        SFX.PlayAt("ability_sun", _prefRb.Position);
        _prefTrail.Stop();
        _prefBurst.Play();
        ListenForEnemies(_dmg);
        OpenRegion(Get<Collider>()!, length: 0.2f);
        SleepAfter(1f);
    }

    [Template(AddressLib.Level.Hero.magicAbilitySunRays_Ray)]
    static void Build(GameObject root)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Circle(1.6f));
        MagicAbilitySunRays_Ray magic = root.Add<MagicAbilitySunRays_Ray>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefTrail = root.AddEffect("sun_ray");
        magic._prefBurst = root.AddEffect("sun_ray_burst");
    }
}
