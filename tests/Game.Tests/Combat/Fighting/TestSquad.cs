namespace Brimquaver.Combat.Tests.Fighting;

/// <summary>A squad with the given boost values. All other boosts are 0.</summary>
sealed class TestSquad(params (LibAlchemy.BoostID Boost, float Value)[] values) : LevelSquad
{
    public override float GetBoostValue(LibAlchemy.BoostID id) => values.FirstOrDefault(entry => entry.Boost == id).Value;
}

/// <summary>The stats of a test hero. <c>Capacity</c> and <c>Speed</c> are the mania capacity and regeneration.</summary>
sealed record TestHeroStats(
    int Dmg = 80, int Capacity = 300, int Speed = 20, int Hp = 1000, int Secondary = 0)
{
    public static implicit operator LevelSquad.HeroData(TestHeroStats boosts) => new(new LibHero.Meta("Test")
    {
        range = 600,
        baseHp = boosts.Hp,
        instantDmg = boosts.Dmg,
        secondaryDmg = (boosts.Secondary, LibHero.Meta.SECONDARY_DMG_TYPE.HEAL),
        mania = new LibHero.Mania(drain: 200) { baseCapacity = boosts.Capacity, baseSpeed = boosts.Speed },
    });
}

/// <summary>Creates ability data for tests.</summary>
static class Abilities
{
    /// <summary>
    /// Creates an ability with two charges and a cooldown of half a second. An extra shot has half the cooldown and mania cost of an
    /// attack.
    /// </summary>
    public static LibAbility.Data Make(LibAbility.Type type)
    {
        LibAbility.Data ability = new(new LibAbility.Meta(type, text: "")
        {
            cooldown = (0.5f, 0f),
            maniaDrain = (0.5f, 0f),
            maniaBonus = 10,
            charges = 2,
        });
        ability.UpdateStats();
        return ability;
    }
}
