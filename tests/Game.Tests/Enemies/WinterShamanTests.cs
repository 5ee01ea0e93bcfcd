/*
 * Tests the winter shaman, its boss, and the frost clouds, statues, spheres and cold zones they
 * create. CastZone and direct calls to MagicControl produce an effect without a caster, while
 * AddStandingShaman supplies one that has had time to settle. Most checks read positions, radii or
 * lost health at set times, so the play times within a test build on each other. Several tests
 * reuse an effect to show that nothing is left over from its previous use.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class WinterShamanTests
{
    /// <summary>The blast hits first, and then the frost clouds that it leaves.</summary>
    [Fact]
    public void AShamanFreezesANearbyHero()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        NPCWinterShaman shaman = field.AddEnemy<NPCWinterShaman>(LevelObjectType.NPC_WINTER_SHAMAN, new Vector2(4.5f, -1.7f));
        field.Watch(hero, "hero");
        field.Watch(shaman, "shaman");
        field.Arena.Play(3.2);
        field.Finish(hero, shaman);
        // After 940 the health falls in steps of 12: 928 and 916 are the first two cloud hits, 880
        // is the fifth and 856 the seventh.
        LogAssert.InOrder(
            field.TakeLog(),
            "shaman: cast_front", "has 940 left", "has 928 left", "has 916 left", "has 880 left", "has 856 left",
            "shaman: dizzy", "is hit and has 0 left", "mania 22");
    }

    [Fact]
    public void TheFrostFieldKeepsSpreadingAfterItsShamanDies()
    {
        using Battlefield field = new("brw_boss");
        NPCWinterShaman shaman = AddStandingShaman(field, x: 0f);
        // The field lies 5 in front of the shaman, on the side it faces. This is read now, because
        // the shaman is gone when the clouds are compared with it.
        Vector2 middle = shaman.Center() + shaman.IsFacedRight.HVector(5f);
        shaman.StartCastFreeze();
        // The shaman is removed while the field is still spreading, and the clouds must go on
        // appearing in the next second.
        field.Arena.Play(0.75);
        shaman.Kill();
        field.Arena.Play(1);
        IEnumerable<Vector2> places = field.FindAll<MagicWinterShaman>().Select(cloud => cloud.Transform.Position - middle);
        // Sorting by x makes the text independent of the order in which clouds are found. It shows
        // nine clouds, alternately above and below the middle, at equal distances to both sides.
        Assert.Equal(
            "-6 high, -5 low, -3 high, -2 low, 0 high, 2 low, 3 high, 5 low, 6 high",
            string.Join(", ", places.OrderBy(static at => at.X).Select(static at => $"{at.X.Round()} {(at.Y > 0f ? "high" : "low")}")));
    }

    /// <summary>Two clouds hit twice as often as one, but their slows do not stack. A pooled cloud keeps no state from its last use.</summary>
    [Fact]
    public void FrostCloudsDamageAndSlow()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        float speed = hero.GroundMSComp.Value;
        MagicWinterShaman.CreateFrostArea(hero.Center(), dmg: 10, owner: null);
        MagicWinterShaman.CreateFrostArea(hero.Center(), dmg: 10, owner: null);
        field.Arena.Play(1);
        // One slow is 2.65. If the two clouds added theirs up, the hero would lose 5.3.
        Assert.Equal(speed - 2.65f, hero.GroundMSComp.Value, 0.001f);
        field.Arena.Play(2);
        // This third cloud is out of the hero's reach. If it kept a hold on him from an earlier
        // use, he would be slow or lose more health.
        MagicWinterShaman.CreateFrostArea(new Vector2(9f, 1f), dmg: 10, owner: null);
        field.Arena.Play(1);
        Assert.Equal(speed, hero.GroundMSComp.Value, 0.001f);
        // Eight hits of 10, which is four from each of the first two clouds.
        Assert.Equal(80, hero.MaxHealth - hero.CurrentHealth);
    }

    [Fact]
    public void StatuesRiseOnTheGroundAndApart()
    {
        using Battlefield field = new("brw_boss");
        NPCWinterShaman shaman = AddStandingShaman(field, x: 0f);
        // A minute gives the shaman time to raise several statues, as the distances need more than
        // two.
        field.Arena.Play(60);
        // Sorted from left to right, so that the pairs below are true neighbours.
        List<Box> bodies = [.. field.FindAll<NPCFrozenStatue>().Select(static statue => statue.Physics!.Collider.Bounds).OrderBy(static box => box.Left)];
        Assert.True(bodies.Count > 2);
        Assert.All(bodies, body => Assert.Equal(shaman.Physics!.GetFeetPos().Y, body.Bottom, 0.1f));
        // Measured from the right side of one statue to the centre of the next, the gap must be
        // more than 2.5.
        Assert.All(bodies.Zip(bodies.Skip(1)), static pair => Assert.True(pair.Second.Center.X - pair.First.Right > 2.5f));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void AShamanAtAnEdgeRaisesItsStatueOnTheOtherSide(int seed)
    {
        using Battlefield field = new("brw_boss", seed: seed);
        // The widest ground serves as the floor, and the shaman stands 2 from its right edge, too
        // close for a statue on that side.
        LevelGround floor = field.FindAll<LevelGround>().MaxBy(static ground => ground.GetWidth())!;
        NPCWinterShaman shaman = AddStandingShaman(field, floor.RightWalkEdge().X - 2f);
        float x = shaman.Center().X;
        Assert.True(shaman.TryRaiseStatue());
        field.Arena.Play(1);
        // The difference is positive when the statue is on the left. It must be 3.8 to 7 away, and
        // the shaman must have turned toward it.
        Assert.InRange(x - Assert.Single(field.FindAll<NPCFrozenStatue>()).Center().X, 3.8f, 7f);
        Assert.False(shaman.IsFacedRight);
    }

    /// <summary>The boss turns to the hero, whichever way it was walking.</summary>
    [Theory]
    [InlineData(-12f, false)]
    [InlineData(12f, true)]
    public void TheBossCastsTowardTheHero(float heroX, bool hasTwoAbils)
    {
        using Battlefield field = new("brw_boss");
        field.AddHero(new Vector2(heroX, 0f), isArmed: false).IsInvulnerable = true;
        NPC boss = field.AddEnemy<NPC>(LevelObjectType.NPC_BOSS_WINTER_SHAMAN, new Vector2(0f, -1f));
        boss.bossData!.hasTwoAbils = hasTwoAbils;
        field.Arena.Play(1.3);
        Vector2 sphere = Assert.Single(field.FindAll<MagicBossWinterShamanExplodingSphere>()).Transform.Position;
        // Multiplying by the sign of the hero's side makes the distance positive toward him. With
        // the hero at -12, a sphere 5.5 to the left gives -5.5 * -1 = 5.5, while one on the wrong
        // side gives a negative number.
        Assert.InRange((sphere.X - boss.Center().X) * heroX.Sign(), 5f, 6.5f);
        field.Arena.Play(4);
        // A cold zone may appear only when the boss has two abilities.
        Assert.Equal(hasTwoAbils ? 1 : 0, field.FindAll<MagicBossWinterShaman_ColdZone>().Count);
    }

    /// <summary>The hero is kept on the sphere, so that every burst hits. The second use comes from the pool.</summary>
    [Fact]
    public void ASphereBurstsSixTimes()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        for (int use = 1; use <= 2; use++)
        {
            // High above the ground, where nothing but the sphere is near the hero.
            Magic sphere = MagicControl.I!.Execute(AddressLib.World_FF.magicBossWinterShamanExplodingSphere, dmg: 10, owner: null, new Vector2(0f, 60f));
            for (float time = 0f; time < 6.1f; time += FrameTime.FixedDelta)
            {
                // The hero would fall between steps, so he is put back on the sphere before each
                // of them.
                hero.GPhysics!.SetPos(sphere.Transform.Position);
                field.Arena.Play(FrameTime.FixedDelta);
            }
            Assert.True(sphere.IsAsleep);
            // Six bursts of 10 make 60 per use. The loss adds up over both uses, so 120 is
            // expected after the second.
            Assert.Equal(use * 60, hero.MaxHealth - hero.CurrentHealth);
        }
    }

    [Fact]
    public void AColdZoneGrowsWhileItHitsTheHero()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        MagicBossWinterShaman_ColdZone zone = CastZone(hero.Center());
        field.Arena.Play(0.9);
        // For the first 0.9 seconds the zone does no harm, although the hero stands in it.
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth);
        field.Arena.Play(0.1);
        // The radius after 1 second is the base for the comparison: 8 seconds later it must be
        // four times as large.
        float radius = zone.Radius;
        field.Arena.Play(8);
        Assert.Equal(4f, zone.Radius / radius, 0.1f);
        // The hit area grows with the visible radius.
        hero.GPhysics!.SetPos(hero.Center().GetAddX(zone.Radius - 1f));
        field.Arena.Play(1.3);
        // Splits the damage into two spans: 40 to 47 hits of 10 up to here, then 5 to 7 more
        // before the zone ends.
        int health = hero.CurrentHealth;
        Assert.InRange(hero.MaxHealth - health, 400, 470);
        field.Arena.Play(3);
        Assert.InRange(health - hero.CurrentHealth, 50, 70);
        Assert.True(zone.IsAsleep);
    }

    [Fact]
    public void ASlowedHeroOutrunsAGrowingColdZone()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(10f, 0f), isArmed: false);
        MagicBossWinterShaman_ColdZone zone = CastZone(hero.Center().GetAddX(1.5f));
        field.Arena.Play(1);
        // The zone gets 1 second beside the hero before he walks left, away from it.
        hero.GPhysics!.movingDirection = -Vector2.UnitX;
        field.Arena.Play(5);
        // The distance to the centre must exceed the radius after 5 seconds, so the hero has left
        // the zone although it grew.
        Assert.True(zone.Transform.Position.X - hero.Center().X > zone.Radius);
    }

    [Fact]
    public void AColdZoneThatHitsNothingExpires()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        MagicBossWinterShaman_ColdZone zone = CastZone(hero.Center().GetAddX(12f));
        field.Arena.Play(10.2);
        Assert.True(zone.IsAsleep);
        // The zone does not stay where it was cast: in its lifetime it moves 6.55 toward the hero,
        // from 12 to 5.45, and still does not reach him.
        Assert.Equal(12f - 6.55f, zone.Transform.Position.X, 0.1f);
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth);
    }

    static MagicBossWinterShaman_ColdZone CastZone(Vector2 place)
    {
        return (MagicBossWinterShaman_ColdZone)MagicControl.I!.Execute(AddressLib.World_FF.magicBossWinterShamanColdZone, dmg: 10, owner: null, place);
    }

    /// <summary>
    /// Waits 0.3 seconds after adding the shaman, so that it stands before a test reads its
    /// position or starts a cast.
    /// </summary>
    static NPCWinterShaman AddStandingShaman(Battlefield field, float x)
    {
        NPCWinterShaman shaman = field.AddEnemy<NPCWinterShaman>(LevelObjectType.NPC_WINTER_SHAMAN, new Vector2(x, -1.7f));
        field.Arena.Play(0.3);
        return shaman;
    }
}
