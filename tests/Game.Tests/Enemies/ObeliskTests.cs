/*
 * Runs the obelisk boss in hunting levels and checks its summons, its cataclysm and its death.
 * AddObelisk stores the trophy count in the shared hunting data before it creates the boss, and
 * Arena.Play then advances the fight. Minions are read from the level's Summons list. A cataclysm
 * is recognised by CanDamage turning false, which PlayUntilCataclysm waits for.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class ObeliskTests
{
    /// <summary>The first summon comes early. Each trophy adds one minion, and the armor level rises too.</summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 3)]
    [InlineData(3, 3)]
    public void EachTrophyAddsASummonedMinion(int trophies, int level)
    {
        using Battlefield field = new("brw_hunt_1");
        AddObelisk(field, trophies);
        field.Arena.Play(2.4);
        Assert.Empty(field.Arena.Level.Summons);
        field.Arena.Play(0.6);
        // Compares number and level at once: two trophies expect the levels 3 and 3.
        Assert.Equal(Enumerable.Repeat(level, trophies), field.Arena.Level.Summons.Select(static summon => summon.Level));
        // The second wave must still be missing at 11 seconds and be there at 13.7.
        field.Arena.Play(8);
        Assert.Equal(trophies, field.Arena.Level.Summons.Count);
        field.Arena.Play(2.7);
        Assert.Equal(2 * trophies, field.Arena.Level.Summons.Count);
    }

    /// <summary>Minions come from unlocked worlds and spawn above solid ground, never inside it.</summary>
    [Theory]
    [InlineData("brw_hunt_1", 0f)]
    [InlineData("brw_hunt_2", 0f)]
    [InlineData("brw_hunt_1", 7f)]
    public void MinionsSpawnAboveSolidGround(string map, float overhang)
    {
        using Battlefield field = new(map);
        List<LevelGround> solid = field.Arena.Level.visibleGrounds.FindAll(static ground => !ground.IsPassThrough());
        // Moves the leftmost solid ground to the right. With an overhang of 7 it can reach over
        // its neighbour, so a point above one ground may lie inside another.
        solid.MinBy(static ground => ground.Transform.Position.X)!.Transform.Position += new Vector2(overhang, 0f);
        AddObelisk(field, trophies: 3);
        // A long run gathers many random spawn points and minion types for the checks below.
        field.Arena.Play(400);
        Assert.All(field.Arena.Level.Summons, summon =>
        {
            Assert.Contains(World.FromNPC(summon.Type), LibAdventure.I.GetUnlockedWorlds());
            float maxHeight = NPC.GetProfile(summon.Type).movementType == NPC.NPCProfile.MovementType.FLYING ? 10f : 3f;
            // A minion must be at least 1.5 away from both walkable edges and 1.5 above the
            // ground, at most 10 high if it flies and 3 otherwise.
            Assert.Contains(solid, ground => summon.Pos.X.In(ground.LeftWalkEdge().X + 1.5f, ground.RightWalkEdge().X - 1.5f)
                && (summon.Pos.Y - ground.LeftWalkEdge().Y).In(1.5f, maxHeight));
            Assert.DoesNotContain(solid, ground => ground.Get<Collider>()!.Bounds.Contains(summon.Pos));
        });
        Assert.True(field.Arena.Level.Summons.DistinctBy(static summon => summon.Type).Count() > 3);
    }

    [Fact]
    public void NoMinionSpawnsWithoutSolidGround()
    {
        using Battlefield field = new("brw_hunt_1");
        field.Arena.Level.visibleGrounds.RemoveAll(static ground => !ground.IsPassThrough());
        AddObelisk(field, trophies: 3);
        // Long enough for two waves, which would be due by 3 and 13.7 seconds.
        field.Arena.Play(15);
        Assert.Empty(field.Arena.Level.Summons);
    }

    /// <summary>The obelisk is invulnerable during a cataclysm, and a pause delays the curses.</summary>
    [Theory]
    [InlineData(1, "3 arrows, 2 bombs, 1 blast")]
    [InlineData(2, "4 arrows, 2 bombs, 1 blast")]
    [InlineData(3, "5 arrows, 2 bombs, 1 blast")]
    public void ACataclysmBringsTheCursesOfThreeWorlds(int trophies, string curses)
    {
        using Battlefield field = new("brw_hunt_1");
        field.AddHero(new Vector2(-4f, 0f), isArmed: false).SetMaxHp(1000000, isSetCurrentHp: true);
        BossObelisk obelisk = AddObelisk(field, trophies);
        bool becameInvincible = false;
        obelisk.delOnInvicible += _ => becameInvincible = true;
        Assert.InRange(PlayUntilCataclysm(field, obelisk), 30.8, 32);
        Assert.True(becameInvincible);
        Assert.False(obelisk.Physics!.Collider.Enabled);

        // With the gameplay time stopped, 10 seconds must pass without a single curse.
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        field.Arena.Play(10);
        TimeX.RemoveTimeScale(this);
        Assert.Empty(field.FindAll<Magic>());

        List<Magic> fallen = [];
        for (int step = 1; step <= 70; step++)
        {
            // Comparing the active magic before and after each step counts a pooled object again
            // when it wakes for another curse, but counts one that stays active only once.
            List<Magic> earlier = field.FindAll<Magic>().FindAll(static magic => !magic.IsAsleep);
            field.Arena.Play(0.1);
            fallen.AddRange(field.FindAll<Magic>().Where(static magic => !magic.IsAsleep).Except(earlier));
            // The obelisk must be invulnerable up to step 49 and vulnerable from step 52, about 5
            // seconds into the cataclysm. Steps 50 and 51 are left open to allow for the exact
            // frame of the change.
            Assert.True(step is 50 or 51 || obelisk.CanDamage() == step > 50);
        }
        Assert.Equal(curses, $"{Count<MagicGuardianFearArrowCurse>()} arrows, {Count<MagicGuardianHatredBomb>()} bombs, {Count<MagicVoidBringer>()} blast");
        Assert.True(obelisk.Physics.Collider.Enabled);

        int Count<T>() => fallen.OfType<T>().Count();
    }

    /// <summary>Losing half its health brings the cataclysm forward by 13.5 seconds.</summary>
    [Fact]
    public void DamageBringsTheCataclysmForward()
    {
        using Battlefield field = new("brw_hunt_1");
        BossObelisk obelisk = AddObelisk(field, trophies: 1);
        obelisk.TakeDamage(new DamageInfo(obelisk.MaxHealth / 2));
        // The undamaged obelisk needs at least 30.8 seconds, and 30.8 minus 13.5 gives the lower
        // limit of 17.3.
        Assert.InRange(PlayUntilCataclysm(field, obelisk), 17.3, 17.6);
    }

    /// <summary>The level can kill the obelisk while it is hidden. Its death is shown, it stops summoning, and pending curses still fall.</summary>
    [Fact]
    public void TheObeliskCanDieDuringACataclysm()
    {
        using Battlefield field = new("brw_hunt_1");
        BossObelisk obelisk = AddObelisk(field, trophies: 1);
        PlayUntilCataclysm(field, obelisk);
        // Emptied here so that the last check sees only minions summoned after the death.
        field.Arena.Level.Summons.Clear();
        // Sets the health directly, because the obelisk takes no damage while it is hidden.
        obelisk.SetCurrentHP(0);
        field.Arena.Play(1.5);
        Assert.True(obelisk.SpinePlayer.prefSpine.GameObject.IsActive);
        Assert.Contains(field.FindAll<Magic>(), magic => magic.ownerUnit == obelisk);
        field.Arena.Play(10);
        Assert.False(obelisk.Exists());
        Assert.Empty(field.Arena.Level.Summons);
    }

    static BossObelisk AddObelisk(Battlefield field, int trophies)
    {
        // The index counts from zero, so one trophy is stored as 0. The data is shared and
        // outlives a single fight, so it is set anew for each obelisk, before the boss is created.
        LibHunting.I.GetData(LibHunting.Type.OBELISK).levelIndex.v = trophies - 1;
        return field.AddEnemy<BossObelisk>(LevelObjectType.BOSS_OBELISK, new Vector2(4f, 0f));
    }

    /// <summary>Plays until a cataclysm starts, and returns the seconds that took.</summary>
    static double PlayUntilCataclysm(Battlefield field, BossObelisk obelisk)
    {
        // Counts whole fixed steps, so the result is exact to one step, and it is 0 if the obelisk
        // is already invulnerable.
        int steps = 0;
        for (; obelisk.CanDamage() && steps < 2000; steps++)
        {
            field.Arena.Play(FrameTime.FixedDelta);
        }
        return steps * FrameTime.FixedDelta;
    }
}
