/*
 * Leaves a scene through GameController.Leave while a scripted cloud answers when the test says
 * so. OpenScene starts the process, answers its first request with an account, and then opens a
 * scene with a Leaver and a loading cover. A test may then save a transaction, call Go, and let
 * time pass to see which scene is current.
 */
using Brimquaver.App.Tests;
using Brimquaver.State.Tests;

namespace Brimquaver.Framework.Tests;

/// <summary>The way out of a scene.</summary>
public sealed class LeavingTests
{
    /// <summary>The cover takes 0.55 seconds, and the cloud may be faster or slower.</summary>
    [Theory]
    [InlineData(0.2, 0.5, false)]
    [InlineData(0.2, 0.7, true)]
    [InlineData(2, 1.9, false)]
    [InlineData(2, 2.1, true)]
    public void TheSceneChangesBehindTheCoverWhenTheCloudKnowsAll(double answer, double time, bool isChanged)
    {
        ScriptedCloud cloud = new();
        using TestGame game = new(cloud: cloud);
        Leaver scene = OpenScene(game, cloud);
        // Something unconfirmed has to exist, or leaving wouldn't wait for the cloud, as the next
        // test shows.
        new Transaction(Transaction.ID.ADVENTURE_SETTINGS, ("mode", 1)).SaveSticky();
        scene.Go("Next");
        // Stops at the answer or at the moment of checking, whichever comes first. With 2 and 1.9
        // no answer is sent at all; with 0.2 and 0.5 it comes, but the cover still needs 0.05
        // seconds.
        game.Play(Math.Min(answer, time));
        if (answer < time)
        {
            cloud.Reply(isSuccess: true, """{"transactions":[{}]}""");
            game.Play(time - answer);
        }
        Assert.Equal(isChanged ? "Next" : "Scene", game.Loop.Scenes.Current.Name);
    }

    [Fact]
    public void WhatIsDecidedLastCounts()
    {
        ScriptedCloud cloud = new();
        using TestGame game = new(cloud: cloud);
        Leaver scene = OpenScene(game, cloud);
        scene.Go("Next");
        game.Play(0.3);
        scene.Go("Other");
        // The total is 0.7 seconds, but only 0.4 since the second call. The change has happened,
        // so the second call swaps the destination without restarting the cover.
        game.Play(0.4);
        Assert.Equal("Other", game.Loop.Scenes.Current.Name);
    }

    [Fact]
    public void ACloudThatRefusesStartsTheGameAnew()
    {
        ScriptedCloud cloud = new();
        using TestGame game = new(cloud: cloud);
        Leaver scene = OpenScene(game, cloud);
        new Transaction(Transaction.ID.ADVENTURE_SETTINGS, ("mode", 1)).SaveSticky();
        scene.Go("Next");
        cloud.Reply(isSuccess: false, "");
        game.Play(1);
        // A refusal keeps the scene in place until the player confirms the message; only then does
        // the boot scene follow.
        Assert.Equal("Scene", game.Loop.Scenes.Current.Name);
        BootTests.ClickOk();
        game.Play(0.1);
        Assert.Equal(SceneSwitch.kSceneBoot, game.Loop.Scenes.Current.Name);
    }

    static Leaver OpenScene(TestGame game, ScriptedCloud cloud)
    {
        game.Process.TestConfig.skipSplashScreen = true;
        game.Process.Start();
        game.Play(0.1);
        cloud.Reply(isSuccess: true, """{"id":"A","secret":"B","data":{}}""");
        game.Play(0.1);
        game.OpenScene<Leaver>();
        Template.Find(LoadingScreen.kTemplate)!.Make();
        // Gives the new scene and its cover time to settle, so the times in the tests count from
        // Go alone.
        game.Play(2);
        return (Leaver)GameController.I!;
    }

    sealed class Leaver : GameController
    {
        public void Go(string scene)
        {
            // The change is passed as an action, so it runs when Leave decides, not when Go is
            // called.
            Leave(() => Loop.Scenes.Change(scene, static () => { }), isDimMusic: true);
        }
    }
}
