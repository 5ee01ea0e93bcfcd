namespace Brimquaver.State;

/// <summary>
/// What lasts of all adventures: the chapters completed and their rewards, the chests of the day, what is known of each world.
/// The adventure that is being played is kept in here as well.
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

    /// <summary>The best that was reached in the first chapter that isn't completed yet, from 0 to 1.</summary>
    public readonly Float lastNormalChapterProgress = new(0f);
    public readonly Float lastHardChapterProgress = new(0f);

    const int TurboSoulSeekers = 3;

    readonly Int _claimedNormalRewards = new(0);
    readonly Int _claimedHardRewards = new(0);
    readonly Int _chestsClaimed = new(0);

    /// <summary>What the next rare chest holds.</summary>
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
        currentAdventure.OnLevelSquadChanged();
        base.SaveData();
    }

    public override void LoadServerData(JsonValue? copy)
    {
        base.LoadServerData(copy);
        // A copy without a run leaves the run as it is, so the file needs it back.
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

    /// <summary>What it costs to begin an adventure.</summary>
    public int GetSoulSeekersRequired() => currentAdventure.Mode == Adventure.ModeType.TURBO ? TurboSoulSeekers : 1;

    public int GetMaxTurboBonusPortalsCount() => 3;

    /// <summary>Those of the longest chapter that the player has got to. Hunts lead there.</summary>
    public List<World.Type> GetUnlockedWorlds()
    {
        int chapter = completedNormalChapters.v.Max(completedHardChapters).Min(Adventure.kCycleInfos.Length - 1);
        return [.. Adventure.kCycleInfos[chapter].worlds.Select(static world => world.worldType)];
    }

    public WorldData GetWorldIntroData(World.Type worldType) => _worldsIntroData.AddOrGet(worldType);

    public int GetDefeatedBossesCount(World.Type world) => GetWorldIntroData(world).bossesDefeated;

    /// <summary>A step on the way through a world, for good.</summary>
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

    /// <summary>What all adventures together have brought about in one world.</summary>
    public sealed class WorldData : JsonSupport
    {
        /// <summary>So many kinds of enemies have been introduced.</summary>
        public readonly Int introsCompleted = new(0);

        /// <summary>Those who were defeated before come back stronger.</summary>
        public readonly Int bossesDefeated = new(0);

        public WorldData()
        {
            _dataBinder.Add("intros", introsCompleted, 0);
            _dataBinder.Add("bosses", bossesDefeated, 0);
        }
    }
}
