/*
 * Loads each listed level and spawns each world's bosses, to find broken level data and wrong
 * atlas assignments. Both tests start in the menu and reuse one game for all their cases.
 */
namespace Brimquaver.Level.Tests;

public class EveryLevelTests
{
    [Fact]
    public void TheHeroSpawnsAndLandsInEveryShippedLevel()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        LevelMeta[] all = [.. G.levels.Values.SelectMany(static world => world.intro.Concat(world.procedural.Values).Concat(world.huntings))];
        // Guards against an empty list, with which the loop would pass without checking anything.
        Assert.True(all.Length > 10);
        foreach (LevelMeta meta in all)
        {
            // LoadTestLevel takes no argument, so the level has to be chosen here first.
            G.levelMeta = meta;
            SceneSwitch.LoadTestLevel();
            game.Play(5);
            Assert.True(LevelController.I?.hero.Exists() == true, meta.baseFileName);
            Assert.True(game.Hero.CurrentGround != null, $"{meta.baseFileName}: {game.Hero.Transform.Position}");
        }
    }

    [Fact]
    public void EveryBossIsDrawnFromTheAtlasThatIsPreloadedForIt()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        using GameContent content = new(Path.Join(AppContext.BaseDirectory, "content"));
        game.EnterLevel(G.levels[World.Type.BROKEN_WORLD].procedural[LevelMeta.ModeType.BOSS]);
        foreach (LevelObjectType type in G.levels.Keys.Where(static world => World.NPCs(world) != null).SelectMany(static world => World.Bosses(world)!))
        {
            NPC boss = game.SpawnEnemy(type, game.Hero.Transform.Position + new Vector2(8f, 3f));
            // The group that holds the boss's rig must be the one WorldLook names for its type.
            Assert.Equal(content.FindGroup(boss.GameObject.GetBelow<SkeletonAnimation>()!.prefRig), WorldLook.GetGroup(type));
        }
    }
}
