/*
 * Plays small JSON effects through EffectProbe and checks where their particles and bands are
 * drawn, never reading the effect's inner state. The probe starts an effect, steps it at a chosen
 * frame rate and returns everything drawn, sorted from left to right, so an index into the result
 * means a place from the left. Most expected numbers follow from speed times time. Changes to a
 * playing effect are made through the probe's Effect, between Play or Step and the next Look.
 */
namespace Engine.Effects.Tests;

/// <summary>An effect's appearance depends only on its definition, its seed and its age.</summary>
public class RunningEffectTests
{
    const string Fountain = """
        { "length": 0.4, "layers": [
          { "particles": "s#a b", "burst": "4~9", "times": 3, "every": 0.07, "life": ".1~.6", "speed": "1~4", "drag": 2, "gravity": 9, "space": "world" },
          { "particles": "s#a", "rate": "0:0 1:60:line", "life": ".1~.3", "disc": 1, "sway": "wave 0 .3 2", "ends": "spark" },
          { "particles": "s#a", "name": "spark", "waits": true, "burst": 2, "most": 90, "life": 0.2, "speed": "1~2" },
          { "line": 3, "jag": 0.5, "again": 0.06, "length": 1 },
          { "arc": "0:1 1:2", "thick": 0.1, "length": 1, "pieces": 5, "scatter": "0:0 1:0~1" }
        ] }
        """;

    /// <summary>
    /// The ages are whole numbers of frames at both rates, such as 36 and 3 frames for 0.15 s, so
    /// both runs end at the same age and place. The last one lies beyond the effect's length of
    /// 0.4.
    /// </summary>
    [Theory]
    [InlineData(0.15f)]
    [InlineData(0.35f)]
    [InlineData(0.55f)]
    public void AnEffectLooksTheSameAtEveryFrameRate(float seconds)
    {
        Vector2 speed = new(12f, -3f);
        (Vector2 Place, Color Color)[] smooth = new EffectProbe(Fountain).Play(seconds, 240, speed).Look();
        (Vector2 Place, Color Color)[] slow = new EffectProbe(Fountain).Play(seconds, 20, speed).Look();
        (Vector2 Place, Color Color)[] other = new EffectProbe(Fountain).Play(seconds, 240, speed, seed: 2).Look();

        // Without this the comparison below would also pass if nothing were drawn.
        Assert.True(smooth.Length > 20);
        Assert.Equal(smooth.Length, slow.Length);
        // Matches by nearness and not by index, since a tiny rounding difference can swap
        // neighbours in the sorted result.
        Assert.All(smooth, thing => Assert.Contains(slow, same => Vector2.Distance(thing.Place, same.Place) < 0.01f));
        Assert.NotEqual(smooth, other);
    }

    /// <summary>One particle, which lives for 2 seconds, flies at 4 units a second. The target is 10 units from its start.</summary>
    [Theory]
    [InlineData(0f, 1.95f, 2.05f)]
    [InlineData(15f, 0.6f, 1.5f)]
    public void AnAttractedParticleArrivesAsItExpires(float minSpeed, float earliest, float latest)
    {
        const string Spark = """{ "length": 0.1, "layers": [{ "particles": "s#a", "burst": 1, "life": 2, "speed": 4, "heading": 90 }] }""";
        const float Frame = 1f / 60f;
        // Playing for 0 seconds only starts the effect, so the loop below makes each step itself
        // and path[0] is the starting place.
        EffectProbe probe = new EffectProbe(Spark).Play(0f, 60);
        Attraction attraction = new(new Vector2(10f, 0f), Delay: 0.5f, minSpeed, static progress => progress, MaxParticles: -1);
        List<Vector2> path = [];

        // The pattern matches exactly one drawn thing, so the loop ends once the particle has
        // expired.
        while (probe.Look() is [var particle])
        {
            path.Add(particle.Place);
            probe.Effect.Attract(attraction, Frame);
            probe.Effect.Step(Frame, Matrix3x2.Identity);
        }

        // After 30 frames of 1/60 s the age equals the delay of 0.5 s, and the particle must still
        // be where an unattracted one would be.
        Assert.Equal(0f, Vector2.Distance(new EffectProbe(Spark).Play(0.5f, 60).Look()[0].Place, path[30]), tolerance: 0.001f);
        Assert.InRange(Vector2.Distance(path[^1], attraction.Target), 0f, 0.4f);
        Assert.InRange(path.Count * Frame, earliest, latest);
        // At most 0.4 units a frame, or 24 a second, so the particle flies to the target and
        // doesn't jump there.
        Assert.All(path.Zip(path.Skip(1)), static step => Assert.InRange(Vector2.Distance(step.First, step.Second), 0f, 0.4f));
    }

    /// <summary>One particle spawns at the origin while the effect moves away.</summary>
    [Theory]
    [InlineData("effect", 6f)]
    [InlineData("world", 0f)]
    [InlineData("slide", 2f)]
    public void ParticlesFollowTheirSimulationSpace(string space, float expected)
    {
        EffectProbe probe = new($$"""{ "layers": [{ "particles": "s#a", "burst": 1, "life": 9, "space": "{{space}}" }] }""");
        // Slide is 5 when the particle spawns and 7 when it is drawn, while the effect moves from
        // 0 to 6. Thus "effect" gives 6, "world" gives 0 and "slide" gives 7 - 5 = 2.
        probe.Effect.Slide = Matrix3x2.CreateTranslation(5f, 0f);
        probe.Play(1f, 60, new Vector2(6f, 0f));
        probe.Effect.Slide = Matrix3x2.CreateTranslation(7f, 0f);

        Assert.Equal(expected, probe.Look().Single().Place.X, 3);
    }

    [Fact]
    public void PulledParticlesReachTheTargetAndATrailCoversTheRecentPath()
    {
        EffectProbe pulled = new("""{ "layers": [{ "particles": "s#a", "burst": 5, "speed": "1~9", "life": 1, "pull": "0:0 1:1" }] }""");
        pulled.Effect.Target = new Vector2(3f, 4f);
        Assert.All(pulled.Play(0.999f, 1000).Look(), thing => Assert.True(Vector2.Distance(thing.Place, new Vector2(3f, 4f)) < 0.05f));

        EffectProbe trail = new("""{ "length": 1, "layers": [{ "trail": 0.5 }] }""");
        (Vector2 Place, Color Color)[] seen = trail.Play(0.75f, 100, new Vector2(4f, 0f)).Look();
        // At 4 units a second the head is at 3 after 0.75 s, and the place of 0.5 s earlier is 1.
        // The probe records the middle of each band, which lies slightly inside these ends.
        Assert.InRange(seen[0].Place.X, 0.95f, 1.1f);
        Assert.InRange(seen[^1].Place.X, 2.9f, 3.05f);
    }

    [Fact]
    public void ParametersCanChangeWhilePlaying()
    {
        EffectProbe probe = new("""
            { "parameters": { "reach": 2, "light": "#ff0000", "golden": 0 }, "layers": [
              { "sprite": "s#a", "x": "1 * reach", "colour": "light" },
              { "sprite": "s#a", "x": 9, "when": "golden" },
              { "sprite": "s#a", "x": 8, "when": "!golden" }
            ] }
            """);
        probe.Play(0.5f, 10);
        Assert.Equal([2f, 8f], probe.Look().Select(thing => thing.Place.X));

        // Set returns whether the effect knows the parameter, so the chain also checks that all
        // three names were found.
        Assert.True(probe.Effect.Set("reach", 5f) && probe.Effect.Set("golden", 1f) && probe.Effect.Set("light", Color.Parse("#00ff00")));
        probe.Effect.Step(0.1f, Matrix3x2.Identity);
        Assert.Equal([5f, 9f], probe.Look().Select(thing => thing.Place.X));
        // The first thing seen is the leftmost, the sprite that "reach" has moved to 5.
        Assert.Equal(Color.Parse("#00ff00"), probe.Look()[0].Color);
        Assert.False(probe.Effect.Set("reech", 1f));
    }
}
