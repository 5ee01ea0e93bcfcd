namespace Brimquaver.State.Tests;

/// <summary>Simulates months of play with a <see cref="RandomPlayer"/>.</summary>
public sealed class LongPlayTests
{
    const int Chapters = 6;
    const int Modes = 3;

    /// <summary>Nothing is lost or paid twice, and every action, chapter and mode is reached within three years.</summary>
    [Theory]
    [InlineData(1, 0.0)]
    [InlineData(2, 0.05)]
    public void AllContentIsReachableAndBalancesAddUp(int seed, double failureRate)
    {
        using RandomPlayer player = new(seed, failureRate);
        DateTimeOffset start = player.Now;
        while (player.Begun.Count < Chapters * Modes || player.Missed.Any())
        {
            player.Act();
            Assert.True(player.Now < start.AddYears(3), $"Still to be done: {string.Join(", ", player.Missed)}. Begun: {string.Join(", ", player.Begun)}");
        }
    }
}
