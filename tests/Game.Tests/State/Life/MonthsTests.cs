namespace Brimquaver.State.Tests;

public sealed class MonthsTests
{
    [Fact]
    public void MonthsOfPlayLoseNothingPayNothingTwiceAndEndNowhere()
    {
        List<string>? missed = null;
        foreach ((int seed, double trouble) in new[] { 0.0, 0.02, 0.1 }.Index())
        {
            using RandomPlayer player = new(seed, trouble);
            DateTimeOffset end = player.Now.AddDays(100);
            while (player.Now < end)
            {
                player.Act();
            }
            Assert.True(LibAdventure.I.completedNormalChapters > 0, "Months of play have led nowhere.");
            missed = [.. player.GetMissed().Intersect(missed ?? player.GetMissed())];
        }
        Assert.Empty(missed!);
    }
}
