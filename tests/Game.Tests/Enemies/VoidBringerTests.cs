/*
 * Checks the void bringer, its minions and its boss by the events they cause on a Battlefield. The
 * fights are steered from outside: the tests move the hero, deal damage at chosen times and then
 * compare the log. Exact logs fix the number of hits as well as their order, while the boss test
 * checks selected entries. Timing matters throughout, because a different play time would catch
 * another phase of an attack.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class VoidBringerTests
{
    /// <summary>The bringer blasts a nearby hero, sends minions after a distant one, and gives its reward when touched while dizzy.</summary>
    [Fact]
    public void ABringerBlastsSummonsAndDies()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-2f, 0f), isArmed: false);
        NPCVoidBringer bringer = field.AddEnemy<NPCVoidBringer>(LevelObjectType.NPC_VOID_BRINGER, new Vector2(0f, 0f));
        field.Watch(hero, "hero");
        field.Watch(bringer, "bringer");
        field.Arena.Play(3);
        field.Log("hero leaves");
        // From -2 to -9, out of reach of the blast. The one blast before took 120 health, and the
        // hits that follow are minion bites of 30 each, from 880 down to 760.
        hero.GPhysics!.SetPos(hero.Center() - new Vector2(7f, 0f));
        field.Arena.Play(6);
        // Two hits show where the limit lies: 579 leaves 1 health and the bringer stands, and the
        // last point makes it dizzy.
        bringer.TakeDamage(new DamageInfo(579));
        bringer.TakeDamage(new DamageInfo(1));
        // Cleared after both hits but before the touch, so the logged 20 is what touching the
        // dizzy bringer gives.
        hero.AddMania(-hero.Mania, applyBoosts: false);
        // From -9 back to 0, where the bringer lies.
        hero.GPhysics.SetPos(hero.Center() + new Vector2(9f, 0f));
        field.Arena.Play(0.1);
        field.Log($"mania {hero.Mania}");
        Assert.Equal(
            """
            hero at -2 stands 0.0 high
            bringer: idle
            bringer: charge_in
            bringer: charge_loop
            bringer: charge_out
            hero at -2 is hit and has 880 left
            hero leaves
            bringer: idle
            bringer: charge_in
            bringer: charge_loop
            bringer: charge_out
            bringer: idle
            hero at -9 is hit and has 850 left
            hero at -9 is hit and has 820 left
            bringer: charge_in
            bringer: charge_loop
            hero at -9 is hit and has 790 left
            hero at -9 is hit and has 760 left
            bringer at 0 is hit and has 1 left
            bringer: dizzy_loop
            bringer at 0 is hit and has 0 left
            5 shakes
            mania 20
            """,
            field.TakeLog());
    }

    [Fact]
    public void MakingABringerDizzyCancelsItsBlast()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-2f, 0f), isArmed: false);
        NPCVoidBringer bringer = field.AddEnemy<NPCVoidBringer>(LevelObjectType.NPC_VOID_BRINGER, new Vector2(0f, 0f));
        // In the test above, the same setup brings the blast within 3 seconds. Here the bringer is
        // stopped at 2.5 and the game runs on to 3.5, so a blast that was not cancelled would have
        // cost health.
        field.Arena.Play(2.5);
        bringer.TakeCriticalDmg();
        field.Arena.Play(1);
        Assert.Equal(1000, hero.CurrentHealth);
    }

    /// <summary>A minion bites once per leap. It never turns dizzy, but explodes and gives its reward at once.</summary>
    [Fact]
    public void AMinionBitesAndBursts()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-4f, 0f), isArmed: false);
        NPCVoidMinion minion = field.AddEnemy<NPCVoidMinion>(LevelObjectType.NPC_VOID_MINION, new Vector2(4f, 0f));
        field.Watch(hero, "hero");
        field.Watch(minion, "minion");
        field.Arena.Play(3.5);
        // The mania is emptied before the deadly hit, because a minion pays at once. The log must
        // show the reward of 2 without a dizzy entry before it.
        hero.AddMania(-hero.Mania, applyBoosts: false);
        minion.TakeDamage(new DamageInfo(80));
        field.Arena.Play(0.1);
        field.Log($"mania {hero.Mania}");
        Assert.Equal(
            """
            minion: idle
            minion: chase
            hero at -4 stands 0.0 high
            minion: bite
            hero at -4 is hit and has 970 left
            minion: chase
            minion: bite
            hero at -4 is hit and has 940 left
            minion: chase
            minion at 0 is hit and has 0 left
            mania 2
            """,
            field.TakeLog());
    }

    /// <summary>The boss is invulnerable underground and resurfaces where its blast went off.</summary>
    [Fact]
    public void TheBossSinksAndRisesElsewhere()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(-4f, 0f), isArmed: false);
        BossVoidBringer boss = field.AddEnemy<BossVoidBringer>(LevelObjectType.NPC_BOSS_VOID_BRINGER, new Vector2(4f, 0f));
        field.Watch(hero, "hero");
        field.Watch(boss, "boss");
        // Starts as true, so the first change is logged as sinking and the next one as rising.
        bool wasVulnerable = true;
        for (int step = 0; step < 400; step++)
        {
            field.Arena.Play(FrameTime.FixedDelta);
            // The loop looks for a change after each fixed step and flips the flag, so one entry
            // is written per change and not per step.
            if (wasVulnerable != boss.CanDamage())
            {
                wasVulnerable = !wasVulnerable;
                field.Log($"boss {(wasVulnerable ? "rises" : "sinks")} at {boss.Center().X:0}");
            }
        }
        field.Finish(hero, boss);
        // "boss rises at -" ends at the minus sign on purpose: the boss started at 4 and must come
        // up on the hero's side of zero, but the exact place is left open.
        LogAssert.InOrder(
            field.TakeLog(),
            "boss: charge_in", "boss: charge_loop", "boss: charge_out", "boss sinks at 4", "hero at -4 is hit and has 750 left",
            "boss rises at -", "boss: dizzy_loop", "mania 80");
    }
}
