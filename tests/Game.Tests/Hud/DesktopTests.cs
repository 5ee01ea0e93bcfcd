/*
 * Drives a whole headless game through window and key events and checks that pages and pauses
 * react to them correctly. Each test starts in the first chapter with its own game, since xUnit
 * creates a new instance of the class per test and disposes it afterwards.
 */
namespace Brimquaver.Hud.Tests;

/// <summary>Losing the window focus, and keys that are still held when a page opens.</summary>
public sealed class DesktopTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InChapter(1);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AHeroWhoEntersWhileTheWindowHasNoFocusIsPaused()
    {
        _game.Send(new InputEvent(InputKind.Leave));
        Assert.True(_game.WaitUntil(OverlayPause.I!.IsPaused, seconds: 6));
        _game.Send(new InputEvent(InputKind.Return));
        // Regaining the focus does not have to resume the game; the key press does.
        _game.Press(Key.Enter);
        Assert.False(LevelController.I!.IsPaused);
    }

    [Fact]
    public void TheRevivalCountdownWaitsForTheFocus()
    {
        _game.Play(3);
        bool isOver = false;
        CanvasAscension.I.AnimateRevival(static _ => { }, () => isOver = true);
        _game.Play(4);
        _game.Send(new InputEvent(InputKind.Leave));
        _game.Play(20);
        _game.Send(new InputEvent(InputKind.Return));
        // The countdown has now had 4 + 5.5 = 9.5 seconds with focus, and the 20 without it must
        // not count. One more second completes it.
        _game.Play(5.5);
        Assert.False(isOver);
        _game.Play(1);
        Assert.True(isOver);
    }

    [Fact]
    public void EscapeOnARewardDoesNotOpenThePause()
    {
        _game.Play(3);
        // Gameplay stands still behind the reward, and the callback that runs when the rewards are
        // done releases it.
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        CanvasReward.I.AddReward(LibCurrency.Type.SOULS, 1);
        CanvasReward.I.AnimateRewards(() => TimeX.RemoveTimeScale(this));
        _game.Play(1);
        _game.Press(Key.Escape);
        Assert.False(LevelController.I!.IsPaused);
        // The first Escape was used up by the reward, so it takes a second one to open the pause.
        _game.Press(Key.Escape);
        Assert.True(OverlayPause.I!.IsPaused());
    }

    [Fact]
    public void KeysFromTheFightChooseNoUpgrade()
    {
        _game.Play(3);
        // The key is pressed without a release, so it is still held when the upgrade page opens.
        _game.Send(new InputEvent(InputKind.Press, Key.Right));
        _game.Play(0.1);
        Assert.Equal(CursorShape.Hidden, _game.Host.Controls.Computer.Cursor);
        OverlayHunterUpgrade.I!.Animate(isAbility: false, onChosen: null);
        List<HunterUpgradePillar> cards = OverlayHunterUpgrade.I.GameObject.GetAllBelow<HunterUpgradePillar>();
        for (int jump = 0; jump < 8; jump++)
        {
            _game.Press(Key.Space);
        }
        // Neither the held Right key nor the repeated jumps may move the focus or choose a card.
        Assert.Same(cards[1], _game.Host.Interface.Focus.Current);
        Assert.NotEqual(CursorShape.Hidden, _game.Host.Controls.Computer.Cursor);

        // Fresh presses made after that work normally: A moves the focus and Space chooses.
        _game.Press(Key.A);
        Assert.Same(cards[0], _game.Host.Interface.Focus.Current);
        _game.Press(Key.Space);
        Assert.False(HeadlessGame.IsOpen<OverlayHunterUpgrade>());
    }
}
