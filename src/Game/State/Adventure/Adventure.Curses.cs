namespace Brimquaver.State;

// The guardians of earlier chapters lay their curses on the levels of later ones.
public sealed partial class Adventure
{
    /// <summary>For each cursed world a list for each of its leaders: whose curses still lie on the level before him.</summary>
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

    /// <summary>Null for a level that can't be cursed.</summary>
    public List<World.Type>? GetLevelCurses(World.Type worldType, int levelIndex) => GetAllCurses().GetValue(worldType)?.Get(levelIndex);

    /// <summary>Those of the level that is about to be played.</summary>
    public List<World.Type>? GetLevelCurses() => GetLevelCurses(CurrentWorld, GetDefeatedBosses());

    /// <summary>What was laid on the next level of a world, whether it is cleansed or not.</summary>
    public List<World.Type> GetWorldCurses(World.Type worldType)
    {
        return GatherCurses().TryGetValue(worldType, out List<World.Type>? curses)
            ? [.. GetCursesOfLevel(worldType, curses, GetDefeatedBosses(GetWorldIndex(worldType)))]
            : [];
    }

    /// <summary>Frees the next level of a world from one curse.</summary>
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

    /// <summary>They are dealt out to the leaders of the world in turn.</summary>
    IEnumerable<World.Type> GetCursesOfLevel(World.Type cursed, List<World.Type> curses, int level)
    {
        int leaders = GetRequiredLeadersCount(cursed);
        return curses.Where((_, index) => leaders > 0 && index % leaders == level);
    }

    /// <summary>By the worlds that they lie on.</summary>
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
