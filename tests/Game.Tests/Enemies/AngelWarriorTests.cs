/*
 * Plays scripted fights of the angel warrior and its boss on a Battlefield and checks how they
 * end. Watch makes the field log the animations, hits and landings of a unit, and TakeLog returns
 * them as text for an exact comparison, so one extra or missing event fails the test. Time passes
 * only inside Arena.Play, which makes the order of placing, playing and interfering part of each
 * script.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class AngelWarriorTests
{
    /// <summary>The full life cycle: leap, hit the hero in passing, land and die.</summary>
    [Fact]
    public void AWarriorHitsTheHeroWithAnAirDash()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-1f, 0f));
        NPCAngelWarrior warrior = field.AddEnemy<NPCAngelWarrior>(LevelObjectType.NPC_ANGEL_WARRIOR, new Vector2(6f, 0f));
        field.Watch(hero, "hero");
        field.Watch(warrior, "warrior");
        field.Arena.Play(5.5);
        // Low enough for a single hit of the armed hero to kill, as the log shows.
        warrior.SetCurrentHP(190);
        // Puts the hero next to the warrior, within reach for that hit.
        hero.GPhysics!.SetPos(warrior.Center().GetAddX(1.8f));
        field.Arena.Play(2);
        // Walks the hero away after the kill, which gives the last landing in the log.
        hero.GPhysics.movingDirection = -Vector2.UnitX;
        field.Arena.Play(1);
        Assert.Equal(
            """
            hero at -1 stands 0.0 high
            warrior at 6 stands 0.0 high
            warrior: jump_up
            warrior: air_cast
            hero at -1 is hit and has 925 left
            warrior: fall_start
            warrior: fall_loop
            warrior at -9 stands 5.6 high
            warrior: fall_land
            warrior: idle
            hero at -7 stands 5.6 high
            warrior: dizzy
            warrior at -9 is hit and has 0 left
            5 shakes
            hero at -13 stands 2.8 high
            """,
            field.TakeLog());
    }

    /// <summary>
    /// The dart form is invulnerable, but the end of a fight can still kill it. The warrior then reappears, dizzy, where the dart was.
    /// </summary>
    [Fact]
    public void AWarriorKilledInDartFormFallsToTheGround()
    {
        using Battlefield field = new("0_brw_first");
        // An unarmed hero cannot kill the warrior before it takes the dart form.
        field.AddHero(new Vector2(4f, 0f), isArmed: false);
        NPCAngelWarrior warrior = field.AddEnemy<NPCAngelWarrior>(LevelObjectType.NPC_ANGEL_WARRIOR, new Vector2(6f, 0f));
        // Advances by single physics steps, so the loop stops right at the step in which the
        // warrior becomes invulnerable.
        while (warrior.CanDamage())
        {
            field.Arena.Play(FrameTime.FixedDelta);
        }
        field.Arena.Play(0.5);
        warrior.TakeCriticalDmg();
        field.Arena.Play(1);
        Assert.Equal(-1f, warrior.Center().X, 1f);
        Assert.True(warrior.GPhysics!.IsGrounded);
        // The skeleton has to be visible again after the dart.
        Assert.True(warrior.SpinePlayer.prefSpine.Enabled);
    }

    /// <summary>The boss claws on take-off, strikes and dashes in the air, and lands with a stomp.</summary>
    [Fact]
    public void TheBossStrikesInTheAir()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(-2.6f, 0f), isArmed: false);
        NPCBossAngelWarrior boss = field.AddEnemy<NPCBossAngelWarrior>(LevelObjectType.NPC_BOSS_ANGEL_WARRIOR, new Vector2(-1f, 0f));
        boss.bossData!.hasTwoAbils = true;
        field.Watch(hero, "hero");
        field.Watch(boss, "boss");
        field.Arena.Play(7);
        // The hero is unarmed, so the boss has to be killed from here.
        boss.TakeCriticalDmg();
        field.Arena.Play(1);
        Assert.Equal(
            """
            hero at -2 stands 0.0 high
            boss at -1 stands 0.0 high
            boss: fall_land
            boss: idle
            boss: strike_take_off
            hero at -1 is hit and has 825 left
            boss: idle_air
            boss: strike_fly_idle
            boss: strike_fly_dash
            boss: fall_start
            boss: fall_loop
            boss: fall_land
            4 shakes
            hero at -1 is hit and has 650 left
            boss: idle
            boss: dizzy
            boss at 1 is hit and has 0 left
            """,
            field.TakeLog());
    }
}
