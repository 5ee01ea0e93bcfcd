/*
 * Simulates heroes step by step and compares what happened with exact logs, positions and health
 * values. Nearly all tests build an Arena of their own, add a hero with test stats, cause one
 * situation and let time pass with Play before they look at the result. The flash test runs a
 * whole HeadlessGame instead, because it needs the drawn figure. PlayUntilDeath turns a number of
 * steps into seconds for the death tests, and FindBolts collects the flying bolts for the two
 * tests of split attacks.
 */
using Brimquaver.Combat.Tests;
using Brimquaver.Combat.Tests.Fighting;

namespace Brimquaver.Heroes.Tests;

/// <summary>The real heroes' movement, health, boosts and death.</summary>
public sealed class HeroLifeTests
{
    /// <summary>The hero runs, jumps, attacks, heals, is hit, staggers, and fights on at zero health until the death delay runs out.</summary>
    [Fact]
    public void AHeroFightsOnUntilTheDeathDelayEnds()
    {
        using Arena arena = new();
        // The stats can be traced in the log: Dmg 60 appears as NPC_DMG 60, or 120 for a stronger
        // hit, and Secondary 12 as HEAL 12. From 100 health a hit of 75 leaves 25, and three heals
        // lead to 37, 49 and 61. The next 75 stops at 0, not at -14. After that his attacks no
        // longer heal him, and hits on him change no health.
        HeroAsh hero = arena.AddHero<HeroAsh>(x: 0f, new TestHeroStats(Dmg: 60, Secondary: 12, Hp: 100));
        // Health changes go into the same log as the animations and hits, so the expected text
        // also fixes their order within one step.
        hero.delOnCurrentHpChanged += hp => arena.Log($"he has {hp}");
        arena.Play(0.4);
        hero.GPhysics!.movingDirection = Vector2.UnitX;
        arena.Play(0.3);
        hero.JumpSpell!.Activate(Vector2.Zero);
        arena.Play(0.4);
        // This second jump comes at 1.1 seconds, while he is still in the air. It shows as
        // ROLL_LOOP, where the jump from the ground showed as JUMP_UP.
        hero.JumpSpell.Activate(Vector2.Zero);
        arena.Play(1.5);
        hero.GPhysics.movingDirection = Vector2.Zero;
        // The enemy is placed relative to where the run has ended, so a change in running speed or
        // jump length does not change the distance of the fight.
        Brute enemy = arena.Add<Brute>(hero.Center().X + 4f, static made => made.prefType = LevelObjectType.NPC_ANCIENT_WARRIOR);
        enemy.SetArmorLevel(3);
        enemy.StartLogic();
        // Health reaches zero at 5.000 and the last entry comes at 7.675. The attacks logged in
        // between prove that he still fights.
        PlayUntilDeath(arena, hero);
        Assert.Equal(
            """
            0.025 ROLL_LOOP
            0.075 JUMP_DOWN
            0.450 RUNNING
            0.750 JUMP_UP
            1.125 ROLL_LOOP
            2.650 JUMP_DOWN
            2.875 ATTACK
            3.000 NPC_DMG 120, 1 x particles, ORANGE spark
            3.200 ATTACK
            3.325 NPC_DMG 60, 1 x particles, ORANGE spark
            3.525 ATTACK
            3.650 Brute attacks, NPC_DMG 60, ORANGE spark
            3.850 ATTACK
            3.875 HERO_DMG 75, he has 25, slow music, 5 x particles, RED spark
            4.000 he has 37, HEAL 12, NPC_DMG 60, 1 x particles, ORANGE spark
            4.300 ATTACK
            4.425 he has 49, HEAL 12, NPC_DMG 60, 1 x particles, ORANGE spark
            4.625 ATTACK
            4.750 he has 61, HEAL 12, NPC_DMG 60, 1 x particles, ORANGE spark
            4.775 Brute attacks
            5.000 HERO_DMG 75, he has 0, slow music, 5 x particles, RED spark
            5.475 ATTACK
            5.600 NPC_DMG 60, ORANGE spark
            5.900 Brute attacks
            6.125 HERO_DMG 75, 5 x particles, RED spark
            6.475 ATTACK
            6.600 NPC_DMG 120, 2 x particles, ORANGE spark
            6.800 ATTACK
            6.925 Brute attacks, NPC_DMG 60, 1 x particles, ORANGE spark
            7.125 ATTACK
            7.150 HERO_DMG 75, 5 x particles, RED spark
            7.250 NPC_DMG 60, ORANGE spark
            7.450 ATTACK
            7.575 NPC_DMG 60, 1 x particles, ORANGE spark
            7.675 his time is up
            """,
            arena.TakeTimedLog());
    }

    /// <summary>
    /// The boost is added to the delay in seconds: 2.6 without it, and 2.6 + 1.5 = 4.1 with it.
    /// </summary>
    [Theory]
    [InlineData(0f, "2.6")]
    [InlineData(1.5f, "4.1")]
    public void ABoostExtendsTheDeathDelay(float boost, string expected)
    {
        using Arena arena = new(squad: new TestSquad((LibAlchemy.RegularBoostID.DEATH_DELAY, boost)));
        HeroAsh hero = arena.AddHero<HeroAsh>(x: 0f, new TestHeroStats());
        // Setting the health to zero is enough to start the delay; no hit is needed.
        hero.SetCurrentHP(0);
        // Healing is refused at zero health, even with a large amount, so it cannot be used to
        // escape the death that is already running.
        Assert.False(hero.Heal(500));
        Assert.Equal(expected, $"{PlayUntilDeath(arena, hero):0.0}");
    }

    /// <summary>Each fall costs a third of the maximum health and throws the hero higher. The side bounds block the hero.</summary>
    [Fact]
    public void AHeroWhoFallsOutOfTheLevelIsThrownBack()
    {
        using Arena arena = new();
        // The hero starts 5 units from the right bound and keeps running towards it, so he is
        // pressed against the side during all his falls.
        new GameObject("Camera").Add<TestCamera>().globalBounds = new VectorBox(left: -60f, top: 20f, right: 60f, bot: -5f);
        HeroAsh hero = arena.AddHero<HeroAsh>(x: 55f, new TestHeroStats());
        hero.GPhysics!.movingDirection = Vector2.UnitX;
        List<string> falls = [];
        float highest = 0f;
        // The handler stores the peak reached since the previous fall and then starts a new
        // measurement. Each fall costs 340, so 1000 becomes 660 and then 320, and the third fall
        // stops at 0.
        hero.delOnCurrentHpChanged += hp =>
        {
            falls.Add($"{hp} from {highest:0.0}");
            highest = 0f;
        };
        // Time advances in single steps because the peak has to be sampled between them. One long
        // Play would show just the final height.
        for (int step = 0; step < 280; step++)
        {
            arena.Play(FrameTime.FixedDelta);
            highest = MathF.Max(highest, hero.Center().Y);
        }
        Assert.Equal("660 from 1.0, 320 from 5.3, 0 from 8.5", string.Join(", ", falls));
        // He still holds the direction to the right, so a centre near 60 shows that the bound
        // stops him.
        Assert.Equal(60f, hero.Center().X, tolerance: 0.2f);
    }

    [Fact]
    public void HoldingDownDropsThroughAOneWayPlatform()
    {
        using Arena arena = new();
        Template.Register(typeof(LevelObject).Assembly);
        Template row = Template.Find("Assets/Prefabs/Level/Layout/BRW_Layout_SmallTile")!;
        LevelGround platform = row.Make(position: new Vector2(0f, 3f)).Get<LevelGround>()!;
        HeroAsh hero = arena.AddHero<HeroAsh>(x: 0f, new TestHeroStats());
        // He starts 2 units above the platform's position, so he has to land on it from above
        // before the drop can be tested.
        hero.GPhysics!.SetPos(new Vector2(0f, 5f));
        arena.Play(0.5);
        Assert.Equal((platform, "4.6"), (hero.CurrentGround, $"{hero.Center().Y:0.0}"));
        hero.GPhysics.movingDirection = -Vector2.UnitY;
        arena.Play(0.8);
        // He has no ground at this moment and his centre is 3.5 units lower, so he has passed the
        // platform and has not just ducked on it.
        Assert.Equal((null, "1.1"), (hero.CurrentGround, $"{hero.Center().Y:0.0}"));
    }

    /// <summary>Covers reflection, adrenaline and vampirism. Reflected damage counts as the hero's own hit.</summary>
    [Fact]
    public void BoostsReactToHitsTakenAndDealt()
    {
        using Arena arena = new(squad: new TestSquad((LibAlchemy.RegularBoostID.REFLECT_DMG, 0.5f), (LibAlchemy.RegularBoostID.ADRENALINE, 0.2f), (LibAlchemy.EpicBoostID.VAMPIRISM, 5.7f)));
        HeroAsh hero = arena.AddHero<HeroAsh>(x: 0f, new TestHeroStats());
        hero.AddAbility(Abilities.Make(Brimquaver.State.LibAbility.Type.DASH));
        Spell dash = hero.GetAbilitySpells().Single();
        dash.MagicPath = "";
        // The dash is cast first so that a cooldown is running for adrenaline to shorten.
        dash.Activate(Vector2.Zero);
        Brute enemy = arena.Add<Brute>(x: 30f, static made =>
        {
            made.prefType = LevelObjectType.NPC_ANCIENT_WARRIOR;
            made.Enabled = false;
        });
        enemy.StartLogic();
        hero.TakeDamage(new DamageInfo(100, enemy, impactDirectionAngle: null));
        // The hit of 100 leaves 900, and half of it is reflected, taking the enemy from 340 to
        // 290. The reflected hit triggers vampirism, which gives 5 for a boost of 5.7. Adrenaline
        // takes 0.2 off the cooldown of 0.5. No time is played in this test, so the 0.3 cannot
        // come from waiting.
        Assert.Equal((900 + 5, 340 - 50, 0.3f), (hero.CurrentHealth, enemy.CurrentHealth, dash.CooldownLeft));
        // This damage names no attacker, so vampirism must not react and the health stays at 905.
        enemy.TakeDamage(new DamageInfo(10));
        Assert.Equal(905, hero.CurrentHealth);
        enemy.TakeDamage(new DamageInfo(10, hero, impactDirectionAngle: null));
        Assert.Equal(910, hero.CurrentHealth);
    }

    [Fact]
    public void AHitFlashesAndShakesOnlyTheDrawing()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        SkeletonAnimation figure = game.Hero.GameObject.GetBelow<SkeletonAnimation>()!;
        // The position is stored before the hit, because the shake may move DrawOffset but not the
        // transform.
        Vector2 place = figure.Transform.Position;
        game.Hero.TakeDamage(new DamageInfo(100));
        game.Play(0.05);
        Assert.True(figure.BlackTint is { R: > 0.2f });
        Assert.True(figure.DrawOffset.X.Abs() > 0.05f);
        Assert.Equal(place, figure.Transform.Position);
        // Both effects have to end by themselves: the tint returns to null and the offset to zero.
        game.Play(0.5);
        Assert.Null(figure.BlackTint);
        Assert.Equal(0f, figure.DrawOffset.X, tolerance: 0.001f);
    }

    [Fact]
    public void RaisingMaxHealthHealsByTheDifference()
    {
        using Arena arena = new();
        HeroAsh hero = arena.AddHero<HeroAsh>(x: 0f, new TestHeroStats(Hp: 1000));
        hero.SetMaxHp(800, isSetCurrentHp: true);
        hero.SetCurrentHP(300);
        // The maximum is computed again from the stats and rises from 800 to 1000. The hero gains
        // those 200 on top of his 300 and is not filled up.
        hero.UpdateMaxHp();
        // Armor is a share of the maximum health, not of the current health: 0.75 * 1000 = 750.
        hero.AddArmor(0.75f);
        Assert.Equal((1000, 500, 750), (hero.MaxHealth, hero.CurrentHealth, hero.Shield));
    }

    /// <summary>The ring stays on the target as long as it can be damaged.</summary>
    [Fact]
    public void ARingMarksTheCurrentTarget()
    {
        using Arena arena = new();
        HeroAsh hero = arena.AddHero<HeroAsh>(x: 0f, new TestHeroStats());
        Transform ring = hero.Transform.Find("target_lock")!;
        Dummy target = arena.Add<Dummy>(x: -2f);
        // The high health keeps the target alive if the hero attacks it before the first check.
        target.SetMaxHp(10000, isSetCurrentHp: true);
        arena.Play(0.2);
        Assert.Equal((true, target.Transform.Position, false), (ring.GameObject.IsActive, ring.Position, hero.IsFacedRight));
        target.TakeCriticalDmg();
        arena.Play(0.1);
        Assert.False(ring.GameObject.IsActive);
    }

    /// <summary>Checks the number of bolts and each one's offset from the straight path in mid-flight.</summary>
    [Theory]
    [InlineData(2, "-2.7 0 2.7")]
    [InlineData(4, "-2.7 -0.6 0.6 2.7")]
    [InlineData(5, "-2.7 -1.2 0 1.2 2.7")]
    [InlineData(6, "-3.6 -2.7 -0.6 0.6 2.7 3.6")]
    [InlineData(9, "-3.6 -2.7 -1.2 0 1.2 2.7 3.6")]
    public void BoltsFlyInAFan(int count, string expected)
    {
        using Arena arena = new();
        HeroDaded hero = arena.AddHero<HeroDaded>(x: 0f, new TestHeroStats());
        Vector2 pos = hero.Transform.Position;
        MagicDadedAttack first = (MagicDadedAttack)arena.Level.MagicControl.Prepare(hero.AttackInfo.MagicPath, hero.GameObject, pos);
        // The aim point lies straight to the right, so a bolt's height above the start is its
        // offset from the straight path.
        first.PrepareSplit(pos + Vector2.UnitX, count);
        first.Execute(10);
        arena.Play(0.3);
        IEnumerable<float> heights = FindBolts(arena).Select(bolt => bolt.Get<Body>()!.Position.Y - pos.Y);
        // Sorting makes the result independent of the order in which the bolts were created. A
        // request for nine gives seven heights, so the fan stops growing there.
        Assert.Equal(expected, string.Join(' ', heights.Order().Select(static height => $"{height:0.#}")));
    }

    /// <summary>One large fan and four small ones, all matching the hero's skin.</summary>
    [Theory]
    [InlineData(HeroDaded.SkinType.DEFAULT, "MagicDadedAttack", "ORANGE spark")]
    [InlineData(HeroDaded.SkinType.SANTA, "MagicDadedAttack_SANTA", "RED spark")]
    public void AnOmegaAttackThrowsFiveFans(HeroDaded.SkinType skin, string template, string spark)
    {
        using Arena arena = new();
        arena.AddHero<HeroDaded>(x: 0f, new TestHeroStats(), (int)skin);
        arena.Add<Dummy>(x: 5f);
        arena.Play(0.2);
        // The large fan has 7 bolts and the four small ones have 3 each, 19 in all. The count is
        // taken after 0.2 seconds, before the bolts have hit the dummy.
        Assert.Equal(Enumerable.Repeat(template, 7 + 4 * 3), FindBolts(arena).Select(static bolt => Path.GetFileName(bolt.path)));
        arena.Play(0.5);
        Assert.Contains(spark, arena.TakeLog());
    }

    /// <summary>Plays until the hero is destroyed, and returns the seconds that took.</summary>
    static float PlayUntilDeath(Arena arena, Hero hero)
    {
        int step = 0;
        // The step limit ends the loop for a hero who does not die, so the test fails on the wrong
        // time and does not hang.
        while (hero.Exists() && step < 400)
        {
            arena.Play(FrameTime.FixedDelta);
            step++;
        }
        return step * FrameTime.FixedDelta;
    }

    static List<MagicDadedAttack> FindBolts(Arena arena)
    {
        List<MagicDadedAttack> bolts = [];
        // Bolts are looked for among the scene's root objects alone. One that was attached to a
        // parent would be missed.
        foreach (Transform root in arena.Loop.Scenes.Current.Roots)
        {
            if (root.Get<MagicDadedAttack>() is { } bolt)
            {
                bolts.Add(bolt);
            }
        }
        return bolts;
    }
}
