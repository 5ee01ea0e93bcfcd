/*
 * Follows a run across scene changes: starting levels from given records or through the menu,
 * finding a champion, closing the game, and leaving while saving fails. Most tests wait for a
 * condition or a scene with a time limit, because loading and story pages take a varying number of
 * frames. Game state lives in singletons such as Adventure.I and LevelController.I, which have to
 * be set up before a level is loaded.
 */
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
        // The two records of type 14 share an ID, so finding both bringers alive shows that
        // neither replaced the other.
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
            // Enemies are frozen so that they stay where they are put. The champion goes 40 units
            // up, out of view, and the others 80, which makes it the nearest.
            enemy.Enabled = false;
            enemy.Physics!.isSuspended = true;
            enemy.Physics.SetPos(enemy.Center().GetAddY(enemy.IsBoss() ? 40f : 80f));
        }
        Assert.True(game.WaitUntil(static () => InputMain.I!.navigateArrowTarget?.GameObject.Get<NPC>()?.IsBoss() == true, 3));

        static bool IsChallengeOffered() => LevelController.I is BossLevelController && HeadlessGame.FindAll<ChoiceAreaExtraChallenge>().Count > 0;
    }

    [Fact]
    public void AHardLevelStartsWithItsDifficultyAndThePermanentBoosts()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        // Boosts, progress and mode are all set before the level loads, because the checks below
        // read what the level took over at its start.
        LibAlchemy.I.LoadServerData(JsonValue.Parse("""{"perma_boosts":[0,1,50]}"""));
        LibAdventure.I.completedNormalChapters.v = 1;
        Adventure.I.SetMode(Adventure.ModeType.HARD);
        Adventure.I.TryBegin();
        MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        game.Play(2);
        game.ReadStory();
        Assert.True(game.WaitUntil(static () => LevelController.CurrentHero != null, seconds: 5));

        Assert.Equal(1.36f, LevelController.I!.GetDifficultyScale(), tolerance: 0.001f);
        Assert.Equal(1.15f, TimeX.GetScale(TimeX.TimeLayer.ENEMIES), tolerance: 0.001f);
        Assert.Equal(150, game.Hero.Shield);
        // The timer is already running when the hero appears, so the time on top of TimePerPortal
        // is checked as a range.
        Assert.InRange(LevelController.I.timerInfo!.timeLeft - Adventure.I.TimePerPortal, 12f, 15f);
    }

    [Fact]
    public void ClosingTheGameInALevelCostsHealthAndFinallyTheRun()
    {
        using HeadlessGame game = HeadlessGame.InChapter(0);
        // Each restart inside the level costs 0.3 of the full health. The third one ends the run
        // in the menu, although 0.1 would be left.
        foreach (float health in new[] { 1f, 0.7f, 0.4f })
        {
            Assert.True(game.WaitUntil(static () => LevelController.CurrentHero != null, seconds: 5));
            Assert.Equal(health, (float)game.Hero.CurrentHealth / game.Hero.MaxHealth, tolerance: 0.001f);
            game.Play(1);
            game.Restart();
            game.Play(1);
            game.ReadStory();
        }
        Assert.Equal(SceneSwitch.kSceneMenu, game.SceneName);
        Assert.False(Adventure.I.IsActive());
    }

    /// <summary>The dialog has to lie above the closed loading screen, or the click would not reach it.</summary>
    [Fact]
    public void AFailedFlushKeepsTheLevelAndOffersARestart()
    {
        // The test answers the cloud's requests itself: first the login with success, then the
        // save on leaving with a failure.
        ScriptedCloud cloud = new();
        using HeadlessGame game = new(new HeadlessOptions { Cloud = cloud });
        game.Play(1);
        cloud.Reply(isSuccess: true, """{"id":"A","secret":"B","data":{}}""");
        game.WaitForBoot();
        game.EnterLevel(G.levels[World.Type.BROKEN_WORLD].intro[0]);
        LibGeneral.I.SetSelectedHero("ash");

        LevelController.I!.LoadMenu();
        cloud.Reply(isSuccess: false, "");
        game.Play(3);
        Assert.Equal(SceneSwitch.kSceneLevel, game.SceneName);

        game.Click("OK");
        game.WaitForScene(SceneSwitch.kSceneBoot);
        // The unsaved transaction is still there after the restart, so the failed request loses no
        // progress.
        Assert.Single(Account.I.Transactions);
    }

    [Fact]
    public void LeavingToTheMenuWinsOverALaterNextLevel()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        LevelController.I!.LoadMenu();
        LevelController.I.LoadNextLevel(G.levelMeta!);
        game.WaitForScene(SceneSwitch.kSceneMenu);
        // Gives the later request time to show up, in case it was merely delayed.
        game.Play(2);
        Assert.Equal(SceneSwitch.kSceneMenu, game.SceneName);
    }
}
