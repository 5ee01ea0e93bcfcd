/*
 * Sends scripted commands to a music player and compares the measured volume and pitch after each
 * one. The constructor opens a controller scene and then creates the player by hand. For each
 * step, Do makes the matching call, a quarter of a second is played, and one "volume pitch" sample
 * is added. Effects run on across steps, so a sample depends on the commands before it as well.
 */
namespace Brimquaver.Framework.Tests;

/// <summary>Tests <see cref="MusicPlayer"/>.</summary>
public sealed class MusicTests : IDisposable
{
    readonly FrameworkGame _game = new();
    readonly Dictionary<string, SoundClip> _tracks = new() { ["a"] = Clips.Make(2f), ["b"] = Clips.Make(2f) };
    readonly MusicPlayer _music;

    public MusicTests()
    {
        _game.OpenScene<GameController>();
        _music = new GameObject("Music").Add<MusicPlayer>();
    }

    public void Dispose()
    {
        _game.Dispose();
    }

    /// <summary>The volume and the pitch are sampled a quarter of a second after each step. The step "-" only waits.</summary>
    [Theory]
    [InlineData("a 0.8, -, none", "0.8 1, 0.8 1, 0 1")]
    [InlineData("a 0.8, dim 1, -, -, -, -", "0.8 1, 0.6 1, 0.4 1, 0.2 1, 0 1, 0 1")]
    [InlineData("a 0.8, dim 1, -, a 0.5, -", "0.8 1, 0.6 1, 0.4 1, 0.5 1, 0.5 1")]
    [InlineData("a 0.8, dim 1, b 1, -", "0.8 1, 0.6 1, 1 1, 1 1")]
    [InlineData("a 0.8, dim 0.2, scene, a 0.8", "0.8 1, 0 1, 0 1, 0.8 1")]
    [InlineData("a 1, slow 1, -, -, -", "1 1, 1 0.75, 1 0.5, 1 0.75, 1 1")]
    [InlineData("a 1, slow 1, slow 1, -, -, -", "1 1, 1 0.75, 1 0.38, 1 0.38, 1 0.75, 1 1")]
    [InlineData("a 1, slow 1, b 1, -", "1 1, 1 0.75, 1 1, 1 1")]
    [InlineData("a 1, mute, b 1, unmute", "1 1, 0 1, 0 1, 1 1")]
    public void VolumeAndPitchFollowTheCommands(string steps, string expected)
    {
        List<string> samples = [];
        foreach (string step in steps.Split(", "))
        {
            Do(step);
            _game.Play(0.25);
            // Two decimals are needed for the product of overlapping slowdowns, such as 0.5 * 0.75
            // = 0.375, which is rounded to 0.38.
            string pitch = MathF.Round(_music.pitch.Value, 2).ToString(CultureInfo.InvariantCulture);
            samples.Add($"{MathF.Round(_game.Mixer.MeasureVolume(), 1).ToString(CultureInfo.InvariantCulture)} {pitch}");
        }
        Assert.Equal(expected, string.Join(", ", samples));
    }

    void Do(string step)
    {
        string[] words = step.Split(' ');
        // A step without a number gets 0, which only "none" passes on.
        float number = words.Length > 1 ? float.Parse(words[1], CultureInfo.InvariantCulture) : 0f;
        switch (words[0])
        {
            case "a" or "b" or "none":
                // "none" is not in the table, so the lookup yields null and Play is asked for no
                // track.
                _music.Play(_tracks.GetValueOrDefault(words[0]), number);
                break;
            case "dim":
                // The fade is linear: "dim 1" from 0.8 loses 0.2 per quarter of a second and is
                // silent after one second.
                _music.Dim(number);
                break;
            case "slow":
                // The pitch dips to half at the middle of the given time and then recovers.
                // Overlapping slowdowns multiply instead of replacing each other.
                _music.Slow(number);
                break;
            case "scene":
                // The same player is used after this step, so it has to outlive the scene it was
                // made in.
                _game.OpenScene<GameController>();
                break;
            case "mute" or "unmute":
                Settings.I.isMusicOn.Set(words[0] == "unmute");
                // The call takes no argument, so the setting has to change first. A track started
                // while muted is heard after "unmute".
                _music.UpdateMute();
                break;
        }
    }
}
