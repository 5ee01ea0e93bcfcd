namespace Brimquaver.Cloud;

/// <summary>Creates the initial state of an adventure run from the chapter's worlds.</summary>
static class AdventureRun
{
    /// <summary>Seconds on the clock in a chapter's last survival level. Each earlier one has a few more. It sets the pace of the game.</summary>
    const int _kLastLevelTime = 86;

    /// <summary>The same for the last two chapters in hard mode, whose enemies take longer to defeat.</summary>
    const int _kLastHardLevelTime = 100;
    const int _kFirstLongHardChapter = 4;
    const int _kAds = 3;

    /// <summary>The armor that a hard run starts with if its first level is cursed.</summary>
    const int _kCursedStartArmor = 1000;

    public static bool IsActive(JsonValue? run) => run?["bosses_defeated"]?.Items?.Count > 0;

    /// <param name="last">The previous run, which holds the chapter and mode that the player chose.</param>
    public static JsonValue Make(JsonValue? last, int armor)
    {
        int chapter = (last?.GetInt("chapter_ind", 0) ?? 0).Clamp(0, Adventure.kCycleInfos.Length - 1);
        Adventure.WorldInfo[] worlds = Adventure.kCycleInfos[chapter].worlds;
        JsonValue run = new Adventure().Raw();
        run["chapter_ind"] = chapter;
        run["mode"] = last?.GetInt("mode", 0) ?? 0;
        run["ads_left"] = _kAds;
        run["bosses_defeated"] = JsonValue.NewArray(worlds.Select(static _ => (JsonValue)0));
        run["curses"] = JsonValue.NewArray(worlds.Select(world => CountCurses(chapter, world)));
        Adventure adventure = new();
        adventure.Load(run);
        run["time"] = GetStartTime(adventure);
        run["armor"] = armor + GetStartArmor(adventure);
        return run;
    }

    /// <summary>Every survival level shortens the following ones, so longer chapters and the hard mode start with more time.</summary>
    static int GetStartTime(Adventure adventure)
    {
        int lastLevelTime = adventure.IsHard() && adventure.CycleIndex >= _kFirstLongHardChapter ? _kLastHardLevelTime : _kLastLevelTime;
        return lastLevelTime + (adventure.GetTotalLeadersCount(adventure.CycleIndex) - 1) * adventure.GetTimeDepleation();
    }

    /// <summary>
    /// Curses strike twice in hard mode, and the hero has no upgrades in the first level. Without armor, many such runs end within
    /// two minutes.
    /// </summary>
    static int GetStartArmor(Adventure adventure)
    {
        bool isCursed = adventure.GetLevelCurses(adventure.GetCycleInfo().worlds[0].worldType, levelIndex: 0)?.Count > 0;
        return adventure.IsHard() && isCursed ? _kCursedStartArmor : 0;
    }

    /// <summary>Returns the number of curses on each boss of a world. Curses from earlier chapters are dealt round-robin.</summary>
    static JsonValue CountCurses(int chapter, Adventure.WorldInfo world)
    {
        int curses = Adventure.kCycleInfos.Take(chapter).SelectMany(static cycle => cycle.curses).Count(curse => curse.Cursed == world.worldType);
        IEnumerable<int> bosses = Enumerable.Range(0, world.leadersCount);
        return JsonValue.NewArray(bosses.Select(boss => (JsonValue)Enumerable.Range(0, curses).Count(curse => curse % world.leadersCount == boss)));
    }
}
