using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

/// <summary>
/// Runs a survival level, which shows one bundle at a time around the hero. Enemies spawn as fast as they are defeated, and their souls
/// unlock the world's bosses. After each unlock the player either leaves to fight the bosses or stays to unlock another.
/// </summary>
public sealed partial class ProceduralSurvivalController : LevelController
{
    const int _kMinNPCPoints = 10;
    const float _kSpawnPeriod = 0.25f;

    /// <summary>The boss limit outside adventures.</summary>
    const int _kMaxBosses = 8;
    const int _kHighestArmorLevel = 3;

    readonly SpawnBudget _budget = new();
    readonly UpdateBool _spawnCd = new(_kSpawnPeriod);
    /// <summary>About the most enemies of one kind that a level spawns.</summary>
    const int _kStockedEnemies = 40;

    /// <summary>The same for a kind that spawns in groups.</summary>
    const int _kStockedSwarm = 160;

    readonly List<LevelObjectsBundle> _bundles = [];

    /// <summary>The enemy types that can spawn, sorted by complexity.</summary>
    readonly List<(LevelObjectType Type, int Complexity)> _npcTypes = [];

    /// <summary>The enemy type being introduced, which then spawns exclusively. UNKNOWN for none.</summary>
    LevelObjectType _singleNPCType = LevelObjectType.UNKNOWN;

    /// <summary>Blocks spawning until it expires. Null if spawning is not blocked.</summary>
    UpdateBool? _uIsSpawnBlocked;
    BossMeter _bosses = new(0, _kMaxBosses);
    LevelObjectsBundle? _bundle;
    int _bundleIndex;

    /// <summary>The direction of travel through the bundles, which alternates between chapters.</summary>
    int _bundleIndexStep = 1;
    int _uiTempo = 1;

    /// <summary>Set on the first kill, which is when the mania tutorial may appear.</summary>
    bool _isManiaExplained;

    public static new ProceduralSurvivalController? I => LevelController.I as ProceduralSurvivalController;

    /// <summary>Returns the number of bosses unlocked plus the progress toward the next.</summary>
    public override float GetWavesProgress() => _bosses.Unlocked + (_bosses.IsFull ? 0f : _bosses.Progress);

    public override void OnSoulSphereCollected(SoulSphere soulSphere)
    {
        base.OnSoulSphereCollected(soulSphere);
        _bosses.Add(soulSphere.GetSpherePower().Power);
        UpdateBossProgress();
        TryUnlockBoss();
    }

    public override void OnNpcDied(NPC npc)
    {
        base.OnNpcDied(npc);
        if (!_isManiaExplained.Block(true) && IsFirstRun() && IsFirstAdventureLevel() && !HasSeenWorld())
        {
            this.Delay(0.8f, OverlayManiaTutorial.Show, isFixed: false, ENVIRONMENT);
        }
    }

    protected override IEnumerable<(string Address, int Count)> ListStock()
    {
        IEnumerable<(string, int)> enemies = (World.NPCs(G.levelMeta!.Visual) ?? []).Select(static type =>
            (LevelObject.kTypeInfoMap[type].GetLevelPath(), NPC.GetProfile(type).isLevelDuplicate ? _kStockedSwarm : _kStockedEnemies));
        return base.ListStock().Concat(enemies);
    }

    protected override void StartLogic()
    {
        base.StartLogic();
        int defeated = Adventure.I.IsActive() ? Adventure.I.GetDefeatedBosses() : 0;
        int max = _kMaxBosses;
        if (IsAdventure)
        {
            max = Adventure.I.GetWorldMaxLeadersCount();
            _bundleIndex = defeated;
            _bundleIndexStep = Adventure.I.CycleIndex % 2 == 1 ? 1 : -1;
            Settings.I.adventurePenalty.Set(Settings.I.adventurePenalty.Get() + 1);
        }
        _bosses = new BossMeter(defeated, max);
        _npcPortals.ForEach(static portal => portal.hasSouls.v = false);
        // This mode creates its own exits.
        _exitPortal?.GameObject.SetActive(false);
        _exitPortal = null;
        LayOutFirstBundle();
        if (IsAdventure)
        {
            PickSingleTutorialNPC();
        }
        UpdateBossProgress();
        OverlayLevel.I?.AnimateTempo(_uiTempo);
        timerInfo?.isRunning = true;
    }

    protected override void OnHeroCreated(Hero created)
    {
        base.OnHeroCreated(created);
        bool isFirstHero = _budget.Minimum == 0;
        _budget.Minimum = _kMinNPCPoints;
        if (isFirstHero && IsFirstRun() && IsFirstAdventureLevel())
        {
            this.Delay(0.2f, static () => OverlayStory.Create().ShowTutorialText(GetFirstRunMessage(0)), isFixed: false, ENVIRONMENT);
        }
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        float time = TimeX.dtEnv;
        if (_uIsSpawnBlocked is { } block)
        {
            if (!block.Update(time, includeReset: false))
            {
                return;
            }
        }
        else
        {
            _budget.Advance(time, _aliveNPC.Count > 0);
            if (_uiTempo != _budget.Tempo)
            {
                _uiTempo = _budget.Tempo;
                OverlayLevel.I?.AnimateTempo(_uiTempo);
            }
        }
        if (_spawnCd.Update(time, includeReset: true))
        {
            isPortalSpawnAllowed = true;
            _uIsSpawnBlocked = null;
            TrySpawnNPC();
        }
    }

    /// <summary>True if the player was introduced to this world in an earlier adventure.</summary>
    static bool HasSeenWorld() => LibAdventure.I.GetWorldIntroData(G.levelMeta!.Visual).introsCompleted > 0;

    void LayOutFirstBundle()
    {
        _bundles.AddRange(loadedLevelObjects.OfType<LevelObjectsBundle>());
        if (_bundles.Count == 0)
        {
            D.Print("[ProceduralSurvivalController] [LayOutFirstBundle]: The level has no bundles.", D.LogType.WARNING);
            return;
        }
        _bundles.ForEach(static bundle => bundle.Init());
        _bundleIndex = _bundleIndex.Wrap(0, _bundles.Count);
        _bundle = _bundles[_bundleIndex];
        WorldBackground.I?.Vary(_bundleIndex);
        Adventure.I.lastProceduralWorldBundleId[G.levelMeta!.Visual] = _bundle.loadId;
        _bundle.MoveLayout(_enterPortal?.Transform.Position ?? Vector2.Zero);
        _bundle.ActivateObjects(skipChances: false, isAnimated: true);
        _npcTypes.AddRange(_bundle.portalNpcTypes
            .Select(static type => (type, NPC.GetProfile(type).complexityLevel))
            .OrderBy(static kind => kind.complexityLevel));
        if (_npcTypes.Count == 0)
        {
            // Fall back to a basic enemy, or the level could not be finished.
            _npcTypes.Add((LevelObjectType.NPC_ANCIENT_WARRIOR, NPC.GetProfile(LevelObjectType.NPC_ANCIENT_WARRIOR).complexityLevel));
        }
        LevelCamera.I?.LoadBounds(_bundle.levelObjects, addBounds: false);
    }

    /// <summary>Picks the next complex enemy type to introduce: one per boss unlock, until the player has seen them all.</summary>
    void PickSingleTutorialNPC()
    {
        World.Type world = G.levelMeta!.Visual;
        List<LevelObjectType> kinds =
        [
            .. (World.NPCs(world) ?? []).Where(static type => type != LevelObjectType.NPC_ASCENDED_ANGEL && NPC.GetProfile(type).complexityLevel > 2),
        ];
        int known = LibAdventure.I.GetWorldIntroData(world).introsCompleted + _bosses.Unlocked;
        _singleNPCType = kinds.Get(known, LevelObjectType.UNKNOWN);
    }

    bool TrySpawnNPC()
    {
        bool canSpawn = _budget.HasRoom && _bundle != null && _npcTypes.Count > 0;
        if (canSpawn)
        {
            SpawnNPC(_bundle!);
        }
        return canSpawn;
    }

    void SpawnNPC(LevelObjectsBundle bundle)
    {
        LevelObjectType type = _singleNPCType == LevelObjectType.UNKNOWN ? _npcTypes.GetRandom().Type : _singleNPCType;
        NPC.NPCProfile profile = NPC.GetProfile(type);
        int level = profile.hasNoUpgrades ? 0 : Math.Min(_bosses.Unlocked, _kHighestArmorLevel);
        int points = profile.complexityLevel;
        _budget.Queue(points);
        bundle.Spawn(type, level, portal: null, spawned => OnSpawned(spawned, points), scale: 1f);
    }

    /// <param name="spawned">The spawned enemies, or null if spawning was disabled meanwhile.</param>
    void OnSpawned(List<NPC>? spawned, int points)
    {
        _budget.Unqueue(points);
        for (int i = 0; i < spawned?.Count; i++)
        {
            int share = SpawnBudget.Share(points, spawned.Count, i);
            _budget.Add(share);
            spawned[i].onPreDeath += () => OnNpcPointsCleared(share);
        }
    }

    void OnNpcPointsCleared(int points)
    {
        _budget.Clear(points);
        if (_uIsSpawnBlocked == null)
        {
            TrySpawnNPC();
        }
    }
}
