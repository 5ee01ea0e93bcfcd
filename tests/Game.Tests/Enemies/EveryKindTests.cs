using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

/// <summary>Rules that hold for every enemy type.</summary>
public sealed class EveryKindTests
{
    public static TheoryData<LevelObjectType> Kinds =>
        [.. NPC.kNpcTypes.Concat(NPC.kBossTypes).Where(static kind => World.FromNPC(kind) is World.Type.BROKEN_WORLD or World.Type.ASCENDED_SKY or World.Type.FROZEN_FRENZY)];

    /// <summary>Pauses at 40 moments of a fight and checks that no body moves and the hero takes no damage.</summary>
    [Theory]
    [MemberData(nameof(Kinds))]
    [InlineData(LevelObjectType.GUARDIAN_BOSS_HATRED)]
    [InlineData(LevelObjectType.BOSS_OBELISK)]
    public void NothingMovesWhilePaused(LevelObjectType kind)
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
            // The step in progress still completes.
            field.Arena.Play(0.05);
            (int health, Vector2[] positions) = Snapshot();
            field.Arena.Play(0.6);
            (int healthAfter, Vector2[] positionsAfter) = Snapshot();
            TimeX.RemoveTimeScale(this);
            Assert.Equal(health, healthAfter);
            Assert.Equal(positions, positionsAfter);
        }

        (int Health, Vector2[] Positions) Snapshot()
        {
            return (hero.CurrentHealth, [.. field.FindAll<Body>().Where(static body => body.GameObject.IsActive).Select(static body => body.Position)]);
        }
    }

    /// <summary>A copy made by the level editor has its own skeleton, attacks and AI.</summary>
    [Theory]
    [MemberData(nameof(Kinds))]
    [InlineData(LevelObjectType.GUARDIAN_BOSS_HATRED)]
    public void ADuplicatedEnemyAttacks(LevelObjectType kind)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        hero.SetMaxHp(1000000, isSetCurrentHp: true);
        // A statue only reaches a hero next to it.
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
