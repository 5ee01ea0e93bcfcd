namespace Brimquaver.Cloud;

/// <summary>New adventures. The game brings the worlds of each chapter along, and gets the rest from here.</summary>
static class AdventureRun
{
    /// <summary>In seconds, for the first level. Each level leaves less.</summary>
    const int Time = 100;
    const int Ads = 3;

    public static bool IsActive(JsonValue? run) => run?["bosses_defeated"]?.Items?.Count > 0;

    /// <param name="last">The chapter and the mode that the player has chosen stand in the last one.</param>
    public static JsonValue Make(JsonValue? last, int armor)
    {
        int chapter = (last?.GetInt("chapter_ind", 0) ?? 0).Clamp(0, Adventure.kCycleInfos.Length - 1);
        Adventure.WorldInfo[] worlds = Adventure.kCycleInfos[chapter].worlds;
        JsonValue run = new Adventure().Raw();
        run["chapter_ind"] = chapter;
        run["mode"] = last?.GetInt("mode", 0) ?? 0;
        run["ads_left"] = Ads;
        run["time"] = Time;
        run["armor"] = armor;
        run["bosses_defeated"] = JsonValue.NewArray(worlds.Select(static _ => (JsonValue)0));
        run["curses"] = JsonValue.NewArray(worlds.Select(world => CountCurses(chapter, world)));
        return run;
    }

    /// <summary>For each leader of a world, how many curses of earlier chapters lie before him. They are dealt out in turn.</summary>
    static JsonValue CountCurses(int chapter, Adventure.WorldInfo world)
    {
        int curses = Adventure.kCycleInfos.Take(chapter).SelectMany(static cycle => cycle.curses).Count(curse => curse.Cursed == world.worldType);
        IEnumerable<int> leaders = Enumerable.Range(0, world.leadersCount);
        return JsonValue.NewArray(leaders.Select(leader => (JsonValue)Enumerable.Range(0, curses).Count(curse => curse % world.leadersCount == leader)));
    }
}
