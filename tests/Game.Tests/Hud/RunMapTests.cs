using Brimquaver.Menu.Tests;
using static Brimquaver.State.World.Type;

namespace Brimquaver.Hud.Tests;

public class RunMapTests
{
    /// <summary>Describes each row, from the first world up: its range of columns, the number of its first fight, and its exit column.</summary>
    [Theory]
    [InlineData(0, 0, "0-3 #0 ^1 | 1-4 #2 ^2 | 2-2 #4")]
    [InlineData(2, 0, "0-3 #0 ^1 | 1-4 #2 ^2 | 2-2 #4")]
    // Fighting a champion moves the exit to its column and raises the numbers of all later fights.
    [InlineData(3, 0, "0-3 #0 ^2 | 2-5 #3 ^3 | 3-3 #5")]
    [InlineData(4, 4, "0-3 #0 ^3 | 3-6 #4 ^6 | 6-6 #8")]
    public void EachRowStartsAboveThePreviousRowsExit(int first, int second, string expected)
    {
        RunMap map = new(new RunMap.Stage(BROKEN_WORLD, 2, first), new RunMap.Stage(ASCENDED_SKY, 2, second), new RunMap.Stage(EDGE, 1, 0));
        Assert.Equal(expected, string.Join(" | ", map.Rows.Select(Describe)));
    }

    [Fact]
    public void ChampionsRepeatTheBossesInReverseOrder()
    {
        RunMap map = new(new RunMap.Stage(BROKEN_WORLD, 3, 0));
        List<LevelObject.Type> bosses = World.Bosses(BROKEN_WORLD)!;
        Assert.Equal([bosses[0], bosses[1], bosses[2], bosses[3], bosses[2], bosses[1]], map.Rows[0].Fights.Select(static fight => fight.Leader));
    }

    static string Describe(RunMap.Row row)
    {
        string up = row.HasNext ? $" ^{row.Exit}" : "";
        return $"{row.Fights[0].Column}-{row.Fights[^1].Column} #{row.Fights[0].Number}{up}";
    }
}
