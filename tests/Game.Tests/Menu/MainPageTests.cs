/*
 * Calls the handlers of the main page or presses its buttons, then compares the chosen mode and
 * chapter, the open page and the balances. MenuGame starts the game and brings it to the menu.
 * Complete writes the numbers of finished chapters straight into LibAdventure, which decides what
 * is unlocked, so it has to run before the mode or chapter is changed. DoublePress aims at a
 * caption and sends two presses in quick succession, to show which of them a page accepts.
 */
using static Brimquaver.State.Adventure.ModeType;

namespace Brimquaver.Menu.Tests;

/// <summary>Tests the main page: modes, chapters and the Play button.</summary>
public sealed class MainPageTests : MenuGame
{
    /// <summary>Each mode opens at its furthest unlocked chapter. Chapters are counted from 0.</summary>
    [Theory]
    [InlineData(0, 0, "NORMAL 0, NORMAL 0")]
    [InlineData(1, 0, "HARD 0, NORMAL 1")]
    [InlineData(4, 2, "HARD 2, TURBO 1, NORMAL 4")]
    [InlineData(6, 6, "HARD 5, TURBO 5, NORMAL 5")]
    public void TheModeButtonCyclesThroughUnlockedModes(int normal, int hard, string expected)
    {
        Complete(normal, hard);
        // The query is lazy: the clicks happen when string.Join reads it, one for each mode named
        // in the expected text. With 4 normal and 2 hard chapters, three clicks go from normal to
        // HARD 2, TURBO 1 and back to NORMAL 4. Reading it twice would click twice as often.
        IEnumerable<string> seen = expected.Split(", ").Select(_ =>
        {
            Main.OnModeBtnClicked();
            return $"{Adventure.I.Mode} {Adventure.I.CycleIndex}";
        });
        Assert.Equal(expected, string.Join(", ", seen));
    }

    [Fact]
    public void OnlyUnlockedChaptersCanBeSelected()
    {
        Complete(normal: 1, hard: 0);
        Main.TryIncDifficulty();
        // One finished chapter unlocks the indexes 0 and 1, so an increase beyond 1 is refused
        // with a hint.
        Main.TryIncDifficulty();
        Assert.Equal(1, Adventure.I.CycleIndex);
        Player.Play(0.1);
        Assert.True(Sees("Complete the normal chapter first"));
        Main.TryDecDifficulty();
        Main.TryDecDifficulty();
        Assert.Equal(0, Adventure.I.CycleIndex);
    }

    [Fact]
    public void PlayPointsAtUnclaimedRewardsFirst()
    {
        Complete(normal: 1, hard: 0);
        Main.OnPlayButtonClicked();
        Player.Play(0.5);
        Assert.True(Sees("Collect your chapter rewards"));
        // The first Enter follows the hint to the rewards page, and the second, below, claims the
        // rewards there.
        Press(Key.Enter);
        Assert.Equal(CanvasChapterRewards.I, MenuController.I!.CurrentPage);
        Player.Play(0.3);
        Press(Key.Enter);
        Player.Play(0.6);
        Assert.True(Sees("You got") && Sees("+5 000 Souls"));
        Assert.Equal((5000, 250), (LibCurrency.I.Souls, LibCurrency.I.DiamondShards));
        Assert.False(LibAdventure.I.HasChapterOutstandingRewards());
    }

    [Fact]
    public void TurboPaysAtOnce()
    {
        Complete(normal: 1, hard: 1);
        Adventure.I.SetMode(TURBO);
        LibCurrency.I.SoulSeekers = 3;
        Main.OnPlayButtonClicked();
        Player.Play(0.6);
        Assert.Equal(0, LibCurrency.I.SoulSeekers);
        Assert.Equal(Adventure.I.GetTurboSoulsReward(0), LibCurrency.I.Souls);
        Assert.Equal(SceneSwitch.kSceneMenu, Player.Host.Loop.Scenes.Current.Name);
    }

    [Fact]
    public void BuyingTheMissingSoulSeekerStartsTheRun()
    {
        Complete(normal: 1, hard: 1);
        Adventure.I.SetMode(TURBO);
        (LibCurrency.I.SoulSeekers, LibCurrency.I.OraclePaw) = (2, 7);
        Main.OnPlayButtonClicked();
        Player.Play(0.6);
        Assert.True(Sees("You need more soul seekers"));
        // "5" is the price in paws of the one missing seeker. It leaves 7 - 5 = 2 paws, and the
        // run then starts without another click and takes all 3 seekers.
        Player.Click("5");
        Player.Play(0.6);
        Assert.Equal((0, 2), (LibCurrency.I.SoulSeekers, LibCurrency.I.OraclePaw));
        Assert.Equal(Adventure.I.GetTurboSoulsReward(0), LibCurrency.I.Souls);
        Assert.False(OverlayDialog.I.IsVisible);
    }

    /// <summary>The player could pay for whatever lies under the second click.</summary>
    [Theory]
    [InlineData("Collection", typeof(CanvasTokenCollection))]
    [InlineData("Hunting", typeof(CanvasHunting))]
    [InlineData("Oracle", typeof(CanvasOracle))]
    [InlineData("Alchemy", typeof(CanvasAlchemy))]
    [InlineData("Shop", typeof(CanvasShop))]
    public void ADoubleClickOnAnEntryOnlyOpensItsPage(string entry, Type page)
    {
        Player.SkipDays(2);
        Complete(normal: 1, hard: 0);
        MenuController.I!.ShowPage(Main);
        Player.Play(1);
        // Get can return null for a type, and OfType drops those. The rest become 10,000, so a
        // purchase hit by the second press could be paid and would show up as a changed balance.
        List<LibCurrency.Currency> balances = [.. Enum.GetValues<LibCurrency.Type>().Select(LibCurrency.I.Get).OfType<LibCurrency.Currency>()];
        balances.ForEach(static balance => balance.Value = 10_000);
        LibHero.I.GetData("phoenix")!.SetTotalLevel(level: 0, stars: 1);
        foreach (Key key in new[] { Key.MouseLeft, Key.Enter })
        {
            DoublePress(key, entry);
            Assert.IsType(page, MenuController.I.CurrentPage);
            Player.Play(0.5);
            DoublePress(key, "Back");
            Assert.Equal(Main, MenuController.I.CurrentPage);
            Assert.False(OverlayDialog.I.IsVisible);
            Player.Play(0.5);
        }
        Assert.All(balances, static balance => Assert.Equal(10_000, balance.Value));
        // The free refresh costs nothing, so the balances would not reveal that a press had used
        // it.
        Assert.True(LibOracle.I.HasFreeRefreshClaim());
    }

    [Fact]
    public void ADoubleClickOnBackGoesBackTwoPages()
    {
        Player.Click("Collection");
        Player.Click("Phoenix");
        Player.Play(0.5);
        DoublePress(Key.MouseLeft, "Back");
        Assert.Equal(Main, MenuController.I!.CurrentPage);
    }

    void DoublePress(Key key, string caption)
    {
        Player.MovePointer(Player.Locate(caption));
        Player.PlayFrame();
        // Enter acts on the focused button and the mouse on the hovered one, so the focus is put
        // on the hovered button. The frame before it lets the game notice the new pointer
        // position.
        Player.Host.Interface.Focus.Set(HeadlessGame.FindAll<Button>().Find(static button => button.IsHovered));
        Press(key);
        Press(key);
    }

    static void Complete(int normal, int hard)
    {
        LibAdventure.I.completedNormalChapters.v = normal;
        LibAdventure.I.completedHardChapters.v = hard;
    }
}
