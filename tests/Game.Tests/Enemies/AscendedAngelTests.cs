/*
 * Follows the ascended angel's orb and its boss's dark flight step by step. Both tests play single
 * physics steps and add a line of their own to the field's log whenever a watched state changes,
 * so that these lines mix in order with the hits and animations logged by the field. The first
 * test compares the whole log, the second only the order of chosen entries.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class AscendedAngelTests
{
    /// <summary>The full life cycle: the orb captures the hero, the hero breaks free, and the angel is killed.</summary>
    [Fact]
    public void AnOrbCatchesTheHero()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        NPCAscendedAngel angel = field.AddEnemy<NPCAscendedAngel>(LevelObjectType.NPC_ASCENDED_ANGEL, new Vector2(5f, 2f));
        field.Watch(hero, "hero");
        field.Watch(angel, "angel");
        MagicAscendedAngel? orb = null;
        MagicAscendedAngel.StateType? last = null;
        for (int step = 0; step < 400; step++)
        {
            // Keeps the first orb found. The same object returns to GROWING after DYING, so one
            // reference covers both catches.
            orb ??= field.FindAll<MagicAscendedAngel>().FirstOrDefault();
            bool isHeld = orb?.state == MagicAscendedAngel.StateType.CAPTURED;
            // Set before each step from the state after the previous one: the hero pulls to the
            // right only while held, which frees him and takes him from 0.0 to 3.3.
            hero.GPhysics!.movingDirection = isHeld ? Vector2.UnitX : Vector2.Zero;
            field.Arena.Play(FrameTime.FixedDelta);
            if (orb != null && orb.state != last)
            {
                last = orb.state;
                field.Log($"orb is {last}, hero at {hero.Center().X:0.0}");
            }
        }
        angel.TakeDamage(new DamageInfo(300));
        field.Arena.Play(1);
        // Standing in the dead angel must not hurt; the expected log has no hit after the shakes.
        hero.GPhysics!.SetPos(angel.Center());
        field.Arena.Play(0.1);
        Assert.Equal(
            """
            hero at 0 stands 0.0 high
            orb is GROWING, hero at 0.0
            orb is READY, hero at 0.0
            orb is CAPTURING, hero at 0.0
            hero at 0 is hit and has 955 left
            orb is CAPTURED, hero at 0.0
            orb is DYING, hero at 3.3
            orb is GROWING, hero at 3.3
            orb is READY, hero at 3.3
            orb is CAPTURING, hero at 3.3
            hero at 3 is hit and has 910 left
            orb is CAPTURED, hero at 3.3
            angel: dizzy
            angel at 4 is hit and has 0 left
            5 shakes
            """,
            field.TakeLog());
    }

    /// <summary>The boss is invulnerable during the dark flight, which follows the hero. The feather waves end when the boss dies.</summary>
    [Fact]
    public void TheBossCastsFeatherWavesAndADarkFlight()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        // Enough health to outlast eight seconds of attacks without fighting back.
        hero.SetMaxHp(10000, isSetCurrentHp: true);
        NPCBossAscendedAngel boss = field.AddEnemy<NPCBossAscendedAngel>(LevelObjectType.NPC_BOSS_ASCENDED_ANGEL, new Vector2(5f, 2f));
        boss.bossData!.hasTwoAbils = true;
        field.Watch(boss, "boss");
        bool wasVulnerable = true;
        for (int step = 0; step < 480; step++)
        {
            field.Arena.Play(FrameTime.FixedDelta);
            // Logs only the changes, so one flight gives two lines, here at 6.3 and 9.1 seconds.
            if (boss.CanDamage() != wasVulnerable)
            {
                wasVulnerable = !wasVulnerable;
                field.Log($"{step * FrameTime.FixedDelta:0.0} s: {(wasVulnerable ? "can" : "can't")} be hit, the hero has lost {hero.MaxHealth - hero.CurrentHealth}");
            }
        }
        boss.TakeCriticalDmg();
        field.Arena.Play(1.2);
        // Sleeping waves may still be found, so only those awake are counted.
        field.Log($"{field.FindAll<MagicBossAscendedAngel_Wave>().Count(static wave => !wave.IsAsleep)} waves");
        LogAssert.InOrder(
            field.TakeLog(),
            "boss: cast", "boss: idle", "6.3 s: can't be hit", "9.1 s: can be hit", "boss: dizzy", "0 waves");
        Assert.True(hero.CurrentHealth < hero.MaxHealth);
    }
}
