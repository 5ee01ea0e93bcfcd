/*
 * Plays short fights on level terrain to check the dive and bite of a frost giant, and the wave
 * and sphere ring of its boss. A test builds its own Battlefield, spawns units through AddGiant or
 * AddBossWithRing, and advances time in single steps or in seconds. It then judges the log,
 * positions or health. The heroes are unarmed, so health changes on the enemy side come only from
 * the tests' own calls.
 */
using Brimquaver.Enemies.Tests.Fighting;
using SphereState = Brimquaver.Enemies.MagicBossFrostGiantSphere.State;

namespace Brimquaver.Enemies.Tests;

public sealed class FrostGiantTests
{
    /// <summary>A giant dives at a hero well below it and bites a hero beside it. It faces right here.</summary>
    [Theory]
    [InlineData(7f, -5f, "fall_prepare")]
    [InlineData(8f, -5f, "")]
    [InlineData(1f, -3.5f, "")]
    [InlineData(1f, -11.5f, "")]
    [InlineData(4f, 2f, "attack")]
    [InlineData(-2f, 1f, "attack")]
    [InlineData(-3f, 0f, "")]
    [InlineData(-2f, 2f, "")]
    public void AGiantChoosesItsAttackByTheHerosPosition(float x, float y, string cast)
    {
        using Battlefield field = new("ff_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 20f), isArmed: false);
        NPCFrostGiant giant = AddGiant(field, new Vector2(0f, 40f));
        // The offset counts from the giant's real center, so the hero moves only once the giant
        // exists. At 5 below, a dive reaches 7 units sideways but not 8; at 1 sideways, 3.5 below
        // is too shallow and 11.5 too deep.
        hero.GameObject.Transform.Position = giant.Center() + new Vector2(x, y);
        field.Watch(giant, "giant");
        field.Arena.Play(FrameTime.FixedDelta);
        // Equality on the whole log means that an empty cast also rejects a landing, a hit or any
        // other animation.
        Assert.Equal(cast == "" ? "" : $"giant: {cast}", field.TakeLog());
    }

    /// <summary>The hero is dragged along and hit twice, and the giant rebounds from the ground.</summary>
    [Fact]
    public void ADiveEndsInAStomp()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        NPCFrostGiant giant = AddGiant(field, new Vector2(-4f, 6f));
        field.Watch(hero, "hero");
        field.Watch(giant, "giant");
        // Long enough for the return to idle, yet short enough that no further attack enters the
        // exact log below.
        field.Arena.Play(2.9);
        Assert.Equal(
            """
            giant: fall_prepare
            hero at 0 stands 0.0 high
            giant: fall
            hero at 0 is hit and has 970 left
            giant: splash
            hero at 1 is hit and has 880 left
            giant: idle
            """,
            field.TakeLog());
        Assert.True(giant.Center().Y > 5f);
    }

    /// <summary>A one-distance platform ends a dive only if the hero stands on it.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(3.6f)]
    public void ADiveEndsWhereTheHeroStands(float height)
    {
        using Battlefield field = new("ff_boss");
        Duelist hero = field.AddHero(new Vector2(-3.2f, height), isArmed: false);
        // The giant starts almost straight above the hero. With height 0 the platform at 3.6 lies
        // between them and must be passed; with 3.6 the hero stands on it.
        NPCFrostGiant giant = AddGiant(field, new Vector2(-3.1f, height + 1f + 5.4f));
        float lowest = float.MaxValue;
        for (int step = 0; step < 80; step++)
        {
            field.Arena.Play(FrameTime.FixedDelta);
            // The giant rebounds after the dive, so its final position would not show how deep it
            // went.
            lowest = MathF.Min(lowest, giant.Physics!.GetFeetPos().Y);
        }
        Assert.InRange(lowest, height - 0.5f, height + 0.5f);
    }

    /// <summary>
    /// The critical hit comes 0.85 seconds in, during the dive. From then on the giant may only
    /// sink 2 units straight down, and neither the dive nor the stomp may hurt the hero.
    /// </summary>
    [Fact]
    public void AGiantThatTurnsDizzyInADiveOnlySinks()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        NPCFrostGiant giant = AddGiant(field, new Vector2(-7f, 8f));
        field.Arena.Play(0.85);
        giant.TakeCriticalDmg();
        field.Arena.Play(0.1);
        Vector2 stopped = giant.Center();
        field.Arena.Play(2);
        Assert.Equal(stopped.X, giant.Center().X, 0.01f);
        Assert.Equal(stopped.Y - 2f, giant.Center().Y, 0.05f);
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth);
    }

    [Fact]
    public void AGiantBitesOnceInThreeSeconds()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        NPCFrostGiant giant = AddGiant(field, new Vector2(-3f, 1.6f));
        List<int> steps = [];
        int step = 0;
        // The handler captures the step variable itself, which is why it is declared outside the
        // loop: each hit stores the step in which it happened.
        hero.delOnDamageTaken += (_, _, _) => steps.Add(step);
        for (; step < 200; step++)
        {
            // Resetting the hero before each step keeps it in biting range, so the gap between
            // hits shows the cooldown and not a miss.
            hero.GPhysics!.SetPos(giant.Center() + giant.IsMovingRight.HVector(2f));
            field.Arena.Play(FrameTime.FixedDelta);
        }
        Assert.Equal(2, steps.Count);
        // The hit stop on the hero adds a few steps.
        Assert.InRange(steps[1] - steps[0], 120, 130);
        Assert.Equal(hero.MaxHealth - 2 * giant.Profile.dmgMain, hero.CurrentHealth);
    }

    /// <summary>Half of its possible destinations lie inside the ground here.</summary>
    [Fact]
    public void AGiantGivesUpAnUnreachableDestination()
    {
        using Battlefield field = new("brw_boss");
        NPCFrostGiant giant = AddGiant(field, new Vector2(0f, 1.5f));
        for (int round = 0; round < 20; round++)
        {
            // The sum starts anew every six seconds, so earlier travel cannot hide a giant that
            // gets stuck later. No hero is present to attract it.
            float distance = 0f;
            for (int second = 0; second < 6; second++)
            {
                Vector2 last = giant.Center();
                field.Arena.Play(1);
                distance += last.DistTo(giant.Center());
            }
            Assert.True(distance > 2f, $"It is stuck at {giant.Center()}.");
        }
    }

    /// <summary>
    /// The cast is called directly, with the hero 16 units to the left. The recoil is therefore a
    /// move to the right, measured from 0.1 seconds after the cast, and the wave must hit exactly
    /// once.
    /// </summary>
    [Fact]
    public void AWaveHomesOnTheHeroAndRecoilsTheBoss()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(-12f, 0f), isArmed: false);
        BossFrostGiant boss = field.AddEnemy<BossFrostGiant>(LevelObjectType.NPC_BOSS_FROST_GIANT, new Vector2(4f, 2f));
        field.Arena.Play(0.1);
        boss.CastAttack(hero.Center());
        field.Arena.Play(0.1);
        float x = boss.Center().X;
        field.Arena.Play(0.9);
        Assert.InRange(boss.Center().X - x, 3f, 4f);
        field.Arena.Play(2.5);
        Assert.Equal(hero.MaxHealth - boss.Profile.dmgMain, hero.CurrentHealth);
        Assert.Empty(field.FindAll<MagicBossFrostGiantSphere>());
    }

    /// <summary>A sphere explodes, chases the hero and explodes again. Only then does a new one take its slot in the ring.</summary>
    [Fact]
    public void ASphereBurstsTwice()
    {
        using Battlefield field = new("brw_boss");
        BossFrostGiant boss = AddBossWithRing(field);
        MagicBossFrostGiantSphere sphere = FindSpheres(field).Single(static sphere => sphere.index == 2);
        // The hero joins only after the ring is full and far above it, so no sphere reacts to it
        // before the loop moves it onto the chosen one.
        Duelist hero = field.AddHero(new Vector2(0f, 60f), isArmed: false);
        List<SphereState> states = [sphere.state];
        int bursts = 0;
        // Only hits worth dmgSecondary count as bursts, which keeps other damage out of the total.
        hero.delOnDamageTaken += (info, _, _) => bursts += info.damage == boss.Profile.dmgSecondary ? 1 : 0;
        for (int step = 0; step < 85; step++)
        {
            hero.GPhysics?.SetPos(sphere.Transform.Position);
            field.Arena.Play(FrameTime.FixedDelta);
            states.AddRange(states[^1] == sphere.state ? [] : [sphere.state]);
            // Until the second burst the used sphere still holds its slot. A replacement that came
            // too early would make the count 7.
            Assert.True(bursts == 2 || step > 60 || FindSpheres(field).Count == 6);
        }
        Assert.Equal([SphereState.READY, SphereState.CHARGING, SphereState.AGGRESSIVE, SphereState.DYING], states);
        Assert.Equal(2, bursts);
        Assert.Equal(2, FindSpheres(field).Single(static sphere => sphere.state == SphereState.APPEARING).index);
    }

    /// <summary>
    /// Covers both ways out: a direct kill, and a critical hit followed by removal.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NoSphereOutlivesTheBoss(bool isDestroyed)
    {
        using Battlefield field = new("brw_boss");
        BossFrostGiant boss = AddBossWithRing(field);
        if (isDestroyed)
        {
            boss.Kill();
        }
        else
        {
            boss.TakeCriticalDmg();
            boss.TryRemove(showVFXExplosion: true, rewardMania: false);
        }
        field.Arena.Play(1.9);
        Assert.Empty(FindSpheres(field));
    }

    /// <summary>
    /// Takes 3 off the height because MakeEnemy adds 3 to the feet position. A center of (-4, 6)
    /// thus becomes feet at (-4, 3) and a spawn point of (-4, 6) again.
    /// </summary>
    static NPCFrostGiant AddGiant(Battlefield field, Vector2 center)
    {
        return field.AddEnemy<NPCFrostGiant>(LevelObjectType.NPC_FROST_GIANT, center.GetAddY(-3f));
    }

    static BossFrostGiant AddBossWithRing(Battlefield field)
    {
        BossFrostGiant boss = field.AddEnemy<BossFrostGiant>(LevelObjectType.NPC_BOSS_FROST_GIANT, new Vector2(0f, 30f));
        boss.bossData!.hasTwoAbils = true;
        field.Arena.Play(25);
        // Checks the precondition here, so a ring that never fills is not mistaken for a failure
        // of the calling test.
        Assert.Equal(6, FindSpheres(field).Count);
        return boss;
    }

    static List<MagicBossFrostGiantSphere> FindSpheres(Battlefield field)
    {
        // Sleeping spheres are left out, so one that has ended counts as gone even while its
        // object still exists.
        return field.FindAll<MagicBossFrostGiantSphere>().FindAll(static sphere => !sphere.IsAsleep);
    }
}
