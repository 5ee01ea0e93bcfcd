using BossInfo = Brimquaver.Modes.BossLevelController.BossInfo;

namespace Brimquaver.State;

// Choosing the next level, its difficulty and its bosses. "The current world" is that of G.levelMeta.
public sealed partial class Adventure
{
    const int _kHardBaseDifficulty = 5;

    public CycleInfo GetCycleInfo() => GetCycleInfo(CycleIndex);

    public CycleInfo GetCycleInfo(int cycleIndex) => kCycleInfos[cycleIndex];

    /// <summary>Returns a world's entry, or null if the chapter does not include it.</summary>
    public WorldInfo? GetWorldInfo(World.Type worldType) => GetCycleInfo().worlds.Get(GetWorldIndex(worldType));

    public WorldInfo? GetWorldInfo() => GetWorldInfo(CurrentWorld);

    /// <summary>Returns a world's index in the chapter, or -1.</summary>
    public int GetWorldIndex(World.Type worldType) => GetCycleInfo().worlds.FindIndex(world => world.worldType == worldType);

    public int GetWorldIndex() => GetWorldIndex(CurrentWorld);

    public int GetRequiredLeadersCount(World.Type worldType) => GetWorldInfo(worldType)?.leadersCount ?? 0;

    public int GetWorldRequiredLeadersCount() => GetRequiredLeadersCount(CurrentWorld);

    /// <summary>Returns the current world's number of bosses including the optional champions, one per required boss.</summary>
    public int GetWorldMaxLeadersCount() => GetWorldRequiredLeadersCount() * (World.IsGuardian(CurrentWorld) ? 1 : 2);

    public int GetDefeatedBosses(int worldIndex) => _bossesDefeated.Get(worldIndex);

    public int GetDefeatedBosses() => GetDefeatedBosses(GetWorldIndex());

    public int GetTotalDefeatedBosses() => _bossesDefeated.Sum();

    /// <summary>Returns the number of worlds left, including the current one until its bosses are defeated.</summary>
    public int GetWorldsLeft()
    {
        bool isWorldDone = GetDefeatedBosses() >= GetWorldRequiredLeadersCount();
        return _bossesDefeated.Count - GetWorldIndex() - isWorldDone.Bit(1);
    }

    /// <summary>Returns a chapter's number of required bosses, excluding guardians.</summary>
    public int GetTotalLeadersCount(int cycleIndex)
    {
        return GetCycleInfo(cycleIndex).worlds.Where(static world => !world.IsGuardian).Sum(static world => world.leadersCount);
    }

    public int GetTotalGuardiansCount(int cycleIndex) => GetCycleInfo(cycleIndex).worlds.Count(static world => world.IsGuardian);

    public int GetTotalGuardiansCount() => GetTotalGuardiansCount(CycleIndex);

    public int GetGuardiansCount() => GetTotalGuardiansCount();

    public int GetTotalBossesCount(int cycleIndex, bool includeChampions)
    {
        return GetCycleInfo(cycleIndex).worlds.Sum(world => world.leadersCount * (includeChampions && !world.IsGuardian ? 2 : 1));
    }

    public int GetTotalBossesCount(bool includeChampions) => GetTotalBossesCount(CycleIndex, includeChampions);

    public bool IsBossLevel() => _bossesUnlocked > 0 || World.IsGuardian(CurrentWorld);

    public bool IsFirstLevel() => GetDefeatedBosses(0) == 0 && _bossesUnlocked.v == 0;

    public bool IsLastLevel() => GetWorldIndex() == GetCycleInfo().worlds.Length - 1;

    /// <summary>Returns the fraction of required bosses defeated. Champions do not count.</summary>
    public float GetCompletionProgress()
    {
        WorldInfo[] worlds = GetCycleInfo().worlds;
        int defeated = worlds.Index().Sum(world => GetDefeatedBosses(world.Index).Min(world.Item.leadersCount));
        return (float)defeated / worlds.Sum(static world => world.leadersCount);
    }

    /// <summary>Sets <see cref="G.levelMeta"/> to the next level, or to null after the last one.</summary>
    public void SetLevelMeta()
    {
        G.levelMeta = null;
        foreach ((int index, WorldInfo world) in GetCycleInfo().worlds.Take(_bossesDefeated.Count).Index())
        {
            if (_bossesDefeated[index] >= world.leadersCount)
            {
                continue;
            }
            LevelMeta.ModeType mode = _bossesUnlocked > 0 || world.IsGuardian ? LevelMeta.ModeType.BOSS : LevelMeta.ModeType.SURVIVAL;
            if (!G.levels.TryGetValue(world.worldType, out G.Levels? levels) || levels.procedural.TryGetValue(mode, out G.levelMeta))
            {
                return;
            }
        }
    }

    public int GetBaseDifficulty() => CycleIndex * CycleIndex + 1 + IsHard().Bit(CycleIndex + _kHardBaseDifficulty);

    public int GetDifficulty()
    {
        return GetBaseDifficulty() + (GetTotalDefeatedBosses() + (_bossesUnlocked.v - 1).Max(0)) * GetDifficultyStep();
    }

    public int GetDifficultyStep() => IsHard() ? 2 : 1;

    /// <summary>Returns the seconds by which each survival level shortens the time limit of later ones.</summary>
    public int GetTimeDepleation() => IsHard() ? 6 : 3;

    /// <summary>Returns the number of guardians that follow a world's guardian in the chapter.</summary>
    public int GetGuardianLevel(World.Type worldType)
    {
        List<World.Type> guardians = [.. GetCycleInfo().worlds.Select(static world => world.worldType).Where(World.IsGuardian)];
        return guardians.Count - 1 - guardians.IndexOf(worldType).Max(0);
    }

    /// <summary>Returns the bosses of the current boss level. Guardians other than the final one are placed by their level instead.</summary>
    public Queue<BossInfo> GetMiniBosses()
    {
        Queue<BossInfo> bosses = [];
        if (CurrentWorld == World.Type.EDGE)
        {
            BossInfo champion = new() { type = GetCycleInfo().finalChampion, isGolden = true, hasTwoAbilities = true };
            bosses.Enqueue(new BossInfo { type = LevelObjectType.GUARDIAN_BOSS_ORACLE });
            bosses.Enqueue(champion);
            bosses.Enqueue(champion with { });
            return bosses;
        }
        List<LevelObjectType> kinds = World.Bosses(CurrentWorld) ?? [];
        int leaders = GetWorldRequiredLeadersCount();
        int known = LibAdventure.I.GetDefeatedBossesCount(CurrentWorld);
        int first = GetDefeatedBosses();
        for (int i = first; i < first + _bossesUnlocked; i++)
        {
            bool isChampion = i >= leaders;
            bosses.Enqueue(new BossInfo
            {
                type = isChampion ? kinds.Get(kinds.Count - 1 - i % leaders, kinds[0]) : kinds.Get(i, kinds[^1]),
                isGolden = isChampion,
                hasTwoAbilities = isChampion || i < known,
            });
        }
        return bosses;
    }

    static World.Type CurrentWorld => G.levelMeta?.Visual ?? World.Type.UNKNOWN;
}
