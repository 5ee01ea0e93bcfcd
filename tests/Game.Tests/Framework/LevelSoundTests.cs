/*
 * Runs a headless game in its first level and asks the sound code itself what it would play and
 * how loud, without listening to any output.
 */
namespace Brimquaver.Framework.Tests;

/// <summary>Tests the game's real sounds in a real level.</summary>
public sealed class LevelSoundTests
{
    [Fact]
    public void ABurstOfVariationsPlaysOneSound()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        List<SoundClip?> takes = [.. Enumerable.Range(0, 20).Select(static _ => AddressManager.I.GetAudio("enemy_burst"))];
        // With a single clip behind the name, the next check would only show that repeats of one
        // clip are held back.
        Assert.True(takes.Distinct().Count() > 1);
        // No time is played between the 20 calls, so exactly one of them may return a player.
        Assert.Single(takes, static take => SFX.I.Play(take, volume: 1f) != null);
    }

    [Fact]
    public void PausingSilencesPositionalSoundsAndResetsTheMusicPitch()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        MusicPlayer.I!.pitch.Add(new Float(0.5f), ValueComp.OpType.MULT, shouldUpdate: true);
        Assert.Equal(1f, SFX.GetWorldVolume(game.Hero.Center()));
        game.Press(Key.Escape);
        Assert.Equal(0f, SFX.GetWorldVolume(game.Hero.Center()));
        Assert.Equal(1f, MusicPlayer.I.pitch.Value);
    }
}
