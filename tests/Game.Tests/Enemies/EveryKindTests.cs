using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

/// <summary>What holds for every kind, whatever it does.</summary>
public sealed class EveryKindTests
{
    public static TheoryData<LevelObjectType> Kinds =>
        [.. NPC.kNpcTypes.Concat(NPC.kBossTypes).Where(static kind => World.FromNPC(kind) is World.Type.BROKEN_WORLD or World.Type.ASCENDED_SKY or World.Type.FROZEN_FRENZY)];

    /// <summary>Whenever somebody pauses a fight, all that moves stands still, and nobody is hit.</summary>
    [Theory]
    [MemberData(nameof(Kinds))]
    [InlineData(LevelObjectType.GUARDIAN_BOSS_HATRED)]
    [InlineData(LevelObjectType.BOSS_OBELISK)]
    public void NothingMovesInAPause(LevelObjectType kind)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        hero.SetMaxHp(1000000, isSetCurrentHp: true);
        NPC enemy = field.AddEnemy<NPC>(kind, new Vector2(4f, 0f));
        enemy.bossData?.hasTwoAbils = true;
        for (int pause = 0; pause < 40; pause++)
        {
            field.Arena.Play(0.5);
            TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
            // A step that has begun is completed.
            field.Arena.Play(0.05);
            (int health, Vector2[] places) = Look();
            field.Arena.Play(0.6);
            (int healthAfter, Vector2[] placesAfter) = Look();
            TimeX.RemoveTimeScale(this);
            Assert.Equal(health, healthAfter);
            Assert.Equal(places, placesAfter);
        }

        (int Health, Vector2[] Places) Look()
        {
            return (hero.CurrentHealth, [.. field.FindAll<Body>().Where(static body => body.GameObject.IsActive).Select(static body => body.Position)]);
        }
    }

    /// <summary>As the level editor makes one: with a figure, attacks and a mind of its own.</summary>
    [Theory]
    [MemberData(nameof(Kinds))]
    [InlineData(LevelObjectType.GUARDIAN_BOSS_HATRED)]
    public void ACopyFightsToo(LevelObjectType kind)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        hero.SetMaxHp(1000000, isSetCurrentHp: true);
        // A statue reaches only those who stand beside it.
        NPC enemy = Battlefield.MakeEnemy<NPC>(kind, new Vector2(kind == LevelObjectType.NPC_FROZEN_STATUE ? -2f : -5f, 0f));
        NPC copy = (NPC)enemy.Duplicate();
        enemy.GameObject.Destroy();
        copy.bossData?.hasTwoAbils = true;
        copy.StartLogic();
        for (int second = 0; second < 60 && hero.CurrentHealth == hero.MaxHealth; second++)
        {
            field.Arena.Play(1);
        }
        Assert.True(hero.CurrentHealth < hero.MaxHealth);
    }
}
