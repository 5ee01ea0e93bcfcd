/*
 * Plays small effects on a manual clock and a device without a window, and judges them by their
 * state, their Ended events and the number of quads drawn. Add creates a player for a named
 * effect, _clock.Play moves time forward, and CountQuads draws a frame and counts. The effect
 * texts come from a dictionary, and reported problems are collected in _errors. xUnit creates an
 * instance for each test case, so neither the library nor the errors carry over.
 */
namespace Engine.Effects.Tests;

public sealed class EffectPlayerTests : IDisposable
{
    const string Hit = """{ "length": 0.3, "parameters": { "power": 1 }, "layers": [{ "particles": "s.svg#a", "burst": 8, "life": 0.2 }, { "arc": 1, "thick": "1 * power" }] }""";
    const string Aura = """{ "length": 1, "loop": true, "fade": 0.4, "layers": [{ "particles": "s.svg#a", "rate": 40, "life": 5 }, { "glow": 1, "back": true }, { "trail": 0.3 }] }""";

    readonly ManualClock _clock = new();
    readonly GraphicsDevice _device = GraphicsDevice.WithoutWindow();
    readonly List<string> _errors = [];
    readonly Dictionary<string, string> _texts = new()
    {
        ["effects/hit"] = Hit,
        ["effects/aura"] = Aura,
        ["effects/broken"] = """{ "layers": [{ "sprite": "s.svg#a", "colour": "blue-ish" }] }""",
        ["effects/torn"] = "{ layers",
    };

    readonly GameLoop _loop;
    readonly WorldView _view;
    readonly EffectLibrary _library;

    public EffectPlayerTests()
    {
        // A fixed seed keeps the random numbers the same from run to run.
        _loop = new GameLoop(_clock, new Random(1), (source, problem) => _errors.Add($"{source}: {problem.Message}"));
        _view = new WorldView(_loop, _device);
        Picture picture = new(_device.CreateTexture(32, 32)) { PixelsPerUnit = 32f };
        _library = new EffectLibrary(name => _texts[name], name => name.EndsWith("/1") ? null : picture);
    }

    public void Dispose()
    {
        _loop.Dispose();
        _device.Dispose();
    }

    [Fact]
    public void EndedIsRaisedOnceAndAStoppedLoopFadesOut()
    {
        EffectPlayer hit = Add("hit");
        EffectPlayer aura = Add("aura");
        int ends = 0;
        hit.Ended += () => ends++;
        // The different steps tell the players apart in one number: 1 means that only the hit has
        // ended, once, and 101 that each has ended once.
        aura.Ended += () => ends += 100;

        hit.Play();
        aura.Play();
        _clock.Play(_loop, 3);
        Assert.Equal((1, false, true), (ends, hit.IsPlaying, aura.IsPlaying));

        aura.Stop();
        _clock.Play(_loop, 0.3);
        // The aura fades for 0.4 s, so it still plays 0.3 s after Stop and is over after 0.5 s,
        // even though its particles could live for 5 s.
        Assert.True(aura.IsPlaying);
        _clock.Play(_loop, 0.2);
        Assert.Equal((101, false), (ends, aura.IsPlaying));
        Assert.Equal(0, CountQuads());
    }

    /// <summary>Pooled objects are deactivated and reactivated like this.</summary>
    [Fact]
    public void ReactivatingRestartsTheEffect()
    {
        EffectPlayer aura = Add("aura", player => player.IsPlayedOnEnable = true);
        _clock.Play(_loop, 0.05);
        int young = CountQuads();
        _clock.Play(_loop, 2);
        // Particles live for 5 s, so those emitted during the 2 s are still there and the count
        // has to rise.
        Assert.True(CountQuads() > young + 20);

        aura.GameObject.SetActive(false);
        // Playing on an inactive object must have no effect, as the zero quads below show.
        aura.Play();
        _clock.Play(_loop, 0.05);
        Assert.Equal((0, false), (CountQuads(), aura.IsPlaying));
        aura.GameObject.SetActive(true);
        _clock.Play(_loop, 0.05);
        // The same count as after the first 0.05 s proves a fresh start; resuming would bring back
        // the older particles.
        Assert.Equal(young, CountQuads());
    }

    [Fact]
    public void ACopyPlaysIndependentlyAndSpeedZeroFreezesIt()
    {
        EffectPlayer hit = Add("hit");
        hit.Set("power", 0f);
        EffectPlayer copy = hit.Copy();
        copy.Set("power", 2f);
        copy.Speed = 0f;
        hit.Play();
        copy.Play();
        // One second is far longer than the effect's 0.3 s, so the copy still plays only because
        // its speed is zero.
        _clock.Play(_loop, 1);

        Assert.Equal(("hit", false, true), (copy.Effect, hit.IsPlaying, copy.IsPlaying));
        copy.Speed = 1f;
        _clock.Play(_loop, 1);
        Assert.False(copy.IsPlaying);
        Assert.Empty(_errors);
    }

    /// <summary>
    /// The name "missing" has no text, so the dictionary lookup throws; "broken" has a bad colour,
    /// and "torn" is not valid JSON. Two players ask for the same effect, yet only one error may be
    /// reported.
    /// </summary>
    [Theory]
    [InlineData("missing", "missing")]
    [InlineData("broken", "broken, layer 1")]
    [InlineData("torn", "torn")]
    public void AMissingOrBrokenEffectIsLoggedOnceAndDrawsNothing(string name, string expected)
    {
        EffectPlayer player = Add(name, player => player.IsPlayedOnEnable = true);
        player.Set("power", 1f);
        Add(name).Play();
        _clock.Play(_loop, 0.1);

        Assert.Equal((0, false), (CountQuads(), player.IsPlaying));
        Assert.Contains(expected, Assert.Single(_errors));
    }

    [Fact]
    public void APooledInstanceKeepsNothingOfItsLastPlayer()
    {
        EffectPlayer strong = Add("hit", player => player.Set("power", 5f));
        EffectPlayer changed = Add("hit", player => player.SetLoop(true));
        changed.Play();
        strong.Play();
        _clock.Play(_loop, 1);
        // Deactivating hands the looping instance back for reuse. The next player must see the
        // default power of 1 and no loop, while the other player keeps its own power of 5.
        changed.GameObject.SetActive(false);

        RunningEffect reused = Add("hit").Customize();

        Assert.Equal((1f, false), (reused.Numbers[0], reused.IsLooping));
        Assert.Equal(5f, strong.Customize().Numbers[0]);
    }

    [Fact]
    public void PlayingAllocatesNothing()
    {
        for (int i = 0; i < 20; i++)
        {
            EffectPlayer player = Add(i % 2 == 0 ? "hit" : "aura");
            // Restarting on Ended keeps the short hits running, so the measured rounds cover
            // endings and restarts as well. The delegates are created here, outside the
            // measurement.
            player.Ended += player.Play;
            player.Play();
        }
        // Early rounds may still allocate while buffers grow; one round without allocations is
        // enough to pass.
        Assert.Equal(0, Allocations.LeastOf(() =>
        {
            _clock.Play(_loop, 0.5);
            CountQuads();
        }));
    }

    static EffectPlayer Add(string name, Action<EffectPlayer>? setUp = null)
    {
        return new GameObject(name).Add<EffectPlayer>(player =>
        {
            // The name and the set-up are applied before the player is enabled, which
            // IsPlayedOnEnable depends on.
            player.Effect = name;
            setUp?.Invoke(player);
        });
    }

    /// <summary>
    /// Draws the current state without moving the clock. A quad has four vertices, hence the
    /// division.
    /// </summary>
    int CountQuads()
    {
        _view.Draw();
        _device.EndFrame();
        return _device.Counters.Vertices / 4;
    }
}
