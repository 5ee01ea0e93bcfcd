/*
 * Follows a run along its road from the main page to the menu again, with a bot that defeats
 * enemies instantly. A run begins either through Begin, which clicks Play and checks the first
 * level, or directly in a given chapter. The bot plays until a condition is met and records the
 * levels on its way, which the tests compare with the expected route before they look at progress
 * and souls.
 */
namespace Brimquaver.Modes.Tests;

public class AdventureRoadTests
{
    /// <summary>A bot who takes every extra challenge fights all bosses and champions of a world in one level.</summary>
    [Theory]
    [InlineData(false, "brw_survival brw_boss brw_survival brw_boss as_survival as_boss as_survival as_boss edge_boss")]
    [InlineData(true, "brw_survival brw_boss as_survival as_boss edge_boss")]
    public void AChapterIsPlayedFromTheMenuToTheEdgeAndBack(bool isBrave, string levels)
    {
        using HeadlessGame play = new();
        InstantKillBot bot = Begin(play, isBrave);
        // False means that 900 seconds ran out before the menu came back, so a run that gets stuck
        // fails here.
        Assert.True(bot.PlayUntil(InstantKillBot.IsInMenu, seconds: 900));
        Assert.Equal(levels, string.Join(' ', bot.Levels));
        // One chapter is completed, the cycle has moved on by one, and no run is left active.
        Assert.Equal((1, 1, false), (LibAdventure.I.completedNormalChapters.v, Adventure.I.CycleIndex, Adventure.I.IsActive()));
        Assert.InRange(LibCurrency.I.Souls, 3000, 20000);
        Assert.InRange(bot.Upgrades, 5, 20);
    }

    /// <summary>Covers all six worlds, with their curses and the three guardians.</summary>
    [Fact]
    public void TheLastChapterIsPlayedToItsEnd()
    {
        using HeadlessGame play = HeadlessGame.InChapter(5);
        InstantKillBot bot = new(play) { IsBrave = true };
        // The levels visited so far serve as the failure message and show where the bot got stuck.
        Assert.True(bot.PlayUntil(InstantKillBot.IsInMenu, seconds: 3000), string.Join(' ', bot.Levels));
        Assert.Equal(
            "as_survival as_boss brw_survival brw_boss fl_boss ff_survival ff_boss ms_boss edge_boss", string.Join(' ', bot.Levels));
        Assert.Equal(6, LibAdventure.I.completedNormalChapters);
    }

    [Fact]
    public void GivingUpARunKeepsItsRewards()
    {
        using HeadlessGame play = new();
        InstantKillBot bot = Begin(play, isBrave: false);
        // Waits for the hero as well as for the boss level, since the name alone does not show
        // that play has begun.
        Assert.True(bot.PlayUntil(static () => G.levelMeta!.baseFileName == "brw_boss" && LevelController.I?.hero != null, seconds: 200));
        play.Hold(Key.Escape, 0.1);
        play.Play(0.5);
        play.Click("Give up");
        play.Play(1.5);
        Assert.Contains("You lost", play.Texts);
        Assert.True(bot.PlayUntil(InstantKillBot.IsInMenu, seconds: 20));
        play.Play(1);
        Assert.False(Adventure.I.IsActive());
        // The souls collected before giving up must still be there; the range allows for varying
        // loot.
        Assert.InRange(LibCurrency.I.Souls, 100, 1000);

        // A new run can be started afterwards.
        play.Click("Play");
        play.Play(3);
        Assert.Equal(("brw_survival", 18), (G.levelMeta!.baseFileName, LibCurrency.I.SoulSeekers));
    }

    /// <summary>
    /// The waits leave time for the menu to appear and for the level to load. The bot is created
    /// only once the first level is confirmed.
    /// </summary>
    static InstantKillBot Begin(HeadlessGame play, bool isBrave)
    {
        play.Play(2);
        play.Click("Play");
        play.Play(3);
        Assert.Equal((SceneSwitch.kSceneLevel, "brw_survival"), (GameLoop.Current.Scenes.Current.Name, G.levelMeta!.baseFileName));
        return new InstantKillBot(play) { IsBrave = isBrave };
    }
}
