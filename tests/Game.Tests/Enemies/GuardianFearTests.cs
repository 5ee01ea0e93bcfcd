/*
 * Checks how the guardian moves, shoots, screams, casts spheres and teleports with its illusions.
 * The constructor sets up the arena and waits until the guardian walks. The tests then steer the
 * fight by placing the hero relative to the guardian, and advance it with Play or PlayUntil.
 * PlayUntil relies on the animation names that the constructor's handler collects in _animations,
 * and HealthLost measures damage against the fixed Health value.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

/// <summary>
/// The Fear guardian between a floor at 0 and a ceiling at 20. Each test starts after its entrance, with the guardian left of the hero.
/// </summary>
public sealed class GuardianFearTests : IDisposable
{
    const int Health = 1000000;
    const float Ceiling = 20f;

    readonly Battlefield _field = new("ms_boss");
    readonly Duelist _hero;
    readonly GuardianBossFear _fear;
    readonly List<string> _animations = [];

    public GuardianFearTests()
    {
        // Widens the bounds that Battlefield set, which end at -30 and 40, because the guardian
        // keeps up to 35 units from the hero on either side.
        LevelCamera.I!.globalBounds = new VectorBox(left: -9999f, top: 23f, right: 9999f, bot: -3f);
        // The ceiling is the same endless floor, turned over.
        AddFloor(Ceiling).Flip();
        AddFloor(0f);
        _field.Arena.Play(0.1);
        _hero = _field.AddHero(Vector2.Zero, isArmed: false);
        _hero.SetMaxHp(Health, isSetCurrentHp: true);
        // Uses MakeEnemy, so the soul and armor settings of AddEnemy are not applied and the logic
        // is started separately.
        _fear = Battlefield.MakeEnemy<GuardianBossFear>(LevelObjectType.GUARDIAN_BOSS_FEAR, Vector2.Zero);
        _fear.StartLogic();
        _fear.MoveBehindCamera(isRight: false, isBot: true);
        _fear.SpinePlayer.prefSpine.Started += entry => _animations.Add(entry.Motion?.Name ?? "");
        PlayUntil("walk");
    }

    /// <summary>
    /// Setting the hero's current health back to Health resets this to 0, which tests use to drop
    /// earlier damage.
    /// </summary>
    int HealthLost => Health - _hero.CurrentHealth;

    /// <summary>
    /// Includes the real guardian as well as its illusions.
    /// </summary>
    List<GuardianBossFear> Living => _field.FindAll<GuardianBossFear>().FindAll(static fear => fear.IsAlive);

    [Theory]
    [InlineData(40f, 3f)]
    [InlineData(20f, -3f)]
    [InlineData(-10f, -3f)]
    public void TheGuardianKeepsItsDistanceWithoutTurning(float ahead, float displacement)
    {
        PutHero(ahead);
        float x = _fear.Center().X;
        _field.Arena.Play(1);
        // It walks 3 units per second. At 40 ahead it follows; at 20 it backs off while still
        // facing the hero.
        Assert.Equal(x + displacement, _fear.Center().X, 0.2f);
        Assert.True(_fear.IsFacedRight);
    }

    /// <summary>The tolerance allows for a cast that has to finish first.</summary>
    [Theory]
    [InlineData(30f, "teleport", 57f)]
    [InlineData(-20f, "teleport", 19f)]
    [InlineData(30f, "scream_start", 77f)]
    [InlineData(5f, "scream_start", 7f)]
    public void ANearbyHeroSpeedsUpScreamsAndTeleports(float ahead, string animation, float seconds)
    {
        // The hero is put back at the same distance before each step, so the whole wait runs at
        // one rate: a scream takes 77 seconds at 30 units but only 7 at 5.
        Assert.InRange(PlayUntil(animation, () => PutHero(ahead)), seconds, seconds + 5.5f);
    }

    [Theory]
    [InlineData(false, true, 30f, 0f, false)]
    [InlineData(true, true, 17f, 0f, true)]
    [InlineData(true, true, -10f, 0f, true)]
    [InlineData(true, false, 30f, 0f, false)]
    [InlineData(false, false, 10f, 0f, false)]
    [InlineData(false, false, 10f, 9f, true)]
    [InlineData(true, false, 3f, 0f, true)]
    public void ArrowsHitAStationaryHero(bool isRight, bool isBot, float ahead, float height, bool isSplit)
    {
        _fear.MoveBehindCamera(isRight, isBot);
        PlayUntil("shoot_start", () => PutHero(ahead, height));
        Assert.Equal(isSplit, FindActive<MagicGuardianFearArrow>().Single().isSplitArrow);
        // From here on the hero is pinned to a fixed place, because PutHero would move it along
        // with the guardian.
        Vector2 place = _hero.Center();
        PlayUntil("shoot_end", () => _hero.GPhysics!.SetPos(place));
        Assert.Equal(0, HealthLost);
        Play(1.8f, () => _hero.GPhysics!.SetPos(place));
        // A split arrow also costs 150 in total, as only one of its three parts comes down on the
        // hero.
        Assert.Equal(150, HealthLost);
    }

    [Fact]
    public void ASplitArrowComesDownInThreeAroundTheHero()
    {
        MagicGuardianFearArrow arrow = Cast<MagicGuardianFearArrow>(AddressLib.World_MS.magicGuardianFearArrow, new Vector2(-9f, Ceiling));
        arrow.isSplitArrow = true;
        arrow.Explode();
        // The second call must not split the arrow again; the list below would then hold more than
        // three.
        arrow.Explode();
        // The arrows have already taken their aim, so the hero leaves and they reach the floor
        // without hitting it.
        PutHero(ahead: 60f);
        _field.Arena.Play(0.85);
        List<Vector2> ends = [.. FindActive<MagicGuardianFearArrow>().Where(other => other != arrow).Select(static other => other.Transform.Position)];
        // Adding 0 turns a negative zero into a plain one, which would otherwise print as "-0".
        Assert.Equal(["-6.75 0", "0 0", "6.75 0"], ends.Select(static end => $"{MathF.Round(end.X, 2) + 0f} {MathF.Round(end.Y, 2) + 0f}"));
    }

    [Fact]
    public void ASplitArrowThatHitsTheHeroDoesNotSplit()
    {
        MagicGuardianFearArrow arrow = Cast<MagicGuardianFearArrow>(AddressLib.World_MS.magicGuardianFearArrow, new Vector2(-5f, 1f));
        arrow.isSplitArrow = true;
        arrow.Launch(new Vector2(20f, 1f), isInstant: true);
        _field.Arena.Play(0.5);
        // The 10 is the damage that Cast passes, and the single active arrow is the one launched
        // here.
        Assert.Equal((10, 1), (HealthLost, FindActive<MagicGuardianFearArrow>().Count));
    }

    [Theory]
    [InlineData(false, 4f, 400)]
    [InlineData(true, 4f, 400)]
    [InlineData(true, -4f, 0)]
    [InlineData(false, 9f, 0)]
    public void AScreamHitsAHeroInFrontFourTimes(bool isRight, float ahead, int lost)
    {
        _fear.MoveBehindCamera(isRight, isBot: true);
        // A hero at 5 units brings the scream on quickly. It then stays out of reach for 0.9
        // seconds and is healed, so only the scream's own hits of 100 are counted.
        PlayUntil("scream_start", () => PutHero(5f));
        Play(0.9f, () => PutHero(30f));
        _hero.SetCurrentHP(Health);
        PlayUntil("walk", () => PutHero(ahead));
        Assert.Equal(lost, HealthLost);
    }

    [Fact]
    public void AScreamEndsWhenTheGuardianDies()
    {
        PlayUntil("scream_loop", () => PutHero(4f));
        _field.Arena.Play(0.2);
        _hero.SetCurrentHP(Health);
        _fear.TakeCriticalDmg();
        _field.Arena.Play(2);
        // One hit still lands after the healing, but the rest of the four are canceled.
        Assert.Equal(100, HealthLost);
    }

    [Theory]
    [InlineData(0, -10f, false)]
    [InlineData(1, 10f, false)]
    [InlineData(1, -10f, true)]
    public void OnlyHigherDifficultiesCastSpheresAtAHeroBehind(int difficulty, float ahead, bool hasSphere)
    {
        _fear.bossData!.difficulty = difficulty;
        Play(3.5f, () => PutHero(ahead));
        Assert.Equal(hasSphere, FindActive<MagicGuardianFearSphere>().Count > 0);
    }

    [Fact]
    public void ASphereIsHarmlessWhileGrowingAndThenHitsRepeatedly()
    {
        // Without the guardian, the sphere is the only source of damage.
        _fear.GameObject.Destroy();
        MagicGuardianFearSphere sphere = Cast<MagicGuardianFearSphere>(AddressLib.World_MS.magicGuardianFearSphere, _hero.Center());
        _field.Arena.Play(0.95);
        Assert.Equal(0, HealthLost);
        _field.Arena.Play(0.2);
        Assert.Equal(10, HealthLost);
        // The sphere needs more than 1.5 seconds to reach the hero again. The later total of 160
        // to 190 means 15 to 18 further hits of 10.
        _hero.GPhysics!.SetPos(_hero.Center() + new Vector2(6f, 0f));
        _field.Arena.Play(1.5);
        Assert.Equal(10, HealthLost);
        _field.Arena.Play(6.5);
        Assert.InRange(HealthLost, 160, 190);
        Assert.True(sphere.IsAsleep);
    }

    [Fact]
    public void IllusionsFillTheFourPositionsAndDieWithTheGuardian()
    {
        // Each teleport adds one illusion until all four positions are taken, so the fourth
        // teleport adds none.
        foreach (int count in (int[])[2, 3, 4, 4])
        {
            Teleport();
            Assert.Equal(count, Living.Select(static fear => fear.GetPosition()).Distinct().Count());
            Assert.Equal(count, Living.Count);
        }
        foreach (GuardianBossFear fear in Living)
        {
            (bool isRight, bool isBot) = fear.GetPosition();
            // The centers lie 5 units from their surface: at 5 above the floor and at 15 below the
            // ceiling at 20.
            Assert.True(fear.Center().DistTo(new Vector2(_hero.Center().X + (isRight ? 35f : -35f), isBot ? 5f : 15f)) < 0.2f);
        }
        // One point of damage is enough to end an illusion, and the next teleport replaces it.
        Living.First(static fear => fear.isIllusion).TakeDamage(new DamageInfo(1));
        Assert.Equal(3, Living.Count);
        Teleport();
        Assert.Equal(4, Living.Count);

        // Waits for a shot, so that there is magic in flight to clean up when the guardian dies.
        PlayUntil("shoot_loop");
        _fear.TakeCriticalDmg();
        Assert.Empty(Living);
        _field.Arena.Play(6);
        Assert.Empty(_field.FindAll<GuardianBossFear>());
        Assert.Empty(FindActive<Magic>());
    }

    /// <summary>Teleports interrupt whatever the illusions are doing, and a pause comes every second.</summary>
    [Fact]
    public void NoIllusionGetsStuckInALongFightAndPausesStopEverything()
    {
        _fear.bossData!.difficulty = 2;
        Dictionary<GuardianBossFear, int> lastShots = [];
        for (int second = 0; second < 300; second++)
        {
            if (second % 3 == 0)
            {
                // Puts the hero within 8 units of a random living guardian, so that all of them
                // get drawn into the fight.
                _hero.GPhysics!.SetPos(new Vector2(Living.Pick()!.Center().X + 16f * URandom.Value() - 8f, 1.1f));
            }
            Play(1f, () => Living.FindAll(IsShooting).ForEach(fear => lastShots[fear] = second));
            Assert.All(lastShots.Values, last => Assert.True(second - last < 10));
            TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
            // Gives the pause a moment to take hold before the first snapshot; the second must
            // then match it exactly.
            _field.Arena.Play(0.05);
            string before = Snapshot();
            _field.Arena.Play(0.3);
            Assert.Equal(before, Snapshot());
            TimeX.RemoveTimeScale(this);
        }
        // Exactly four different objects have shot in 300 seconds, so illusions are reused and not
        // created anew.
        Assert.Equal(4, lastShots.Count);

        static bool IsShooting(GuardianBossFear fear) => fear.SpinePlayer.GetTrackState(1)?.Motion?.Name == "shoot_start";

        string Snapshot()
        {
            IEnumerable<Body> bodies = _field.FindAll<Body>().Where(static body => body.GameObject.IsActive);
            return $"{HealthLost} {string.Join(' ', bodies.Select(static body => body.Position))}";
        }
    }

    [Fact]
    public void AimingAndArrowFlightDoNotAllocate()
    {
        Teleport();
        PlayUntil("shoot_loop");
        long inFight = MeasureTypicalAllocation();
        _fear.TakeCriticalDmg();
        _field.Arena.Play(10);
        // The same measurement after the fight is the baseline, so what the arena itself allocates
        // in a step cancels out.
        Assert.Equal(MeasureTypicalAllocation(), inFight);

        // Takes a high percentile, because a step that starts an action may allocate.
        long MeasureTypicalAllocation()
        {
            long[] allocated = new long[80];
            for (int step = 0; step < allocated.Length; step++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                _field.Arena.Play(FrameTime.FixedDelta);
                allocated[step] = GC.GetAllocatedBytesForCurrentThread() - before;
            }
            // Index 65 of the 80 sorted values ignores the 14 largest.
            return allocated.Order().ElementAt(65);
        }
    }

    /// <summary>Arrows and spheres are not children of the guardian, so they have to end on their own.</summary>
    [Fact]
    public void RemovingTheGuardianMidCastLeavesNoMagicBehind()
    {
        _fear.bossData!.difficulty = 1;
        PlayUntil("cast_tail", () => PutHero(-20f));
        Assert.NotEmpty(FindActive<MagicGuardianFearArrow>());
        _fear.Kill();
        _field.Arena.Play(10);
        Assert.Empty(FindActive<Magic>());
    }

    /// <summary>
    /// The cast is needed because Battlefield implements Dispose explicitly.
    /// </summary>
    public void Dispose() => ((IDisposable)_field).Dispose();

    static LevelLayoutEndlessFloor AddFloor(float height)
    {
        return Template.Find(AddressLib.World_MS.layoutFloor)!.Make(position: new Vector2(0f, height)).Get<LevelLayoutEndlessFloor>()!;
    }

    T Cast<T>(string magic, Vector2 place) where T : Magic => (T)MagicControl.I!.Execute(magic, dmg: 10, _field.Arena.Level.GameObject, place);

    List<T> FindActive<T>() where T : Magic => _field.FindAll<T>().FindAll(static magic => !magic.IsAsleep);

    void PutHero(float ahead, float height = 0f)
    {
        // Measures ahead in the guardian's moving direction, so a negative value lies behind it.
        // The 1.06 lifts the center of the 2.1 high hero so that its feet are at the given height.
        _hero.GPhysics!.SetPos(new Vector2(_fear.Center().X + (_fear.IsMovingRight ? ahead : -ahead), height + 1.06f));
    }

    /// <summary>
    /// Also checks that no living guardian can be damaged when the teleport starts, and that each
    /// one can be again once the walk resumes.
    /// </summary>
    void Teleport()
    {
        PlayUntil("teleport");
        Assert.DoesNotContain(Living, static fear => fear.CanDamage());
        PlayUntil("walk");
        Assert.All(Living, static fear => Assert.True(fear.CanDamage()));
    }

    void Play(float seconds, Action eachStep)
    {
        // Multiplies the step count instead of adding up deltas, so rounding errors do not build
        // up.
        for (int step = 0; step * FrameTime.FixedDelta < seconds; step++)
        {
            eachStep();
            _field.Arena.Play(FrameTime.FixedDelta);
        }
    }

    /// <summary>Plays until the guardian starts the animation, and returns the seconds that took.</summary>
    float PlayUntil(string animation, Action? eachStep = null)
    {
        // Forgets earlier animations, so only a start from now on counts. Only the real guardian
        // is recorded, not its illusions.
        _animations.Clear();
        float seconds = 0f;
        for (; !_animations.Contains(animation); seconds += FrameTime.FixedDelta)
        {
            Assert.True(seconds < 100f, $"There is no {animation}.");
            eachStep?.Invoke();
            _field.Arena.Play(FrameTime.FixedDelta);
        }
        return seconds;
    }
}
