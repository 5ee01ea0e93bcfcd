/*
 * Checks when a requested scene change takes effect and what can hold it up. OpenScene boots a
 * game with a scripted cloud and puts an ExitingController behind an open loading screen. A test
 * then calls Go, plays for a while and reads the name of the current scene. Saving a transaction
 * beforehand makes the exit depend on the cloud's reply; without one, closing the loading screen
 * is enough.
 */
using Brimquaver.App.Tests;
using Brimquaver.State.Tests;

namespace Brimquaver.Framework.Tests;

/// <summary>Tests leaving a scene behind the loading screen.</summary>
public sealed class SceneExitTests
{
    /// <summary>The loading screen closes in 0.55 seconds. The cloud may reply before or after that.</summary>
    [Theory]
    [InlineData(0.2, 0.5, false)]
    [InlineData(0.2, 0.7, true)]
    [InlineData(2, 1.9, false)]
    [InlineData(2, 2.1, true)]
    public void TheSceneChangeWaitsForTheLoadingScreenAndTheCloud(double replyTime, double time, bool isChanged)
    {
        ScriptedCloud cloud = new();
        using FrameworkGame game = new(cloud: cloud);
        ExitingController scene = OpenScene(game, cloud);
        new Transaction(Transaction.ID.ADVENTURE_SETTINGS, ("mode", 1)).SaveSticky();
        scene.Go("Next");
        // Plays up to the reply or the check, whichever comes first. In the row 0.2, 0.7 the reply
        // comes at 0.2 and another 0.5 seconds follow; in the row 2, 1.9 it is never sent.
        game.Play(Math.Min(replyTime, time));
        if (replyTime < time)
        {
            cloud.Reply(isSuccess: true, """{"transactions":[{}]}""");
            game.Play(time - replyTime);
        }
        Assert.Equal(isChanged ? "Next" : "Scene", game.Loop.Scenes.Current.Name);
    }

    [Fact]
    public void TheLastRequestedSceneWins()
    {
        ScriptedCloud cloud = new();
        using FrameworkGame game = new(cloud: cloud);
        ExitingController scene = OpenScene(game, cloud);
        scene.Go("Next");
        game.Play(0.3);
        scene.Go("Other");
        // This is 0.7 seconds after the first request but only 0.4 after the second, so the second
        // replaces the target without restarting the 0.55 seconds of closing.
        game.Play(0.4);
        Assert.Equal("Other", game.Loop.Scenes.Current.Name);
    }

    [Fact]
    public void AFailedFlushRestartsTheGame()
    {
        ScriptedCloud cloud = new();
        using FrameworkGame game = new(cloud: cloud);
        ExitingController scene = OpenScene(game, cloud);
        new Transaction(Transaction.ID.ADVENTURE_SETTINGS, ("mode", 1)).SaveSticky();
        scene.Go("Next");
        cloud.Reply(isSuccess: false, "");
        game.Play(1);
        // One second is more than the closing needs, so it is the failure that holds the scene
        // until the player clicks OK.
        Assert.Equal("Scene", game.Loop.Scenes.Current.Name);
        BootTests.ClickOk();
        game.Play(0.1);
        Assert.Equal(SceneSwitch.kSceneBoot, game.Loop.Scenes.Current.Name);
    }

    static ExitingController OpenScene(FrameworkGame game, ScriptedCloud cloud)
    {
        game.Process.TestConfig.skipSplashScreen = true;
        game.Process.Start();
        game.Play(0.1);
        // Answers the account request of the boot, so that later replies go to the transactions
        // under test.
        cloud.Reply(isSuccess: true, """{"id":"A","secret":"B","data":{}}""");
        game.Play(0.1);
        game.OpenScene<ExitingController>();
        // The new scene gets its own loading screen here, and the two seconds that follow let it
        // finish opening.
        Template.Find(LoadingScreen.kTemplate)!.Make();
        game.Play(2);
        return (ExitingController)GameController.I!;
    }

    sealed class ExitingController : GameController
    {
        public void Go(string scene)
        {
            // The change is passed as a callback, which Leave runs once the exit may go ahead.
            Leave(() => Loop.Scenes.Change(scene, static () => { }), isDimMusic: true);
        }
    }
}
