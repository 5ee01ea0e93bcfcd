using static Brimquaver.State.LibAlchemy;

namespace Brimquaver.Heroes;

/// <summary>What the party gains on the way, the hero has at once. Most boosts need nothing for that: he looks them up.</summary>
public abstract partial class Hero
{
    public void ApplyUgprade(BoostID upgradeId)
    {
        if (upgradeId == RegularBoostID.MAX_HP)
        {
            UpdateMaxHp();
        }
        else if (upgradeId == RegularBoostID.ARMOR)
        {
            AddArmor(LibAlchemy.I.GetBoostValue(upgradeId));
        }
        else if (upgradeId == RegularBoostID.MANIA_GAINS)
        {
            UpdateManiaSpeed();
        }
        else if (upgradeId == RegularBoostID.MOVESPEED)
        {
            UpdateBaseSpeed();
        }
        else if (upgradeId == EpicBoostID.RADIANCE || upgradeId == EpicBoostID.DMG)
        {
            TryCreateManiaSphere();
        }
    }

    /// <summary>Before he is told what he is worth, he has the abilities of the party anyway.</summary>
    public void ApplyTokenUpgrade(LibAbility.Data ability)
    {
        if (data != null)
        {
            AddAbility(ability);
        }
    }
}
