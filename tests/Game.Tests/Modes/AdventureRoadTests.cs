namespace Brimquaver.Modes.Tests;

public class AdventureRoadTests
{
    /// <summary>Whoever takes each extra challenge meets all leaders and champions of a world at once.</summary>
    [Theory]
    [InlineData(false, "brw_survival brw_boss brw_survival brw_boss as_survival as_boss as_survival as_boss edge_boss")]
    [InlineData(true, "brw_survival brw_boss as_survival as_boss edge_boss")]
    public void AChapterIsPlayedFromTheMenuToTheEdgeAndBack(bool isBrave, string levels)
    {
        using HeadlessGame play = new();
        InstantKillBot player = Begin(play, isBrave);
        Assert.True(player.PlayUntil(InstantKillBot.IsInMenu, seconds: 900));
        Assert.Equal(levels, string.Join(' ', player.Levels));
        Assert.Equal((1, 1, false), (LibAdventure.I.completedNormalChapters.v, Adventure.I.CycleIndex, Adventure.I.IsActive()));
        Assert.InRange(LibCurrency.I.Souls, 3000, 20000);
        Assert.InRange(player.Upgrades, 5, 20);
    }

    /// <summary>Through all six worlds, with their curses and their three guardians.</summary>
    [Fact]
    public void TheLastChapterIsPlayedToItsEnd()
    {
        using HeadlessGame play = HeadlessGame.InChapter(5);
        InstantKillBot player = new(play) { IsBrave = true };
        Assert.True(player.PlayUntil(InstantKillBot.IsInMenu, seconds: 3000), string.Join(' ', player.Levels));
        Assert.Equal(
            "as_survival as_boss brw_survival brw_boss fl_boss ff_survival ff_boss ms_boss edge_boss", string.Join(' ', player.Levels));
        Assert.Equal(6, LibAdventure.I.completedNormalChapters);
    }

    /// <summary>The player gives up, and keeps what the run has brought.</summary>
    [Fact]
    public void ARunThatIsGivenUpIsPaid()
    {
        using HeadlessGame play = new();
        InstantKillBot player = Begin(play, isBrave: false);
        Assert.True(player.PlayUntil(static () => G.levelMeta!.baseFileName == "brw_boss" && LevelController.I?.hero != null, seconds: 200));
        play.Hold(Key.Escape, 0.1);
        play.Play(0.5);
        play.Click("Give up");
        play.Play(1.5);
        Assert.Contains("You lost", play.Texts);
        Assert.True(player.PlayUntil(InstantKillBot.IsInMenu, seconds: 20));
        play.Play(1);
        Assert.False(Adventure.I.IsActive());
        Assert.InRange(LibCurrency.I.Souls, 100, 1000);

        // And the next one can begin.
        play.Click("Play");
        play.Play(3);
        Assert.Equal(("brw_survival", 18), (G.levelMeta!.baseFileName, LibCurrency.I.SoulSeekers));
    }

    static InstantKillBot Begin(HeadlessGame play, bool isBrave)
    {
        play.Play(2);
        play.Click("Play");
        play.Play(3);
        Assert.Equal((SceneSwitch.kSceneLevel, "brw_survival"), (GameLoop.Current.Scenes.Current.Name, G.levelMeta!.baseFileName));
        return new InstantKillBot(play) { IsBrave = isBrave };
    }
}
