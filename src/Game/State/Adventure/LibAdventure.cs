namespace Brimquaver.State;

/// <summary>
/// Progress across all runs: completed chapters and their rewards, today's chests, and per-world totals. It also stores the current
/// run.
/// </summary>
public sealed partial class LibAdventure : LibData
{
    public const int kDailyChestsCountCap = 5;

    // No rule reads these three. A run's own limit is Adventure.kTempMaxCycleIndex.
    public const int kMaxBonusPortals = 20;
    public const int kMaxBonusPortalsPerCycle = 5;
    public const int kMaxCycleIndex = 18;

    public readonly Int completedNormalChapters = new(0);
    public readonly Int completedHardChapters = new(0);
    public readonly Adventure currentAdventure = new();

    /// <summary>The best progress in the first uncompleted chapter, from 0 to 1.</summary>
    public readonly Float lastNormalChapterProgress = new(0f);
    public readonly Float lastHardChapterProgress = new(0f);

    const int _kTurboSoulSeekers = 3;

    readonly Int _claimedNormalRewards = new(0);
    readonly Int _claimedHardRewards = new(0);
    readonly Int _chestsClaimed = new(0);

    /// <summary>The content of the next rare chest.</summary>
    readonly List<LibCurrency.Counter> _chest = [];
    readonly Dict<World.Type, WorldData> _worldsIntroData = [];

    public LibAdventure()
    {
        _dataBinder.Add("chests_claimed", _chestsClaimed, 0);
        _dataBinder.Add("chapters", completedNormalChapters, 0);
        _dataBinder.Add("hard_chapters", completedHardChapters, 0);
        _dataBinder.Add("claimed_rewards", _claimedNormalRewards, 0);
        _dataBinder.Add("claimed_hard_rewards", _claimedHardRewards, 0);
        _dataBinder.Add("last_chapter_progress", lastNormalChapterProgress, 0f);
        _dataBinder.Add("last_hard_chapter_progress", lastHardChapterProgress, 0f);
        _dataBinder.AddDict("worlds", _worldsIntroData, isClearKeysOnLoad: true);
        _dataBinder.AddList("chest", _chest);
        _dataBinder.Add("current", currentAdventure);
        LoadData();
    }

    public static LibAdventure I => PlayerState.Current.Adventures;

    public override string Id => K.Files.ADVENTURE;

    public override void SaveData()
    {
        currentAdventure.RecordHeroes();
        base.SaveData();
    }

    public override void LoadServerData(JsonValue? copy)
    {
        base.LoadServerData(copy);
        // A copy without a run keeps the current one in memory, so write it back to the file.
        if (copy is { Kind: JsonKind.Object } && !copy.IsValidObject("current"))
        {
            SaveData();
        }
    }

    protected override void Repair()
    {
        int chapters = Adventure.kCycleInfos.Length;
        completedNormalChapters.v = Math.Clamp(completedNormalChapters.v, 0, chapters);
        completedHardChapters.v = Math.Clamp(completedHardChapters.v, 0, chapters);
    }

    public override void RefreshDaily()
    {
        _chestsClaimed.v = 0;
        SaveData();
    }

    /// <summary>Returns the price of starting a run in the selected mode.</summary>
    public int GetSoulSeekersRequired() => currentAdventure.Mode == Adventure.ModeType.TURBO ? _kTurboSoulSeekers : 1;

    public int GetMaxTurboBonusPortalsCount() => 3;

    /// <summary>Returns the worlds of the furthest chapter reached. Hunts draw their bosses from them.</summary>
    public List<World.Type> GetUnlockedWorlds()
    {
        int chapter = completedNormalChapters.v.Max(completedHardChapters).Min(Adventure.kCycleInfos.Length - 1);
        return [.. Adventure.kCycleInfos[chapter].worlds.Select(static world => world.worldType)];
    }

    public WorldData GetWorldIntroData(World.Type worldType) => _worldsIntroData.AddOrGet(worldType);

    public int GetDefeatedBossesCount(World.Type world) => GetWorldIntroData(world).bossesDefeated;

    /// <summary>Adds one defeated boss or one completed intro to a world's totals.</summary>
    public void AddCompletedWorld(World.Type world, bool isBoss, bool isSave)
    {
        WorldData data = GetWorldIntroData(world);
        Int counter = isBoss ? data.bossesDefeated : data.introsCompleted;
        counter.v++;
        if (isSave)
        {
            SaveData();
        }
    }

    /// <summary>One world's totals across all runs.</summary>
    public sealed class WorldData : JsonSupport
    {
        /// <summary>The number of enemy kinds that have been introduced.</summary>
        public readonly Int introsCompleted = new(0);

        /// <summary>The number of bosses defeated. A boss that was defeated before returns with a second ability.</summary>
        public readonly Int bossesDefeated = new(0);

        public WorldData()
        {
            _dataBinder.Add("intros", introsCompleted, 0);
            _dataBinder.Add("bosses", bossesDefeated, 0);
        }
    }
}
