/*
 * Boots the game for players with different histories and checks where they end up. One test
 * answers the account request through a scripted cloud, first with a failure and then with
 * success, and compares the timeline of what was on screen. The other puts progress, settings and
 * a saved adventure in place before Process.Start, because the boot chooses the first scene from
 * them, and then reads the scene, the level and the credited rewards.
 */
using Brimquaver.App.Tests;
using Brimquaver.State.Tests;

namespace Brimquaver.Framework.Tests;

/// <summary>Tests the boot for a returning player.</summary>
public sealed class ReturningPlayerTests
{
    [Fact]
    public void AFailedAccountLoadIsRetried()
    {
        ScriptedCloud cloud = new();
        using FrameworkGame game = new(cloud: cloud);
        game.Process.Start();
        // The chained calls below run the game, with each reply or click falling between two
        // stretches of watching. The account is found at 7.0, but the menu appears at 9.5, which
        // is 3.5 seconds after the logo restarted at 6.0.
        Assert.Equal(
            """
            0.0 Boot
            0.0 the logo plays
            3.5 "Loading"
                the account is not found
            5.0 "Oops!"
            5.0 "Something broke, and this time not on purpose. The game will start again."
            5.0 "Version 1.0.0"
            5.0 "OK"
                OK
            6.0 the logo plays
                the account is found
            9.5 Menu
            9.5 "Version 1.0.0"
            9.5 the cover is closed
            """,
            new ScreenTimeline(game)
                .Watch(5)
                .Note("the account is not found", () => cloud.Reply(isSuccess: false, "\"ERROR_NOT_FOUND\""))
                .Watch(1)
                .Note("OK", BootTests.ClickOk)
                .Watch(1)
                .Note("the account is found", () => cloud.Reply(isSuccess: true, """{"id":"A","secret":"B","data":{}}"""))
                .Watch(3)
                .ToString());
    }

    /// <summary>Each row gives the first scene and level, and the souls and chapters credited for a saved adventure that holds 700 souls.</summary>
    [Theory]
    [InlineData("has no adventure", "Menu NONE", "", 0, 0)]
    [InlineData("is a newcomer", "SceneLevel TEST", "edge_tutorial", 0, 0)]
    [InlineData("left [1,0,0]", "SceneLevel ADVENTURE", "brw_survival", 0, 0)]
    [InlineData("left [2,2,0]", "SceneLevel ADVENTURE", "edge_boss", 0, 0)]
    [InlineData("left [2,2,1]", "Menu NONE", "", 700, 1)]
    [InlineData("left [1,0,0] too often", "Menu NONE", "", 700, 0)]
    public void TheFirstSceneDependsOnTheSave(string player, string scene, string level, int souls, int chapters)
    {
        using FrameworkGame game = new();
        LibGeneral.I.onboarding.isTutorialCompleted.v = !player.Contains("newcomer");
        // The same save is resumed with a penalty of 2 and is closed and paid out with 3.
        Settings.I.adventurePenalty.Set(player.Contains("too often") ? 3 : 2);
        // The boss list contains no spaces, so it arrives as a single word. Players whose text
        // does not begin with "left" get no saved adventure.
        if (player.Split(' ') is ["left", string bosses, ..])
        {
            // With two dollar signs, single braces are plain JSON and only the doubled ones insert
            // the boss list. The reward of 700 is what the last two rows expect as souls.
            Adventure.I.Load(JsonValue.Parse(
                $$"""{"time":100,"bosses_defeated":{{bosses}},"curses":[[0,0],[0,0],[0]],"basic_rewards":[{"type":0,"count":700}]}"""));
        }
        game.Process.TestConfig.skipSplashScreen = true;
        game.Process.Start();
        game.Play(0.2);

        Assert.Equal(scene, $"{game.Loop.Scenes.Current} {G.levelContext.type}");
        // Level data is read only if the row expects a level; menu rows compare two empty strings.
        Assert.Equal(level, scene.StartsWith("SceneLevel") ? G.levelMeta!.baseFileName : "");
        // The last value checks that an adventure which was paid out is no longer active.
        Assert.Equal((souls, chapters, scene.Contains("ADVENTURE")), (LibCurrency.I.Souls, LibAdventure.I.completedNormalChapters.v, Adventure.I.IsActive()));
    }
}
