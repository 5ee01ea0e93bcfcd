namespace Brimquaver.Heroes;

/// <summary>A hero who throws fans of fire bolts. His omega attack is one large fan flanked by four small ones.</summary>
public sealed class HeroDaded : HeroKind
{
    /// <summary>Daded's skins.</summary>
    public enum SkinType
    {
        DEFAULT = 0,
        SANTA = 1,
    }

    /// <summary>
    /// His normal attack aims at the middle of an enemy taller than this. If he aimed at its nearest part, the lower bolt would pass
    /// below its feet.
    /// </summary>
    const float _kTallHeight = 5f;

    /// <summary>Directions of the small fans, in degrees from the target.</summary>
    static readonly float[] _kExtraAngles = [-70f, -35f, 35f, 70f];

    protected override string SkinSuffix => skinIndex == 0 ? "" : $"_{(SkinType)skinIndex}";

    protected override void PrepareMagicAttack(Magic magic, Vector2 targetPos, bool isOmega)
    {
        MagicDadedAttack attack = (MagicDadedAttack)magic;
        if (isOmega)
        {
            attack.PrepareSplit(targetPos, MagicDadedAttack.kMaxBulletsCount);
            ThrowExtraFans(targetPos);
        }
        else
        {
            attack.PrepareSplit(GetTallTargetMiddle() ?? targetPos, MagicDadedAttack.kMinBulletsCount);
        }
    }

    /// <summary>Returns the middle of a tall target, or null if the target is not tall or its middle is out of range.</summary>
    Vector2? GetTallTargetMiddle()
    {
        return attackAim is { TargetHeight: > _kTallHeight } aim
            && Transform.Position.IsNear(aim.Target.Position, MagicDadedAttack.kRange * MagicDadedAttack.kRange)
            ? aim.Target.Position
            : null;
    }

    void ThrowExtraFans(Vector2 targetPos)
    {
        Vector2 pos = Transform.Position;
        Vector2 way = MagicDadedAttack.GetFlightVector(pos, targetPos);
        foreach (float angle in _kExtraAngles)
        {
            Magic extra = MagicControl.I!.Prepare(AttackInfo.MagicPath, GameObject, pos, AttackSpell);
            ((MagicDadedAttack)extra).PrepareSplit(pos + way.Rotate(angle), MagicDadedAttack.kMinBulletsCount);
            extra.Execute(data!.GetDmg().Main);
        }
    }
}
