/*
 * Measures hero attacks by counting the damage events of a target that does not act. AddTarget
 * makes the target, and Attack forces exactly one attack, plain or omega. Check turns the hits
 * into text, and Pause compares totals with and without a stop of the gameplay time. CheckReach
 * and the test of the walking enemy force nothing and rely on the hero to find and attack the
 * target. Each case has its own arena, so nothing carries over between them.
 */
using Brimquaver.Combat.Tests;
using Brimquaver.Combat.Tests.Fighting;

namespace Brimquaver.Heroes.Tests;

/// <summary>One attack of each hero on a stationary enemy: the number of hits, their damage, and their timing in seconds.</summary>
public sealed class HeroAttackTests
{
    /// <summary>
    /// An expected text reads as count x damage in first-last second, with one group for each
    /// amount of damage.
    /// </summary>
    [Theory]
    [InlineData(false, 3f, "3 x 60 in 0.2-0.4")]
    [InlineData(true, 3f, "1 x 360 in 0.1-0.1, 12 x 60 in 0.2-0.4")]
    public void DraxieBreathesWavesAndThrowsABallThatLeavesJets(bool isOmega, float x, string expected)
    {
        Check<HeroDraxie>(new TestHeroStats(Dmg: 60, Secondary: 240), isOmega, x, expected);
    }

    /// <summary>Draxie's egg bursts after a delay, or at once when she touches it.</summary>
    [Theory]
    [InlineData(8f, "5.2-5.4")]
    [InlineData(0f, "0.2-0.4")]
    public void AnEggBurstsIntoJets(float x, string expected)
    {
        using Arena arena = new();
        HeroDraxie hero = arena.AddHero<HeroDraxie>(x: 0f, new TestHeroStats(Dmg: 60));
        Brute enemy = AddTarget(arena, x + 1f);
        // With the radar off the hero does not attack by herself, so the hits come from the egg
        // alone.
        hero.autoSpellRadar!.Enabled = false;
        arena.Play(0.5);
        List<double> hits = [];
        double start = arena.Loop.Time.Now;
        enemy.delOnDamageTaken += (_, _, _) => hits.Add(arena.Loop.Time.Now - start);
        // At x = 0 the egg lands on the hero and bursts at once; at 8 she never touches it and it
        // waits about 5 s. The target stands one unit beside it in both cases.
        arena.Level.MagicControl.Execute(AddressLib.Level.Hero.magicDraxieEgg, hero.GameObject, new Vector2(x, 1f));
        arena.Play(8);
        // Without any hit the index throws, which fails the test as well.
        Assert.Equal(expected, $"{hits[0]:0.0}-{hits[^1]:0.0}");
    }

    /// <summary>
    /// The cloud deals its 5 hits over 2.2 s at either distance; at 9 it only arrives 0.4 s later.
    /// An omega attack must not hit a single target more often.
    /// </summary>
    [Theory]
    [InlineData(false, 5f, "5 x 80 in 0.2-2.4")]
    [InlineData(true, 5f, "5 x 80 in 0.2-2.4")]
    [InlineData(true, 9f, "5 x 80 in 0.6-2.8")]
    public void GarlicsCloudsHitRepeatedly(bool isOmega, float x, string expected)
    {
        Check<HeroGarlic>(new TestHeroStats(Dmg: 80), isOmega, x, expected);
    }

    /// <summary>
    /// The damage tells the sources apart: 200 is the cut, at the very moment of the attack, and 40
    /// is a sphere.
    /// </summary>
    [Theory]
    [InlineData(false, 2f, "1 x 200 in 0.0-0.0")]
    [InlineData(true, 3.2f, "1 x 200 in 0.0-0.0, 12 x 40 in 0.4-5.6")]
    public void LexieCutsAndIsCircledBySpheres(bool isOmega, float x, string expected)
    {
        Check<HeroLexie>(new TestHeroStats(Dmg: 200, Secondary: 40), isOmega, x, expected);
    }

    [Fact]
    public void LexieTurnsBeforeSheCutsAnEnemyBehindHer()
    {
        using Arena arena = new();
        HeroLexie hero = arena.AddHero<HeroLexie>(x: 0f, new TestHeroStats(Dmg: 200));
        Brute behind = AddTarget(arena, x: -2f);
        Brute inFront = AddTarget(arena, x: 2.5f);
        Attack(hero, behind, isOmega: false);
        arena.Play(0.6);
        // The pair holds the damage taken: the full 200 behind her and nothing in front.
        Assert.Equal((200, 0), (behind.MaxHealth - behind.CurrentHealth, inFront.MaxHealth - inFront.CurrentHealth));
    }

    /// <summary>The hero targets any enemy within range, so the attack must reach every point of that circle.</summary>
    [Fact]
    public void EveryHeroHitsAtFullRangeInAllDirections()
    {
        CheckReach<HeroAsh>(MagicAshAttack.kRange);
        CheckReach<HeroDaded>(MagicDadedAttack.kRange);
        CheckReach<HeroDraxie>(MagicDraxieAttack.kRange);
        CheckReach<HeroGarlic>(MagicGarlicAttack.kRange);
        CheckReach<HeroLexie>(MagicLexieAttack.kRange);
        CheckReach<HeroPhoenix>(MagicPhoenix.kRange);
    }

    [Fact]
    public void AshHitsAnEnemyThatWalksAway()
    {
        using Arena arena = new();
        HeroAsh hero = arena.AddHero<HeroAsh>(x: 0f, new TestHeroStats());
        hero.AddMania(-1000f, applyBoosts: false);
        Brute enemy = AddTarget(arena, x: 0f);
        Body body = enemy.Get<Body>()!;
        body.Kind = BodyKind.Kinematic;
        // The enemy starts 0.3 past the range, the same distance as in CheckReach, and then moves
        // away at 3 units per second.
        body.Position = hero.Center() + (MagicAshAttack.kRange + 0.3f).HVector();
        for (int step = 0; step < 20; step++)
        {
            // The step runs before the enemy moves, so an attack that begins in it must still
            // reach a target that has gone on.
            arena.Play(FrameTime.FixedDelta);
            body.Position += (3f * (float)FrameTime.FixedDelta).HVector();
        }
        Assert.True(enemy.CurrentHealth < enemy.MaxHealth);
    }

    /// <summary>
    /// The secondary damage of 240 arrives as four burns of 60 for each bird. One bird gives 4
    /// burns, and the three of an omega attack give 12.
    /// </summary>
    [Theory]
    [InlineData(false, 4f, "1 x 100 in 0.2-0.2, 4 x 60 in 0.7-2.2")]
    [InlineData(true, 4f, "3 x 100 in 0.2-7.9, 12 x 60 in 0.7-9.9")]
    public void PhoenixSendsBirdsThatBurn(bool isOmega, float x, string expected)
    {
        Check<HeroPhoenix>(new TestHeroStats(Dmg: 100, Secondary: 240), isOmega, x, expected);
    }

    /// <summary>No hit lands during a pause, and the total number of hits is the same as without one.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.3)]
    [InlineData(0.9)]
    [InlineData(2)]
    public void APauseDelaysHitsWithoutLosingAny(double moment)
    {
        // The run with length 0 goes through the same calls and serves as the reference, so no
        // number of hits is fixed here.
        Assert.Equal(Pause<HeroDraxie>(moment, length: 0), Pause<HeroDraxie>(moment, length: 10));
        Assert.Equal(Pause<HeroGarlic>(moment, length: 0), Pause<HeroGarlic>(moment, length: 10));
        Assert.Equal(Pause<HeroLexie>(moment, length: 0), Pause<HeroLexie>(moment, length: 10));
        Assert.Equal(Pause<HeroPhoenix>(moment, length: 0), Pause<HeroPhoenix>(moment, length: 10));
    }

    /// <summary>The slows of two clouds do not stack. The clouds expire and the slow ends even if the hero has died.</summary>
    [Fact]
    public void TheGasSlowEndsWithItsClouds()
    {
        using Arena arena = new();
        HeroGarlic hero = arena.AddHero<HeroGarlic>(x: 0f, new TestHeroStats());
        Brute enemy = AddTarget(arena, x: 4f);
        enemy.SetBaseSpeed(10f);
        arena.Play(0.5);
        Attack(hero, enemy, isOmega: false);
        // The second attack is possible because Attack first runs down the cooldown that the
        // previous one set.
        Attack(hero, enemy, isOmega: false);
        arena.Play(0.5);
        float inGas = enemy.GroundMSComp.Value;
        hero.Kill();
        arena.Play(1);
        float inGasStill = enemy.GroundMSComp.Value;
        arena.Play(2);
        // One cloud slows the speed from 10 to 9, and two that stacked would give 8.1. The slow
        // still holds 1 s after the hero's death and is gone 2 s later.
        Assert.Equal((9f, 9f, 10f), (inGas, inGasStill, enemy.GroundMSComp.Value));
    }

    /// <summary>Pauses for <paramref name="length"/> seconds during an omega attack, and returns the total number of hits.</summary>
    static int Pause<T>(double moment, double length) where T : HeroKind, new()
    {
        using Arena arena = new();
        T hero = arena.AddHero<T>(x: 0f, new TestHeroStats(Dmg: 60, Secondary: 240));
        Brute enemy = AddTarget(arena, x: 3.2f);
        arena.Play(0.5);
        int hits = 0;
        enemy.delOnDamageTaken += (_, _, _) => hits++;
        Attack(hero, enemy, isOmega: true);
        arena.Play(moment);
        // The arena is the source of this factor, and RemoveTimeScale below needs the same source
        // to lift it.
        TimeX.SetTimeScale(arena, 0f, TimeX.gameplayLayers);
        // Contacts from the last step are reported in the next one.
        arena.Play(0.05);
        int before = hits;
        arena.Play(length);
        Assert.Equal(before, hits);
        TimeX.RemoveTimeScale(arena);
        // Twelve seconds let the rest of the attack play out, so the total is final when it is
        // returned.
        arena.Play(12);
        return hits;
    }

    static void Check<T>(TestHeroStats stats, bool isOmega, float x, string expected) where T : HeroKind, new()
    {
        using Arena arena = new();
        T hero = arena.AddHero<T>(x: 0f, stats);
        Brute enemy = AddTarget(arena, x);
        // Only the forced attack may count, so the hero must not find the target alone.
        hero.autoSpellRadar!.Enabled = false;
        arena.Play(1);
        List<(double Time, int Dmg)> hits = [];
        // The handler is in place before the attack because some hits, like Lexie's cut, land
        // while the spell is being activated.
        enemy.delOnDamageTaken += (info, _, _) => hits.Add((arena.Loop.Time.Now, info.damage));
        Attack(hero, enemy, isOmega);
        // Attack does not advance the clock, so reading the start after it still gives the moment
        // of the attack, and such hits show as 0.0.
        double start = arena.Loop.Time.Now;
        arena.Play(15);
        // Groups come in the order of their first hit. Two sources with equal damage would merge
        // into one, so the stats have to keep them different.
        IEnumerable<string> results = hits.GroupBy(static hit => hit.Dmg)
            .Select(group => $"{group.Count()} x {group.Key} in {group.First().Time - start:0.0}-{group.Last().Time - start:0.0}");
        Assert.Equal(expected, string.Join(", ", results));
    }

    static void CheckReach<T>(float range) where T : HeroKind, new()
    {
        // Steps of 15 degrees make 24 directions, each with a fresh hero and target.
        for (int angle = 0; angle < 360; angle += 15)
        {
            using Arena arena = new();
            T hero = arena.AddHero<T>(x: 0f, new TestHeroStats());
            // Without mania the attack stays a plain one, whose range is the one under test.
            hero.AddMania(-1000f, applyBoosts: false);
            Brute enemy = AddTarget(arena, x: 0f);
            // A kinematic target can be placed inside the ground.
            enemy.Get<Body>()!.Kind = BodyKind.Kinematic;
            enemy.Get<Body>()!.Position = hero.Center() + (range + 0.3f).HVector().Rotate(angle);
            int hits = 0;
            enemy.delOnDamageTaken += (_, _, _) => hits++;
            // The radar stays on and Attack is not called, so the hero has to notice the target
            // and hit it within two seconds.
            arena.Play(2);
            Assert.True(hits > 0, $"{typeof(T).Name} misses at {angle} degrees.");
        }
    }

    static Brute AddTarget(Arena arena, float x)
    {
        Brute enemy = arena.Add<Brute>(x, static made =>
        {
            made.prefType = LevelObjectType.NPC_ANCIENT_WARRIOR;
            // The disabled component does not act on its own, which keeps the target still, so its
            // logic is started by hand below.
            made.Enabled = false;
        });
        enemy.StartLogic();
        // The health exceeds the damage of any attack here, so the target survives and every hit
        // is counted.
        enemy.SetMaxHp(100000, isSetCurrentHp: true);
        return enemy;
    }

    /// <summary>Attacks once and prevents further attacks.</summary>
    static void Attack(HeroKind hero, Unit enemy, bool isOmega)
    {
        // Ample mania makes the attack an omega one, and taking away all of it makes it plain.
        hero.AddMania(isOmega ? 1000f : -hero.Mania, applyBoosts: false);
        hero.AttackSpell!.Tick(1000f);
        // The tick above ends any running cooldown, and this new one outlasts the longest test, so
        // the radar cannot trigger a second attack.
        hero.AttackSpell.Cooldown = 100f;
        hero.SetAttackTarget(enemy.Transform, enemy);
        Assert.True(hero.AttackSpell.Activate(enemy.Center()));
    }
}
