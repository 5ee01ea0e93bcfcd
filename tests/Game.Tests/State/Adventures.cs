namespace Brimquaver.State.Tests;

/// <summary>Helpers that set up an adventure in a given state.</summary>
static class Adventures
{
    /// <summary>Loads an adventure in progress. <paramref name="defeated"/> lists the defeated bosses of each world, such as "3,1,0".</summary>
    public static Adventure Enter(int chapter, string defeated, int unlocked = 0, Adventure.ModeType mode = Adventure.ModeType.NORMAL)
    {
        int[][] curses = [.. Adventure.kCycleInfos[chapter].worlds.Select(static world => Enumerable.Repeat(1, world.leadersCount).ToArray())];
        string slots = string.Join(',', curses.Select(static world => $"[{string.Join(',', world)}]"));
        TestLevels.Fill();
        Adventure.I.Load(JsonValue.Parse(
            $$"""
            {"chapter_ind":{{chapter}},"mode":{{(int)mode}},"time":100,"ads_left":3,"bosses_unlocked":{{unlocked}},
            "bosses_defeated":[{{defeated}}],"curses":[{{slots}}]}
            """));
        Adventure.I.SetLevelMeta();
        return Adventure.I;
    }

    public static string Describe(this IEnumerable<LibCurrency.Counter> counters)
    {
        return string.Join(", ", counters.Select(static counter =>
            $"{counter.count} {(counter.IsToken() ? counter.id.v : counter.GetCurrency()?.type.ToString())}"));
    }
}
