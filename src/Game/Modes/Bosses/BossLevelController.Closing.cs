using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

// After the last boss: the reward chests, the exit and the optional champion challenge.
public partial class BossLevelController
{
    const float _kChoiceDistance = 3.5f;

    /// <summary>The distance between chests.</summary>
    const float _kChestDistance = 5f;

    readonly List<ChoiceChargeArea> _choiseAreas = [];

    /// <summary>The number of chests to drop, and after the drop, the number still unopened.</summary>
    int _rewardChestsLeft;

    /// <summary>The rewards that get a page of their own when the last chest is opened.</summary>
    List<LibCurrency.Counter> _specialRewards = [];

    /// <summary>True once the level's results are recorded in the run, before the hero has left.</summary>
    bool _isRecorded;

    public override void OnHeroEscaped(Hero escaped)
    {
        base.OnHeroEscaped(escaped);
        if (IsAdventure)
        {
            FinishAdventureLevel();
        }
        else if (IsHunting)
        {
            AnimatePortalTransition(static time => CanvasPortalTransition.I?.AnimateSimple(time));
        }
        ReportVisions();
    }

    /// <summary>
    /// Records what can no longer be lost: a won hunt and a defeated guardian, with all that they pay. From here on it does not matter
    /// how the player leaves the level, even if he closes the game.
    /// </summary>
    void RecordVictory()
    {
        if (IsHunting)
        {
            WinHunt();
        }
        else if (IsAdventure && _isGuardian)
        {
            // The chest holds the level's souls and shards.
            (_collectedCurrency.Souls, _collectedCurrency.Shards, _) = GetEarnedCurrency();
            LevelSquad.I.armor = hero?.Shield ?? 0;
            RecordLevel();
            // The hero keeps his armor, and a successor must not get it too.
            LevelSquad.I.armor = 0;
            _collectedCurrency = default;
        }
        else
        {
            return;
        }
        _isRecorded = true;
        ReportVisions();
        if (IsHunting || Adventure.I.IsSuccess())
        {
            // Nothing is left to fight, so upgrades are no longer offered.
            onUpgradeEarned = null;
        }
    }

    void RecordLevel()
    {
        Adventure.I.FinishPortal(
            _collectedCurrency.Souls, _collectedCurrency.Shards, _collectedCurrency.Coins, milestonesCount: _isGuardian ? 1 : _defeatedBossesCount);
    }

    void ReportVisions()
    {
        LibOracle.I.ReportVisionProgresses(oracleVisions);
        oracleVisions.Clear();
    }

    void FinishAdventureLevel()
    {
        int defeated = _defeatedBossesCount;
        if (_isRecorded)
        {
            // A revival after the guardian's death has set it again.
            Settings.I.adventurePenalty.Set(0);
            // Souls and upgrades may have followed.
            Adventure.I.OnLevelSquadChanged();
            LibAdventure.I.SaveData();
        }
        else
        {
            RecordLevel();
        }
        bool isWon = Adventure.I.IsSuccess();
        AnimatePortalTransition(time =>
        {
            if (isWon)
            {
                CanvasPortalTransition.I?.AnimateCompleted(isSuccess: true, time);
            }
            else
            {
                CanvasPortalTransition.I?.AnimateFromBoss(defeated);
            }
        });
    }

    void ScheduleCreateChests()
    {
        Vector2 center = GetGroundPos().Center;
        bool isRare = IsHunting || (IsAdventure && _isGuardian && Adventure.I.IsRareChestAvailable());
        bool isEnlarged = !IsAdventure || _isGoldenBosses || _isGuardian;
        List<List<LibCurrency.Counter>> rewards = DistributeRewards(isEnlarged);
        _specialRewards = IsHunting ? rewards[0] : isRare ? [.. LibAdventure.I.GetChestRewards()] : [];
        float spread = _rewardChestsLeft - 1;
        _rewardChestsLeft = Math.Min(_rewardChestsLeft, rewards.Count);
        if (_rewardChestsLeft == 0)
        {
            OnAllPhaseChestsCollected();
            return;
        }
        for (int i = 0; i < _rewardChestsLeft; i++)
        {
            Vector2 place = center + new Vector2(_kChestDistance * i - _kChestDistance / 2f * spread, 0f);
            List<LibCurrency.Counter> content = rewards[i];
            this.Delay(1f + 0.33f * i, () => DropChest(place, isRare, isEnlarged, content), isFixed: false, ENVIRONMENT);
        }
    }

    void DropChest(Vector2 place, bool isRare, bool isEnlarged, List<LibCurrency.Counter> content)
    {
        string address = isRare ? AddressLib.Level.rareChest : AddressLib.Level.regularChest;
        ChestReward chest = Template.Find(address)!.Make(position: place).Get<ChestReward>()!;
        chest.SetRewards(content, isEnlarged, OnChestCollected);
        if (isRare)
        {
            InputMain.I?.PointTo(chest.Transform, growthSpeed: 1f);
        }
    }

    /// <summary>Returns the list of rewards for each chest.</summary>
    List<List<LibCurrency.Counter>> DistributeRewards(bool isEnlarged)
    {
        if (IsHunting)
        {
            return [[new(CurrentHunt.GetTrophiesCount(), LibCurrency.Type.HUNT_TROPHIES), new(CurrentHunt.GetSoulsCount(), LibCurrency.Type.SOULS)]];
        }
        if (!IsAdventure)
        {
            return [];
        }
        List<LibCurrency.Counter> drawn = Adventure.I.MakeChestRewards(_rewardChestsLeft * (isEnlarged ? 2 : 1));
        // The chest that gets this entry bursts into soul spheres.
        drawn.Add(new LibCurrency.Counter(0, LibCurrency.Type.SOULS));
        drawn.Shuffle();
        return [.. Enumerable.Range(0, _rewardChestsLeft).Select(chest => drawn.Where((_, index) => index % _rewardChestsLeft == chest).ToList())];
    }

    void OnChestCollected(ChestReward chest)
    {
        _rewardChestsLeft--;
        if (_rewardChestsLeft > 0)
        {
            return;
        }
        if (_specialRewards.Count > 0)
        {
            ShowRewards(_specialRewards);
        }
        OnAllPhaseChestsCollected();
    }

    /// <summary>Shows special rewards on the reward screen. They were granted when the last boss died.</summary>
    void ShowRewards(List<LibCurrency.Counter> rewards)
    {
        CanvasReward page = CanvasReward.I;
        TimeX.SetTimeScale(page, 0f, TimeX.gameplayLayers);
        MusicPlayer.I?.pitch.Clear(shouldUpdate: true);
        OverlayLevel.I?.Hide();
        InputMain.I?.Target = null;
        page.AddRewards(rewards);
        page.AnimateRewards(Resume);

        void Resume()
        {
            TimeX.RemoveTimeScale(page);
            OverlayLevel.I?.Show();
            InputMain.I?.Target = hero;
        }
    }

    void OnAllPhaseChestsCollected()
    {
        Vector2 center = GetGroundPos().Center;
        bool hasChallenge = IsAdventure && _bossesQueue.Count > 0;
        if (hasChallenge)
        {
            _isGoldenBosses = true;
            OfferChallenge(center + new Vector2(_kChoiceDistance, 0f));
            center.X -= _kChoiceDistance;
        }
        LabeledLevelPortal exit = Template.Find(AddressLib.Level.labeledLevelPortal)!.Make(position: center).Get<LabeledLevelPortal>()!;
        exit.HideLabels();
        exit.onHeroEntered = OnHeroEscaped;
        _exitPortal = exit.prefPortal;
        _choiseAreas.Add(exit);
        foreach (ChoiceChargeArea area in _choiseAreas)
        {
            area.Delay(1f, () => area.Show(isGolden: true), isFixed: false, ENVIRONMENT);
        }
        LockNavigateArrowToExit();
    }

    void OfferChallenge(Vector2 place)
    {
        GameObject made = Template.Find(AddressLib.Level.choiceAreaExtraChallenge)!.Make(position: place);
        ChoiceAreaExtraChallenge challenge = made.Get<ChoiceAreaExtraChallenge>()!;
        challenge.prefChargeTime = ChoiceChargeArea.ChargeTime.MS_2000;
        challenge.SetData(difficulty: 0, _kExtraTimePerWave * _bossesQueue.Count);
        challenge.onCharged = ContinueChallenge;
        _choiseAreas.Add(challenge);
        OverlayLevel.I?.ShowSimplePortalOpenNotification();
    }

    /// <summary>Starts the champion challenge.</summary>
    void ContinueChallenge()
    {
        OverlayLevel.I?.HideBossUnlockedNotification();
        _choiseAreas.ForEach(static area => area.AnimateDeath());
        _choiseAreas.Clear();
        AddExtraTime(_kExtraTimePerWave * _bossesQueue.Count);
        _exitPortal = null;
        ResumeNavigateArrow();
        isPortalSpawnAllowed = true;
        ScheduleSummonAreas();
    }
}
