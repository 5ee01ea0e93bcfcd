namespace Brimquaver.State;

public sealed partial class LibAlchemy
{
    /// <summary>The groups of boosts. Files and requests store groups and boosts by number.</summary>
    public enum BoostGroupType
    {
        /// <summary>Always active, in every level.</summary>
        PERMA = 0,

        /// <summary>Picked during a level, like the epic boosts.</summary>
        REGULAR = 1,
        EPIC = 2,
        COUNT = 3,
    }

    public enum PermaBoostID
    {
        BASE_HP = 0,
        START_ARMOR = 1,
        TIME = 2,
        EPIC_EXP = 3,
        DMG = 4,
        MANIA_CAPACITY = 5,
        COUNT = 6,
    }

    public enum RegularBoostID
    {
        MAX_HP = 0,
        ARMOR = 1,
        MANIA_GAINS = 2,
        REFLECT_DMG = 3,
        MOVESPEED = 4,
        DEATH_DELAY = 5,
        ARCANE_SCAR = 6,
        ADRENALINE = 7,
        COUNT = 8,
    }

    public enum EpicBoostID
    {
        DMG = 0,
        BOSS_DMG = 1,
        RADIANCE = 2,
        VAMPIRISM = 3,
        SHATTER = 4,
        COUNT = 5,
    }

    /// <summary>Identifies a boost of any group. The three boost enums convert to it implicitly.</summary>
    /// <param name="Index">The boost's number within its group.</param>
    public readonly partial record struct BoostID(BoostGroupType Group, int Index)
    {
        public static implicit operator BoostID(PermaBoostID id) => new(BoostGroupType.PERMA, (int)id);

        public static implicit operator BoostID(RegularBoostID id) => new(BoostGroupType.REGULAR, (int)id);

        public static implicit operator BoostID(EpicBoostID id) => new(BoostGroupType.EPIC, (int)id);
    }
}
