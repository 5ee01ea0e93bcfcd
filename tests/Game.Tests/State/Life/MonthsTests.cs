namespace Brimquaver.State.Tests;

public sealed class MonthsTests
{
    const int Chapters = 6;
    const int Modes = 3;

    /// <summary>Nothing gets lost and nothing is paid twice, and the player gets everywhere in the end.</summary>
    [Theory]
    [InlineData(1, 0.0)]
    [InlineData(2, 0.05)]
    public void EverythingCanBeReachedAndExplained(int seed, double trouble)
    {
        using RandomPlayer player = new(seed, trouble);
        DateTimeOffset start = player.Now;
        while (player.Begun.Count < Chapters * Modes || player.Missed.Any())
        {
            player.Act();
            Assert.True(player.Now < start.AddYears(3), $"Still to be done: {string.Join(", ", player.Missed)}. Begun: {string.Join(", ", player.Begun)}");
        }
    }
}
