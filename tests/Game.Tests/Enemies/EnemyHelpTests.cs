/*
 * Exercises helpers that enemies rely on, without a full fight. Minion spawning is repeated with a
 * fresh budget and compared with the price of the minions, flight is driven step by step through a
 * local function, and a picture is tinted twice before both tints are taken off again. The units
 * in the arena only supply positions, points and bodies, while the component under test makes the
 * decisions.
 */
using Brimquaver.Combat.Tests;
using Brimquaver.Combat.Tests.Fighting;
using static Brimquaver.Level.LevelObject.Type;

namespace Brimquaver.Enemies.Tests;

/// <summary>What kinds of enemies build on: minions for bosses, and a way through the air.</summary>
public sealed class EnemyHelpTests
{
    /// <summary>How many come out of many attempts at most, and what is left when one attempt has brought them.</summary>
    [Theory]
    [InlineData(NPC_SQUID_BALL, 2.9f, 9, 0)]
    [InlineData(NPC_SQUID_BALL, 3f, 9, 1)]
    [InlineData(NPC_SQUID_BALL, 100f, 9, 3)]
    [InlineData(NPC_WITCH, 100f, 9, 2)]
    [InlineData(NPC_VOID_MINION, 100f, 9, 3)]
    [InlineData(NPC_VOID_MINION, 100f, 1, 1)]
    public void MinionsCostWhatTheyAreWorth(LevelObjectType type, float points, int allowed, int expected)
    {
        using Arena arena = new();
        LevelGround ground = GameObject.Build("Street", static street => street.Add<LevelGround>()).Get<LevelGround>()!;
        Victim boss = arena.Add<Victim>(x: 0f, static made => made.prefType = NPC_BOSS_WITCH);
        NPCMiniBoss caller = boss.GameObject.Add<NPCMiniBoss>();
        // With a single type on the list, the whole price of an attempt is its count times that
        // type's complexity level.
        caller.minionsTypes = [type];
        int most = 0;
        // How many minions come may vary, so one attempt proves little. The price is checked after
        // all 40, the number only through its maximum.
        for (int attempt = 0; attempt < 40; attempt++)
        {
            boss.bossData!.spawnPoints = points;
            arena.Level.MinionsAllowed = allowed;
            caller.TrySpawnMinion(boss.Center(), groundCreationBounds: null);
            // An allowance below zero counts as used up. If 9 were allowed and 6 are left, 3
            // minions came.
            int count = allowed - Math.Max(arena.Level.MinionsAllowed, 0);
            Assert.Equal(points - count * NPC.GetProfile(type).complexityLevel, boss.bossData.spawnPoints);
            most = Math.Max(most, count);
        }
        Assert.Equal(expected, most);
        Assert.True(ground.Exists());
    }

    /// <summary>To and fro in its box, after the hero when he comes near, and back when he is far enough away again.</summary>
    [Fact]
    public void AFlyerWandersAndChases()
    {
        using Arena arena = new();
        // The hero starts at 40, far outside both detection boxes, so the first phase shows
        // nothing but the patrol.
        Pacifist hero = arena.Add<Pacifist>(x: 40f);
        arena.Level.hero = hero;
        Victim flyer = arena.Add<Victim>(x: 0f, static made => made.prefType = NPC_VOID_MINION);
        NPCExtra_Flying flying = flyer.GameObject.Add<NPCExtra_Flying>();
        flying.SetTravelBox(new VectorBox(new Vector2(0f, 6f), new Vector2(10f, 4f)));
        flying.chasePassiveDetectionBox = new VectorBox(new Vector2(10f));
        flying.chaseDetectionBox = new VectorBox(new Vector2(30f));
        flying.chaseOffset = new Vector2(2f, 1f);
        int turns = 0;
        for (int i = 0; i < 60; i++)
        {
            // The direction is noted before the slice and compared after it, so a turn there and
            // back within 0.25 seconds would not count.
            bool wasRight = flying.IsFlyingRight;
            Fly(seconds: 0.25f);
            turns += wasRight == flying.IsFlyingRight ? 0 : 1;
            Assert.InRange(flyer.Center().X, -5.1f, 5.1f);
        }
        Assert.InRange(turns, 5, 20);
        // Puts the hero right on the flyer, inside the small box, to set off the chase.
        hero.GPhysics!.SetPos(flyer.Center());
        Fly(seconds: 2f);
        // 12 units are too far to start a chase but near enough to keep one, since the large box
        // reaches 15 units to a side.
        hero.GPhysics.SetPos(flyer.Center() + new Vector2(12f, 0f));
        Fly(seconds: 4f);
        Assert.Equal(2f, hero.Center().X - flyer.Center().X, 0.9f);
        // Now the hero is beyond the large box too, and 6 seconds must be enough for the flyer to
        // get back between its old limits.
        hero.GPhysics.SetPos(new Vector2(40f, 1f));
        Fly(seconds: 6f);
        Assert.InRange(flyer.Center().X, -5.1f, 5.1f);

        void Fly(float seconds)
        {
            // Counts time in fixed steps and moves the body before the arena plays the step, so
            // the next goal is worked out from the new position.
            for (float time = 0f; time < seconds; time += FrameTime.FixedDelta)
            {
                if (flying.FlyFrame() is { } goal)
                {
                    flyer.Physics!.MoveBy(Vector2.Zero.Raycast(goal - flyer.Center(), maxDistance: 0.15f));
                }
                arena.Play(FrameTime.FixedDelta);
            }
        }
    }

    /// <summary>A shake in between must not be what comes back.</summary>
    [Fact]
    public void PicturesGetTheirColoursBack()
    {
        using Arena arena = new();
        SpriteRenderer picture = new GameObject("Picture").Add<SpriteRenderer>();
        ColorF own = new(0.2f, 0.4f, 0.6f);
        picture.Tint = own;
        NPC.SpriteColorizer colorizer = new() { spriteRenderers = [picture] };
        colorizer.colorizeShake.mainColor = new ColorF(1f, 0f, 0f);
        colorizer.colorizeDizzy.mainColor = new ColorF(0f, 0f, 1f);
        colorizer.colorizeDizzy.saturation = 0.5f;
        colorizer.SetShake(isOn: true);
        colorizer.SetDizzy(isOn: true);
        // The later tint wins while both are on. Its saturation goes through a material, which is
        // why the last check also expects the material to be gone.
        Assert.Equal((colorizer.colorizeDizzy.mainColor, 0.5f), (picture.Tint, picture.Material!.Saturation));
        colorizer.SetShake(isOn: false);
        colorizer.SetDizzy(isOn: false);
        Assert.Equal((own, null), (picture.Tint, picture.Material));
    }
}
