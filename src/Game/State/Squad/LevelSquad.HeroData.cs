using static Brimquaver.State.LibAlchemy;

namespace Brimquaver.State;

public partial class LevelSquad
{
    /// <summary>A hero's effective stats in a level, including levels, stars and boosts.</summary>
    public sealed class HeroData(LibHero.Meta meta)
    {
        public readonly LibHero.Meta meta = meta;
        public int skinIndex;
        public int level;
        public int stars = 1;

        public string id => meta.id;

        public int GetScaledMaxHp()
        {
            int hp = meta.BaseHp(level) + LibAlchemy.I.GetBoostValue(PermaBoostID.BASE_HP).FloorToInt();
            return ((1f + I.GetBoostValue(RegularBoostID.MAX_HP)) * hp).Round();
        }

        /// <summary>Returns the damage values. Damage boosts do not apply to healing.</summary>
        public (int Main, int Secondary) GetDmg()
        {
            (int main, int secondary) = meta.BaseDmg(level);
            float factor = 1f + I.GetBoostValue(EpicBoostID.DMG) + LibAlchemy.I.GetBoostValue(PermaBoostID.DMG);
            bool isHealing = meta.secondaryDmg.Type == LibHero.Meta.SECONDARY_DMG_TYPE.HEAL;
            return ((factor * main).Round(), isHealing ? secondary : (factor * secondary).Round());
        }

        /// <summary>Returns the mania gained per second.</summary>
        public float GetManiaSpeed() => meta.GetManiaSpeed(stars) * (1f + I.GetBoostValue(RegularBoostID.MANIA_GAINS));

        public int GetManiaCapacity() => meta.GetManiaCapacity(stars) + LibAlchemy.I.GetBoostValue(PermaBoostID.MANIA_CAPACITY).Round();

        /// <summary>Returns the number of air jumps.</summary>
        public int GetJumpCharges() => LibHero.Meta.GetJumpLevel(stars) + 1;
    }

    /// <summary>An ability with a given level and stars, for test levels.</summary>
    public sealed class Ability(LibAbility.Type type, int level, int stars)
    {
        public readonly LibAbility.Type type = type;

        public LibAbility.Data? data { get; private set; }

        public LibAbility.Data Make()
        {
            data = LibAbility.I.GetData(type)!.DuplicateData();
            data.SetTotalLevel(level, stars);
            return data;
        }
    }
}
