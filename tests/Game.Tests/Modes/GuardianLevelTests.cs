/*
 * Enters guardian, obelisk and cursed levels in a headless game and checks their rules over time.
 * EnterBossLevel loads a world's boss level straight from the menu and returns when the hero has
 * spawned, so later waits count from that moment. Hunts and curses start in their own ways,
 * through the hunting library or a chapter. Two tests need no level to be played and only check
 * the numbers that BossLevelController works out.
 */
using static Brimquaver.State.World.Type;

namespace Brimquaver.Modes.Tests;

/// <summary>The guardian and obelisk levels: entrances, endless terrain, bounds and curses.</summary>
public class GuardianLevelTests
{
    /// <summary>Seconds until the hero has spawned, but no enemy yet.</summary>
    const double HeroSpawnSeconds = 3;

    /// <summary>
    /// The chapter alone does not decide: at index 4 the Fire Lair has risen to difficulty 1, while
    /// the Mirror Sands are still at 0.
    /// </summary>
    [Theory]
    [InlineData(1, FIRE_LAIR, 0)]
    [InlineData(4, FIRE_LAIR, 1)]
    [InlineData(4, MIRROR_SANDS, 0)]
    public void AGuardiansDifficultyDependsOnTheChapter(int chapter, World.Type world, int difficulty)
    {
        using HeadlessGame game = HeadlessGame.InChapter(chapter);
        Assert.Equal(difficulty, BossLevelController.GetGuardianDifficulty(world));
    }

    [Theory]
    [InlineData(FIRE_LAIR, LevelObjectType.GUARDIAN_BOSS_HATRED)]
    [InlineData(MIRROR_SANDS, LevelObjectType.GUARDIAN_BOSS_FEAR)]
    public void TheHeroCannotMoveDuringTheGuardiansEntrance(World.Type world, LevelObjectType guardian)
    {
        using HeadlessGame game = EnterBossLevel(world);
        game.Play(1);
        Vector2 held = game.Hero.Center();
        game.Hold(Key.D, 2);
        // Exact equality also rules out falling or drifting. The hero is held from 4 to 6 seconds
        // after loading and must be able to walk at 7.5.
        Assert.Equal(held, game.Hero.Center());
        Assert.Equal(guardian, Assert.Single(HeadlessGame.FindAll<NPC>()).prefType);
        // The camera has to show the guardian during the entrance, and the hero once he may move.
        Assert.True(LevelCamera.I!.box.Contains(HeadlessGame.FindAll<NPC>()[0].Center()));

        game.Play(1.5);
        game.Hold(Key.D, 0.5);
        Assert.True(game.Hero.Center().X > held.X + 1f);
        Assert.True(LevelCamera.I.box.Contains(game.Hero.Center()));
    }

    /// <summary>
    /// The expected region is the view widened to whole blocks, plus one more block on either side.
    /// For -13 to 7 with width 10, the view grows to -20 and 10, and the extra blocks make it -30
    /// to 20. The third row shows that rounding goes outwards for negative positions too.
    /// </summary>
    [Theory]
    [InlineData(-13f, 7f, -30f, 20f)]
    [InlineData(-3f, 17f, -20f, 30f)]
    [InlineData(-45f, -25f, -60f, -10f)]
    [InlineData(22f, 42f, 10f, 60f)]
    public void BlocksReachBeyondTheView(float viewLeft, float viewRight, float left, float right)
    {
        Assert.Equal((left, right), BossLevelController.GetTileBlockRegion(viewLeft, viewRight, width: 10f));
    }

    /// <summary>However far the hero goes, the number of platforms stays about the same and none overlap.</summary>
    [Fact]
    public void ThePlatformsOfTheMirrorSandsRepeatEndlessly()
    {
        using HeadlessGame game = EnterBossLevel(MIRROR_SANDS);
        game.Play(6);
        game.Hero.IsInvulnerable = true;
        int first = HeadlessGame.FindAll<LevelLayoutTile>().Count;
        // Covers a far jump, a short hop from 300 to 310, a jump to the negative side and the
        // return to the start.
        foreach (float x in (float[])[40f, 300f, 310f, -700f, 0f])
        {
            game.Hero.Physics!.SetPos(game.Hero.Center() with { X = x });
            game.Play(0.5);
            List<Vector2> platforms = HeadlessGame.FindAll<LevelLayoutTile>().ConvertAll(static tile => tile.Transform.Position);
            Assert.Contains(platforms, platform => MathF.Abs(platform.X - x) < 14f);
            // Too few platforms would mean gaps, too many that old ones are not cleared away.
            Assert.InRange(platforms.Count, first / 2, first * 3 / 2);
            // Positions are rounded before they are compared, so two platforms in nearly the same
            // place count as overlapping.
            Assert.Equal(platforms.Count, platforms.Select(static platform => (platform.X.Round(), platform.Y.Round())).Distinct().Count());
        }
    }

    [Fact]
    public void TheIllusionsThatDieWithAGuardianAreNotCountedForVisions()
    {
        using HeadlessGame game = EnterBossLevel(MIRROR_SANDS);
        game.Play(6);
        game.Hero.IsInvulnerable = true;
        // Waits until at least one illusion stands beside the real guardian, or there would be
        // nothing to miscount.
        Assert.True(game.WaitUntil(static () => HeadlessGame.FindAll<GuardianBossFear>().Count > 1, seconds: 100));

        // Single also proves that exactly one guardian is real. Only he is killed, and the
        // illusions have to go with him.
        HeadlessGame.FindAll<GuardianBossFear>().Single(static fear => !fear.isIllusion).TakeCriticalDmg();
        game.Play(6);

        Assert.Empty(LevelController.I!.AliveNpcs);
        // Exactly one vision for one guardian, although several figures have disappeared.
        Assert.Equal([new(LibOracle.VisionType.GUARDIANS, 1)], LevelController.I.oracleVisions);
    }

    [Fact]
    public void NoEnemyLeavesTheRockOfTheFireLair()
    {
        using HeadlessGame game = EnterBossLevel(FIRE_LAIR);
        NPC? ball = null;
        // The portal delivers the enemy later through the callback, so ball stays null until the
        // following wait is over.
        NPCPortal.Spawn(LevelObjectType.NPC_SQUID_BALL, 0, new Vector2(6f, 2f), null, null, spawned => ball = spawned![0], hasSoul: false, scale: 1f);
        game.Play(1.2);
        ball!.Physics!.SetPos(new Vector2(20f, 2f));
        // As a trigger the ball is not held by solid ground, so only the level's own limit can
        // bring it back from 20 to the edge of the rock.
        ball.Physics.Collider.IsTrigger = true;
        game.Play(0.1);
        Assert.InRange(ball.Center().X, 8f, 10.5f);
    }

    /// <summary>The three stages of a hunt give 1, 2 and 3 trophies.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    public void AHuntEndsWhenBothObelisksAreDestroyed(int part, int golden)
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        // The stage is set first, because the level's data is prepared from it.
        LibHunting.I.GetData(LibHunting.Type.OBELISK).levelIndex.v = part;
        LibHunting.I.SetupLevelMeta(LibHunting.Type.OBELISK);
        SceneSwitch.LoadLevel(G.LevelContext.Type.HUNTING, isFirstLoad: true);
        game.Play(0.2);
        game.PassHuntPages();
        game.Play(HeroSpawnSeconds + 1);
        List<BossObelisk> obelisks = HeadlessGame.FindAll<BossObelisk>();
        // The number of golden obelisks equals the stage index: none, one, then both.
        Assert.Equal((2, golden), (obelisks.Count, obelisks.Count(static obelisk => obelisk.bossData!.isGolden)));

        obelisks[0].TakeCriticalDmg();
        game.Play(1);
        // One obelisk down must not end the hunt yet.
        Assert.DoesNotContain(G.lang.huntIsSuccesfull, game.Texts);
        obelisks[1].TakeCriticalDmg();
        Assert.True(game.WaitUntil(() => game.Texts.Contains(G.lang.huntIsSuccesfull), seconds: 3));
        Assert.True(game.WaitUntil(static () => HeadlessGame.FindAll<ChestReward>().Count == 1, seconds: 20));
    }

    /// <summary>Chapter 4 starts in a world without curses, and chapter 6 in one with the Fire Lair's curse.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(5, true)]
    public void ACurseSendsItsBombEveryTenSeconds(int chapter, bool isCursed)
    {
        using HeadlessGame game = HeadlessGame.InChapter(chapter);
        game.Play(HeroSpawnSeconds);
        game.Hero.SetMaxHp(1000000, isSetCurrentHp: true);
        // Keeps the hero from casting by himself, and the large health keeps him alive, so nothing
        // but time decides the result.
        game.Hero.autoSpellRadar!.Enabled = false;
        Assert.False(game.WaitUntil(HasBomb, seconds: 5));
        // The first wait has used up its 5 seconds, so 8 have passed since loading. These 4 more
        // reach to 12 and take in the tenth second, when the bomb is due.
        Assert.Equal(isCursed, game.WaitUntil(HasBomb, seconds: 4));

        static bool HasBomb() => HeadlessGame.FindAll<MagicGuardianHatredBomb>().Count > 0;
    }

    /// <summary>
    /// The level data must be in place before the scene loads. The caller owns the returned game
    /// and disposes of it.
    /// </summary>
    static HeadlessGame EnterBossLevel(World.Type world)
    {
        HeadlessGame game = HeadlessGame.InMenu();
        G.levelMeta = G.levels[world].procedural[LevelMeta.ModeType.BOSS];
        SceneSwitch.LoadTestLevel();
        game.Play(HeroSpawnSeconds);
        return game;
    }
}
