using static Brimquaver.State.LibAlchemy;

namespace Brimquaver.Heroes;

// Applies upgrades gained during a level. Most boosts need no code here, because they are looked up when used.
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

    /// <summary>Adds a newly gained ability. Ignored before <see cref="SetHeroData"/>, since a new hero starts with the squad's abilities.</summary>
    public void ApplyTokenUpgrade(LibAbility.Data ability)
    {
        if (data != null)
        {
            AddAbility(ability);
        }
    }
}
