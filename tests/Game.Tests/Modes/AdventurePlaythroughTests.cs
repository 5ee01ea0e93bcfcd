/*
 * Plays whole adventures from the menu with a bot that kills at once, and checks the route, the
 * progress and the rewards. Begin starts a run by clicking and confirms the first level, while
 * other tests enter through a given chapter or mode. PlayUntil then drives the bot until a
 * condition holds or its time runs out, and the bot keeps the names of the levels it has passed.
 * Afterwards the tests read the saved libraries, which shows that the run was closed properly.
 */
namespace Brimquaver.Modes.Tests;

public class AdventurePlaythroughTests
{
    /// <summary>A bot who takes every extra challenge fights all bosses and champions of a world in one level.</summary>
    [Theory]
    [InlineData(false, "brw_survival brw_boss brw_survival brw_boss as_survival as_boss as_survival as_boss edge_boss")]
    [InlineData(true, "brw_survival brw_boss as_survival as_boss edge_boss")]
    public void AChapterIsPlayedFromTheMenuToTheEdgeAndBack(bool isBrave, string levels)
    {
        using HeadlessGame game = new();
        InstantKillBot bot = Begin(game, isBrave);
        Assert.True(bot.PlayUntil(InstantKillBot.IsInMenu, seconds: 900));
        // The names are compared in order. Without the extra challenges a world takes two survival
        // and boss pairs, with them only one.
        Assert.Equal(levels, string.Join(' ', bot.Levels));
        Assert.Equal((1, 1, false), (LibAdventure.I.completedNormalChapters.v, Adventure.I.CycleIndex, Adventure.I.IsActive()));
        // Loot and upgrades vary from run to run, so they are checked against ranges.
        Assert.InRange(LibCurrency.I.Souls, 3000, 20000);
        Assert.InRange(bot.Upgrades, 5, 20);
    }

    /// <summary>Covers all six worlds, with their curses and the three guardians.</summary>
    [Fact]
    public void TheLastChapterIsPlayedToItsEnd()
    {
        using HeadlessGame game = HeadlessGame.InChapter(5);
        InstantKillBot bot = new(game) { IsBrave = true };
        Assert.True(bot.PlayUntil(InstantKillBot.IsInMenu, seconds: 3000), string.Join(' ', bot.Levels));
        Assert.Equal(
            "as_survival as_boss brw_survival brw_boss fl_boss ff_survival ff_boss ms_boss edge_boss", string.Join(' ', bot.Levels));
        // The run was the chapter with index 5, so finishing it makes six completed chapters.
        Assert.Equal(6, LibAdventure.I.completedNormalChapters);
    }

    [Fact]
    public void AHardChapterIsPlayedAndThenPaidInTurboMode()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        LibAdventure.I.completedNormalChapters.v = 2;
        LibGeneral.I.SetMenuHeroTutorialCompleted();
        ClaimChapterRewards();
        // The button shows the current mode, and a click moves on to the next: from Normal to Hard
        // here, and from Hard to Turbo further down.
        game.Click("Normal");
        game.Click("Play");
        game.Play(3);
        InstantKillBot bot = new(game);
        Assert.True(bot.PlayUntil(InstantKillBot.IsInMenu, seconds: 1000), string.Join(' ', bot.Levels));
        Assert.Equal(1, LibAdventure.I.completedHardChapters);

        // Finishing the hard chapter has brought new rewards, which would block the next start as
        // well.
        ClaimChapterRewards();
        game.Click("Hard");
        (int souls, int seekers) = (LibCurrency.I.Souls, LibCurrency.I.SoulSeekers);
        game.Click("Play");
        game.Play(1);
        // Turbo mode plays no level: the game stays in the menu, takes 3 soul seekers and pays
        // souls at once.
        Assert.Equal((SceneSwitch.kSceneMenu, Adventure.ModeType.TURBO, seekers - 3), (game.SceneName, Adventure.I.Mode, LibCurrency.I.SoulSeekers));
        Assert.True(LibCurrency.I.Souls > souls);

        // The main page starts no run while chapter rewards are waiting.
        void ClaimChapterRewards()
        {
            JsonValue progress = LibAdventure.I.GetRawData();
            // Three rewards belong to each chapter, so two completed chapters are marked as
            // claimed with 6. The restart then opens the main page without waiting rewards.
            progress["claimed_rewards"] = 3 * LibAdventure.I.completedNormalChapters.v;
            progress["claimed_hard_rewards"] = 3 * LibAdventure.I.completedHardChapters.v;
            LibAdventure.I.LoadServerData(progress);
            game.Restart();
            game.Play(1.5);
        }
    }

    [Fact]
    public void GivingUpARunKeepsItsRewards()
    {
        using HeadlessGame game = new();
        InstantKillBot bot = Begin(game, isBrave: false);
        // The level's name can be set before its hero exists, so both are awaited before the pause
        // key is pressed.
        Assert.True(bot.PlayUntil(static () => G.levelMeta!.baseFileName == "brw_boss" && LevelController.I?.hero != null, seconds: 200));
        game.Hold(Key.Escape, 0.1);
        game.Play(0.5);
        game.Click("Give up");
        game.Play(0.5);
        game.Click("Confirm");
        game.Play(1.5);
        Assert.Contains("You lost", game.Texts);
        // The bot has to click its way through the defeat screen before the menu returns.
        Assert.True(bot.PlayUntil(InstantKillBot.IsInMenu, seconds: 20));
        game.Play(1);
        Assert.False(Adventure.I.IsActive());
        Assert.InRange(LibCurrency.I.Souls, 100, 1000);

        // A new run can be started afterwards.
        game.Click("Play");
        game.Play(3);
        Assert.Equal(("brw_survival", 18), (G.levelMeta!.baseFileName, LibCurrency.I.SoulSeekers));
    }

    /// <summary>
    /// Clicks Play on the main page and checks scene and level at once, so a failed start is
    /// reported here and not as a timeout of the bot.
    /// </summary>
    static InstantKillBot Begin(HeadlessGame game, bool isBrave)
    {
        game.Play(2);
        game.Click("Play");
        game.Play(3);
        Assert.Equal((SceneSwitch.kSceneLevel, "brw_survival"), (GameLoop.Current.Scenes.Current.Name, G.levelMeta!.baseFileName));
        return new InstantKillBot(game) { IsBrave = isBrave };
    }
}
