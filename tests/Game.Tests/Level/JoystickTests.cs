/*
 * Drives the on-screen joystick with pointer events and reads the direction that reaches the
 * hero's physics. The tests play a little after each event, because the direction is read only
 * once frames have processed the input. They cover a fixed and a free stick, a drag right after a
 * pause, and a release while the controls are hidden.
 */
namespace Brimquaver.Level.Tests;

public sealed class JoystickTests
{
    static JoystickArea Stick => InputMain.I!.prefJoystick;

    [Theory]
    [InlineData(false, -1f)]
    [InlineData(true, 1f)]
    public void DraggingWalksAndOnlyAFreeStickFollowsThePointer(bool isFixed, float directionAfterTurning)
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        Settings.I.isFixedJoystick.Set(isFixed);
        float start = game.Hero.Transform.Position.X;

        game.MovePointer(new Vector2(200f, 400f));
        game.Send(new InputEvent(InputKind.Press, Key.MouseLeft));
        game.Play(0.1);
        game.MovePointer(new Vector2(700f, 400f));
        game.Play(0.3);
        Assert.True(game.Hero.Transform.Position.X > start + 0.5f);

        // The pointer turns back from 700 to 400. A fixed stick stays near 200, so 400 still means
        // right; a free stick was dragged along towards 700, so 400 now means left.
        game.MovePointer(new Vector2(400f, 400f));
        game.Play(0.1);
        Assert.Equal(new Vector2(directionAfterTurning, 0f), game.Hero.GPhysics!.movingDirection);

        game.Send(new InputEvent(InputKind.Release, Key.MouseLeft));
        game.Play(0.1);
        // Releasing stops the hero but leaves the stick marked as in use, until a key press takes
        // over.
        Assert.Equal((Vector2.Zero, true), (game.Hero.GPhysics.movingDirection, Stick.IsInUse));

        game.Press(Key.D);
        Assert.False(Stick.IsInUse);
    }

    [Fact]
    public void ADragRightAfterAPauseWalks()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        game.Press(Key.Escape);
        game.Play(0.5);
        Vector2 button = game.Locate(G.lang.continueStr);
        game.ClickAt(button);
        // The pointer has not moved since the click that closed the pause, so this press must
        // start a drag without a fresh move event.
        game.Send(new InputEvent(InputKind.Press, Key.MouseLeft));
        game.Play(0.1);
        game.MovePointer(button + new Vector2(200f, 0f));
        game.Play(0.1);
        Assert.Equal(Vector2.UnitX, game.Hero.GPhysics!.movingDirection);
    }

    [Fact]
    public void AStickReleasedWhileTheControlsAreHiddenDoesNotKeepWalking()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        game.MovePointer(new Vector2(200f, 400f));
        game.Send(new InputEvent(InputKind.Press, Key.MouseLeft));
        game.Play(0.1);
        game.MovePointer(new Vector2(300f, 400f));
        game.Play(0.1);

        InputMain.I!.SetInteractiveVisible(false);
        // The release arrives while the stick is hidden, and the direction must still be zero once
        // it is shown again.
        game.Send(new InputEvent(InputKind.Release, Key.MouseLeft));
        game.Play(0.1);
        InputMain.I.SetInteractiveVisible(true);
        game.Play(0.1);

        Assert.Equal(Vector2.Zero, game.Hero.GPhysics!.movingDirection);
    }
}
