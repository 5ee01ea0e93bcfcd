using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

/// <summary>
/// A level of bosses. They wait until the player calls them, one by one or all at once, and each brings him time. When the last one
/// falls, chests drop, and then the way out opens. In an adventure, champions may wait for whoever wants more.
/// </summary>
public partial class BossLevelController : LevelController, IBossLevel
{
    const int _kMaxMinions = 8;
    const int _kMaxGuardianMinions = 4;
    const int _kExtraTimePerWave = 10;
    const int _kBossEpicExp = 300;
    const int _kGuardianEpicExp = 1000;

    const float _kStoryDelay = 0.7f;

    readonly HashSet<NPC> _bossesMinions = [];
    readonly HashSet<NPC> _presentBosses = [];
    int _defeatedBossesCount;

    /// <summary>So many have to die before the way on opens.</summary>
    int _undefeatedBosses;
    bool _isGuardian;
    bool _isFirstHeroAppeared;

    public static new BossLevelController? I => LevelController.I as BossLevelController;

    static bool IsHunting => G.levelContext.type == G.LevelContext.Type.HUNTING;

    static bool IsObeliskHunt => IsHunting && G.levelContext.huntingType == LibHunting.Type.OBELISK;

    /// <summary>Answers false, and brings nobody, when as many minions live already as may.</summary>
    public bool SpawnNPC(LevelObjectType type, Vector2 pos, int level)
    {
        int most = _isGuardian ? _kMaxGuardianMinions : _kMaxMinions;
        if (IsHunting && !IsObeliskHunt)
        {
            most /= 2;
        }
        if (_bossesMinions.Count >= most)
        {
            return false;
        }
        NPCPortal.Spawn(
            type, level, pos, portal: null, sequence: null, came => _bossesMinions.UnionWith(came ?? []), hasSoul: IsHunting, scale: 1f);
        return true;
    }

    /// <summary>The bosses defeated in this level.</summary>
    public override float GetWavesProgress() => _defeatedBossesCount;

    public override void OnNpcStart(NPC npc)
    {
        base.OnNpcStart(npc);
        if (npc.IsBoss() && !npc.isIllusion)
        {
            _presentBosses.Add(npc);
        }
        timerInfo?.isRunning = true;
    }

    public override void OnNpcDied(NPC npc)
    {
        base.OnNpcDied(npc);
        _bossesMinions.Remove(npc);
    }

    public override void OnNpcPreDeath(NPC npc)
    {
        base.OnNpcPreDeath(npc);
        if (npc.prefType == LevelObjectType.GUARDIAN_BOSS_ORACLE || !_presentBosses.Remove(npc))
        {
            return;
        }
        _defeatedBossesCount++;
        _undefeatedBosses--;
        int bonus = LibAlchemy.I.GetBoostValue(LibAlchemy.PermaBoostID.EPIC_EXP).FloorToInt();
        AddHunterEpicExp(bonus + (_isGuardian ? _kGuardianEpicExp : _kBossEpicExp));
        if (GetClosingText() is { } text)
        {
            ClosePhase(text);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _isGuardian = World.IsGuardian(G.levelMeta?.Visual ?? World.Type.UNKNOWN);
    }

    protected override void StartLogic()
    {
        base.StartLogic();
        _enterPortalPos = _enterPortal?.Transform.Position ?? Vector2.Zero;
        // The way out is made when it is earned.
        _exitPortal?.GameObject.SetActive(false);
        _exitPortal = null;
        _npcPortals.ForEach(portal => portal.hasSouls.v = IsHunting && !_isGuardian);
        if (_isGuardian)
        {
            PrepareGuardian();
        }
        else
        {
            LevelCamera.I?.LoadBounds([.. loadedLevelObjectsMap.Values], addBounds: false);
        }
        if (IsHunting)
        {
            // Whoever comes may be of any world that the player knows.
            LibAdventure.I.GetUnlockedWorlds().FindAll(static world => !World.IsGuardian(world)).ForEach(WorldLook.Prepare);
        }
        _bossesQueue = MakeBossesQueue();
        InitSummonPositions();
        _isGoldenBosses = _bossesQueue.TryPeek(out BossInfo? first) && first.isGolden;
        TellFirstRun();
    }

    protected override void OnHeroCreated(Hero created)
    {
        base.OnHeroCreated(created);
        if (_isFirstHeroAppeared.Block(true))
        {
            return;
        }
        if (_isGuardian)
        {
            this.Delay(1f, AnimateGuardian, isFixed: false, HERO);
        }
        ScheduleSummonAreas();
        if (IsObeliskHunt)
        {
            CreateObelisks();
        }
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        UpdateTileBlocks();
    }

    protected override void OnFixedStep()
    {
        base.OnFixedStep();
        if (CurrentWorld == World.Type.FIRE_LAIR)
        {
            KeepEnemiesInside();
        }
    }

    /// <summary>What the oracle has to say before the first leader, and before the end.</summary>
    void TellFirstRun()
    {
        int[] lines = !IsFirstRun() || !Adventure.I.IsBossLevel() ? []
            : Adventure.I.IsLastLevel() ? [2, 3]
            : Adventure.I.GetTotalDefeatedBosses() == 0 ? [1]
            : [];
        if (lines.Length > 0)
        {
            lines.ForEach(static line => OverlayStory.Create().QueueTutorial(GetFirstRunMessage(line)));
            this.Delay(_kStoryDelay, static () => OverlayStory.Create().ShowTutorialText(), isFixed: false, ENVIRONMENT);
        }
    }

    /// <summary>The way out comes after the chests.</summary>
    protected override void TryOpenExit()
    {
    }

    /// <summary>What is said when the last one has fallen. Null as long as there are others, and where nothing ends.</summary>
    string? GetClosingText()
    {
        bool isEdge = CurrentWorld == World.Type.EDGE;
        bool isLast = _undefeatedBosses <= 0;
        if (IsHunting)
        {
            _rewardChestsLeft = 1;
            return isLast ? G.lang.huntIsSuccesfull : null;
        }
        if (!IsAdventure && !isEdge)
        {
            return null;
        }
        _rewardChestsLeft = isEdge ? 1 : _rewardChestsLeft + 1;
        return !isLast ? null
            : isEdge ? G.lang.chapterIsComplete
            : _isGuardian ? G.lang.guardianIsSlained
            : _isGoldenBosses ? G.lang.goldenBossesSlained
            : G.lang.leadersAreSlained;
    }

    void ClosePhase(string text)
    {
        KillMinions();
        ScheduleCreateChests();
        OverlayLevel.I?.AnimateBgFlash();
        OverlayLevel.I?.ShowBossAnnoucement(text, isGolden: true);
        timerInfo?.isRunning = false;
    }

    void KillMinions()
    {
        isPortalSpawnAllowed = false;
        foreach (NPC npc in _aliveNPC.ToList())
        {
            npc.SetCurrentHP(0);
        }
    }
}
