using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

/// <summary>Lexie's slash: forward, up or down, depending on where the target is. It briefly moves with her.</summary>
public sealed class MagicLexieAttack : Magic
{
    /// <summary>Radius within which Lexie attacks. The hit box does not follow it, so change <see cref="_kSize"/> too.</summary>
    public const float kRange = 3.1f;

    const string _kSparkle = "_" + nameof(HeroLexie.SkinType.SPARKLE);

    /// <summary>Distance from Lexie to the slash. Together with <see cref="_kSize"/>, it sets how far the slash hits.</summary>
    const float _kDistance = 1.84f;

    const float _kFollowTime = 0.2f;
    const float _kLength = 0.5f;

    /// <summary>Upward force given by an attack in the air, unless she is already rising.</summary>
    const float _kPushUp = 4f;

    /// <summary>Size of the hit box: X along the slash, Y across it. It is wide enough to cover targets between two directions.</summary>
    static readonly Vector2 _kSize = new(2.9f, 4.1f);

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 30f)];

    EffectRenderer _prefCut = null!;

    Body _rb = null!;
    float _timePast;
    float _angle;
    Vector2 _target;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    public void PrepareData(Vector2 target) => _target = target;

    protected override void OnCreated() => _rb = Get<Body>()!;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        if (OwnerHero is not HeroLexie lexie)
        {
            Sleep();
            return;
        }
        _timePast = 0f;
        ChooseCut(lexie);
        RegionNotifier region = Get<RegionNotifier>()!;
        region.Clear();
        region.Add<IDamageable>(info => DealDmg(info, _dmg, ORANGE), ignoreObject: lexie, exit: null, callLimit: 1);
        OpenRegion(Get<Collider>()!);
        lexie.HoldInAir(_kPushUp);
        (_rb.Position, _rb.Rotation) = GetPlace(lexie);
        Transform.LocalScale = Transform.LocalScale.SignX(lexie.IsFacedRight);
        _prefCut.Play();
        SleepAfter(_kLength);
    }

    protected override void PlaySFX() => SFX.Play("sphere_slash");

    protected override void OnFixedStep()
    {
        _timePast += TimeX.fdtHero;
        if (_timePast < _kFollowTime && OwnerHero is { } hero && hero.Exists())
        {
            (Vector2 pos, float rotation) = GetPlace(hero);
            _rb.MoveTo(pos);
            _rb.RotateTo(rotation);
            Transform.LocalScale = Transform.LocalScale.SignX(hero.IsFacedRight);
        }
    }

    void ChooseCut(HeroLexie lexie)
    {
        (_angle, float heroAngle) = lexie.Center().AngleTo(_target, positiveAngle: true) switch
        {
            >= 225f and < 315f => (-90f, 300f),
            >= 45f and < 135f => (90f, 60f),
            _ => (0f, 0f),
        };
        lexie.FollowBlade(heroAngle);
    }

    (Vector2 Pos, float Rotation) GetPlace(Hero hero)
    {
        float side = hero.IsFacedRight.Sign(1f);
        return (hero.Center() + (_kDistance * side).HVector().Rotate(side * _angle), side * _angle);
    }

    [Template(AddressLib.Level.Hero.magicLexieAttackSlash)]
    static void BuildDefault(GameObject root) => Build(root, "lexie_attack");

    [Template(AddressLib.Level.Hero.magicLexieAttackSlash + _kSparkle)]
    static void BuildSparkle(GameObject root) => Build(root, "lexie_attack_sparkle");

    static void Build(GameObject root, string cut)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Box(_kSize, offset: new Vector2(-0.1f, 0f)));
        MagicLexieAttack magic = root.Add<MagicLexieAttack>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefCut = root.AddEffect(cut);
    }
}
