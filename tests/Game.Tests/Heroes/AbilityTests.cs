/*
 * Records what abilities and boosts do to enemies as one line of text. Each test places a passive
 * hero at x = 0, and AddEnemy hooks three enemies to a shared log, which names each by its
 * starting position. The test then casts an ability or deals damage, lets the arena play and adds
 * its own entries between the hits. The joined log is compared as a whole, so the order of events
 * counts as much as their numbers.
 */
using Brimquaver.Combat.Tests;
using Brimquaver.Combat.Tests.Fighting;
using static Brimquaver.State.LibAlchemy;
using Ability = Brimquaver.State.LibAbility.Type;

namespace Brimquaver.Heroes.Tests;

/// <summary>The effects of abilities and boosts on three enemies at x = 2, 4 and 12, compared as text logs.</summary>
public sealed class AbilityTests
{
    [Theory]
    [InlineData(Ability.DASH, "2 takes 275, 4 takes 275, 4 bursts, he is at 6.5, enemies run at 1.0, and he at 1.1, 1.0, 1.0")]
    [InlineData(Ability.SLOW_TIME, "2 takes 400, 4 takes 400, 4 bursts, he is at 0.0, enemies run at 0.3, and he at 1.1, 1.0, 1.0")]
    [InlineData(Ability.WHIRLWIND, "2 takes 100, 2 takes 100, 2 takes 100, he is at 0.0, enemies run at 1.0, and he at 1.0, 2 takes 100, 2 takes 100, 2 takes 100, 2 takes 100, 1.0, 1.0")]
    [InlineData(Ability.SUN_RAYS, "2 takes 600, 2 takes 600, 4 takes 600, 4 bursts, 12 takes 600, he is at 0.0, enemies run at 1.0, and he at 1.1, 1.0, 1.0")]
    [InlineData(Ability.SMANIA, "he is at 0.0, enemies run at 1.0, and he at 2.0, 1.0, 1.0")]
    public void AbilitiesHitAndMakeDizzyEnemiesBurst(Ability type, string expected)
    {
        using Arena arena = new();
        new GameObject("Camera").Add<TestCamera>();
        PassiveHero hero = arena.Add<PassiveHero>(x: 0f);
        arena.Level.hero = hero;
        hero.SetHeroData(new TestHeroStats());
        // The mania is emptied, so the speed bonus logged later starts from a known state.
        hero.AddMania(-hero.Mania, applyBoosts: false);
        List<string> log = [];
        float[] positions = [2f, 4f, 12f];
        foreach (float x in positions)
        {
            // Only the enemy at 4 is weak: with 100 health it dies from one hit of 275 and logs
            // "bursts", while the others survive and keep logging.
            AddEnemy(arena, x, log, health: x == 4f ? 100 : 100000);
        }
        arena.Play(0.5);
        hero.AddAbility(new LevelSquad.Ability(type, level: 0, stars: 1).Make());
        // Single also checks that the ability gave the hero exactly one spell. The direction
        // points along x, toward the enemies.
        Assert.True(hero.GetAbilitySpells().Single().Activate(Vector2.UnitX));
        arena.Play(0.5);
        // Half a second into the effect, this captures the changed position and speeds, such as
        // 0.3 for slowed enemies.
        log.Add($"he is at {hero.Center().X:0.0}, enemies run at {TimeX.GetScale(TimeX.TimeLayer.ENEMIES):0.0}, and he at {hero.GetBerserkSpeedBonus():0.0}");
        arena.Play(5);
        // Five seconds later both factors must be back at 1.0. Hits in between land before this
        // entry, like the last four of the whirlwind.
        log.Add($"{TimeX.GetScale(TimeX.TimeLayer.ENEMIES):0.0}, {hero.GetBerserkSpeedBonus():0.0}");
        Assert.Equal(expected, string.Join(", ", log));
    }

    /// <summary>A scar explodes after a delay and triggers no other boost. Shatter spreads to nearby enemies and can leave scars on them.</summary>
    [Theory]
    [InlineData(50f, 0f, 0f, "2 takes 100, then, 2 takes 100, then, 2 takes 50, 2 takes 50")]
    [InlineData(0f, 0.5f, 0f, "2 takes 100, 4 takes 50, then, 2 takes 100, 4 takes 50, then")]
    [InlineData(50f, 0.5f, 0f, "2 takes 100, 4 takes 50, then, 2 takes 100, 4 takes 50, then, 2 takes 50, 4 takes 50, 2 takes 50, 4 takes 50")]
    [InlineData(0f, 0f, 14f, "2 takes 4, 2 takes 4, 2 takes 100, then, 2 takes 100, then, 2 takes 4, 2 takes 4, 2 takes 4, 2 takes 4, 2 takes 4, 2 takes 4, 2 takes 4, 2 takes 4")]
    public void HitsTriggerTheDamageBoosts(float scar, float shatter, float radiance, string expected)
    {
        using Arena arena = new(squad: new TestSquad((RegularBoostID.ARCANE_SCAR, scar), (EpicBoostID.SHATTER, shatter), (EpicBoostID.RADIANCE, radiance)));
        PassiveHero hero = arena.Add<PassiveHero>(x: 0f);
        arena.Level.hero = hero;
        hero.SetHeroData(new TestHeroStats());
        List<string> log = [];
        PassiveEnemy[] enemies = [AddEnemy(arena, 2f, log, health: 100000), AddEnemy(arena, 4f, log, health: 100000), AddEnemy(arena, 12f, log, health: 100000)];
        arena.Play(0.6);
        // No time passes between the two hits, so whatever stands before a "then" happened inside
        // DealDmg, and delayed effects follow the last one. With scar 50 and shatter 0.5, each hit
        // of 100 gives the neighbor 50 at once, and later both enemies take two scars of 50. A
        // scar that triggered shatter would add entries of 25.
        for (int hit = 0; hit < 2; hit++)
        {
            LevelController.DealDmg(enemies[0], hero, Vector2.Zero, enemies[0].Center(), dmg: 100, VFXHitEffect.EffectColor.ORANGE);
            log.Add("then");
        }
        // Two seconds cover the delay of the scars. Radiance hits about every quarter second:
        // twice in the 0.6 s before the hits and eight times here.
        arena.Play(2);
        Assert.Equal(expected, string.Join(", ", log));
    }

    static PassiveEnemy AddEnemy(Arena arena, float x, List<string> log, int health)
    {
        PassiveEnemy enemy = arena.Add<PassiveEnemy>(x, static made => made.prefType = LevelObjectType.NPC_ANCIENT_WARRIOR);
        enemy.StartLogic();
        enemy.SetMaxHp(health, isSetCurrentHp: true);
        // The handlers capture x, so an enemy keeps its name in the log even if it is pushed away.
        enemy.delOnDamageTaken += (info, _, _) => log.Add($"{x} takes {info.damage}");
        enemy.onRemoved += () => log.Add($"{x} bursts");
        return enemy;
    }
}
