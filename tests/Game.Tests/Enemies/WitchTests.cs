/*
 * Plays two scripted fights on a Battlefield and compares what the watched fighters logged. Each
 * test adds an unarmed hero and one enemy, starts watching both, and only then lets the arena
 * play, so the log begins with the first animation. Hits and position changes between the Play
 * calls steer the fight. The witch's log must match line for line, while the boss's log is checked
 * for chosen fragments in order.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class WitchTests
{
    /// <summary>
    /// The witch throws from a distance, hides in her shell once the hero has been near for a while, and takes a quarter of the damage
    /// there.
    /// </summary>
    [Fact]
    public void AWitchThrowsHidesAndDies()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-3f, 0f), isArmed: false);
        NPCWitch witch = field.AddEnemy<NPCWitch>(LevelObjectType.NPC_WITCH, new Vector2(1f, 0f));
        field.Watch(hero, "hero");
        field.Watch(witch, "witch");
        field.Arena.Play(15);
        // She is in def_loop by now, so only about a quarter of the 43 counts, and she keeps 230.
        witch.TakeDamage(new DamageInfo(43));
        field.Log("hero jumps on her shell");
        // He starts three units above her centre and has 0.7 seconds to drop. The log then shows
        // him 2 high, with her leaving the shell.
        hero.GPhysics!.SetPos(witch.Center() + new Vector2(0f, 3f));
        field.Arena.Play(0.7);
        field.Log($"hero is {hero.GPhysics.GetFeetPos().Y:0} high");
        // This hit must come after def_out: a quarter of 300 would be 75 and leave her 155 of her
        // 230.
        witch.TakeDamage(new DamageInfo(300));
        field.Arena.Play(2);
        Assert.Equal(
            """
            hero at -3 stands 0.0 high
            witch: idle
            witch: cast_in
            witch: cast_loop
            witch: cast_out
            witch: idle
            hero at -3 is hit and has 945 left
            witch: cast_in
            witch: cast_loop
            witch: cast_out
            witch: idle
            hero at -3 is hit and has 890 left
            witch: cast_in
            witch: cast_loop
            witch: cast_out
            witch: idle
            hero at -3 is hit and has 835 left
            witch: def_in
            witch: def_loop
            witch at 1 is hit and has 230 left
            hero jumps on her shell
            witch: def_out
            hero is 2 high
            witch: dizzy_in
            witch at 1 is hit and has 0 left
            5 shakes
            """,
            field.TakeLog());
    }

    /// <summary>The boss throws six times and then rolls through the hero.</summary>
    [Fact]
    public void TheBossThrowsAndRolls()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(-5f, 0f), isArmed: false);
        // Each throw costs him 140, so six take him from 100000 to 99160. The large supply keeps
        // him alive through the roll.
        hero.SetMaxHp(100000, isSetCurrentHp: true);
        BossWitch boss = field.AddEnemy<BossWitch>(LevelObjectType.NPC_BOSS_WITCH, new Vector2(4f, 0f));
        boss.bossData!.hasTwoAbils = true;
        field.Watch(hero, "hero");
        field.Watch(boss, "boss");
        field.Arena.Play(12);
        field.Log($"boss is at {boss.Center().X:0}, {boss.Physics!.GetFeetPos().Y:0.0}");
        field.Finish(hero, boss);
        LogAssert.InOrder(
            field.TakeLog(),
            "boss: cast_in", "boss: cast_loop", "has 99860 left", "boss: cast_out", "has 99160 left",
            "boss: cast_in", "has 99020 left", "boss: def_in", "boss: def_loop", "has 98220 left", "has 98120 left",
            "boss: dizzy_in", "boss: dizzy_loop", "mania 80");
    }
}
