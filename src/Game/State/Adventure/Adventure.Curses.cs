namespace Brimquaver.State;

// Curses that the guardians of earlier chapters put on the levels of later ones.
public sealed partial class Adventure
{
    /// <summary>
    /// Returns the remaining curses by cursed world, then by the boss whose level they affect. A curse is identified by its guardian's
    /// world.
    /// </summary>
    public Dict<World.Type, List<List<World.Type>>> GetAllCurses()
    {
        Dict<World.Type, List<List<World.Type>>> all = [];
        foreach ((World.Type cursed, List<World.Type> curses) in GatherCurses())
        {
            List<int>? left = _curses.Get(GetWorldIndex(cursed));
            List<List<World.Type>> levels = [];
            for (int level = 0; level < GetRequiredLeadersCount(cursed); level++)
            {
                levels.Add([.. GetCursesOfLevel(cursed, curses, level).Take(left?.Get(level) ?? 0)]);
            }
            all.Add(cursed, levels);
        }
        return all;
    }

    /// <summary>Returns a level's remaining curses, or null if it cannot be cursed.</summary>
    public List<World.Type>? GetLevelCurses(World.Type worldType, int levelIndex) => GetAllCurses().GetValue(worldType)?.Get(levelIndex);

    /// <summary>Returns the remaining curses of the upcoming level.</summary>
    public List<World.Type>? GetLevelCurses() => GetLevelCurses(CurrentWorld, GetDefeatedBosses());

    /// <summary>Returns all curses on a world's next level, including those already cleared.</summary>
    public List<World.Type> GetWorldCurses(World.Type worldType)
    {
        return GatherCurses().TryGetValue(worldType, out List<World.Type>? curses)
            ? [.. GetCursesOfLevel(worldType, curses, GetDefeatedBosses(GetWorldIndex(worldType)))]
            : [];
    }

    /// <summary>Removes one curse from a world's next level.</summary>
    public void ClenseCurse(World.Type worldType, bool isAd)
    {
        int world = GetWorldIndex(worldType);
        int level = GetDefeatedBosses(world);
        if (_curses.Get(world)?.Get(level) > 0 && PurchaseWithContext(isAd, PurchaseContext.Curse))
        {
            _curses[world][level]--;
            LibAdventure.I.SaveData();
        }
    }

    /// <summary>Returns one level's curses. A world's curses are dealt round-robin over its bosses.</summary>
    IEnumerable<World.Type> GetCursesOfLevel(World.Type cursed, List<World.Type> curses, int level)
    {
        int leaders = GetRequiredLeadersCount(cursed);
        return curses.Where((_, index) => leaders > 0 && index % leaders == level);
    }

    /// <summary>Returns the curses of all earlier chapters, grouped by cursed world.</summary>
    Dict<World.Type, List<World.Type>> GatherCurses()
    {
        Dict<World.Type, List<World.Type>> gathered = [];
        foreach ((World.Type curse, World.Type cursed) in kCycleInfos.Take(CycleIndex).SelectMany(static cycle => cycle.curses))
        {
            gathered.AddToList(cursed, curse);
        }
        return gathered;
    }
}
