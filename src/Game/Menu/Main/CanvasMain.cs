/*
 * Controls the main menu page: what happens when it opens, each second while it is open, and when
 * the player picks a mode or chapter or presses play. The selection lives in Adventure.I and the
 * progress in LibAdventure.I, so the handlers change those first and then call the Show methods to
 * redraw. Play either starts the run, points at unclaimed rewards or offers a soul seeker, and a
 * purchase that covers the price leads back to OnPlayButtonClicked. Opening the page also hands
 * out a pending early-access reward.
 */
using static Brimquaver.State.Adventure.ModeType;

namespace Brimquaver.Menu;

/// <summary>The main menu page. It shows the selected hero, chapter and mode, starts adventures and links to all other pages.</summary>
public sealed partial class CanvasMain : CanvasMenuPage
{
    const float _kRefreshPeriod = 1f;

    /// <summary>
    /// Starts at 0 and is set to a full period by each ShowTimedState.
    /// </summary>
    float _timeUntilRefresh;

    public static CanvasMain? I => GetInstance<CanvasMain>();

    /// <summary>
    /// Requires a selected hero that LibHero knows; neither lookup is checked here.
    /// </summary>
    public static LibHero.Data SelectedHero => LibHero.I.GetData(LibGeneral.I.squadSelection.hunterMain.v!)!;

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        if (!isVisible)
        {
            return;
        }
        ShowHunter(SelectedHero);
        ShowAccount();
        ShowChapter();
        ShowMode();
        // Also restarts the countdown, so the first timed refresh comes a full period after
        // opening.
        ShowTimedState();
        GiveEarlyAccessReward();
    }

    /// <summary>Starts the adventure, unless chapter rewards are unclaimed or soul seekers are missing.</summary>
    public void OnPlayButtonClicked()
    {
        // Turbo is exempt from this check, just as ShowChapter shows no gift in that mode.
        if (Adventure.I.Mode != TURBO && LibAdventure.I.HasChapterOutstandingRewards())
        {
            PointAtRewards();
        }
        else if (Adventure.I.Mode == TURBO ? !TryPlayTurbo() : !TryPlay())
        {
            OfferSoulSeekers();
        }
    }

    public void PointAtRewards() => CanvasTutorial.I.Show(G.lang.collectChapterRewards, OpenChapterRewards, _prefChapterPanel);

    /// <summary>Cycles through the unlocked modes and selects the furthest playable chapter of the new one.</summary>
    public void OnModeBtnClicked()
    {
        int normal = LibAdventure.I.completedNormalChapters;
        int hard = LibAdventure.I.completedHardChapters;
        // Hard needs at least one completed normal chapter. This also keeps normal - 1 below from
        // becoming -1.
        if (Adventure.I.Mode == NORMAL && normal == 0)
        {
            CanvasWarning.I.Show(G.lang.completeNormalChapterFirst, playNegativeSFX: false);
            return;
        }
        (Adventure.ModeType mode, int chapter) = Adventure.I.Mode switch
        {
            NORMAL => (HARD, hard.Min(normal - 1)),
            HARD when hard > 0 => (TURBO, hard - 1),
            _ => (NORMAL, normal),
        };
        Adventure.I.SetMode(mode);
        // After the last chapter the count is one past the last index, so it is limited to the
        // last chapter.
        Adventure.I.SetChapterIndex(chapter.Min(ChapterRail.kChaptersCount - 1));
        ShowMode();
        ShowChapter();
    }

    public void TryIncDifficulty()
    {
        int next = Adventure.I.CycleIndex + 1;
        // Checked before the progress, so that a player who has finished everything is told more
        // is coming and not to complete a chapter.
        if (next >= ChapterRail.kChaptersCount)
        {
            CanvasWarning.I.Show(G.lang.comingSoon, playNegativeSFX: true);
        }
        else if (next > LibAdventure.I.completedNormalChapters)
        {
            CanvasWarning.I.Show(G.lang.completeNormalChapterFirst, playNegativeSFX: true);
        }
        else
        {
            Adventure.I.SetChapterIndex(next);
            ShowChapter();
        }
    }

    public void TryDecDifficulty()
    {
        // Has no lower check of its own; the left arrow that calls it is hidden at index 0.
        Adventure.I.SetChapterIndex(Adventure.I.CycleIndex - 1);
        ShowChapter();
    }

    public void OnAccountButtonClicked()
    {
        string rank = K.ManiaGrades.GetBgTmpLetterTag(Account.I.GetPlayerRank().Rank);
        string ahead = G.lang.youAreBetterRank.Format(Account.I.GetBestPlayerPercent().ToPercent().WrapTextWithColorTag("#FFE81C"));
        string profile = G.lang.yourProfileId.Format($"{Account.I.accId.v}".WrapTextWithColorTag("#ADEBFF"));
        OverlayDialog.I.ShowInfo($"{G.lang.rank} {rank}", $"{ahead}\n{G.lang.completeMoreToAdvance}\n\n{profile}");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Makes the price color follow the balance at once. LibCurrency is shared, so OnDestroyed
        // must remove the same handler.
        LibCurrency.I.Get(LibCurrency.Type.SOUL_SEEKERS)!.onChanged += UpdatePlayButtonPrice;
    }

    protected override void OnDestroyed()
    {
        LibCurrency.I.Get(LibCurrency.Type.SOUL_SEEKERS)!.onChanged -= UpdatePlayButtonPrice;
        base.OnDestroyed();
    }

    protected override void OnFrame()
    {
        // Counts down even while the page is closed. That does no harm to the rhythm, since
        // opening the page sets a full period again.
        _timeUntilRefresh -= Time.Delta;
        if (IsOpen && _timeUntilRefresh <= 0f)
        {
            ShowTimedState();
        }
    }

    /// <summary>Shows what the clock or a cloud reply can change while the page is open.</summary>
    void ShowTimedState()
    {
        _timeUntilRefresh = _kRefreshPeriod;
        UpdateDailyBonus();
        UpdatePlayButtonPrice();
        UpdateEntries();
    }

    static (string Title, string Desc) DescribeMode()
    {
        return Adventure.I.Mode switch
        {
            HARD => (G.lang.gameModeHardTitle, G.lang.gameModeHardDesc.Format(Adventure.HardModeConstants.kExtraRewards.ToPercent())),
            TURBO => (G.lang.gameModeTurboTitle, G.lang.gameModeTurboDesc.Format(LibAdventure.I.GetMaxTurboBonusPortalsCount())),
            _ => (G.lang.gameModeNormalTitle, G.lang.gameModeNormalDesc),
        };
    }

    /// <summary>Grants the two heroes of the early-access reward, if it is due.</summary>
    void GiveEarlyAccessReward()
    {
        Int gift = LibGeneral.I.onboarding.preRegRewardPhoenixGarlic;
        // Only the value 1 means that the reward is due.
        if (gift != 1)
        {
            return;
        }
        foreach (string id in new[] { "garlic", "phoenix" })
        {
            LibHero.Data hero = LibHero.I.GetData(id)!;
            // A hero with stars is already owned and keeps its level, but still appears among the
            // rewards shown.
            if (hero.stars == 0)
            {
                hero.SetTotalLevel(level: 0, stars: 1);
            }
            CanvasReward.I.AddReward(hero, G.lang.unlocked);
        }
        // Cleared before saving, so that the saved state no longer has the reward as due. The
        // heroes and this flag are saved by separate calls, and both are needed.
        gift.v = 0;
        LibCollection.I.SaveData();
        LibGeneral.I.SaveData();
        CanvasReward.I.AnimateRewards(delOnExit: null, G.lang.earlyAccessReward, this);
    }

    static void OpenChapterRewards() => Open(CanvasChapterRewards.I);

    static bool TryPlay()
    {
        // On failure no level is loaded, and the caller makes the offer.
        if (!Adventure.I.TryBegin())
        {
            return false;
        }
        MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        return true;
    }

    bool TryPlayTurbo()
    {
        // Turbo loads no level: the rewards come back from the call and are shown over this page
        // right away.
        if (!Adventure.I.TryPlayTurbo(out List<LibCurrency.Counter> rewards))
        {
            return false;
        }
        CanvasReward.I.AddRewards(rewards);
        CanvasReward.I.AnimateRewards(delOnExit: null, G.lang.chapterReward, this);
        return true;
    }
}
