namespace Brimquaver.Modes;

/// <summary>
/// Runs an endless level of increasingly hard stages. Only the stage and score counting exist: the mode spawns no hero or enemies and
/// is not playable.
/// </summary>
public sealed class LevelEndlessController : LevelController
{
    const int _kScoresPerStage = 100;

    /// <summary>The most points that kills can earn before a stage is complete.</summary>
    const int _kHalfStageMaxScore = 99;
    const int _kHighestNPCLevel = 3;
    const int _kStagesPerNPCLevel = 3;

    int _stageScore;
    bool _isBundleCompleted;

    public static new LevelEndlessController? I => LevelController.I as LevelEndlessController;

    /// <summary>The bundles that stages are built from.</summary>
    public List<LevelObjectsBundle> Bundles { get; } = [];

    public LevelObjectsBundle? CurrentBundle { get; set; }

    public int MaxScore { get; } = 1000;

    public int Stage { get; private set; }

    public int TotalScore { get; private set; }

    /// <summary>The number of enemies in a stage.</summary>
    public int NpcCount { get; private set; } = 14;

    /// <summary>Seconds between enemy spawns.</summary>
    public float NpcPeriod { get; private set; } = 3f;

    public int NpcLevel { get; private set; }

    /// <summary>Raises the difficulty for the next stage.</summary>
    public void LaunchBundle()
    {
        _isBundleCompleted = false;
        if (Stage % _kStagesPerNPCLevel == 0 && NpcLevel < _kHighestNPCLevel)
        {
            NpcLevel++;
        }
        else
        {
            LevelComplexity++;
        }
        NpcCount += 2;
        NpcPeriod = MathF.Max(NpcPeriod - 0.1f, 1f);
    }

    /// <summary>Called when all enemies of the stage have spawned.</summary>
    public void OnBundleCompletedCreation() => _isBundleCompleted = true;

    /// <summary>Does nothing: the mode is not playable.</summary>
    public void LoadNextBundle()
    {
    }

    /// <summary>Does nothing: no screen shows the score.</summary>
    public void UpdateScore()
    {
    }

    public override void OnNpcDied(NPC npc)
    {
        base.OnNpcDied(npc);
        if (_stageScore < _kHalfStageMaxScore)
        {
            _stageScore++;
            TotalScore++;
        }
        if (_aliveNPC.Count == 0 && _isBundleCompleted)
        {
            Stage++;
            _stageScore = 0;
            TotalScore = _kScoresPerStage * Stage;
        }
    }

    public override void OnAllLivesLost() => OnLevelCompleted();

    protected override void StartLogic()
    {
    }

    /// <summary>Hides the bonus lines, which endless levels don't award.</summary>
    protected override void OnLevelCompleted()
    {
        OverlayStageCompleted.I.HideManiaLine();
        OverlayStageCompleted.I.HideHitless();
        OverlayStageCompleted.I.HideZeroDeaths();
    }
}
