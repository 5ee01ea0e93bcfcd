/*
 * Covers the squid ball from rolling to bursting, and the charges of its boss. The ball tests
 * compare the whole log, so an additional event fails them as well as a missing one. The boss test
 * runs much longer and checks selected entries in order, with changes of the charge state logged
 * by the test itself.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class SquidBallTests
{
    /// <summary>The ball rolls to the hero, latches on, bites twice a second, and explodes at once if it dies while attached.</summary>
    [Fact]
    public void ABallClingsToTheHero()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-4f, 0f), isArmed: false);
        NPCSquidBall ball = field.AddEnemy<NPCSquidBall>(LevelObjectType.NPC_SQUID_BALL, new Vector2(4f, 0f));
        field.Watch(hero, "hero");
        field.Watch(ball, "ball");
        field.Arena.Play(4);
        // Emptying the mania just before the deadly hit makes the logged 6 the reward for this
        // ball alone. The four bites before it cost 35 each, from 1000 down to 860.
        hero.AddMania(-hero.Mania, applyBoosts: false);
        ball.TakeDamage(new DamageInfo(100));
        field.Arena.Play(0.1);
        field.Log($"mania {hero.Mania}");
        Assert.Equal(
            """
            hero at -4 stands 0.0 high
            ball at 4 stands 0.0 high
            ball: latch
            hero at -4 is hit and has 965 left
            hero at -4 is hit and has 930 left
            hero at -4 is hit and has 895 left
            hero at -4 is hit and has 860 left
            ball: 
            ball: dizzy
            ball at -3 is hit and has 0 left
            5 shakes
            mania 6
            """,
            field.TakeLog());
    }

    /// <summary>A dizzy ball far from the hero lies on the ground until its timer runs out.</summary>
    [Fact]
    public void AnUntouchedDizzyBallFallsApart()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-9f, 0f), isArmed: false);
        NPCSquidBall ball = field.AddEnemy<NPCSquidBall>(LevelObjectType.NPC_SQUID_BALL, new Vector2(4f, 0f));
        field.Watch(ball, "ball");
        // Removal is logged through this callback, so it must be set before the ball falls apart.
        ball.onRemoved = () => field.Log("ball is gone");
        field.Arena.Play(0.5);
        ball.TakeCriticalDmg();
        field.Arena.Play(7);
        Assert.Equal(
            """
            ball at 4 stands 0.0 high
            ball: dizzy
            ball at 4 is hit and has 0 left
            ball: burst
            ball is gone
            """,
            field.TakeLog());
        // The hero stands 13 away from where the ball started, and its burst must not reach him.
        Assert.Equal(1000, hero.CurrentHealth);
    }

    /// <summary>The boss charges at the hero, lies still after braking, and is sometimes swung by a sphere.</summary>
    [Fact]
    public void TheBossChargesBrakesAndSwings()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(-4f, 0f), isArmed: false);
        // Enough health to survive all 2400 steps. The first hit takes 175, which leaves 99825.
        hero.SetMaxHp(100000, isSetCurrentHp: true);
        BossSquidBall boss = field.AddEnemy<BossSquidBall>(LevelObjectType.NPC_BOSS_SQUID_BALL, new Vector2(4f, 0f));
        boss.bossData!.hasTwoAbils = true;
        field.Watch(hero, "hero");
        // Taking the present state as the starting point keeps it out of the log, so the first
        // entry is a real change.
        BossSquidBall.ChargeState last = boss.chargeState;
        for (int step = 0; step < 2400; step++)
        {
            field.Arena.Play(FrameTime.FixedDelta);
            // The state is compared after each fixed step, so a state is logged once on entry,
            // with the place where the boss was then.
            if (last != boss.chargeState)
            {
                last = boss.chargeState;
                field.Log($"{last} at {boss.Center().X:0}, {boss.Center().Y:0}");
            }
        }
        // Finish defeats the boss and adds the closing entries, among them the mania that the list
        // below expects last.
        field.Finish(hero, boss);
        LogAssert.InOrder(
            field.TakeLog(),
            "CHARGING at 4", "DRIVING at 4", "hero at -4 is hit and has 99825 left", "BROKEN at -18", "AIMING", "CHARGING", "DRIVING",
            "LINKED", "DRIVING", "BROKEN", "mania 80");
    }
}
