/*
 * Presses keys and clicks while levels end, pages open and upgrades are due, and checks that the
 * pause and the run stay consistent. The first three tests each stage one such moment in a level
 * of chapter 1. The last one mixes a fighting bot with seeded random input until the run ends in
 * the menu.
 */
namespace Brimquaver.Modes.Tests;

/// <summary>Keys and clicks at awkward moments. No page may open over another, and every page must have an exit.</summary>
public class RandomInputTests
{
    /// <summary>
    /// Escape and the left mouse button are listed twice, so each is drawn in 2 of 10 cases and
    /// each other key in 1 of 10.
    /// </summary>
    static readonly Key[] _keys = [Key.Escape, Key.Escape, Key.Enter, Key.Space, Key.Left, Key.Right, Key.Up, Key.Down, Key.MouseLeft, Key.MouseLeft];

    /// <summary>Otherwise the player could give up a run that has already ended or moved on.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEndedLevelCannotBePaused(bool isEscape)
    {
        using HeadlessGame game = HeadlessGame.InChapter(1);
        game.Play(3);
        if (isEscape)
        {
            LevelController.I!.OnHeroEscaped(game.Hero);
        }
        else
        {
            game.Hero.TakeCriticalDmg();
            // The hero is not gone at once after the damage, so the test waits until the
            // controller has none before it tries to pause.
            Assert.True(game.WaitUntil(static () => LevelController.I!.hero == null, seconds: 10));
        }
        game.Hold(Key.Escape, 0.05);
        Assert.False(OverlayPause.I!.IsPaused());
    }

    /// <summary>
    /// Escape steps back one page at a time: the first press opens the pause, the second leaves the
    /// question and the third ends the pause. A hero who is still there shows that the run was not
    /// given up.
    /// </summary>
    [Fact]
    public void EscapeDeclinesToGiveUpAndReturnsToThePause()
    {
        using HeadlessGame game = HeadlessGame.InChapter(1);
        game.Play(3);
        game.Press(Key.Escape);
        game.Click("Give up");
        game.Play(0.5);
        game.Press(Key.Escape);
        Assert.True(OverlayPause.I!.IsPaused());
        game.Play(1);
        game.Press(Key.Escape);
        Assert.False(OverlayPause.I.IsPaused());
        Assert.NotNull(LevelController.I!.hero);
    }

    /// <summary>The level-up banner ends during the pause, and the player then gives up.</summary>
    [Fact]
    public void GivingUpCancelsAPendingUpgradeOffer()
    {
        using HeadlessGame game = HeadlessGame.InChapter(1);
        game.Play(3);
        Adventure.I.FinishPortal(400, 0, 0, milestonesCount: 1);
        LevelController.I!.onUpgradeEarned!(true);
        // The pause must open right after the upgrade is earned, while its offer is still to come.
        game.Hold(Key.Escape, 0.1);
        game.Play(2);
        game.Click("Give up");
        game.Play(0.5);
        game.Click("Confirm");
        game.Play(1);
        Assert.Contains(G.lang.youLost, game.Texts);
        Assert.DoesNotContain(G.lang.chooseYourAbility, game.Texts);
    }

    /// <summary>
    /// A fixed seed gives the same sequence of draws each time, so a failing row can be repeated.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(44)]
    public void ARunWithRandomInputAlwaysEnds(int seed)
    {
        using HeadlessGame game = HeadlessGame.InChapter(1);
        Random random = new(seed);
        FightingBot bot = new(game);
        // The limit of 600 rounds turns a page without an exit into a failure that lists the
        // visible texts, instead of an endless loop.
        for (int round = 0; round < 600 && !InstantKillBot.IsInMenu(); round++)
        {
            if (OverlayPause.I!.IsPaused())
            {
                game.Hold(Key.Escape, 0.05);
            }
            // Stops in the menu, where the bot would start another run.
            for (int steps = random.Next(40); steps > 0 && !InstantKillBot.IsInMenu(); steps--)
            {
                // Next(40) gives 0 to 39 steps, so a round fights for at most 3.9 seconds.
                bot.Play(0.1);
            }
            for (int presses = random.Next(6); presses > 0 && !InstantKillBot.IsInMenu(); presses--)
            {
                // The pointer moves first, so that a mouse click drawn next lands on a random
                // point of the screen.
                game.Host.Controls.Take(new InputEvent(InputKind.Move, Place: game.Host.Interface.ScreenSize * new Vector2(random.NextSingle(), random.NextSingle())));
                game.Hold(_keys[random.Next(_keys.Length)], 0.04);
                game.Play(random.NextDouble() * 0.3);
            }
        }
        Assert.True(InstantKillBot.IsInMenu(), string.Join(" | ", game.Texts));
        game.Play(1);
        Assert.False(Adventure.I.IsActive());
    }
}
