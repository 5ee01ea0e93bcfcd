namespace Brimquaver.Level.Tests;

/// <summary>Starting a level, navigating in it and leaving it.</summary>
public sealed class LevelFlowTests
{
    /// <summary>The endless floor of the Edge is added last, with ID 0.</summary>
    [Theory]
    [InlineData("", World.Type.BROKEN_WORLD)]
    [InlineData("", World.Type.EDGE)]
    [InlineData("\"id\":7,", World.Type.BROKEN_WORLD)]
    public void ObjectsWithoutAUniqueIdAreAllStarted(string id, World.Type world)
    {
        using HeadlessGame game = HeadlessGame.InLevel(
            $$"""
            {"level_objects":[
            { {{id}}"pos":"0,1.65","type":11},
            { {{id}}"pos":"-25,1.5","type":14},
            { {{id}}"pos":"25,1.5","type":14},
            { {{id}}"width":61,"shaky_refresh":-1,"pos":"0,-2","type":27}]}
            """,
            world);
        Assert.NotNull(LevelController.CurrentHero);
        Assert.Equal(2, LevelController.I!.AliveNpcs.OfType<NPCVoidBringer>().Count());
    }

    [Fact]
    public void TheArrowPointsAtAChampionOffScreen()
    {
        using HeadlessGame game = HeadlessGame.InChapter(3);
        InstantKillBot bot = new(game) { IsBrave = true };
        Assert.True(bot.PlayUntil(IsChallengeOffered, 400), "No challenge was offered.");
        Assert.NotNull(InputMain.I!.navigateArrowTarget);
        Assert.True(bot.PlayUntil(static () => LevelController.I!.AliveNpcs.Any(static enemy => enemy.IsBoss()), 60), "No champion appeared.");
        game.Play(4);
        foreach (NPC enemy in LevelController.I!.AliveNpcs)
        {
            enemy.Enabled = false;
            enemy.Physics!.isSuspended = true;
            enemy.Physics.SetPos(enemy.Center().GetAddY(enemy.IsBoss() ? 40f : 80f));
        }
        Assert.True(game.WaitUntil(static () => InputMain.I!.navigateArrowTarget?.GameObject.Get<NPC>()?.IsBoss() == true, 3));

        static bool IsChallengeOffered() => LevelController.I is BossLevelController && HeadlessGame.FindAll<ChoiceAreaExtraChallenge>().Count > 0;
    }

    [Fact]
    public void LeavingToTheMenuWinsOverALaterNextLevel()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        LevelController.I!.LoadMenu();
        LevelController.I.LoadNextLevel(G.levelMeta!);
        game.WaitForScene(SceneSwitch.kSceneMenu);
        game.Play(2);
        Assert.Equal(SceneSwitch.kSceneMenu, game.SceneName);
    }
}
