using static Brimquaver.Heroes.HeroKind.AnimType;

namespace Brimquaver.Heroes;

/// <summary>A melee hero who slashes forward, up or down. Her omega attack adds spheres that orbit her.</summary>
public sealed class HeroLexie : HeroKind
{
    /// <summary>Lexie's skins.</summary>
    public enum SkinType
    {
        DEFAULT = 0,
        SPARKLE = 1,
    }

    /// <summary>Spheres added by each omega attack.</summary>
    const int _kSpheres = 4;

    AnimType _attackAnim = ATTACK;

    /// <summary>The orbiting spheres, or null if there are none.</summary>
    public MagicLexieSpheres? magicSpheres { get; set; }

    protected override string SkinSuffix => skinIndex == 0 ? "" : $"_{(SkinType)skinIndex}";

    protected override AnimType AttackAnim => _attackAnim;

    /// <summary>Picks the slash animation for an angle.</summary>
    /// <param name="angle">Degrees from 0 to 360, not mirrored by her facing.</param>
    public override void SetAttackAngle(float angle)
    {
        _attackAnim = angle switch
        {
            >= 60f and < 90f => ATTACK_TOP,
            >= 300f and < 330f => ATTACK_BOT,
            _ => ATTACK,
        };
    }

    /// <summary>Switches the animation to the direction that the slash actually took, if that differs from the aim.</summary>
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
                string spheres = GetMagicSkinPath(AddressLib.Level.Hero.magicLexieAttackSpheres);
                magicSpheres = (MagicLexieSpheres)MagicControl.I!.Execute(spheres, GameObject, Vector2.Zero);
            }
            magicSpheres.CreateSpheres(_kSpheres, data!.GetDmg().Secondary);
        }
        ((MagicLexieAttack)magic).PrepareData(targetPos);
    }
}
