/*
 * Plays fights of the ascended giant and its boss against a hero whose steps are scripted, and
 * compares the complete log. The first test alternates walking and standing through Run, which
 * also logs the distance, so the effect of the chain can be read from the numbers. In the second
 * the hero stands still and unarmed, and the boss is killed after nine seconds.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class AscendedGiantTests
{
    /// <summary>The full life cycle: the giant approaches, chains the hero, and releases the chain on turning dizzy.</summary>
    [Fact]
    public void AGiantHoldsTheHero()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-2f, 0f), isArmed: false);
        NPCAscendedGiant giant = field.AddEnemy<NPCAscendedGiant>(LevelObjectType.NPC_ASCENDED_GIANT, new Vector2(4f, 0f));
        // Puts the random jump far beyond the 8.3 seconds of this fight, since a jump would change
        // the log.
        giant.Get<NPCExtra_Walking>()!.walkStyle.uRandoJumpPeriod.Reset(1000f);
        field.Watch(hero, "hero");
        field.Watch(giant, "giant");
        field.Arena.Play(3.2);
        // Walking away from the giant gets the hero only to 5.2, and the hits go on.
        Run(-1f, 0.9);
        // The hero starts unarmed; from here on he attacks by himself, and the giant drops to 210,
        // 20 and 0.
        hero.autoSpellRadar!.GameObject.SetActive(true);
        Run(1f, 0.6);
        // Long enough for the giant to die while the hero stands still, so the last run takes
        // place without the chain.
        Run(0f, 3);
        Run(1f, 0.6);
        Assert.Equal(
            """
            hero at -2 stands 0.0 high
            giant at 3 stands 0.0 high
            giant: hold_start
            giant: hold
            hero at -2 is hit and has 970 left
            hero at -2 is hit and has 940 left
            hero at -4 is hit and has 910 left
            hero is 5.2 away
            hero at -5 is hit and has 880 left
            hero is 2.5 away
            hero at -2 is hit and has 850 left
            hero at -2 is hit and has 820 left
            giant at 1 is hit and has 210 left
            hero at -2 is hit and has 790 left
            hero at -2 is hit and has 760 left
            giant at 1 is hit and has 20 left
            hero at -2 is hit and has 730 left
            hero at -2 is hit and has 700 left
            giant: dizzy
            giant at 1 is hit and has 0 left
            hero is 2.5 away
            5 shakes
            hero is 1.5 away
            """,
            field.TakeLog());

        // A side of -1 walks left, 1 walks right and 0 stops. The direction stays set after the
        // call, until the next one replaces it.
        void Run(float side, double seconds)
        {
            hero.GPhysics!.movingDirection = side.HVector();
            field.Arena.Play(seconds);
            field.Log($"hero is {hero.Center().DistTo(giant.Center()):0.0} away");
        }
    }

    /// <summary>The hero can escape the boss's pull.</summary>
    [Fact]
    public void TheBossPullsAndLeaps()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(-4f, 0f), isArmed: false);
        BossAscendedGiant boss = field.AddEnemy<BossAscendedGiant>(LevelObjectType.NPC_BOSS_ASCENDED_GIANT, new Vector2(1f, 0f));
        boss.bossData!.hasTwoAbils = true;
        field.Watch(hero, "hero");
        field.Watch(boss, "boss");
        field.Arena.Play(9);
        boss.TakeCriticalDmg();
        field.Arena.Play(1);
        // The pull moves the hero from -4 to -3 although he does not walk, and the landing after
        // the jump takes his health from 750 to 575.
        Assert.Equal(
            """
            hero at -4 stands 0.0 high
            boss at 0 stands 0.0 high
            boss: hold_start
            boss: hold
            boss: hold_start
            boss: walk
            hero at -3 is hit and has 750 left
            boss: jump_start
            boss: jump_loop
            4 shakes
            boss: land
            hero at -4 is hit and has 575 left
            boss: hold_start
            boss: hold
            boss: hold_start
            boss: dizzy
            boss at -4 is hit and has 0 left
            20 shakes
            """,
            field.TakeLog());
    }
}
