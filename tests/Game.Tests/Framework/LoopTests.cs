/*
 * Checks how looping players compete for a limited number of sources, mainly by measuring the
 * mixer's output. The constructor opens a level and then initializes SFX, and xUnit repeats this
 * for each case, so no player carries over. In the scripted test, Do turns each word into an
 * action on a named player, and time is played before the output is read. The other test fills up
 * the sources through Start.
 */
namespace Brimquaver.Framework.Tests;

/// <summary>Looping sounds, which many share.</summary>
public sealed class LoopTests : IDisposable
{
    readonly TestGame _game = new();
    /// <summary>
    /// Stopped players stay in the table, which lets "-a -a" stop the same one twice.
    /// </summary>
    readonly Dictionary<string, SFXPlayer> _players = [];

    public LoopTests()
    {
        _game.OpenScene<TestLevel>();
        SFX.I.Init();
    }

    public void Dispose()
    {
        _game.Dispose();
    }

    /// <summary>
    /// Users of one clip come with a volume, go, or change: after each step, what is heard is the sum of the two loudest.
    /// </summary>
    [Theory]
    [InlineData("a=0.2 b=0.9 c=0.5 -b -c -a", "0.2 1.1 1.4 0.7 0.2 0")]
    [InlineData("a=0.5 b=0.5 c=0.5 -a -a -b -c", "0.5 1 1 1 1 0.5 0")]
    [InlineData("a=0.5 b=0.3 a>0.1 b>0 a>0.9", "0.5 0.8 0.4 0.1 0.9")]
    [InlineData("a=0.5 off on -a", "0.5 0 0.5 0")]
    public void TwoSourcesPlayForAllWhoShareAClip(string steps, string heard)
    {
        SoundClip clip = Clips.Make(0.3f);
        List<string> volumes = [];
        foreach (string step in steps.Split(' '))
        {
            Do(step, clip);
            // Longer than the clip: it goes round.
            _game.Play(0.4);
            // In the first row, b and c give 0.9 + 0.5 = 1.4 while a goes unheard. Once b stops, a
            // is heard again: 0.5 + 0.2 = 0.7.
            volumes.Add(_game.Mixer.Hear().ToString(CultureInfo.InvariantCulture));
        }
        Assert.Equal(heard, string.Join(' ', volumes));
    }

    [Fact]
    public void TenSourcesPlayForAllLoopsTogether()
    {
        SoundClip shared = Clips.Make(1f);
        List<SFXPlayer> players = [.. Enumerable.Range(0, 3).Select(_ => Start(shared))];
        // The three players of the shared clip need two sources and these eight need one each,
        // which makes ten.
        players.AddRange(Enumerable.Range(0, 8).Select(_ => Start(Clips.Make(1f))));
        Assert.All(players, static player => Assert.True(player.IsPlaying));
        // A new clip would need an eleventh source. PlayLoop still returns a player, but one that
        // is not playing.
        Assert.False(Start(Clips.Make(1f)).IsPlaying);
        Assert.Equal(10f, _game.Mixer.Hear(), tolerance: 0.1f);

        SFX.I.Clear();
        Assert.Equal(0f, _game.Mixer.Hear());
        Assert.True(Start(shared).IsPlaying);
    }

    void Do(string step, SoundClip clip)
    {
        if (step is "on" or "off")
        {
            // Players survive being switched off: the row with "off on" is heard again without a
            // new PlayLoop.
            Settings.I.isSFXOn.Set(step == "on");
        }
        else if (step[0] == '-')
        {
            _players[step[1..]].Stop();
        }
        else
        {
            // Names are one character long, with the operator second and the volume after it:
            // "a>0.1" sets a to 0.1.
            string name = step[..1];
            float volume = float.Parse(step[2..], CultureInfo.InvariantCulture);
            if (step[1] == '=')
            {
                _players[name] = new SFX.Audio(clip, volume).PlayLoop(worldVolume: 1f)!;
            }
            _players[name].maxVolume = volume;
        }
    }

    static SFXPlayer Start(SoundClip clip) => new SFX.Audio(clip).PlayLoop(worldVolume: 1f)!;
}
