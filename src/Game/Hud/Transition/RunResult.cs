namespace Brimquaver.Hud;

/// <summary>The outcome of a run. Constructing it finishes the run, grants the rewards and unlocks chapters.</summary>
public sealed class RunResult
{
    readonly bool _isSuccess;

    public RunResult(bool isSuccess)
    {
        _isSuccess = isSuccess;
        Adventure run = Adventure.I;
        MissedChests = run.GetTotalBossesCount(includeChampions: true) - run.GetTotalDefeatedBosses();
        Progress = (float)run.GetTotalDefeatedBosses() / run.GetTotalBossesCount(includeChampions: true);
        Rewards = run.FinishAdventure();
        Announcements.Add(isSuccess ? G.lang.chapterIsComplete : G.lang.youLost);
        int oldRank = Account.I.GetPlayerRank().Rank;
        if (run.TryIncCompletedChapter())
        {
            AnnounceChapters(run);
            LibAdventure.I.SaveData();
            AnnounceRank(oldRank);
        }
    }

    /// <summary>The messages for the result screen, in display order.</summary>
    public List<string> Announcements { get; } = [];

    public int MissedChests { get; }

    /// <summary>The fraction of all bosses and champions that were defeated.</summary>
    public float Progress { get; }

    public Adventure.Rewards Rewards { get; }

    public bool IsGood(string announcement) => _isSuccess || announcement != Announcements[0];

    /// <summary>Announces the unlocked chapters: the next one in this mode, and this one in the next mode.</summary>
    void AnnounceChapters(Adventure run)
    {
        int normal = LibAdventure.I.completedNormalChapters;
        int hard = LibAdventure.I.completedHardChapters;
        bool isNext = run.SetChapterIndex(run.CycleIndex + 1);
        if (isNext && (!run.IsHard() || hard < normal + 1))
        {
            Announce(run.CycleIndex + 1, run.IsHard() ? G.lang.gameModeHardTitle : G.lang.gameModeNormalTitle);
        }
        if (run.IsHard() || hard + 1 == normal)
        {
            Announce(run.CycleIndex + isNext.ABit(1), run.IsHard() ? G.lang.gameModeTurboTitle : G.lang.gameModeHardTitle);
        }
    }

    void Announce(int chapter, string mode) => Announcements.Add($"{G.lang.chapter} {chapter} ({mode}) {G.lang.unlocked}");

    void AnnounceRank(int oldRank)
    {
        int rank = Account.I.GetPlayerRank().Rank;
        if (rank > oldRank || LibAdventure.I.completedNormalChapters + LibAdventure.I.completedHardChapters == 1)
        {
            Announcements.Add(G.lang.youAreRankHunter.Format(K.ManiaGrades.GetBgTmpLetterTag(rank)));
        }
        Announcements.Add(G.lang.youAreBetterRank.Format(Account.I.GetBestPlayerPercent().ToPercent().WrapTextWithColorTag("#FFE81C")));
    }
}
