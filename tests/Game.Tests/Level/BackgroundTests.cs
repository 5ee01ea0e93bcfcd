/*
 * Enters a survival level, a boss level and the survival level again in one game, and compares how
 * far the backdrop is shifted in each.
 */
namespace Brimquaver.Level.Tests;

public sealed class BackgroundTests
{
    [Fact]
    public void EachLayoutShowsTheSkyInAPlaceOfItsOwn()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        (float first, float boss, float again) = (EnterLevel(LevelMeta.ModeType.SURVIVAL), EnterLevel(LevelMeta.ModeType.BOSS), EnterLevel(LevelMeta.ModeType.SURVIVAL));
        // The shift must depend on the layout alone, not on earlier visits.
        Assert.Equal(first, again);
        Assert.True(MathF.Abs(boss - first) > 50f);

        float EnterLevel(LevelMeta.ModeType mode)
        {
            game.EnterLevel(G.levels[World.Type.BROKEN_WORLD].procedural[mode]);
            return HeadlessGame.FindAll<Backdrop>()[0].Shift;
        }
    }
}
