/*
 * Feeds scripted values to the random helpers through TestLoop, which makes their results exact.
 * The scripts also fix how many values a helper draws and in which order, since each call takes
 * the next one and an empty script throws. Only the shuffle test uses a real seeded Random.
 */
namespace Brimquaver.Core.Tests;

/// <summary>Tests the random helpers, mostly with scripted random values.</summary>
[WithForeignCulture]
public sealed class RandomTests
{
    /// <summary>
    /// The weights 1, 2, 1 sum to 4. A draw of 0.25 lands on 1, the end of the first share, and
    /// still picks index 0, while 0.26 picks index 1. If all weights are zero, the last index is
    /// the result.
    /// </summary>
    [Theory]
    [InlineData(0.0, new[] { 0f, 1f, 0f }, 1)]
    [InlineData(1.0, new[] { 0f, 1f, 0f }, 1)]
    [InlineData(0.25, new[] { 1f, 2f, 1f }, 0)]
    [InlineData(0.26, new[] { 1f, 2f, 1f }, 1)]
    [InlineData(0.76, new[] { 1f, 2f, 1f }, 2)]
    [InlineData(0.5, new[] { 0f, 0f }, 1)]
    [InlineData(0.5, new float[0], -1)]
    public void WeightedPicksSkipZeroWeights(double draw, float[] chances, int picked)
    {
        using TestLoop loop = new(draw);
        Assert.Equal(picked, URandom.PickFromChances(chances));
    }

    [Fact]
    public void RandomRangesIncludeBothEnds()
    {
        using TestLoop loop = new(0.0, 1.0 - 1e-16, 1.0, 1.0, 1.0, 0.5, 0.5);
        FRange range = new(2f, 4f);
        Assert.Equal((2f, 4f, 5), (range.Random, range.Random, new IntRange(2, 5).Random));
        // Both calls draw 1.0. A chance of exactly 1 loses, so the draw must be strictly below the
        // chance.
        Assert.Equal((false, true), (URandom.IsLucky(1f), URandom.IsLucky(1.1f)));
        Assert.Equal((false, 1), (URandom.Is, URandom.Sign()));
    }

    [Fact]
    public void RandomPointsInARingDrawTheDistanceBeforeTheAngle()
    {
        using TestLoop loop = new(0.5, 0.25, 0.5);
        // The first draw, 0.5, gives distance 3 between 2 and 4; the second, 0.25, is a quarter
        // turn. That leads from (1, 1) to (1, 4), with z kept.
        Assert.Equal(new Vector3(1f, 4f, 7f), new Vector3(1f, 1f, 7f).InCircle(4f, 2f));
        Assert.Equal(new Vector2(-1f, 1f), Vector2.One.OnCircle(2f));
    }

    [Fact]
    public void TheSameSeedGivesTheSameShuffle()
    {
        using GameLoop loop = new(new ManualClock(), new Random(8));
        List<int> first = Enumerable.Range(0, 20).ToArray().Shuffled();
        // The first loop ends before the second begins. The using declaration disposes it once
        // more at the end, so Dispose must tolerate a repeated call.
        loop.Dispose();
        using GameLoop again = new(new ManualClock(), new Random(8));
        Assert.Equal(first, Enumerable.Range(0, 20).ToArray().Shuffled());
    }
}
