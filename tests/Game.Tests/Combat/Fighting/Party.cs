namespace Brimquaver.Combat.Tests.Fighting;

/// <summary>A party whose boosts are worth what a test says.</summary>
sealed class Party(params (LibAlchemy.BoostID Boost, float Value)[] worth) : LevelSquad
{
    public override float GetBoostValue(LibAlchemy.BoostID id) => worth.FirstOrDefault(known => known.Boost == id).Value;
}

/// <summary>What a hero is worth in a test.</summary>
sealed record Worth(
    int Dmg = 80, int Capacity = 300, int Speed = 20, int Hp = 1000, int Secondary = 0)
{
    public static implicit operator LevelSquad.HeroData(Worth worth) => new(new LibHero.Meta("Test")
    {
        range = 600,
        baseHp = worth.Hp,
        instantDmg = worth.Dmg,
        secondaryDmg = (worth.Secondary, LibHero.Meta.SECONDARY_DMG_TYPE.HEAL),
        mania = new LibHero.Mania(drain: 200) { baseCapacity = worth.Capacity, baseSpeed = worth.Speed },
    });
}

static class Abilities
{
    /// <summary>Two charges that take half a second each. An extra shot takes half as long as an attack, and costs half.</summary>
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
