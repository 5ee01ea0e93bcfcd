namespace Brimquaver.Ui;

/// <summary>The reward screen. It shows queued rewards, up to three per page, and can also grant them.</summary>
public sealed partial class CanvasReward : CanvasSingleton
{
    const int _kRewardsPerPage = 3;
    const float _kFadeTime = 0.05f;
    const float _kTimeUntilClicks = 0.4f;

    /// <summary>Called once, after the last page.</summary>
    [Fresh]
    public Action? onExit;

    readonly List<RewardInfo> _rewardsQueue = [];

    SFXPlayer? _sfxLoop;
    public static CanvasReward I => GetInstance<CanvasReward>() ?? Canvas.Build("Rewards", _kOrder, Fill).Get<CanvasReward>()!;

    /// <summary>Grants the rewards and shows them, followed by any stars that tokens gained.</summary>
    /// <param name="title">The title, or null for the default.</param>
    /// <param name="menuPage">A page to hide while the screen is open.</param>
    public void ConsumeAndShow(IEnumerable<LibCurrency.Counter> rewards, string? title = null, CanvasMenuPage? menuPage = null)
    {
        Dict<LibToken.Data, int> gainedStars = [];
        foreach (LibCurrency.Counter reward in rewards)
        {
            int stars = reward.GrantToAccount(isSave: false);
            if (stars > 0)
            {
                gainedStars[reward.GetData()!] = gainedStars.GetValue(reward.GetData()!) + stars;
            }
            AddReward(reward);
        }
        LibCurrency.I.SaveData();
        Action finish = Cover(menuPage, onExit);
        AnimateRewards(() => CelebrateStars(gainedStars, finish), title);
    }

    /// <summary>Shows the queued rewards without granting them.</summary>
    public void AnimateRewards(Action? delOnExit, string? title = null, CanvasMenuPage? menuPage = null)
    {
        MergeRewards();
        onExit = menuPage == null ? delOnExit : Cover(menuPage, delOnExit);
        _prefTitle.Text = title ?? G.lang.youGot;
        _prefSlots.ForEach(static slot => slot.Clear());
        _prefHint.SetActive(false);
        AnimateCanvasGroup(_kFadeTime, 0f, 1f, AnimateNextReward, TimeX.TimeLayer.NONE);
        SetVisible(true, animate: false);
        UserInterface.Current.Focus.Set(_prefClickArea);
    }

    /// <param name="desc">Text shown instead of the amount, unless empty.</param>
    public void AddReward(LibCurrency.Counter reward, string desc = "") => _rewardsQueue.Add(new RewardInfo(reward, desc));

    /// <summary>Queues a token in the skin that the given data wears. Two skins of one hero get a slot each.</summary>
    public void AddReward(LibToken.Data token, string desc)
    {
        _rewardsQueue.Add(new RewardInfo(new LibCurrency.Counter(token.meta.libType, token.meta.id), desc, token.skin.v));
    }

    public void AddReward(LibToken.Meta token, string desc) => AddReward(new LibCurrency.Counter(token.libType, token.id), desc);

    public void AddReward(LibToken.Meta token, int quantity) => AddReward(new LibCurrency.Counter(quantity, token.libType, token.id));

    public void AddReward(LibCurrency.Type currency, int quantity) => AddReward(new LibCurrency.Counter(quantity, currency));

    public void AddRewards(IEnumerable<LibCurrency.Counter> rewards) => rewards.ForEach(reward => AddReward(reward));

    public bool HasRewards() => _rewardsQueue.Count > 0;

    public void OnClicked()
    {
        // Clicks count exactly while the hint invites them.
        if (!_prefHint.IsActiveSelf)
        {
            return;
        }
        if (HasRewards())
        {
            AnimateNextReward();
            return;
        }
        // Clear the callback first, because it may start another round of rewards.
        Action? exit = onExit;
        onExit = null;
        SetVisible(false, animate: false);
        exit?.Invoke();
    }

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        _sfxLoop?.Stop();
        _sfxLoop = isVisible ? SFX.PlayLoop("reward_loop") : null;
    }

    /// <summary>Hides a page and the currency bar. Returns an action that restores them and then runs <paramref name="then"/>.</summary>
    internal static Action Cover(CanvasMenuPage? page, Action? then)
    {
        page?.SetVisible(false, animate: false);
        CanvasCurrency.SetBarVisible(false);
        return () =>
        {
            CanvasCurrency.SetBarVisible(true);
            page?.SetVisible(true, animate: false);
            then?.Invoke();
        };
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        base.SetVisible(false, animate: false);
    }

    static void CelebrateStars(Dict<LibToken.Data, int> gainedStars, Action finish)
    {
        if (gainedStars.Count == 0)
        {
            finish();
            return;
        }
        gainedStars.ForEach(CanvasTokenUpgrade.I.AddData);
        CanvasTokenUpgrade.I.onExit = finish;
        CanvasTokenUpgrade.I.SetVisible(true, animate: false);
    }

    void MergeRewards()
    {
        List<RewardInfo> rewards = [.. _rewardsQueue];
        _rewardsQueue.Clear();
        foreach (RewardInfo reward in rewards)
        {
            if (!_rewardsQueue.Exists(earlier => earlier.TryMerge(reward)))
            {
                _rewardsQueue.Add(reward);
            }
        }
    }

    void AnimateNextReward()
    {
        _prefHint.SetActive(false);
        this.Delay(_kTimeUntilClicks, () => _prefHint.SetActive(true), isFixed: false, TimeX.TimeLayer.NONE);
        if (!HasRewards())
        {
            return;
        }
        SFX.Play("reward_appear");
        int count = _rewardsQueue.Count.Min(_kRewardsPerPage);
        for (int i = 0; i < _kRewardsPerPage; i++)
        {
            _prefSlots[i].Clear();
            if (i < count)
            {
                _prefSlots[i].Get<Rect>()!.AnchoredPosition = new Vector2((i - (count - 1) / 2f) * _kSlotDistance, 0f);
                _prefSlots[i].Animate(_rewardsQueue.PopFirst());
            }
        }
    }
}
