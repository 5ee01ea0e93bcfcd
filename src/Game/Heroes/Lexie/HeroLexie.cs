using static Brimquaver.Heroes.HeroKind.AnimType;

namespace Brimquaver.Heroes;

/// <summary>She cuts whoever is before, above or below her. An omega attack adds spheres that circle her.</summary>
public sealed class HeroLexie : HeroKind
{
    public enum SkinType
    {
        DEFAULT = 0,
        SPARKLE = 1,
    }

    /// <summary>So many come with each omega attack.</summary>
    const int _kSpheres = 4;

    AnimType _attackAnim = ATTACK;

    /// <summary>Null while no sphere circles her.</summary>
    public MagicLexieSpheres? magicSpheres { get; set; }

    protected override string SkinSuffix => skinIndex == 0 ? "" : $"_{(SkinType)skinIndex}";

    protected override AnimType AttackAnim => _attackAnim;

    /// <summary>Chooses the cut.</summary>
    /// <param name="angle">From 0 to 360, not mirrored.</param>
    public override void SetAttackAngle(float angle)
    {
        _attackAnim = angle switch
        {
            >= 60f and < 90f => ATTACK_TOP,
            >= 300f and < 330f => ATTACK_BOT,
            _ => ATTACK,
        };
    }

    /// <summary>The blade knows better than the aim where it cuts.</summary>
    public void FollowBlade(float angle)
    {
        AnimType before = _attackAnim;
        SetAttackAngle(angle);
        if (_attackAnim != before)
        {
            AnimateAttack();
        }
    }

    protected override void PrepareMagicAttack(Magic magic, Vector2 targetPos, bool isOmega)
    {
        if (isOmega)
        {
            if (!magicSpheres.Exists())
            {
                string spheres = GetSkinPath(AddressLib.Level.Hero.magicLexieAttackSpheres);
                magicSpheres = (MagicLexieSpheres)MagicControl.I!.Execute(spheres, GameObject, Vector2.Zero);
            }
            magicSpheres.CreateSpheres(_kSpheres, data!.GetDmg().Secondary);
        }
        ((MagicLexieAttack)magic).PrepareData(targetPos);
    }
}
