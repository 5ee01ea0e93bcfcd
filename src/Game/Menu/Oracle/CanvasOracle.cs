namespace Brimquaver.Menu;

/// <summary>The oracle's page: visions, two shops, the reputation and the end of a season.</summary>
public sealed partial class CanvasOracle : CanvasMenuPage
{
    /// <summary>Seconds into the level-up animation at which her paws are highest.</summary>
    const float _kLevelUpFlashDelay = 0.7f;

    /// <summary>Rewards of the season that has just ended. The player owns them already.</summary>
    List<LibCurrency.Counter> _seasonRewards = [];

    public static CanvasOracle? I => GetOrBuild<CanvasOracle>(static (oracle, page) => oracle.Build(page));

    /// <summary>Returns the number of claimable rewards: fulfilled visions and the daily gift.</summary>
    public static int CountClaimable() => CountReadyVisions() + CountGifts();

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        if (isVisible)
        {
            UpdateTotalBtnNotifications();
            prefOracleProgressBar.UpdateData(hasChanges: false);
            RefreshCurrentPage();
            FitOracle();
        }
    }

    /// <summary>Switches to a tab.</summary>
    public void ShowPage(GameObject tab)
    {
        if (tab != _prefPage)
        {
            _prefPage.SetActive(false);
            _prefPage = tab;
            RefreshPage();
        }
    }

    /// <summary>Rebuilds the current tab. A shop tab shows the refresh offer again.</summary>
    public void RefreshPage()
    {
        _prefGroupAdChoice.GameObject.SetActive(false);
        RefreshCurrentPage();
    }

    public void RefreshCurrentPage()
    {
        _prefPage.SetActive(false);
        _prefPage.SetActive(true);
    }

    public void UpdateTotalBtnNotifications()
    {
        _prefBtnNotifGifts.Count = CountGifts();
        _prefBtnNotifVisions.Count = CountReadyVisions();
    }

    /// <summary>Animates the reputation tick of a purchase or a claimed vision.</summary>
    public void OnReputationGained()
    {
        prefOracleProgressBar.UpdateData(hasChanges: true);
        _prefPage.Get<CanvasOracle_Shop>()?.RefreshCards();
        MenuController.I!.AnimateBackHighlight();
    }

    public void ShowReputationTutorial() => CanvasTutorial.I.Show(G.lang.reputationIsRequired, onClicked: null, prefOracleProgressBar.Rect);

    public void OnGiftsBtnClicked() => MenuController.I!.ShowNextPage(CanvasOracleGifts.I!);

    public void OnSeasonRewardsAccepted()
    {
        _prefGroupSeasonsRewards.SetActive(false);
        CanvasReward.I.AddRewards(_seasonRewards);
        _seasonRewards = [];
        CanvasReward.I.AnimateRewards(delOnExit: null, G.lang.seasonRewards, this);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        LibGeneral.I.onDailyUpdate += OnNewDay;
    }

    protected override void OnFrame()
    {
        if (!IsOpen)
        {
            return;
        }
        if (CountGifts() != _prefBtnNotifGifts.Count)
        {
            UpdateTotalBtnNotifications();
        }
        FitOracle();
        if (LibOracle.I.HasFreeRefreshClaim() != _isRefreshFree)
        {
            ShowFreeRefresh();
        }
        if (!_prefGroupSeasonsRewards.IsActiveSelf)
        {
            TryEndSeason();
        }
    }

    protected override void OnDestroyed()
    {
        LibGeneral.I.onDailyUpdate -= OnNewDay;
        base.OnDestroyed();
    }

    static int CountGifts() => LibOracle.I.IsDailyGiftAvailable() ? 1 : 0;

    static int CountReadyVisions() => LibOracle.VisionType.COUNT.ToList().Count(static type => LibOracle.I.GetVision(type)?.IsReadyToClaim() == true);

    /// <summary>A new day lowers the visions' goals, which can make one ready to claim.</summary>
    void OnNewDay()
    {
        RefreshCurrentPage();
        UpdateTotalBtnNotifications();
    }

    void AnimateOracleLevelUp()
    {
        _prefOracle.PlayLevelUp();
        this.Delay(_kLevelUpFlashDelay, () => _prefAnimLevelUp.Play(PageLight.kGolden.Faded(0.6f)), isFixed: false, TimeX.TimeLayer.NONE);
    }

    void TryEndSeason()
    {
        int level = LibOracle.I.GetReputationLevel();
        if (LibOracle.I.TryEndSeason() is not { } rewards)
        {
            return;
        }
        // The lost reputation locks shop slots again, even when the season earned nothing.
        prefOracleProgressBar.UpdateData(hasChanges: false);
        RefreshCurrentPage();
        if (rewards.Count > 0)
        {
            _seasonRewards = rewards;
            ShowSeasonEnd(level);
        }
    }

    void ShowSeasonEnd(int level)
    {
        _prefTxtSeasonLevel.Text = OracleProgressBar.FormatLevel(level);
        _prefGroupSeasonsRewards.SetActive(true);
        _prefTxtSeasonLevel.Transform.Parent!.Pop(from: 0f, time: 0.4f);
        CanvasCurrency.SetBarVisible(false);
    }
}
