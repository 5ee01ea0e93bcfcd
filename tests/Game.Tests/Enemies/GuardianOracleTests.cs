/*
 * Spawns the Oracle guardian in a running game and checks when it rests, aims and fires its ray.
 * Each test enters a boss level, places the oracle to the upper right of the hero with AddOracle,
 * and calls AnimateHeadAppearance before it expects any attack. The aiming line and the ray are
 * recognised by their effect names.
 */
namespace Brimquaver.Enemies.Tests;

public sealed class GuardianOracleTests
{
    [Fact]
    public void TheOracleIsIdleAtRestAndCastsNoRayWithoutAFloor()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        game.EnterLevel(G.levels[World.Type.BROKEN_WORLD].procedural[LevelMeta.ModeType.BOSS]);
        GuardianBossOracle oracle = AddOracle(game);
        Vector2 place = oracle.Center();
        game.Play(5);
        Assert.Equal(place, oracle.Center());
        oracle.AnimateHeadAppearance(isHard: false);
        Assert.False(oracle.CanDamage());
        // WaitUntil gives false when the time runs out, so this means that no ray appeared in 12
        // seconds.
        Assert.False(game.WaitUntil(static () => HeadlessGame.FindAll<MagicGuardianOracle_Ray>().Count > 0, 12));
    }

    [Fact]
    public void TheRayStartsOnItsAimingLineAndBurnsTheHero()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        game.EnterLevel(G.levels[World.Type.EDGE].procedural[LevelMeta.ModeType.BOSS]);
        GuardianBossOracle oracle = AddOracle(game);
        oracle.AnimateHeadAppearance(isHard: false);
        EffectRenderer line = FindEffect("oracle_aim")!;
        int hits = 0;
        game.Hero.delOnDamageTaken += (_, _, _) => hits++;
        Assert.True(game.WaitUntil(() => line.IsPlaying, 15));

        // The hero moves while the oracle aims.
        game.Hero.GPhysics!.SetPos(game.Hero.Center() with { X = oracle.Center().X + oracle.IsMovingRight.Sign(4f) });
        // Moves the hero 4 to the side the oracle is heading for, so the line has to follow a
        // changed target.
        float aimed = 0f;
        for (int frame = 0; frame < 300 && FindEffect("oracle_ray") == null; frame++)
        {
            // Read before each frame, so when the loop ends this is the line's last rotation
            // before the ray appeared.
            aimed = line.Transform.Rotation;
            game.PlayFrame();
        }
        Assert.InRange(UMath.GetAngleDist(aimed, FindEffect("oracle_ray")!.Transform.Rotation), -3f, 3f);
        // Two hits show that the ray keeps burning and does not strike just once.
        Assert.True(game.WaitUntil(() => hits >= 2, 20));

        static EffectRenderer? FindEffect(string name) => HeadlessGame.FindAll<EffectRenderer>().FindLast(effect => effect.Effect == name);
    }

    /// <summary>The level kills the oracle together with the last champion.</summary>
    [Fact]
    public void ADefeatedOracleAimsNoMore()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        game.EnterLevel(G.levels[World.Type.EDGE].procedural[LevelMeta.ModeType.BOSS]);
        GuardianBossOracle oracle = AddOracle(game);
        oracle.AnimateHeadAppearance(isHard: false);
        // Searching below the oracle's own object finds its line even though it is not playing
        // yet.
        EffectRenderer line = oracle.GameObject.GetAllBelow<EffectRenderer>().Single(static effect => effect.Effect == "oracle_aim");
        game.Play(2.5);
        oracle.SetCurrentHP(0);
        // The hero is placed 4 below the oracle, so a missing target can't explain why the line
        // stays off.
        game.Hero.GPhysics!.SetPos(oracle.Center().GetAddY(-4f));
        Assert.False(game.WaitUntil(() => line.IsPlaying, 1.5));
    }

    static GuardianBossOracle AddOracle(HeadlessGame game)
    {
        return (GuardianBossOracle)game.SpawnEnemy(LevelObjectType.GUARDIAN_BOSS_ORACLE, game.Hero.Center() + new Vector2(6f, 4f));
    }
}
