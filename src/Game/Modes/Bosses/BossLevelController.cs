using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

/// <summary>
/// Runs a boss level. The player summons the bosses, and each summon adds time. When the last one dies, chests drop and the exit opens.
/// In an adventure the player may then also fight champions.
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

    /// <summary>The number of bosses that must still die to end the current phase.</summary>
    int _undefeatedBosses;
    bool _isGuardian;
    bool _isFirstHeroAppeared;

    public static new BossLevelController? I => LevelController.I as BossLevelController;

    static bool IsHunting => G.levelContext.type == G.LevelContext.Type.HUNTING;

    static bool IsObeliskHunt => IsHunting && G.levelContext.huntingType == LibHunting.Type.OBELISK;

    /// <summary>Spawns a boss's minion. Returns false without spawning if the minion limit is reached.</summary>
    public bool SpawnNPC(LevelObjectType type, Vector2 pos, int level)
    {
        int max = _isGuardian ? _kMaxGuardianMinions : _kMaxMinions;
        if (IsHunting && !IsObeliskHunt)
        {
            max /= 2;
        }
        if (_bossesMinions.Count >= max)
        {
            return false;
        }
        NPCPortal.Spawn(
            type, level, pos, portal: null, sequence: null, spawned => _bossesMinions.UnionWith(spawned ?? []), hasSoul: IsHunting, scale: 1f);
        return true;
    }

    /// <summary>Returns the number of bosses defeated in this level, or 0 once the run's totals include them.</summary>
    public override float GetWavesProgress() => _isRecorded ? 0f : _defeatedBossesCount;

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
        if (_isRecorded)
        {
            // The last boss and his minions are counted only now.
            ReportVisions();
        }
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
        // The exit is created after the chests are collected.
        _exitPortal?.GameObject.SetActive(false);
        _exitPortal = null;
        _npcPortals.ForEach(portal => portal.hasSouls.v = IsHunting && !_isGuardian);
        if (_isGuardian)
        {
            PrepareGuardian();
        }
        else
        {
            LevelCamera.I?.LoadBounds([.. loadedLevelObjects], addBounds: false);
        }
        if (IsAdventure && G.levelMeta!.Visual == World.Type.EDGE)
        {
            PreloadLastFight();
        }
        _bossesQueue = MakeBossesQueue();
        _bossesQueue.ForEach(static boss => WorldLook.PreloadBoss(boss.type));
        if (IsObeliskHunt)
        {
            // Obelisks summon enemies from every unlocked world.
            LibAdventure.I.GetUnlockedWorlds().ForEach(WorldLook.PreloadEnemies);
        }
        InitSummonPositions();
        _isGoldenBosses = _bossesQueue.TryPeek(out BossInfo? first) && first.isGolden;
        ShowFirstRunMessages();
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

    /// <summary>Shows the oracle's first-run messages before the first boss and the last level.</summary>
    void ShowFirstRunMessages()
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

    /// <summary>Does nothing, because the exit opens after the chests are collected.</summary>
    protected override void TryOpenExit()
    {
    }

    /// <summary>Updates the chest count for a defeated boss. Returns the announcement if the phase is over, otherwise null.</summary>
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
        RecordVictory();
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
