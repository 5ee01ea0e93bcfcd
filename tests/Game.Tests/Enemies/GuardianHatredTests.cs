/*
 * Plays fights against the Hatred guardian and judges it from outside, by positions, colliders,
 * tile visibility and active magic. Each test builds its own Battlefield, adds the hero first
 * where it needs one, and then calls AddHatred, which registers the tiles and starts the
 * guardian's logic. Time moves forward through Arena.Play, so a test samples state between short
 * plays or waits for an event with PlayUntil.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class GuardianHatredTests
{
    /// <summary>The guardian stays where it appears, with its collider off, until it starts to move.</summary>
    [Fact]
    public void TheGuardianAppearsAndThenFliesAFigureEight()
    {
        using Battlefield field = new("fl_boss");
        GuardianBossHatred hatred = AddHatred(field);
        field.Arena.Play(2.5);
        // AddHatred passes (0, 5), but the centre is expected at (0, 8), so the position given
        // there is not the one to compare with.
        Assert.Equal((new Vector2(0f, 8f), false), (hatred.Center(), hatred.Physics!.Collider.Enabled));

        List<Vector2> path = [];
        // 330 steps of 0.1 seconds sample 33 seconds of flight, densely enough to catch the
        // turning points on each side.
        for (int step = 0; step < 330; step++)
        {
            field.Arena.Play(0.1);
            path.Add(hatred.Center());
        }
        Assert.True(hatred.Physics.Collider.Enabled);
        // The extremes lie 7.5 to either side of the starting point (0, 8) and 5 above and below
        // it. Rounding to one decimal absorbs a sample that falls just beside a turning point.
        Assert.Equal(
            "-7.5 to 7.5, 3.0 to 13.0 high",
            $"{path.Min(static p => p.X):0.0} to {path.Max(static p => p.X):0.0}, {path.Min(static p => p.Y):0.0} to {path.Max(static p => p.Y):0.0} high");
        // FindAll also returns magic that has gone to sleep, so an empty result rules out earlier
        // casts too. The field has no hero to attack.
        Assert.Empty(field.FindAll<Magic>());
    }

    [Fact]
    public void TheGuardianClimbsAfterAHeroAboveItAndSinksBack()
    {
        using Battlefield field = new("fl_boss");
        Duelist hero = AddHero(field, new Vector2(0f, 100f));
        // The hero has to stay at height 100 while the guardian climbs, so its physics is
        // suspended.
        hero.GPhysics!.isSuspended = true;
        GuardianBossHatred hatred = AddHatred(field);
        field.Arena.Play(30);
        // The usual flight tops out at 13, so 25 or more proves a climb.
        Assert.InRange(hatred.Center().Y, 25f, 70f);
        hero.GPhysics.SetPos(new Vector2(0f, 1.1f));
        field.Arena.Play(140);
        // This is the usual height range of 3 to 13, widened by 0.1 at both ends.
        Assert.InRange(hatred.Center().Y, 2.9f, 13.1f);
    }

    /// <summary>A single fountain rises under the hero. A row starts at the end that the guardian faces and advances once a second.</summary>
    [Theory]
    [InlineData(-1f)]
    [InlineData(1f)]
    public void FountainsComeAloneOrInARow(float side)
    {
        // Collects the position of the first fountain for each seed, to show at the end that both
        // attack patterns occurred.
        HashSet<float> firsts = [];
        for (int seed = 1; seed <= 8; seed++)
        {
            using Battlefield field = new("fl_boss", seed: seed);
            AddHero(field, new Vector2(9f * side, 0f));
            AddHatred(field);
            PlayUntil(field, () => FindFountains(field).Count > 0);
            float first = FindFountains(field).Single();
            firsts.Add(first);
            // This shifts the checks off the whole seconds: each new fountain must be missing at
            // 0.9 seconds and present at 1.1, then 1.9 and 2.1, and so on.
            field.Arena.Play(0.1);
            // Only a row starts at 7.5 on the hero's side. A lone fountain starts at 9, under the
            // hero, and skips this loop.
            for (int second = 1; first == 7.5f * side && second <= 8; second++)
            {
                // For side 1 the row runs 7.5, 5.625, 3.75 and so on, down to -7.5 at the eighth
                // second.
                float next = first - 1.875f * second * side;
                field.Arena.Play(0.8);
                Assert.DoesNotContain(next, FindFountains(field));
                field.Arena.Play(0.2);
                Assert.Contains(next, FindFountains(field));
            }
        }
        // Multiplying by side mirrors the left-hand case, so both cases compare with the same two
        // values.
        Assert.Equal([7.5f, 9f], firsts.Select(first => first * side).Order());
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 3)]
    [InlineData(2, 6)]
    public void ATeleportLeavesBombsAlongItsPath(int difficulty, int count)
    {
        using Battlefield field = new("fl_boss");
        AddHero(field, new Vector2(-9f, 0f));
        GuardianBossHatred hatred = AddHatred(field, difficulty);
        PlayUntil(field, () => FindActive<MagicGuardianHatredTeleport>(field).Count > 0);
        Vector2 from = hatred.Center();
        // Bombs from a previous attack may still be active and must not count as part of this
        // teleport.
        List<MagicGuardianHatredBomb> earlier = FindActive<MagicGuardianHatredBomb>(field);
        field.Arena.Play(0.3);
        Vector2 to = hatred.Center();
        // Moving more than 5 within 0.3 seconds tells the teleport from ordinary flight.
        Assert.True(MathF.Abs(to.X - from.X) > 5f);
        float[] shares = [.. FindActive<MagicGuardianHatredBomb>(field).Except(earlier).Select(bomb => bomb.Transform.Position.DistTo(from) / to.DistTo(from))];
        // Bombs split the path into equal parts. With three bombs the shares are 0.25, 0.5 and
        // 0.75, which times 4 give 1, 2 and 3. With none, both sequences are empty.
        Assert.Equal(Enumerable.Range(1, count), shares.Select(share => (share * (count + 1)).Round()).Order());
    }

    [Fact]
    public void ABombStaysInTheHandUntilItIsTossed()
    {
        using Battlefield field = new("fl_boss");
        AddHero(field, new Vector2(-9f, 0f));
        GuardianBossHatred hatred = AddHatred(field);
        PlayUntil(field, () => FindActive<MagicGuardianHatredBomb>(field).Count > 0);
        MagicGuardianHatredBomb bomb = FindActive<MagicGuardianHatredBomb>(field).Single();
        field.Arena.Play(0.1);
        Vector2 place = hatred.Center();
        // The bomb is now 1.75 seconds old and still held: near the guardian, with its collider
        // off. Half a second later it must be 4 to 5.5 higher with the collider on.
        field.Arena.Play(1.65);
        Vector2 hand = bomb.Transform.Position;
        Assert.InRange(hand.DistTo(place), 1f, 4f);
        Assert.False(bomb.Get<Collider>()!.Enabled);
        field.Arena.Play(0.5);
        Assert.InRange(bomb.Transform.Position.Y - hand.Y, 4f, 5.5f);
        Assert.True(bomb.Get<Collider>()!.Enabled);
        Assert.Equal(place, hatred.Center());
    }

    /// <summary>Tiles that are already visible are left alone, and collapsing tiles do not respawn after the guardian's death.</summary>
    [Fact]
    public void TilesAppearDuringTheFightAndVanishWhenTheGuardianDies()
    {
        using Battlefield field = new("fl_boss");
        List<LevelLayoutTile> tiles = field.FindAll<LevelLayoutTile>();
        GuardianBossHatred hatred = AddHatred(field);
        Assert.Equal(2, tiles.Count(static tile => tile.IsVisible()));
        LevelLayoutTile standing = tiles.First(static tile => tile.IsVisible());
        // Checks four times a second for 37 seconds, so a standing tile that is hidden for a while
        // in mid-fight is noticed.
        for (int step = 0; step < 37 * 4; step++)
        {
            field.Arena.Play(0.25);
            Assert.True(standing.IsVisible());
        }
        Assert.All(tiles, static tile => Assert.True(tile.IsVisible()));
        // Shaking a tile that has a refresh time leaves it collapsing when the guardian dies,
        // which is when a respawn could wrongly bring it back.
        tiles.First(static tile => tile.shakyRefresh.v > 0).AddShakes();
        field.Arena.Play(2);
        hatred.TakeCriticalDmg();
        field.Arena.Play(15);
        Assert.All(tiles, static tile => Assert.False(tile.IsVisible()));
    }

    /// <summary>Kills the guardian at many moments, including during its entrance and each attack.</summary>
    [Fact]
    public void TheGuardiansDeathLeavesNoMagicBehind()
    {
        // Runs 144 separate fights, the last one ending at 21.95 seconds.
        for (double moment = 0.5; moment < 22; moment += 0.15)
        {
            using Battlefield field = new("fl_boss");
            AddHero(field, new Vector2(-9f, 0f));
            // Difficulty 1 makes teleports leave bombs, so those are among the magic that has to
            // disappear.
            GuardianBossHatred hatred = AddHatred(field, difficulty: 1);
            field.Arena.Play(moment);
            hatred.TakeCriticalDmg();
            field.Arena.Play(2.9);
            Assert.False(hatred.Physics!.Collider.Enabled);
            field.Arena.Play(10);
            Assert.False(hatred.Exists());
            Assert.DoesNotContain(FindActive<Magic>(field), static magic => magic.path.Contains("Hatred", StringComparison.Ordinal));
        }
    }

    /// <summary>Registers the level's tiles, as the level loader does, and adds the guardian.</summary>
    static GuardianBossHatred AddHatred(Battlefield field, int difficulty = 0)
    {
        field.FindAll<LevelLayoutTile>().ForEach(tile => field.Arena.Level.AddLoadedLevelObject(tile, tile.loadId.v));
        GuardianBossHatred hatred = Battlefield.MakeEnemy<GuardianBossHatred>(LevelObjectType.GUARDIAN_BOSS_HATRED, new Vector2(0f, 5f));
        // Set before StartLogic, so that the whole fight runs at this difficulty.
        hatred.bossData!.difficulty = difficulty;
        hatred.StartLogic();
        return hatred;
    }

    static Duelist AddHero(Battlefield field, Vector2 feet)
    {
        Duelist hero = field.AddHero(feet, isArmed: false);
        // So much health lets the hero outlast the attacks while a test waits for a particular
        // one.
        hero.SetMaxHp(1000000, isSetCurrentHp: true);
        return hero;
    }

    static List<T> FindActive<T>(Battlefield field) where T : Magic => field.FindAll<T>().FindAll(static magic => !magic.IsAsleep);

    static List<float> FindFountains(Battlefield field)
    {
        return FindActive<MagicGuardianHatredFountain>(field).ConvertAll(static fountain => fountain.Transform.Position.X);
    }

    /// <summary>
    /// Checks the condition before each fixed step, so it returns at once if the condition already
    /// holds and otherwise stops within one step of the event. After 4000 steps it fails the test
    /// instead of looping forever.
    /// </summary>
    static void PlayUntil(Battlefield field, Func<bool> condition)
    {
        for (int step = 0; !condition(); step++)
        {
            Assert.True(step < 4000, "Timed out waiting for the condition.");
            field.Arena.Play(FrameTime.FixedDelta);
        }
    }
}
