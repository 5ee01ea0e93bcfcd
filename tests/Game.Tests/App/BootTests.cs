/*
 * Runs the framework game through boot, restart and failure, and compares what the player sees
 * with a text timeline of times and events. Restart covers the screen, schedules the game's
 * restart for when the cover is closed, and watches six seconds. ClickOk presses the only button
 * on screen, which lets a test leave an error dialog. The process has to be started before a
 * timeline is watched, except where a scene is opened directly.
 */
using Brimquaver.Framework.Tests;

namespace Brimquaver.App.Tests;

/// <summary>Tests the boot from the logo to the first scene, and restarts.</summary>
[Collection(nameof(RunsAlone))]
public sealed class BootTests : IDisposable
{
    readonly FrameworkGame _game = new();

    public void Dispose()
    {
        _game.Dispose();
    }

    [Fact]
    public void TheLogoPlaysAndTheMenuOpens()
    {
        _game.Process.Start();
        Assert.Equal(
            """
            0.0 Boot
            0.0 the logo plays
            3.5 Menu
            3.5 "Version 1.0.0"
            3.5 the cover is closed
            4.2 the shards move
            4.7 the cover is open
            """,
            new ScreenTimeline(_game).Watch(6).ToString());
        Assert.Equal(Account.StatusType.LOADED, Account.I.Status);
    }

    [Fact]
    public void RepeatedRestartsBehaveTheSameAndLeakNothing()
    {
        int launches = Settings.I.todayGameLaunchesCount.Get();
        _game.Process.Start();
        new ScreenTimeline(_game).Watch(6);
        string first = Restart();
        // Counted after the first restart, so objects that are created once and then kept don't
        // count as a leak.
        int survivors = _game.Loop.Scenes.Survivors.Roots.Count;
        // The largest value lets the first round run. The loop ends with the first round that
        // grows by at most 100,000 bytes, and the test fails if five rounds all grow more.
        long growth = long.MaxValue;
        // Other threads may still allocate, for example to decode music from an earlier test. A real leak shows in every round.
        for (int round = 0; round < 5 && growth > 100_000; round++)
        {
            long memory = GC.GetTotalMemory(forceFullCollection: true);
            for (int restart = 1; restart < 100; restart++)
            {
                Assert.Equal(first, Restart());
            }
            growth = GC.GetTotalMemory(forceFullCollection: true) - memory;
        }
        Assert.Equal(
            """
            0.0 Menu
            0.0 "Version 1.0.0"
            0.0 the shards move
            0.5 the cover is closed
            0.6 Boot
            0.6 the logo plays
            4.1 Menu
            4.1 "Version 1.0.0"
            4.1 the cover is closed
            4.8 the shards move
            5.2 the cover is open
            """,
            first);
        Assert.Equal(survivors, _game.Loop.Scenes.Survivors.Roots.Count);
        // Memory may also shrink, so there is no real lower limit.
        Assert.InRange(growth, long.MinValue, 100_000);
        // The count was read before the start, so the boot adds one and the hundred or more
        // restarts add nothing.
        Assert.Equal(launches + 1, Settings.I.todayGameLaunchesCount.Get());
    }

    [Fact]
    public void ASceneThatWasOpenedWithoutTheBootRestartsTheGame()
    {
        // Makes the scene believe that no boot came before it. It must then leave GameController.I
        // unset and go to the boot scene.
        G.isGameLoaded = false;
        _game.OpenScene<GameController>();
        Assert.Null(GameController.I);
        _game.Play(0.1);
        Assert.Equal(SceneSwitch.kSceneBoot, _game.Loop.Scenes.Current.Name);
    }

    [Fact]
    public void ASceneThatFailsToBuildShowsTheRestartDialog()
    {
        TestScenes.Fault = static () => throw new InvalidOperationException("The menu has a fault.");
        _game.Process.TestConfig.skipSplashScreen = true;
        _game.Process.Start();
        _game.Play(1);
        Assert.Contains("The menu has a fault.", Assert.Single(_game.TakeErrors()));
        // The fault is static and would also break the next attempt, so it is cleared before the
        // dialog restarts the game.
        TestScenes.Fault = null;
        ClickOk();
        _game.Play(1);
        Assert.Equal("Menu", _game.Loop.Scenes.Current.Name);
    }

    /// <summary>Closes the loading screen, restarts the game behind it, and returns the timeline of the next six seconds.</summary>
    string Restart()
    {
        float wait = LoadingScreen.I!.AnimateShow(endWithBlackOverlay: false);
        GameControllerU.Delay(wait, SceneSwitch.RestartGame, isFixed: false, TimeX.TimeLayer.NONE);
        return new ScreenTimeline(_game).Watch(6).ToString();
    }

    internal static void ClickOk()
    {
        // Canvases without a button yield null, which OfType drops. Single then fails unless
        // exactly one canvas has a button.
        UserInterface.Current.Canvases.Select(static page => page.GameObject.GetBelow<Button>()).OfType<Button>().Single().Click();
    }
}
