namespace Brimquaver.Framework.Tests;

/// <summary>Tests looping sounds, whose audio sources are shared between players of the same clip.</summary>
public sealed class LoopingSoundTests : IDisposable
{
    readonly FrameworkGame _game = new();
    readonly Dictionary<string, SFXPlayer> _players = [];

    public LoopingSoundTests()
    {
        _game.OpenScene<TestLevel>();
        SFX.I.Init();
    }

    public void Dispose()
    {
        _game.Dispose();
    }

    /// <summary>
    /// "a=0.2" starts a player, "a&gt;0.1" changes its volume and "-a" stops it. After each step, the output is the sum of the two
    /// loudest players.
    /// </summary>
    [Theory]
    [InlineData("a=0.2 b=0.9 c=0.5 -b -c -a", "0.2 1.1 1.4 0.7 0.2 0")]
    [InlineData("a=0.5 b=0.5 c=0.5 -a -a -b -c", "0.5 1 1 1 1 0.5 0")]
    [InlineData("a=0.5 b=0.3 a>0.1 b>0 a>0.9", "0.5 0.8 0.4 0.1 0.9")]
    [InlineData("a=0.5 off on -a", "0.5 0 0.5 0")]
    public void OneClipUsesAtMostTwoSources(string steps, string expected)
    {
        SoundClip clip = Clips.Make(0.3f);
        List<string> volumes = [];
        foreach (string step in steps.Split(' '))
        {
            Do(step, clip);
            // Longer than the clip, so that it has to loop.
            _game.Play(0.4);
            volumes.Add(_game.Mixer.MeasureVolume().ToString(CultureInfo.InvariantCulture));
        }
        Assert.Equal(expected, string.Join(' ', volumes));
    }

    [Fact]
    public void AllLoopsTogetherUseAtMostTenSources()
    {
        SoundClip shared = Clips.Make(1f);
        List<SFXPlayer> players = [.. Enumerable.Range(0, 3).Select(_ => Start(shared))];
        players.AddRange(Enumerable.Range(0, 8).Select(_ => Start(Clips.Make(1f))));
        Assert.All(players, static player => Assert.True(player.IsPlaying));
        Assert.False(Start(Clips.Make(1f)).IsPlaying);
        Assert.Equal(10f, _game.Mixer.MeasureVolume(), tolerance: 0.1f);

        SFX.I.Clear();
        Assert.Equal(0f, _game.Mixer.MeasureVolume());
        Assert.True(Start(shared).IsPlaying);
    }

    void Do(string step, SoundClip clip)
    {
        if (step is "on" or "off")
        {
            Settings.I.isSFXOn.Set(step == "on");
        }
        else if (step[0] == '-')
        {
            _players[step[1..]].Stop();
        }
        else
        {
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
