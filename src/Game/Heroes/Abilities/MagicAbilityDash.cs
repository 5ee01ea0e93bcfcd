namespace Brimquaver.Heroes;

/// <summary>The dash ability: the hero rushes forward and damages every enemy on the way.</summary>
public sealed class MagicAbilityDash : MagicExplosive
{
    const float _kDistance = 6f;
    const float _kLength = 0.2f;

    /// <summary>Forward force applied at the end of the dash.</summary>
    const float _kForce = 7.6f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 5f)];

    EffectRenderer _prefVisuals = null!;

    Body _body = null!;
    Collider _region = null!;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    protected override void OnCreated()
    {
        _body = Get<Body>()!;
        _region = Get<Collider>()!;
    }

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        if (OwnerHero?.GPhysics is not { } physics)
        {
            Sleep();
            return;
        }
        float direction = physics.movingDirection.X;
        bool isRight = direction.IsNear(0f) ? OwnerHero.IsFacedRight : direction > 0f;
        physics.ResetGravity();
        Vector2 from = _body.Position = physics.Pos();
        Vector2 way = isRight.Sign(_kDistance).HVector();
        AnimXPosition dash = new(_kLength, _body, from, from + way, UMath.Easing.LINEAR, substeps: null, isFixedUpdate: true);
        dash.onUpdate = () =>
        {
            if (OwnerHero is { IsAlive: true } hero && hero.Exists())
            {
                physics.MoveTo(dash.GetValue());
            }
        };
        dash.onCompleted = () => OnDashFinished(physics, isRight);
        ListenForEnemies(spell!.ability!.dmg);
        OpenRegion(_region);
        Play(dash);
        _prefVisuals.Transform.Position = from;
        _prefVisuals.Transform.LocalScale = Vector2.One.SignX(isRight);
        _prefVisuals.Get<TransformMagnet>()!.prefTarget = ownerGo?.Transform;
        _prefVisuals.Play();
        SleepAfter(1f);
    }

    protected override void PlaySFX() => SFX.PlayAt("ability_dash", Transform.Position);

    void OnDashFinished(GroundedPhysics physics, bool isRight)
    {
        if (OwnerHero.Exists())
        {
            physics.ResetGravity();
            physics.AddForce(isRight.Sign(_kForce).HVector(), isSelfLimited: true);
        }
        CloseRegion(_region);
    }

    [Template("Assets/Prefabs/Level/Effects/Heroes/Abilities/MagicAbility Dash")]
    static void Build(GameObject root)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Capsule(new Vector2(1.8f, 2.4f)));
        MagicAbilityDash magic = root.Add<MagicAbilityDash>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefVisuals = root.AddEffect("dash");
        magic._prefVisuals.GameObject.Add<TransformMagnet>();
    }
}
