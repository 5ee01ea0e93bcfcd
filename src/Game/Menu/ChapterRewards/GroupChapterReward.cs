using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.Menu;

/// <summary>A chapter's card on the rail: its progress, its rewards and the buttons that claim them and select it.</summary>
public sealed partial class GroupChapterReward : Component
{
    /// <summary>The progress at which each of a chapter's rewards unlocks.</summary>
    static readonly float[] _kThresholds = [LibAdventure.kChapterFirstRewardThreshold, LibAdventure.kChapterSecondRewardThreshold, 1f];

    /// <summary>The chapter shown, or -1 for a placeholder.</summary>
    int _index;

    /// <summary>The button that Enter should press.</summary>
    public Button DefaultButton => _prefClaimButton.GameObject.IsActiveSelf ? _prefClaimButton : _prefSelectButton;

    static bool IsTurbo => Adventure.I.Mode == Adventure.ModeType.TURBO;

    /// <summary>The rewards of a chapter in the current mode. In turbo mode, those of every run.</summary>
    public static List<LibCurrency.Counter> GetRewards(int chapterIndex)
    {
        return IsTurbo
            ? [new(Adventure.I.GetTurboSoulsReward(chapterIndex), SOULS), new(Adventure.I.GetTurboShardsReward(chapterIndex), DIAMOND_SHARDS)]
            : [.. Enumerable.Range(0, LibAdventure.kRewardsPerChapter).Select(reward => LibAdventure.I.GetChapterReward(chapterIndex, reward)!)];
    }

    /// <param name="chapterIndex">-1 shows a placeholder.</param>
    public void Prepare(int chapterIndex)
    {
        _index = chapterIndex;
        int completed = LibAdventure.I.GetCompletedChaptersCount();
        bool exists = chapterIndex >= 0;
        bool isLocked = !exists || chapterIndex > completed;
        _prefTitle.Text = exists ? $"{G.lang.chapter} {chapterIndex + 1}" : G.lang.comingSoon;
        _prefNumber.Text = exists ? $"{chapterIndex + 1}" : "";
        _prefChapterIcon.Picture = exists ? MenuArt.GetChapterIcon(chapterIndex) : UserInterface.Current.Kit.Find("control.svg#medal_plain");
        float progress = chapterIndex < completed ? 1f : LibAdventure.I.LastChapterProgress;
        _prefSubtitle.Text = isLocked || IsTurbo ? "" : G.lang.completedValue.Format(progress.ToPercent());
        ShowLock(isLocked);
        _prefSelectButton.GameObject.SetActive(!isLocked && (!IsTurbo || chapterIndex == completed - 1));
        if (!isLocked)
        {
            ShowRewards();
        }
    }

    /// <summary>Claims all that the chapter has unlocked, together with whatever is left of earlier chapters.</summary>
    public void OnRewardsClaimed()
    {
        List<LibCurrency.Counter> rewards = LibAdventure.I.ClaimChapterRewards(_index, LibAdventure.I.GetUnlockedChapterRewardsCount(_index) - 1);
        if (rewards.Count > 0)
        {
            CanvasReward.I.ConsumeAndShow(rewards, G.lang.youGot, CanvasChapterRewards.I);
        }
    }

    public void OnSelectedClicked()
    {
        if (!Adventure.I.SetChapterIndex(_index) && Adventure.I.CycleIndex != _index)
        {
            CanvasWarning.I.Show(G.lang.completeNormalChapterFirst, playNegativeSFX: true);
            return;
        }
        CanvasChapterRewards.I!.OnBackBtnClicked();
    }

    void ShowRewards()
    {
        List<LibCurrency.Counter> rewards = GetRewards(_index);
        int unlocked = LibAdventure.I.GetUnlockedChapterRewardsCount(_index);
        int claimed = Enumerable.Range(_index * LibAdventure.kRewardsPerChapter, LibAdventure.kRewardsPerChapter).Count(LibAdventure.I.IsChapterRewardClaimed);
        for (int i = 0; i < _prefRewards.Count; i++)
        {
            _prefRewards[i].GameObject.SetActive(i < rewards.Count);
            if (i < rewards.Count)
            {
                _prefRewards[i].Prepare(rewards[i], isClaimed: i < claimed, canClaim: i < unlocked);
            }
        }
        _prefClaimButton.GameObject.SetActive(claimed < unlocked);
        bool isWaiting = claimed >= unlocked && claimed < rewards.Count;
        _prefNextRewardText.Text = !isWaiting ? ""
            : IsTurbo ? G.lang.turboChapterRewardDesc
            : G.lang.chapterNextRewardMilestone.Format(_kThresholds[claimed].ToPercent());
    }
}
