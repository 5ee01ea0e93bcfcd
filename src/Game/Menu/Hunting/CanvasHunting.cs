namespace Brimquaver.Menu;

/// <summary>The menu page of the hunts, with the trophy road as a sub-page.</summary>
public sealed partial class CanvasHunting : CanvasMenuPage
{
    /// <summary>The trophies fly once the loading screen has opened.</summary>
    const float _kFlightDelay = 0.5f;

    public static CanvasHunting? I => GetOrBuild<CanvasHunting>(static (hunting, page) => hunting.FillPage(page));

    bool IsRoadOpen => _prefPageTrophies.GameObject.IsActiveSelf;

    /// <summary>The number of hunts for which the player has enough cards.</summary>
    public static int CountOpenHunts() => LibHunting.Type.COUNT.ToList().Count(static type => LibHunting.I.GetData(type).HasEnoughtCards());

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        if (!isVisible)
        {
            return;
        }
        if (IsRoadOpen)
        {
            _prefPageTrophies.Refresh();
        }
        else
        {
            ShowHunts();
            UserInterface.Current.Focus.Set(_prefHuntButtons.MinBy(static button => !button.IsPlayable));
        }
    }

    public override void OnBackBtnClicked()
    {
        if (!IsRoadOpen)
        {
            base.OnBackBtnClicked();
            return;
        }
        ShowHunts();
        FocusRoad();
    }

    /// <summary>Moves the focus away from the hunts, so that one Enter too many after a hunt does not start the next one.</summary>
    public void FocusRoad() => UserInterface.Current.Focus.Set(_prefRoadPreview.RoadButton);

    /// <summary>Reserved for a developer button. Has no effect.</summary>
    public static void OnDevBtnRefreshAllClicked() { }

    /// <summary>Reserved for a developer button. Has no effect.</summary>
    public static void OnDevBtnAdvanceAllClicked() { }

    public void ShowTrophyRoad()
    {
        SetRoadOpen(true);
        _prefPageTrophies.Open();
    }

    /// <summary>Grants all unclaimed rewards up to the one that the card shows.</summary>
    public void ClaimTrophy(HuntTrophy btn)
    {
        if (LibHunting.I.ClaimRewards(btn.index) is { Count: > 0 } rewards)
        {
            CanvasReward.I.ConsumeAndShow(rewards, title: null, this);
        }
    }

    /// <summary>Redraws the banners, with hunts without lives behind the others.</summary>
    public void RefreshMainLayout()
    {
        foreach ((int row, ButtonHunt button) in _prefHuntButtons.OrderBy(static button => !button.HasLives).Index())
        {
            button.Rect.AnchoredPosition = new Vector2(_kMargin, -_kTop - row * _kBannerPitch);
            button.Refresh();
        }
    }

    /// <summary>Lets the trophies of a hunt that was just won fly to the road. Does nothing after a lost one.</summary>
    public void AnimateWonTrophies()
    {
        if (LevelSquad.I.rewards.Count == 0)
        {
            return;
        }
        LevelSquad.I.rewards.Clear();
        int count = LibHunting.I.GetData(G.levelContext.huntingType).GetPreviousTrophiesCount();
        FlyLater();

        void FlyLater() => this.Delay(_kFlightDelay, Fly, isFixed: false, TimeX.TimeLayer.NONE);

        void Fly()
        {
            if (!IsOpen)
            {
                // The daily gift covers this page until it is claimed.
                FlyLater();
                return;
            }
            SFX.Play("bonus_positive");
            CanvasRewardsParticles flight = CanvasRewardsParticles.I;
            Vector2 target = _prefRoadPreview.RoadButton.Rect.PositionOn(flight.GetCanvas());
            flight.Animate(new LibCurrency.Counter(count, LibCurrency.Type.HUNT_TROPHIES), count, Vector2.Zero, target);
        }
    }

    protected override void OnFrame()
    {
        // A hunt that is starting has spent its life already, and must not move or turn grey under the closing loading screen.
        if (!IsOpen || !Get<Raycaster>()!.Enabled)
        {
            return;
        }
        LibHunting.I.Update(isLocalOnly: false);
        if (_prefHuntButtons.Exists(static button => button.IsOutdated))
        {
            RefreshMainLayout();
        }
    }

    void ShowHunts()
    {
        SetRoadOpen(false);
        LibHunting.I.Update(isLocalOnly: false);
        RefreshMainLayout();
        _prefRoadPreview.Refresh();
    }

    void SetRoadOpen(bool isOpen)
    {
        _prefPageMain.SetActive(!isOpen);
        _prefPageTrophies.GameObject.SetActive(isOpen);
        _prefTitle.Text = isOpen ? G.lang.trophyRoad : G.lang.hunting;
    }
}
