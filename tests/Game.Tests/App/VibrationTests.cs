/*
 * Deals four quick hits to the hero and records the vibrations by putting a list in place of the
 * motor. It checks both the limit on how often the device vibrates and the setting that turns
 * vibration off.
 */
namespace Brimquaver.App.Tests;

/// <summary>Tests vibration on hits.</summary>
public sealed class VibrationTests
{
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 0)]
    public void HitsVibrateAtMostTwiceASecondAndOnlyWhenAllowed(bool isAllowed, int expected)
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        Settings.I.isVibration.Set(isAllowed);
        List<Vibration> vibrations = [];
        VibrationManager.I.Motor = vibrations.Add;

        // The hits fall at 0, 0.2, 0.4 and 0.6 seconds. With half a second between vibrations,
        // only the first and the last get through, which gives two.
        for (int hit = 0; hit < 4; hit++)
        {
            LevelController.DealDmg(game.Hero, game.Hero, Vector2.Zero, Vector2.Zero, 1, VFXHitEffect.EffectColor.WHITE);
            game.Play(0.2);
        }

        VibrationManager.I.Motor = null;
        Assert.Equal(Enumerable.Repeat(new Vibration(100, 80), expected), vibrations);
    }
}
