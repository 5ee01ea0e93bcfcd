/*
 * Checks how FramePacer turns measured frame times into a smoothed delta and a number of fixed
 * steps of 25 ms. One test feeds it thousands of jittery frames and looks for a regular cadence,
 * the other a few chosen frame times.
 */
namespace Engine.Objects.Tests;

public sealed class FramePacerTests
{
    /// <summary>At 40 steps a second, 2 of 3 frames have a step at 60 Hz, 1 of 3 at 120 Hz and 5 of 18 at 144 Hz.</summary>
    [Theory]
    [InlineData(60, "110")]
    [InlineData(120, "100")]
    [InlineData(144, "100010001001000100")]
    [InlineData(59.94, "110")]
    public void StepsAreEvenDespiteClockJitter(double rate, string cadence)
    {
        Random random = new(3);
        FramePacer pacer = new() { DisplayRate = Math.Round(rate) };
        string steps = "";
        double total = 0;
        double last = 0;
        for (int frame = 1; frame <= 5_000; frame++)
        {
            // The jitter of up to 1.5 ms either way is added to each reading of the clock, so it
            // doesn't build up over time.
            double reading = frame / rate + (random.NextDouble() - 0.5) * 0.003;
            steps += pacer.Count(reading - last);
            total += pacer.Delta;
            last = reading;
        }

        // The cadence may begin at any frame, but from its first occurrence it must repeat without
        // a break to the end.
        int start = steps.IndexOf(cadence);
        string expected = string.Concat(Enumerable.Repeat(cadence, 5_000 / cadence.Length + 1));
        Assert.Equal(expected[..(5_000 - start)], steps[start..]);
        Assert.Equal(last, total, last * 0.002);
    }

    /// <summary>Each case lists the measured frame times in milliseconds, then the expected "delta:steps" of each frame.</summary>
    [Theory]
    [InlineData(60, "17 33 50 16", "17:0 33:2 50:2 17:0")]
    [InlineData(60, "17 9000 17", "17:0 100:4 17:1")]
    [InlineData(0, "5 5 30 0 120", "5:0 5:0 30:1 0:0 100:4")]
    [InlineData(144, "9 9 9 9 9 9", "7:0 9:0 9:1 9:0 9:0 9:1")]
    public void StallsAreClampedAndUnsyncedFramesAreNotSnapped(double displayRate, string measured, string expected)
    {
        // In "17 9000 17" the stall counts as 100 ms and gives 4 steps. The 16.7 ms from before it
        // remain, and the last frame brings them to 33, enough for one more step.
        FramePacer pacer = new() { DisplayRate = displayRate };
        IEnumerable<string> frames = measured.Split(' ').Select(milliseconds =>
        {
            int steps = pacer.Count(double.Parse(milliseconds) / 1000);
            Assert.InRange(pacer.Blend, 0f, 1f);
            return $"{pacer.Delta * 1000:0}:{steps}";
        });
        Assert.Equal(expected, string.Join(' ', frames));
    }
}
