/*
 * Checks the burst of a frozen statue, and the fall, knockback and beam of its boss, in fights on
 * two level terrains. Tests spawn units through AddStatue or AddBoss and then play a fixed time,
 * or use PlayUntil where the moment of a change is not known beforehand. Damage is compared with
 * the enemy's own profile, so these checks follow changes to its damage values.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class FrozenStatueTests
{
    /// <summary>
    /// The first burst comes after one second and the next three seconds later. A hero at the edge of the detection range is not hit.
    /// </summary>
    [Theory]
    [InlineData(2f, 2, 2)]
    [InlineData(3.7f, 2, 0)]
    [InlineData(4.2f, 0, 0)]
    public void AStatueBurstsWhenTheHeroIsNear(float distance, int casts, int hits)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(distance, 0f), isArmed: false);
        NPCFrozenStatue statue = AddStatue(field);
        field.Watch(statue, "statue");
        // Covers the bursts at 1 and 4 seconds and stops before a third at 7.
        field.Arena.Play(4.3);
        Assert.Equal(casts, field.TakeLog().Split('\n').Count(static line => line == "statue: charge"));
        Assert.Equal(hero.MaxHealth - hits * statue.Profile.dmgMain, hero.CurrentHealth);
    }

    /// <summary>
    /// The hero stands in range throughout, so the empty log at 0.3 seconds shows that growing
    /// holds back the cast.
    /// </summary>
    [Fact]
    public void AStatueGrowsFromTheGroundBeforeItCasts()
    {
        using Battlefield field = new("brw_boss");
        field.AddHero(new Vector2(2f, 0f), isArmed: false);
        NPCFrozenStatue statue = AddStatue(field);
        // Has to be read before AnimateRaise, which shrinks the body; it is the full height for
        // the later comparisons.
        float height = statue.Physics!.GetHeight();
        statue.AnimateRaise();
        field.Watch(statue, "statue");
        field.Arena.Play(0.3);
        Assert.InRange(statue.Physics.GetHeight() / height, 0.4f, 0.6f);
        Assert.Equal(0f, statue.Physics.GetFeetPos().Y, 0.05f);
        SkeletonAnimation figure = statue.GameObject.GetBelow<SkeletonAnimation>()!;
        // The picture is cut off at ground level while the statue rises, and the clip has to be
        // gone once it is fully grown.
        Assert.Equal(0f, figure.Clip!.Value.Bottom, 0.05f);
        Assert.Equal("", field.TakeLog());
        field.Arena.Play(0.5);
        Assert.Null(figure.Clip);
        Assert.Equal(height, statue.Physics.GetHeight(), 0.001f);
        Assert.Contains("statue: charge", field.TakeLog());
    }

    /// <summary>The statue counts as removed at once, its pieces stay visible, and the burst it was charging is canceled.</summary>
    [Fact]
    public void AKilledStatueShattersAndCancelsItsBurst()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(2f, 0f), isArmed: false);
        NPCFrozenStatue statue = AddStatue(field);
        bool isGone = false;
        statue.onRemoved = () => isGone = true;
        // Stops during the charge, since the first burst is due after one second. The later waits
        // run to 1.9 seconds, well past that moment.
        field.Arena.Play(0.8);
        statue.TakeCriticalDmg();
        field.Arena.Play(0.1);
        Assert.True(isGone);
        field.Arena.Play(1);
        Assert.True(field.FindAll<SkeletonAnimation>().Single().GameObject.IsActive);
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth);
    }

    /// <summary>The boss pushes the hero through a one-way platform, but a solid roof stops the fall.</summary>
    [Theory]
    [InlineData(0f, 0f, 0f, true)]
    [InlineData(-3.2f, 3.6f, 0f, true)]
    [InlineData(-10.2f, 0f, 6.8f, false)]
    public void TheBossFallsFromTheSky(float x, float height, float landing, bool isHit)
    {
        using Battlefield field = new("ff_boss");
        Duelist hero = field.AddHero(new Vector2(x, height), isArmed: false);
        // The boss starts away from the hero in all three cases, so landing at the hero's x shows
        // that it aimed.
        BossFrozenStatue boss = AddBoss(field, x: 14f);
        // The boss cannot be damaged after it vanishes and can be again as soon as it falls. The
        // waits follow that order, because each one starts where the last ended.
        PlayUntil(field, () => !boss.CanDamage());
        PlayUntil(field, boss.IsMagicFalling);
        Assert.True(boss.CanDamage());
        PlayUntil(field, () => !boss.IsMagicFalling());
        // The hero's x is the target, but the height depends on the terrain: from the platform at
        // 3.6 the boss goes down to 0, while the roof stops it at 6.8 above a hero at 0.
        Assert.True(boss.Physics!.GetFeetPos().IsNear(new Vector2(x, landing), 0.05f), $"It lands at {boss.Physics.GetFeetPos()}.");
        field.Arena.Play(1);
        Assert.Equal(hero.MaxHealth - (isHit ? boss.Profile.dmgMain : 0), hero.CurrentHealth);
        Assert.InRange((boss.Center().X - x).Abs(), 2f, 4f);
    }

    /// <summary>
    /// Moving the boss to x 90 in mid-fall leaves it no ground to land on. The fall must still end,
    /// with the boss back at its starting x and the hero unhurt.
    /// </summary>
    [Fact]
    public void ABossThatFallsOutOfTheLevelReturnsWithoutAStomp()
    {
        using Battlefield field = new("ff_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        BossFrozenStatue boss = AddBoss(field, x: 2.5f);
        PlayUntil(field, boss.IsMagicFalling);
        boss.Physics!.SetPos(new Vector2(90f, 0f));
        PlayUntil(field, () => !boss.IsMagicFalling());
        field.Arena.Play(0.8);
        Assert.Equal(2.5f, boss.Center().X, 0.1f);
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth);
    }

    /// <summary>The push is proportional to the share of health lost, up to 10 units per second.</summary>
    [Theory]
    [InlineData(0.1f, 0f, 5f)]
    [InlineData(0.1f, 180f, -5f)]
    [InlineData(0.1f, 90f, 0f)]
    [InlineData(0.5f, 0f, 10f)]
    public void HitsPushTheBoss(float share, float angle, float speed)
    {
        using Battlefield field = new("brw_boss");
        BossFrozenStatue boss = AddBoss(field, x: 0f);
        field.Arena.Play(0.4);
        // A tenth of the health gives 5 units per second, so half would give 25 and is capped at
        // 10. Angle 0 pushes right, 180 left, and 90 gives no sideways push.
        boss.TakeDamage(new DamageInfo((share * boss.MaxHealth).Round(), angle));
        field.Arena.Play(0.1);
        float x = boss.Center().X;
        field.Arena.Play(0.1);
        Assert.Equal(speed, (boss.Center().X - x) / 0.1f, 0.4f);
    }

    /// <summary>The beam hits five times a second and slows. It passes through one-way platforms but not through a roof.</summary>
    [Theory]
    [InlineData(-8f, 0f, 5)]
    [InlineData(-4f, 3.6f, 5)]
    [InlineData(-11f, 6.8f, 0)]
    public void TheBeamStopsAtSolidGround(float x, float height, int hits)
    {
        using Battlefield field = new("ff_boss");
        Duelist hero = field.AddHero(new Vector2(x, height), isArmed: false);
        BossFrozenStatue boss = AddBoss(field, x: 0f);
        field.Arena.Play(0.3);
        float speed = hero.GroundMSComp.Value;
        boss.CastLaser();
        // The beam charges first, so no hit may land in this time.
        field.Arena.Play(0.95);
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth);
        field.Arena.Play(1.3);
        Assert.Equal(hero.MaxHealth - hits * boss.Profile.dmgSecondary, hero.CurrentHealth);
        // The slow is a flat 2.65 that does not add up over the five hits.
        Assert.Equal(hits > 0 ? speed - 2.65f : speed, hero.GroundMSComp.Value, 0.01f);
        // Killing the boss must end the beam and give the hero its speed back.
        boss.TakeCriticalDmg();
        field.Arena.Play(0.6);
        Assert.Equal(hero.MaxHealth - hits * boss.Profile.dmgSecondary, hero.CurrentHealth);
        Assert.Equal(speed, hero.GroundMSComp.Value, 0.01f);
    }

    /// <summary>One ability ends before the other starts, however their timers line up.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void FallsAndBeamsNeverOverlap(bool hasTwoAbils)
    {
        using Battlefield field = new("brw_boss");
        BossFrozenStatue boss = AddBoss(field, x: 0f);
        boss.bossData!.hasTwoAbils = hasTwoAbils;
        List<string> animations = [];
        boss.GameObject.GetBelow<SkeletonAnimation>()!.Started += entry =>
        {
            animations.Add(entry.Motion!.Name);
            // Brings the boss back to x 0 at every animation but keeps its height, so two minutes
            // of falls cannot carry it away.
            boss.Physics!.SetPos(new Vector2(0f, boss.Center().Y));
        };
        field.Arena.Play(120);
        Assert.Equal(hasTwoAbils, animations.Contains("laser"));
        // Compares each animation with the next, in both directions: a vanish must lead to a fall,
        // and a fall must follow a vanish. The pair vanish and charge would fail the first check,
        // as true is not false.
        Assert.All(animations.Zip(animations.Skip(1)), static pair =>
        {
            Assert.Equal(pair.First == "vanish", pair.Second == "fall");
            Assert.Equal(pair.First == "charge", pair.Second == "laser");
        });
    }

    static NPCFrozenStatue AddStatue(Battlefield field) => field.AddEnemy<NPCFrozenStatue>(LevelObjectType.NPC_FROZEN_STATUE, Vector2.Zero);

    static BossFrozenStatue AddBoss(Battlefield field, float x)
    {
        return field.AddEnemy<BossFrozenStatue>(LevelObjectType.NPC_BOSS_FROZEN_STATUE, new Vector2(x, 0f));
    }

    /// <summary>
    /// Tests the condition before each step, so one that already holds plays no time. The limit of
    /// 200 steps turns an endless wait into a failure.
    /// </summary>
    static void PlayUntil(Battlefield field, Func<bool> condition)
    {
        for (int step = 0; !condition(); step++)
        {
            Assert.True(step < 200, "Timed out waiting for the condition.");
            field.Arena.Play(FrameTime.FixedDelta);
        }
    }
}
