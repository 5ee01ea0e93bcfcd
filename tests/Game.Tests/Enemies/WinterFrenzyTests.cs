/*
 * Tests the winter frenzy, its boss and the projectiles of both. Some tests let the enemy fight on
 * its own and read the log or count its effects. Others create an icicle, spear or statue directly
 * through MagicControl with no owner, so that its flight and damage can be checked without an
 * enemy. Damage is measured as the health missing from the hero, and an effect counts as over once
 * it is asleep.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class WinterFrenzyTests
{
    /// <summary>
    /// ThrowSpear passes this on as the damage, so the tests can count hits as multiples of it.
    /// </summary>
    const int SpearDmg = 150;

    [Fact]
    public void AFrenzyThrowsPairsOfIcicles()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        NPCWinterFrenzy frenzy = field.AddEnemy<NPCWinterFrenzy>(LevelObjectType.NPC_WINTER_FRENZY, new Vector2(4f, 2f));
        field.Watch(hero, "hero");
        field.Watch(frenzy, "frenzy");
        // Long enough for two attacks. Each throws two icicles of 35 damage, so the hero goes from
        // 1000 to 930 and then to 860.
        field.Arena.Play(5.5);
        field.Finish(hero, frenzy);
        Assert.Equal(
            """
            frenzy: attack
            hero at 0 stands 0.0 high
            frenzy: fly
            hero at 0 is hit and has 965 left
            hero at 0 is hit and has 930 left
            frenzy: attack
            frenzy: fly
            hero at 0 is hit and has 895 left
            hero at 0 is hit and has 860 left
            frenzy: dizzy
            frenzy at 4 is hit and has 0 left
            5 shakes
            mania 12
            """,
            field.TakeLog());
    }

    /// <summary>The hero is behind the wall or too far away to be chased.</summary>
    [Theory]
    [InlineData(-6f)]
    [InlineData(-25f)]
    public void AFrenzyDoesNotHangAtAWall(float heroX)
    {
        using Battlefield field = new("brw_boss");
        // The wall is on the ground layer at x = 2, between the frenzy at 5 and either place of
        // the hero.
        GameObject wall = new("Wall") { Layer = GValues.layerIDGround };
        wall.Transform.Position = new Vector2(2f, 10f);
        wall.Add<Collider>().Shape = Shape.Box(new Vector2(1f, 40f));
        field.AddHero(new Vector2(heroX, 0f), isArmed: false);
        NPC frenzy = field.AddEnemy<NPC>(LevelObjectType.NPC_WINTER_FRENZY, new Vector2(5f, 3f));
        for (int check = 0; check < 10; check++)
        {
            Vector2 last = frenzy.Center();
            field.Arena.Play(3);
            // The position is compared over windows of 3 seconds, ten times in a row. Being within
            // 0.01 of the last place counts as hanging.
            Assert.False(frenzy.Center().IsNear(last, 0.01f), $"It hangs at {last}.");
        }
    }

    /// <summary>Covers both turning dizzy and being removed at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HeldIciclesVanishWhenTheFrenzyDies(bool isKilled)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        NPCWinterFrenzy frenzy = field.AddEnemy<NPCWinterFrenzy>(LevelObjectType.NPC_WINTER_FRENZY, new Vector2(4f, 2f));
        field.Arena.Play(0.4);
        // Makes sure that two icicles are held at this moment, since otherwise the later count of
        // zero would prove nothing.
        Assert.Equal(2, CountActive<MagicWinterFrenzyIcicle>(field));
        (isKilled ? (Action)frenzy.Kill : frenzy.TakeCriticalDmg)();
        field.Arena.Play(0.1);
        Assert.Equal(0, CountActive<MagicWinterFrenzyIcicle>(field));
        // Two more seconds give an icicle that was still on its way the time to hit, so the full
        // health shows that none was.
        field.Arena.Play(2);
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth);
    }

    [Fact]
    public void AnIciclePassesOneWayPlatformsAndBurstsOnTheGround()
    {
        using Battlefield field = new("brw_boss");
        // Picks the one-way platform whose left edge is closest to x = 0.
        LevelGround platform = field.FindAll<LevelGround>().Where(static ground => ground.IsPassThrough()).MinBy(static ground => ground.LeftWalkEdge().X.Abs())!;
        Vector2 above = platform.MagnetToGround(Vector2.Zero, width: 2f).GetAddY(2f);
        Magic icicle = MagicControl.I!.Execute(AddressLib.World_FF.magicWinterFrenzyIcicle, dmg: 1, owner: null, above);
        ((MagicWinterFrenzyIcicle)icicle).Launch(-90f);
        field.Arena.Play(2);
        Assert.True(icicle.IsAsleep);
        // The sleeping icicle keeps its last position, which tells the ground near zero from the
        // platform above.
        Assert.InRange(icicle.Transform.Position.Y, 0f, 0.6f);
    }

    /// <summary>The spear hits the hero in flight and again from the ground, where it stays until it is stepped on or expires.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void ADirectSpearBecomesATrap(bool isSteppedOn, int laterHits)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        MagicBossWinterFrenzy_Spear spear = ThrowSpear(new Vector2(6f, 5f), isSpinning: false, hero.Center());
        field.Arena.Play(1);
        // One hit in flight and one from the ground: 2 * 150 = 300.
        Assert.Equal(2 * SpearDmg, hero.MaxHealth - hero.CurrentHealth);
        // The hero either steps onto the spear or moves to x = 8, away from it.
        hero.GPhysics!.SetPos(new Vector2(isSteppedOn ? spear.Transform.Position.X : 8f, 1.06f));
        field.Arena.Play(8);
        // After 8 seconds a spear that was stepped on is used up, while an untouched one still
        // waits. The next 2.5 seconds let that one expire too.
        Assert.Equal(isSteppedOn, spear.IsAsleep);
        field.Arena.Play(2.5);
        Assert.True(spear.IsAsleep);
        // With the step it is (2 + 1) * 150 = 450, without it 300, so expiring must not hurt the
        // hero.
        Assert.Equal((2 + laterHits) * SpearDmg, hero.MaxHealth - hero.CurrentHealth);
    }

    [Fact]
    public void ASpinningSpearTurnsToTheHeroAndBurstsOnce()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        // The target lies 7 above the hero's place, so the spear can hit him only if it turns on
        // its way.
        MagicBossWinterFrenzy_Spear spear = ThrowSpear(new Vector2(9f, 6f), isSpinning: true, target: new Vector2(0f, 7f));
        field.Arena.Play(3);
        Assert.True(spear.IsAsleep);
        Assert.Equal(SpearDmg, hero.MaxHealth - hero.CurrentHealth);
    }

    /// <summary>The spears stay where the boss left them and expire there.</summary>
    [Fact]
    public void HeldSpearsOutliveTheBossAndThenExpire()
    {
        using Battlefield field = new("brw_boss");
        field.AddHero(new Vector2(-8f, 0f), isArmed: false);
        NPC boss = field.AddEnemy<NPC>(LevelObjectType.NPC_BOSS_WINTER_FRENZY, new Vector2(4f, 3f));
        // The moment of the first spear is not fixed, so the test polls in short steps and removes
        // the boss right after one appears.
        while (CountActive<MagicBossWinterFrenzy_Spear>(field) == 0)
        {
            field.Arena.Play(0.05);
        }
        boss.Kill();
        field.Arena.Play(4.5);
        // After 4.5 seconds both spears are still active without their boss, and 2 seconds later
        // neither is.
        Assert.Equal(2, CountActive<MagicBossWinterFrenzy_Spear>(field));
        field.Arena.Play(2);
        Assert.Equal(0, CountActive<MagicBossWinterFrenzy_Spear>(field));
    }

    [Theory]
    [InlineData(false, 0, 0)]
    [InlineData(true, 6, 18)]
    public void TheBossDashesAndDropsStatuesOnlyWithTwoAbilities(bool hasTwoAbils, int fewest, int most)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        // The hero must stay alive and in place, since the last check compares the boss's side
        // with his.
        hero.IsInvulnerable = true;
        NPC boss = field.AddEnemy<NPC>(LevelObjectType.NPC_BOSS_WINTER_FRENZY, new Vector2(5f, 3f));
        boss.bossData!.hasTwoAbils = hasTwoAbils;
        field.Arena.Play(7.3);
        Assert.InRange(CountActive<MagicBossWinterFrenzy_Statue>(field), fewest, most);
        // The boss starts on the right at x = 5. Being on the left at the end shows that he dashed
        // past the hero, which must happen with two abilities and not with one.
        Assert.Equal(hasTwoAbils, boss.Center().X < hero.Center().X);
    }

    /// <summary>The statue hits once, however many colliders it touches in the same step.</summary>
    [Fact]
    public void AStatueHitsOnceWithDamageScaledByItsSize()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        Magic statue = MagicControl.I!.Execute(AddressLib.World_FF.magicBossWinterFrenzy_Statue, dmg: 100, owner: null, new Vector2(0f, 0.1f));
        field.Arena.Play(1);
        // The expected damage comes from the scale the statue really has: at a scale of 1.2 it
        // would be 120, and a second hit would double it.
        Assert.Equal((100f * statue.Transform.LocalScale.X).Round(), hero.MaxHealth - hero.CurrentHealth);
    }

    /// <summary>
    /// Effects that are over can still be found while they sleep, so they are left out of the
    /// count.
    /// </summary>
    static int CountActive<T>(Battlefield field) where T : Magic => field.FindAll<T>().Count(static magic => !magic.IsAsleep);

    /// <summary>
    /// Creates a spear without an owner at the given place and launches it at once. The target is a
    /// fixed point, not the hero himself.
    /// </summary>
    static MagicBossWinterFrenzy_Spear ThrowSpear(Vector2 from, bool isSpinning, Vector2 target)
    {
        Magic made = MagicControl.I!.Execute(AddressLib.World_FF.magicBossWinterFrenzy_Spear, SpearDmg, owner: null, from);
        MagicBossWinterFrenzy_Spear spear = (MagicBossWinterFrenzy_Spear)made;
        spear.Launch(isSpinning, target);
        return spear;
    }
}
