/*
 * Draws the overlays and pages of an adventure run by starting a real level and then jumping to
 * the wanted situation. Build sets up the progress, begins the run and makes the level scene;
 * Begin clicks through the story and waits for the hero before it calls the state's action. The
 * actions work on the level, its overlay and the transition page, and move on with delayed clicks.
 * An entry's time counts from its action, so it must cover the delays that the action schedules.
 */
namespace Look;

/// <summary>The overlays of an adventure's levels and the pages between them, in a chapter with curses.</summary>
sealed class RunPages : IStateSet
{
    /// <summary>Seconds until the hero has spawned.</summary>
    const float HeroSpawnSeconds = 3.5f;

    /// <summary>Each state's action and the seconds to play after it, by state name.</summary>
    static readonly Dictionary<string, (float Time, Action Show)> _all = new()
    {
        ["Run/Fight"] = (4f, static () => Level.onCurrencyChanged!(LibCurrency.Type.SOULS, 1284)),
        ["Run/Out of time"] = (0.4f, static () => Level.timerInfo!.timeLeft = 0f),
        ["Run/Extra time"] = (0.5f, static () => Level.AddExtraTime(20)),
        ["Run/Leader unlocked"] = (0.8f, static () => Hud.AnimateBossUnlock(bossIndex: 0, bossesCount: 1, isOverload: false)),
        ["Run/Champion unlocked"] = (0.8f, UnlockChampion),
        ["Run/Level up"] = (0.5f, static () => Hud.AnimateLevelUp(static () => { })),
        ["Run/Pause"] = (1f, static () => OverlayPause.I!.SetVisible(true)),
        ["Run/Pause, silent"] = (1f, PauseSilently),
        ["Run/Pause, giving up"] = (1f, GiveUp),
        ["Run/Mania"] = (1f, OverlayManiaTutorial.Show),
        ["Run/Ability"] = (1f, static () => Offer(isAbility: true)),
        ["Run/Boosts"] = (1f, static () => Offer(isAbility: false)),
        ["Run/Epic boosts"] = (1f, OfferEpicBoosts),
        ["Run/Revival"] = (2f, static () => Revive(coins: 240)),
        ["Run/Revival, poor"] = (2f, static () => Revive(coins: 0)),
        ["Run/Respawn"] = (2f, static () => OverlayRespawn.I.Show()),
        ["Run/Time"] = (2f, static () => Page.AnimateFromMinions(0.25f)),
        ["Run/Map"] = (2f, static () => Win(1)),
        ["Run/Map, next world"] = (3f, static () => Win(3)),
        ["Run/Map, champions"] = (2.2f, static () => Win(5)),
        ["Run/Visions"] = (4f, static () => Continue(leaders: 1, clicks: 1)),
        ["Run/Preparation"] = (6f, static () => Continue(leaders: 1, clicks: 2)),
        ["Run/Preparation, cursed"] = (6f, static () => Continue(leaders: 3, clicks: 2)),
        ["Run/Preparation, cleansing"] = (7f, Cleanse),
        ["Run/Preparation, extra time"] = (6f, static () =>
        {
            // Set before Continue, so that the preparation page already counts the boost at its
            // highest level. The enum value serves as the index into the group's levels.
            LibAlchemy.I.GetGroupData(LibAlchemy.BoostGroupType.PERMA)![(int)LibAlchemy.PermaBoostID.TIME] = LibAlchemy.kMaxBoostLevel;
            Continue(leaders: 3, clicks: 2);
        }),
        ["Run/Won"] = (1f, static () => Finish(isSuccess: true, clicks: 0)),
        ["Run/New chapter"] = (1.5f, static () => Finish(isSuccess: true, clicks: 1)),
        ["Run/New rank"] = (2.5f, EarnRank),
        ["Run/Lost"] = (1f, static () => Finish(isSuccess: false, clicks: 0)),
        ["Run/Missed chests"] = (5f, static () => Finish(isSuccess: false, clicks: 1)),
        ["Run/Rewards, six kinds"] = (3f, static () =>
        {
            // An extra portal and 20 chest rewards go in before the run is finished, so that the
            // rewards page has more kinds to show than in the plain state.
            Adventure.I.FinishPortal(12840, 108, 36, milestonesCount: 1);
            Adventure.I.MakeChestRewards(20);
            Finish(isSuccess: false, clicks: 2);
        }),
        ["Run/Rewards"] = (3f, static () => Finish(isSuccess: false, clicks: 2)),
    };

    static IEnumerable<string> Names => _all.Keys;

    /// <summary>
    /// Looked up again at each use, as are the two below. A static field would be filled before the
    /// level scene exists and would outlive it when the next state makes a new one.
    /// </summary>
    static LevelController Level => LevelController.I!;

    static OverlayLevel Hud => OverlayLevel.I!;

    static CanvasPortalTransition Page => CanvasPortalTransition.I!;

    public IEnumerable<LookState> States => Names.Select(static name => LookState.InNewScene(name, () => Build(name), BestMoment(name)));

    /// <summary>
    /// Adds the wait in Begin to the entry's own time: the map, with 2 seconds, is drawn after 5.5.
    /// </summary>
    static float BestMoment(string name) => HeroSpawnSeconds + _all[name].Time;

    /// <summary>
    /// Runs in the scene opened by InNewScene, which just hosts the setup. Once the transactions
    /// are flushed, a second scene of the same name takes its place and holds the level.
    /// </summary>
    static void Build(string name)
    {
        new GameObject("Controller").Add<GameController>();
        MenuPages.Complete(normal: 3, hard: 0, Adventure.ModeType.NORMAL);
        // Replaces the index 1 that Complete leaves when no hard chapter is done. Three completed
        // chapters make index 3 the next one. It must be set before TryBegin starts the run.
        Adventure.I.SetChapterIndex(3);
        Adventure.I.TryBegin();
        G.levelContext.type = G.LevelContext.Type.ADVENTURE;
        Account.I.FlushTransactions(() => GameLoop.Current.Scenes.Change(name, () =>
        {
            Template.Find(SceneSwitch.kSceneLevel)!.Make();
            AfterFirstFrame.Add(() => Begin(_all[name].Show));
        }));
    }

    /// <summary>
    /// The story is clicked away at once, so that the hero can spawn during the wait that follows.
    /// BestMoment adds the same constant, so the two must stay in step.
    /// </summary>
    static void Begin(Action show)
    {
        const int IntroClicks = 3;
        for (int i = 0; i < IntroClicks; i++)
        {
            OverlayStory.Create().OnClicked();
        }
        After(HeroSpawnSeconds, show);
    }

    /// <summary>
    /// The delay counts from the call, not from the end of an earlier delay, so several calls run
    /// side by side. The transition page carries the timer.
    /// </summary>
    static void After(float seconds, Action action) => Page.Delay(seconds, action, isFixed: false, TimeX.TimeLayer.NONE);

    /// <summary>
    /// Sets several parts of the level's overlay in motion together, so that one picture covers the
    /// boss progress, the unlock, the tempo and the epic experience.
    /// </summary>
    static void UnlockChampion()
    {
        Hud.SetBossProgress(0.7f);
        Hud.AnimateBossUnlock(bossIndex: 0, bossesCount: 4, isOverload: true);
        Hud.AnimateTempo(3);
        Level.AddHunterEpicExp(1000);
    }

    static void PauseSilently()
    {
        OverlayPause.I!.SetVisible(true);
        OverlayPause.I.OnSoundBtnClicked();
    }

    static void GiveUp()
    {
        OverlayPause.I!.SetVisible(true);
        OverlayPause.I.OnExitBtnClicked();
    }

    static void Cleanse()
    {
        LibCurrency.I.SoulCoins = 240;
        Continue(leaders: 3, clicks: 2);
        // Continue clicks after 2.5 and 5 seconds, so at 6 the preparation page is up; the state's
        // 7 seconds leave one for the result. Buttons without a caption are skipped, and First
        // throws if no caption holds the text.
        After(6f, static () => HeadlessGame.FindAll<Button>().First(static button => button.Caption?.Text.Contains(G.lang.cleanseCurse) == true).Click());
    }

    static void Offer(bool isAbility)
    {
        LibCurrency.I.SoulCoins = 240;
        OverlayHunterUpgrade.I!.Animate(isAbility, onChosen: null);
        ChooseWithKeys();
    }

    /// <summary>
    /// The experience is added first, and that turns the ordinary boost offer into an epic one.
    /// </summary>
    static void OfferEpicBoosts()
    {
        Level.AddHunterEpicExp(1000);
        Offer(isAbility: false);
    }

    /// <summary>
    /// The coins are set before the offer appears, as they decide between the normal and the poor
    /// version.
    /// </summary>
    static void Revive(int coins)
    {
        LibCurrency.I.SoulCoins = coins;
        CanvasAscension.I.AnimateRevival(static _ => { }, static () => { });
        ChooseWithKeys();
    }

    /// <summary>
    /// Waits until the choices are on screen, then moves the focus so that one of them is drawn as
    /// selected. The callers' states play at least 1 second, which leaves 0.4 after the move.
    /// </summary>
    static void ChooseWithKeys() => After(0.6f, static () => UserInterface.Current.Focus.Move(Direction.Right));

    /// <summary>
    /// Finishes two portals with the same amounts before the page opens, since the page shows the
    /// run's progress. The number of leaders reached decides how far the map has come: 1, 3 and 5
    /// give the three map states.
    /// </summary>
    static void Win(int leaders)
    {
        Adventure.I.FinishPortal(400, 6, 2, leaders);
        Adventure.I.FinishPortal(400, 6, 2, leaders);
        LibOracle.I.ReportVisionProgresses(new Dictionary<LibOracle.VisionType, int> { [LibOracle.VisionType.MINIONS] = 32, [LibOracle.VisionType.LEADERS] = leaders });
        Page.AnimateFromBoss(leaders);
    }

    /// <summary>
    /// Clicks on from the map. One click leads to the visions, two to the preparation, which is
    /// reached 5 seconds after the call.
    /// </summary>
    static void Continue(int leaders, int clicks)
    {
        Win(leaders);
        Click(clicks, untilNext: 2.5f);
    }

    static void Finish(bool isSuccess, int clicks)
    {
        // A won run goes through all worlds of the cycle, a lost one through the first. Worlds
        // without a guardian finish two portals, guardian worlds one.
        foreach (Adventure.WorldInfo world in Adventure.I.GetCycleInfo().worlds.Take(isSuccess ? int.MaxValue : 1))
        {
            Adventure.I.SetLevelMeta();
            Adventure.I.FinishPortal(4210, 34, 12, world.leadersCount);
            if (!world.IsGuardian)
            {
                Adventure.I.FinishPortal(4210, 0, 0, world.leadersCount);
            }
        }
        LevelSquad.I.extraHeroesUsed.AddRange(["ash", "lexie"]);
        Page.AnimateCompleted(isSuccess, animTime: 0.25f);
        Click(clicks, untilNext: 0.6f);
    }

    /// <summary>
    /// Build leaves three normal chapters completed and the line below adds a hard one, which makes
    /// four. The chapter that Finish wins is the fifth.
    /// </summary>
    static void EarnRank()
    {
        // The fifth completed chapter brings the third rank.
        LibAdventure.I.completedHardChapters.v = 1;
        Finish(isSuccess: true, clicks: 2);
    }

    static void Click(int clicks, float untilNext)
    {
        for (int i = 1; i <= clicks; i++)
        {
            // All clicks are scheduled now, so the delay grows with i: two clicks 2.5 apart come
            // after 2.5 and 5 seconds. Counting from 1 gives the page time before the first click,
            // and zero clicks leave it as it opened.
            After(i * untilNext, Page.OnBgClicked);
        }
    }
}
