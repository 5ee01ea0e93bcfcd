/*
 * Checks that two quick presses make a double jump, that a press which closes a page makes none,
 * and that the air jump turns the figure once. The test framework creates a new instance for each
 * case, so each has its own level.
 */
namespace Brimquaver.Level.Tests;

/// <summary>Tests the jump keys in a level.</summary>
public sealed class JumpKeyTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InFirstLevel();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(Key.Space, 0.05)]
    [InlineData(Key.W, 0.1)]
    [InlineData(Key.Up, 0.15)]
    public void TheSecondOfTwoFastPressesIsAnAirJump(Key key, double pause)
    {
        _game.Hold(key, 0.05);
        _game.Play(pause);
        _game.Hold(key, 0.05);
        // The second press starts 0.1 to 0.2 s after the first, depending on the pause. This
        // shifts the peak a little, hence the wide tolerance.
        Assert.Equal(6.7f, FindPeak(), 0.2f);
    }

    [Fact]
    public void APressThatClosesAPageIsNoJump()
    {
        _game.Press(Key.Escape);
        _game.Hold(Key.Space, 0.05);
        Assert.Equal(0f, FindPeak(), 0.02f);
        Assert.False(LevelController.I!.IsPaused);

        OverlayHunterUpgrade.I!.Animate(isAbility: false, onChosen: null);
        _game.Play(2.5);
        _game.Hold(Key.Space, 0.05);
        Assert.Equal(0f, FindPeak(), 0.02f);
        Assert.False(LevelController.I.IsPaused);
    }

    [Fact]
    public void AnAirJumpTurnsTheHeroOnlyOnce()
    {
        SkeletonAnimation figure = _game.Hero.GameObject.GetBelow<SkeletonAnimation>()!;
        _game.Hold(Key.Space, 0.05);
        _game.Play(0.1);
        _game.Hold(Key.Space, 0.05);
        List<bool> isUpright = [];
        for (int frame = 0; frame < HeadlessGame.FramesPerSecond / 2; frame++)
        {
            _game.PlayFrame();
            isUpright.Add(Height("head") > Height("hips"));
        }
        // Keeps only the changes: upright, upright, inverted, upright becomes true, false, true. A
        // second turn would add two more entries.
        Assert.Equal([true, false, true], isUpright.Where((value, i) => i == 0 || value != isUpright[i - 1]));

        // The pose's Y axis points down, so the sign is flipped.
        float Height(string bone) => -figure.Pose.Joint(figure.Rig.FindBone(bone)).Y;
    }

    /// <summary>Returns the greatest height of the hero's feet within a second.</summary>
    float FindPeak()
    {
        // Starting at zero means that feet below the ground still give 0.
        float peak = 0f;
        for (int frame = 0; frame < HeadlessGame.FramesPerSecond; frame++)
        {
            _game.PlayFrame();
            peak = MathF.Max(peak, _game.Feet);
        }
        return peak;
    }
}
