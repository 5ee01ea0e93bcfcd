using static Brimquaver.Core.UFloat.FormatValue;

namespace Brimquaver.State;

public sealed partial class LibAlchemy
{
    /// <summary>
    /// Each boost's value at level 0 and at level 100. PERCENT values are fractions: 0.2 is 20%. Regular and epic boosts are multiplied
    /// by the number of picks.
    /// </summary>
    static readonly BoostMeta[] _kTable =
    [
        new(PermaBoostID.BASE_HP, 0f, 5000f, "boostMaxHp"),
        new(PermaBoostID.START_ARMOR, 0f, 15000f, "boostStartArmor"),
        new(PermaBoostID.TIME, 0f, 30f, "extraTime", desc: "boostExtraTimeDesc"),
        new(PermaBoostID.EPIC_EXP, 0f, 100f, "boostExtraEpicExp"),
        new(PermaBoostID.DMG, 0f, 0.2f, "boostDmg", PERCENT),
        new(PermaBoostID.MANIA_CAPACITY, 0f, 300f, "maniaCapacity", desc: "boostManiaCapacityDesc"),

        new(RegularBoostID.MAX_HP, 0.2f, 0.35f, "boostMaxHp", PERCENT),
        new(RegularBoostID.ARMOR, 0.75f, 1.25f, "boostArmor", PERCENT),
        new(RegularBoostID.MANIA_GAINS, 0.1f, 0.2f, "boostManiaGains", PERCENT),
        new(RegularBoostID.REFLECT_DMG, 0.25f, 0.4f, "boostReflectDmg", PERCENT),
        new(RegularBoostID.MOVESPEED, 0.15f, 0.25f, "boostMovespeed", PERCENT),
        new(RegularBoostID.DEATH_DELAY, 3.75f, 6.25f, "boostDeathDelay"),
        new(RegularBoostID.ARCANE_SCAR, 10f, 110f, "boostArcaneScar"),
        new(RegularBoostID.ADRENALINE, 0.3f, 1.3f, "boostAdrenaline"),

        new(EpicBoostID.DMG, 0.15f, 0.25f, "boostDmg", PERCENT),
        new(EpicBoostID.BOSS_DMG, 0.25f, 0.35f, "boostBossDmg", PERCENT),
        new(EpicBoostID.RADIANCE, 60f, 600f, "boostRadiance"),
        new(EpicBoostID.VAMPIRISM, 5f, 55f, "boostVampirism"),
        new(EpicBoostID.SHATTER, 0.1f, 0.2f, "boostShatter", PERCENT),
    ];

    /// <summary>Must be declared after the table that initializes it.</summary>
    static readonly Dictionary<BoostID, BoostMeta> _kMetas = _kTable.ToDictionary(static meta => meta.id);
}
