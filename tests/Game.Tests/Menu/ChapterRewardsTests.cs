/*
 * Opens the chapter rewards page in a chosen state of progress and checks which card it centres
 * and what can be claimed or selected there. Open writes the progress, the mode and the rewards
 * already claimed, and only then enters the page, which picks its card from them. CenteredCard
 * finds the card by its position on the screen, so the checks follow the scroll position.
 */
using static Brimquaver.State.Adventure.ModeType;

namespace Brimquaver.Menu.Tests;

/// <summary>Tests the chapter rewards page.</summary>
public sealed class ChapterRewardsTests : MenuGame
{
    static CanvasChapterRewards Page => CanvasChapterRewards.I!;

    /// <summary>The texts of the card in the middle of the window.</summary>
    List<string> CenteredCard
    {
        get
        {
            // Single demands exactly one card within three pixels of the middle, so reading this
            // while the strip is between two cards throws.
            float middle = Player.Host.Interface.ScreenSize.X / 2f;
            GroupChapterReward card = HeadlessGame.FindAll<GroupChapterReward>().Single(group => MathF.Abs(Player.PixelOf(group.Get<Rect>()!).X - middle) < 3f);
            return [.. card.GameObject.GetAllBelow<Label>(activeOnly: true).Select(static label => label.Text)];
        }
    }

    /// <summary>
    /// A chapter has three rewards. With two chapters completed, 5 claimed leave one open in
    /// chapter 2, while 6 claimed move the page on to chapter 3.
    /// </summary>
    [Theory]
    [InlineData(NORMAL, 0, 0, "Chapter 1", "Next reward at 10%")]
    [InlineData(NORMAL, 2, 5, "Chapter 2", "Claim")]
    [InlineData(NORMAL, 2, 6, "Chapter 3", "Select")]
    [InlineData(NORMAL, 6, 14, "Chapter 5", "Claim")]
    [InlineData(NORMAL, 6, 18, "Chapter 6", "Completed: 100%")]
    [InlineData(HARD, 1, 0, "Chapter 1", "Claim")]
    [InlineData(TURBO, 3, 0, "Chapter 3", "Paid at once with every run")]
    public void OpensAtTheChapterThatNeedsAttention(Adventure.ModeType mode, int completed, int claimed, string title, string text)
    {
        Open(mode, completed, claimed);
        Assert.Contains(title, CenteredCard);
        Assert.Contains(text, CenteredCard);
        // Also fails if a card offers a claim in a case that expects another text.
        Assert.Equal(text == "Claim", CenteredCard.Contains("Claim"));
    }

    [Fact]
    public void ADoubleClickClaimsAllEarlierRewardsOnceAndTheyAreSaved()
    {
        Open(NORMAL, completed: 2, claimed: 0);
        // The position is taken once, so the second click hits the same spot whatever the page
        // shows by then.
        Vector2 claim = Player.PixelOf(Player.Host.Interface.Focus.Current!.Rect);
        Player.ClickAt(claim);
        Player.ClickAt(claim);
        Player.Restart();
        Assert.Equal((5000 + 6000, 2 * 250), (LibCurrency.I.Souls, LibCurrency.I.DiamondShards));
        Assert.False(LibAdventure.I.HasChapterOutstandingRewards());
    }

    [Fact]
    public void ProgressUnlocksOnlyTheRewardsThatItHasReached()
    {
        LibAdventure.I.lastNormalChapterProgress.v = 0.1f;
        Open(NORMAL, completed: 0, claimed: 0);
        Player.Click("Claim");
        Player.Play(0.6);
        // Enter must not claim a second reward: progress of 10% pays the first 5000 souls, and the
        // next is due at 25%.
        Press(Key.Enter);
        Assert.Equal((5000, 0), (LibCurrency.I.Souls, LibCurrency.I.DiamondShards));
        Assert.Contains("Next reward at 25%", CenteredCard);
    }

    [Fact]
    public void ArrowKeysCrossAMilestoneAndSelectAChapter()
    {
        Open(NORMAL, completed: 3, claimed: 9);
        Player.Host.Resize(1024, 768);
        Player.Play(0.1);
        Assert.Contains("Chapter 4", CenteredCard);
        // The first press stops at a milestone between the cards, so chapter 3 takes two.
        Press(Key.Left);
        Press(Key.Left);
        Player.Play(1);
        Assert.Contains("Chapter 3", CenteredCard);
        Press(Key.Enter);
        // CycleIndex counts from zero, so chapter 3 is 2.
        Assert.Equal((Main, 2), (MenuController.I!.CurrentPage, Adventure.I.CycleIndex));
    }

    [Fact]
    public void AHardChapterNeedsItsNormalOne()
    {
        Open(HARD, completed: 1, claimed: 3);
        // Has to follow Open, which sets the normal chapters to 6 for the hard mode.
        LibAdventure.I.completedNormalChapters.v = 1;
        Assert.Contains("Chapter 2", CenteredCard);
        Press(Key.Enter);
        Assert.Equal((Page, 0), (MenuController.I!.CurrentPage, Adventure.I.CycleIndex));
        Assert.True(Sees("Complete the normal chapter first"));
    }

    [Fact]
    public void TheFarEndHasNothingToClaimOrSelect()
    {
        Open(NORMAL, completed: 1, claimed: 0);
        Page.GameObject.GetBelow<ScrollView>()!.Position = Vector2.UnitX;
        Player.Play(0.1);
        Assert.Contains("Coming soon", CenteredCard);
        Assert.False(Sees("Claim") || Sees("Select"));
    }

    void Open(Adventure.ModeType mode, int completed, int claimed)
    {
        LibAdventure.I.completedNormalChapters.v = mode == NORMAL ? completed : 6;
        LibAdventure.I.completedHardChapters.v = mode == NORMAL ? 0 : completed;
        Adventure.I.SetMode(mode);
        // The last index is inclusive; with nothing claimed the range is 0 to -1, which is empty.
        LibAdventure.I.ClaimChapterRewards(0, claimed - 1);
        Player.Click("Chapter 1");
        Assert.Equal(Page, MenuController.I!.CurrentPage);
    }
}
