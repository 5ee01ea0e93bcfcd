/*
 * Runs three enemy components by hand in an arena, with passive units in place of real opponents.
 * A mini boss buys minions with spawn points, a flyer is steered through patrol, chase and return,
 * and a colorizer lays two tints over one sprite. The flyer does not move itself here: the test
 * asks it for a goal, moves the body and then advances the arena.
 */
using Brimquaver.Combat.Tests;
using Brimquaver.Combat.Tests.Fighting;
using static Brimquaver.Level.LevelObject.Type;

namespace Brimquaver.Enemies.Tests;

/// <summary>Components shared by enemy types: minion spawning, flying and sprite tinting.</summary>
public sealed class EnemyComponentTests
{
    /// <summary>Checks the points left after each attempt, and the most minions that any of 40 attempts spawns.</summary>
    [Theory]
    [InlineData(NPC_SQUID_BALL, 2.9f, 9, 0)]
    [InlineData(NPC_SQUID_BALL, 3f, 9, 1)]
    [InlineData(NPC_SQUID_BALL, 100f, 9, 3)]
    [InlineData(NPC_WITCH, 100f, 9, 2)]
    [InlineData(NPC_VOID_MINION, 100f, 9, 3)]
    [InlineData(NPC_VOID_MINION, 100f, 1, 1)]
    public void SpawningMinionsSpendsTheirComplexityInPoints(LevelObjectType type, float points, int allowed, int expected)
    {
        using Arena arena = new();
        LevelGround ground = GameObject.Build("Street", static street => street.Add<LevelGround>()).Get<LevelGround>()!;
        PassiveEnemy boss = arena.Add<PassiveEnemy>(x: 0f, static made => made.prefType = NPC_BOSS_WITCH);
        NPCMiniBoss miniBoss = boss.GameObject.Add<NPCMiniBoss>();
        miniBoss.minionsTypes = [type];
        int most = 0;
        for (int attempt = 0; attempt < 40; attempt++)
        {
            // Points and allowance are both refilled before an attempt, so attempts don't drain
            // each other and the sum below covers one call only.
            boss.bossData!.spawnPoints = points;
            arena.Level.MinionsAllowed = allowed;
            miniBoss.TrySpawnMinion(boss.Center(), groundCreationBounds: null);
            // The allowance can drop below zero, so it is cut off at zero before subtracting. With
            // 1 allowed and -1 left, the count is 1 and not 2.
            int count = allowed - Math.Max(arena.Level.MinionsAllowed, 0);
            Assert.Equal(points - count * NPC.GetProfile(type).complexityLevel, boss.bossData.spawnPoints);
            // An attempt may bring fewer minions than the limit, so only the highest count is
            // compared with the expected one.
            most = Math.Max(most, count);
        }
        Assert.Equal(expected, most);
        Assert.True(ground.Exists());
    }

    /// <summary>A flyer patrols its box, chases a hero who comes near, and returns once the hero is far away.</summary>
    [Fact]
    public void AFlyerWandersAndChases()
    {
        using Arena arena = new();
        PassiveHero hero = arena.Add<PassiveHero>(x: 40f);
        arena.Level.hero = hero;
        PassiveEnemy flyer = arena.Add<PassiveEnemy>(x: 0f, static made => made.prefType = NPC_VOID_MINION);
        NPCExtra_Flying flying = flyer.GameObject.Add<NPCExtra_Flying>();
        // The box is centered on x = 0 and 10 wide, so its sides are at -5 and 5. The checks below
        // allow 0.1 more.
        flying.SetTravelBox(new VectorBox(new Vector2(0f, 6f), new Vector2(10f, 4f)));
        flying.chasePassiveDetectionBox = new VectorBox(new Vector2(10f));
        flying.chaseDetectionBox = new VectorBox(new Vector2(30f));
        flying.chaseOffset = new Vector2(2f, 1f);
        int turns = 0;
        // Covers 15 seconds in slices of 0.25. The direction is compared only at the ends of a
        // slice, and 5 to 20 changes show that the flyer neither sticks to one side nor trembles
        // on the spot.
        for (int i = 0; i < 60; i++)
        {
            bool wasRight = flying.IsFlyingRight;
            Fly(seconds: 0.25f);
            turns += wasRight == flying.IsFlyingRight ? 0 : 1;
            Assert.InRange(flyer.Center().X, -5.1f, 5.1f);
        }
        Assert.InRange(turns, 5, 20);
        hero.GPhysics!.SetPos(flyer.Center());
        Fly(seconds: 2f);
        // At 12 units the hero is outside the small detection box, which reaches 5 to a side, but
        // inside the large one, which reaches 15. A chase that has begun must therefore go on,
        // until the flyer trails by the 2 units of its chase offset.
        hero.GPhysics.SetPos(flyer.Center() + new Vector2(12f, 0f));
        Fly(seconds: 4f);
        Assert.Equal(2f, hero.Center().X - flyer.Center().X, 0.9f);
        hero.GPhysics.SetPos(new Vector2(40f, 1f));
        Fly(seconds: 6f);
        Assert.InRange(flyer.Center().X, -5.1f, 5.1f);

        void Fly(float seconds)
        {
            for (float time = 0f; time < seconds; time += FrameTime.FixedDelta)
            {
                if (flying.FlyFrame() is { } goal)
                {
                    // Limits the move to 0.15 units per fixed step, so the flyer needs time to
                    // reach a goal. Without a goal it stays where it is.
                    flyer.Physics!.MoveBy(Vector2.Zero.Raycast(goal - flyer.Center(), maxDistance: 0.15f));
                }
                arena.Play(FrameTime.FixedDelta);
            }
        }
    }

    /// <summary>The shake tint must not be mistaken for the original color when the dizzy tint overlaps it.</summary>
    [Fact]
    public void OverlappingTintsRestoreTheOriginalColor()
    {
        using Arena arena = new();
        SpriteRenderer sprite = new GameObject("Picture").Add<SpriteRenderer>();
        ColorF original = new(0.2f, 0.4f, 0.6f);
        sprite.Tint = original;
        NPC.SpriteColorizer colorizer = new() { spriteRenderers = [sprite] };
        colorizer.colorizeShake = new() { mainColor = new ColorF(1f, 0f, 0f) };
        colorizer.colorizeDizzy = new() { mainColor = new ColorF(0f, 0f, 1f), saturation = 0.5f };
        colorizer.SetShake(isOn: true);
        colorizer.SetDizzy(isOn: true);
        Assert.Equal((colorizer.colorizeDizzy.mainColor, 0.5f), (sprite.Tint, sprite.Material!.Saturation));
        // The shake ends first, while the dizzy tint still lies over it. Had the dizzy tint taken
        // the sprite's color at its start for the original, the sprite would now end up red.
        colorizer.SetShake(isOn: false);
        colorizer.SetDizzy(isOn: false);
        Assert.Equal((original, null), (sprite.Tint, sprite.Material));
    }
}
