namespace Engine.Objects.Tests;

public sealed class MetronomeTests
{
    /// <summary>40 steps a second: at 60 frames two of three have one, at 120 one of three, at 144 five of eighteen.</summary>
    [Theory]
    [InlineData(60, "110")]
    [InlineData(120, "100")]
    [InlineData(144, "100010001001000100")]
    [InlineData(59.94, "110")]
    public void StepsComeEvenlyThoughTheClockIsNoisy(double rate, string cadence)
    {
        Random random = new(3);
        FramePacer metronome = new() { DisplayRate = Math.Round(rate) };
        string steps = "";
        double total = 0;
        double last = 0;
        for (int frame = 1; frame <= 5_000; frame++)
        {
            double reading = frame / rate + (random.NextDouble() - 0.5) * 0.003;
            steps += metronome.Count(reading - last);
            total += metronome.Delta;
            last = reading;
        }

        int start = steps.IndexOf(cadence);
        string expected = string.Concat(Enumerable.Repeat(cadence, 5_000 / cadence.Length + 1));
        Assert.Equal(expected[..(5_000 - start)], steps[start..]);
        Assert.Equal(last, total, last * 0.002);
    }

    /// <summary>Each case gives measured frames in milliseconds, and what the game makes of them.</summary>
    [Theory]
    [InlineData(60, "17 33 50 16", "17:0 33:2 50:2 17:0")]
    [InlineData(60, "17 9000 17", "17:0 100:4 17:1")]
    [InlineData(0, "5 5 30 0 120", "5:0 5:0 30:1 0:0 100:4")]
    [InlineData(144, "9 9 9 9 9 9", "7:0 9:0 9:1 9:0 9:0 9:1")]
    public void StallsAreCutShortAndFreeRatesAreLeftAlone(double displayRate, string measured, string expected)
    {
        FramePacer metronome = new() { DisplayRate = displayRate };
        IEnumerable<string> frames = measured.Split(' ').Select(milliseconds =>
        {
            int steps = metronome.Count(double.Parse(milliseconds) / 1000);
            Assert.InRange(metronome.Blend, 0f, 1f);
            return $"{metronome.Delta * 1000:0}:{steps}";
        });
        Assert.Equal(expected, string.Join(' ', frames));
    }
}
