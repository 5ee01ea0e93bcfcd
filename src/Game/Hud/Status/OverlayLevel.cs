namespace Brimquaver.Hud;

/// <summary>
/// The main HUD: health, timer, tempo, difficulty, boss progress, squad level and earned currencies. It contains no game rules; the
/// level controller notifies it of changes.
/// </summary>
public sealed partial class OverlayLevel : CanvasSingleton
{
    /// <summary>The number of experience sounds, which rise in pitch as the bar fills.</summary>
    const int _kExperienceTones = 8;

    const int _kCurrencyCounters = 3;

    /// <summary>Height of the boss bar between the timer and the time gained.</summary>
    const float _kBossBarHeight = 74f;

    static readonly string[] _kExperienceSounds = [.. Enumerable.Range(1, _kExperienceTones).Select(static tone => $"experience_{tone}")];

    /// <summary>The currency of each counter, or UNKNOWN while the counter is free.</summary>
    readonly LibCurrency.Type[] _shownCurrencies = [.. Enumerable.Repeat(LibCurrency.Type.UNKNOWN, _kCurrencyCounters)];

    /// <summary>The callback of an unfinished level-up banner. If the HUD is hidden meanwhile, <see cref="Show"/> replays the banner.</summary>
    Action? _pendingLevelUp;

    /// <summary>Cached so that strings are allocated only when the value changes.</summary>
    int _shownSeconds = -1;
    (int Level, string Word) _shownHunterLevel;
    (int Health, int Max) _shownLife;

    public static OverlayLevel? I => GetInstance<OverlayLevel>();

    /// <summary>The difficulty that the HUD shows, or 0 if it shows none.</summary>
    public int Difficulty { get; private set; }

    /// <summary>The area of the hero's portrait and health bar, in pixels.</summary>
    public Box HunterBox => _prefHunter.Get<Rect>()!.ScreenBox.Joined(_prefLifeBar.Get<Rect>()!.ScreenBox);

    public void Show()
    {
        if (TestConfig.I.isCleanUI)
        {
            return;
        }
        AnimateCanvasGroup(isShow: true);
        if (_pendingLevelUp is { } pending)
        {
            _pendingLevelUp = null;
            AnimateLevelUp(pending);
        }
    }

    public void Hide()
    {
        if (GetCanvas().Enabled)
        {
            AnimateCanvasGroup(isShow: false);
        }
        ClearLevelUpAnims();
    }

    /// <summary>Shows the level-up banner. Does nothing if it is already showing.</summary>
    public void AnimateLevelUp(Action onAnimCompleted)
    {
        if (_levelUp.IsShown)
        {
            return;
        }
        _pendingLevelUp = onAnimCompleted;
        SFX.Play("level_up");
        _levelUp.Show(() =>
        {
            _pendingLevelUp = null;
            onAnimCompleted();
        });
    }

    public void ClearLevelUpAnims() => _levelUp.Hide();

    public void AnimateBossUnlock(int bossIndex, int bossesCount, bool isOverload)
    {
        _prefBossesUnlockedCountText.Text = G.lang.labelledF.Format(G.lang.bosses, bossesCount);
        _bossUnlocked.Show();
        ShowBossAnnoucement(isOverload ? G.lang.goldenBossUnlocked : G.lang.bossUnlocked, isOverload);
        _prefBossUnlockBar.Highlight(bossIndex, !isOverload);
    }

    public void ShowBossAnnoucement(string text, bool isGolden)
    {
        Kit kit = UserInterface.Current.Kit;
        _prefAnnouncement.Text = text;
        _prefAnnouncement.Look = (isGolden ? kit.Bold with { Color = Kit.Brown } : kit.Title) with { Size = _prefAnnouncement.Look.Size };
        _prefAnnouncementPlate.Picture = kit.Find(isGolden ? "plate.svg#title_golden" : "plate.svg#title");
        // A boss is unlocked in the busiest frame of a level, so the large letters are drawn in the next one.
        this.Delay(0f, () => _announcement.Show(), isFixed: false, TimeX.TimeLayer.NONE);
        SFX.Play("world_defeated");
    }

    /// <param name="seconds">The time gained. Zero and negative values are not shown.</param>
    public void AnimateExtraTime(int seconds)
    {
        if (seconds > 0)
        {
            _prefTxtTimerExtra.Text = $"+{seconds}";
            _extraTime.Show();
            RestoreNormalTimer();
        }
    }

    public void SetHunterLevel(int level, float progress, bool isSFX)
    {
        float share = progress.Clamp01();
        if (_shownHunterLevel != (level, G.lang.levelShort))
        {
            _shownHunterLevel = (level, G.lang.levelShort);
            _prefHunter.SetLabelText($"{G.lang.levelShort} {level}");
        }
        _prefLevelBar.Value = share;
        if (isSFX)
        {
            SFX.Play(_kExperienceSounds[(share * (_kExperienceTones - 1)).Round()]);
        }
    }

    public void SetHunterEpicLevel(float progress)
    {
        _prefEpicBar.Value = progress.Clamp01();
        _prefEpicGlow.Enabled = progress.Clamp01().IsNear(1f);
        _prefLevelBar.Fill.Picture = UserInterface.Current.Kit.Find(_prefEpicGlow.Enabled ? "bar.svg#epic" : "bar.svg#mint");
    }

    public void HighlightHunterEpicBar()
    {
        _prefEpicBar.Transform.Pop(from: 1.25f, time: 0.4f);
        _prefEpicBar.Get<Rect>()!.FlashLight(Color.Parse("#d9a8ff"), new Vector2(170f, 44f), time: 0.6f);
    }

    /// <param name="totalProgress">Progress over all of the world's bosses and champions, from 0 to 1.</param>
    public void SetBossProgress(float totalProgress) => _prefBossUnlockBar.SetProgress(2f * totalProgress);

    public void HideBossBar() => _prefBossUnlockBar.GameObject.SetActive(false);

    public void AnimateTempo(int value)
    {
        _prefTempoText.Text = $"x{value}";
        _tempo.Show();
    }

    public void AnimateDifficulty(int value)
    {
        Difficulty = value;
        _prefDifficultyText.Text = $"{value}";
        _difficulty.Show();
    }

    /// <summary>Shows the amount of a currency earned in this run. Does nothing in hunts, which earn none.</summary>
    public void UpdateCurrency(LibCurrency.Type currency, int count)
    {
        if (G.levelContext.type == G.LevelContext.Type.HUNTING)
        {
            return;
        }
        int slot = Array.IndexOf(_shownCurrencies, currency);
        if (slot < 0)
        {
            // The first free counter, or the first one if none is free.
            slot = Array.IndexOf(_shownCurrencies, LibCurrency.Type.UNKNOWN).Max(0);
            _shownCurrencies[slot] = currency;
            _prefCurrencies[slot].Icon.Picture = AddressManager.I.GetSprite(LibCurrency.I.Get(currency)!.iconPath);
            _prefCurrencies[slot].Icon.Rect.Parent!.GameObject.SetActive(true);
        }
        _prefCurrencies[slot].Count.Text = count.ToThousands(' ');
    }

    public void HideBossUnlockedNotification()
    {
        _bossUnlocked.Hide();
        _portalOpen.Hide();
    }

    public void ShowSimplePortalOpenNotification() => _portalOpen.Show();

    protected override void OnCreated()
    {
        base.OnCreated();
        SetVisible(false, animate: false);
        MakeNotices();
        if (LevelController.I is { } level)
        {
            Follow(level);
        }
    }

    protected override void OnFirstFrame()
    {
        _prefBossUnlockBar.GameObject.SetActive(false);
        switch (G.levelContext.type)
        {
            case G.LevelContext.Type.ADVENTURE:
                Adventure run = Adventure.I;
                if (!run.IsBossLevel())
                {
                    _prefBossUnlockBar.GameObject.SetActive(true);
                    _prefBossUnlockBar.Prepare(run.GetWorldRequiredLeadersCount(), run.GetDefeatedBosses());
                    _prefTxtTimerExtra.Rect.AnchoredPosition -= new Vector2(0f, _kBossBarHeight);
                }
                AnimateDifficulty(run.GetDifficulty());
                break;
            case G.LevelContext.Type.HUNTING:
                AnimateDifficulty(LibHunting.I.GetData(G.levelContext.huntingType).GetDifficulty());
                break;
        }
    }

    protected override void OnFrame()
    {
        _prefCurrencyGroup.IsVertical = GetCanvas().Rect.Size.X < _kWidthForCurrencyRow;
        LevelController.TimerInfo? timer = LevelController.I?.timerInfo;
        _prefGroupTimer.GameObject.SetActive(timer != null);
        if (timer != null)
        {
            ShowTime(timer.timeLeft.Round());
        }
        UpdateStrike();
        if (LevelController.I?.hero is { } hero)
        {
            ShowLife(hero.CurrentHealth, hero.MaxHealth);
            ShowDeathWarning(hero.hStatsBar?.WarningGlow);
        }
    }

    void ShowTime(int seconds)
    {
        if (seconds != _shownSeconds)
        {
            _shownSeconds = seconds;
            _prefTimerText.Text = seconds.ToString("00", CultureInfo.InvariantCulture);
        }
    }

    void ShowLife(int health, int max)
    {
        if ((health, max) != _shownLife)
        {
            _shownLife = (health, max);
            _prefLifeBar.Value = (float)health / max;
            _prefTxtLife.Text = health.ToThousands(' ');
        }
    }

    /// <param name="glow">The alpha of the pulsing bar, or null while the hero has health.</param>
    void ShowDeathWarning(float? glow)
    {
        _prefLifeWarning.Enabled = glow != null;
        _prefLifeWarning.Tint = Color.White.Faded(glow ?? 0f);
        _prefTxtLife.Enabled = glow == null;
    }

    void Follow(LevelController level)
    {
        level.BindTimeX(TimeX.TimeLayer.ENVIRONMENT, _prefTimerShockAnimator);
        level.onHeroChanged += OnHeroChanged;
        level.onExtraTime += AnimateExtraTime;
        level.onTimeIsUp += TryPulseTimer;
        level.onHunterLevelChanged += UpdateHunterBars;
        level.onHunterEpicExp += HighlightHunterEpicBar;
        level.onCurrencyChanged += UpdateCurrency;
    }

    void OnHeroChanged(Hero? hero)
    {
        if (hero == null)
        {
            Hide();
            return;
        }
        if (LibHero.I.GetData((hero.data ?? LevelSquad.I.heroData).id) is { } data)
        {
            _prefHunter.SetData(data);
            // The frame now shows the hero's level in the collection, not the one in this run.
            _shownHunterLevel = default;
        }
        UpdateHunterBars(playSound: false);
        Show();
    }

    void UpdateHunterBars(bool playSound)
    {
        LevelSquad squad = LevelSquad.I;
        SetHunterLevel(squad.hunterLevel, (float)squad.hunterExperience / squad.GetExpRequired(), playSound);
        SetHunterEpicLevel((float)squad.hunterEpicExp / squad.GetEpicExpRequired());
    }
}
