namespace Brimquaver.Level.Tests;

public class EveryLevelTests
{
    [Fact]
    public void TheHeroSpawnsAndLandsInEveryShippedLevel()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        LevelMeta[] all = [.. G.levels.Values.SelectMany(static world => world.intro.Concat(world.procedural.Values).Concat(world.huntings))];
        Assert.True(all.Length > 10);
        foreach (LevelMeta meta in all)
        {
            G.levelMeta = meta;
            SceneSwitch.LoadTestLevel();
            game.Play(5);
            Assert.True(LevelController.I?.hero.Exists() == true, meta.baseFileName);
            Assert.True(game.Hero.CurrentGround != null, $"{meta.baseFileName}: {game.Hero.Transform.Position}");
        }
    }
}
