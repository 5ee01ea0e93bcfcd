/*
 * Builds named pictures of the menu and of a run by putting the shared player state into a known
 * condition and then opening the game's scene. Build picks the route by the table that holds the
 * name: states of the main page are set before the menu scene is made, overlays run through an
 * Opener after that scene's first frame, and runs begin an adventure before they change to the
 * level scene. The helpers write to the game's singletons, and the order of their calls matters.
 */
using Brimquaver.Framework;
using Brimquaver.Menu;
using Brimquaver.State;
using static Brimquaver.State.LibCurrency.Type;

namespace Look;

/// <summary>The pages of the menu and what lies over them, each in one of its states.</summary>
static class MenuPages
{
    /// <summary>
    /// Despite the name, this holds only the states of the bare main page. A further table would
    /// have to be added to Names, Has and Build as well.
    /// </summary>
    static readonly Dictionary<string, Action> _all = new()
    {
        ["Menu/Main, hard"] = static () => Complete(normal: 3, hard: 1, Adventure.ModeType.HARD),
        ["Menu/Main, turbo"] = static () => Complete(normal: 3, hard: 1, Adventure.ModeType.TURBO),
        ["Menu/Main, gift"] = static () => Complete(normal: 2, hard: 0, Adventure.ModeType.NORMAL),
        ["Menu/Main, poor"] = static () =>
        {
            Complete(normal: 0, hard: 0, Adventure.ModeType.NORMAL);
            LibCurrency.I.SoulSeekers = 0;
        },
    };

    /// <summary>Over the main page.</summary>
    static readonly Dictionary<string, Action> _overlays = new()
    {
        ["Menu/Settings"] = static () => MenuController.I!.ShowNextPage(CanvasSettings.I!),
        ["Menu/Dialog info"] = static () => OverlayDialog.I.ShowInfo(G.lang.gameModeTurboTitle, string.Format(G.lang.gameModeTurboDesc, 3)),
        ["Menu/Dialog ok"] = static () => OverlayDialog.I.ShowOk(G.lang.areYouSureQuit, "", G.lang.confirm, onAccepted: null),
        ["Menu/Dialog pending"] = static () => OverlayDialog.I.ShowPending("", G.lang.pleaseWait),
        ["Menu/Dialog account"] = static () => CanvasMain.I!.OnAccountButtonClicked(),
        ["Menu/Dialog offer"] = static () =>
        {
            LibCurrency.I.SoulSeekers = 0;
            LibCurrency.I.OraclePaw = 18;
            CanvasMain.I!.OfferSoulSeekers();
        },
        ["Menu/Pointer"] = static () => CanvasMain.I!.PointAtRewards(),
        ["Menu/Reward 1"] = static () => ShowRewards(new LibCurrency.Counter(1500, SOULS)),
        ["Menu/Reward 2"] = static () => ShowRewards(new LibCurrency.Counter(1500, SOULS), new LibCurrency.Counter(3, ALCHEMY_DIAMONDS)),
        ["Menu/Reward 3"] = static () => ShowRewards(
            new LibCurrency.Counter(1500, SOULS), new LibCurrency.Counter(12, LibToken.LibType.HERO, "lexie"), new LibCurrency.Counter(3, ALCHEMY_DIAMONDS)),
        ["Menu/Flight"] = static () => CanvasRewardsParticles.I.Animate(
            new LibCurrency.Counter(20, ALCHEMY_DIAMONDS), 20, Vector2.Zero, CanvasCurrency.I.GetButton(SOULS)!.Get<Rect>()!.PositionOn(CanvasRewardsParticles.I.GetCanvas())),
        ["Menu/Star charging"] = static () => Celebrate(),
        ["Menu/Star earned"] = static () =>
        {
            // The upgrade button is clicked this many seconds after the celebration starts.
            // BestMoment gives this state 5 seconds, so the picture comes well after the click.
            const float UntilButton = 1.3f;
            Celebrate();
            CanvasTokenUpgrade.I.Delay(UntilButton, CanvasTokenUpgrade.I.OnUpgradeClicked, isFixed: false, TimeX.TimeLayer.NONE);
        },
    };

    /// <summary>Over a level of a run.</summary>
    static readonly Dictionary<string, Action> _runs = new()
    {
        ["Run/Time"] = static () => CanvasPortalTransition.I!.AnimateFromMinions(0.25f),
        ["Run/Map"] = static () => Win(1),
        ["Run/Map, next world"] = static () => Win(2),
        ["Run/Visions"] = static () => Continue(clicks: 1),
        ["Run/Preparation"] = static () => Continue(clicks: 2),
        ["Run/Won"] = static () => CanvasPortalTransition.I!.AnimateCompleted(isSuccess: true, animTime: 0.25f),
        ["Run/Lost"] = static () => CanvasPortalTransition.I!.AnimateCompleted(isSuccess: false, animTime: 0.25f),
        ["Run/Missed chests"] = static () => Finish(clicks: 2),
        ["Run/Rewards"] = static () => Finish(clicks: 3),
        ["Run/Revival"] = static () => CanvasAscension.I.AnimateRevival(static _ => { }, static () => { }),
    };

    public static IEnumerable<string> Names => _all.Keys.Concat(_overlays.Keys).Concat(_runs.Keys);

    public static bool Has(string name) => _all.ContainsKey(name) || _overlays.ContainsKey(name) || _runs.ContainsKey(name);

    /// <summary>When the cover has gone and everything has come to rest.</summary>
    public static float BestMoment(string name) => _runs.ContainsKey(name) ? 5.6f : name == "Menu/Star earned" ? 5f : name == "Menu/Flight" ? 1.2f : 3f;

    public static void Build(string name)
    {
        // Runs are looked up first, because they need a controller and a begun adventure; other
        // names go on to the menu below.
        if (_runs.TryGetValue(name, out Action? show))
        {
            new GameObject("Controller").Add<GameController>();
            // The level scene is requested only in the callback of FlushTransactions, and show
            // waits further, for the first frame of that scene.
            BeginRun(() => GameLoop.Current.Scenes.Change(name, () => Open(SceneSwitch.kSceneLevel, show)));
            return;
        }
        // For a known name one of the two lookups gives null: a bare page has nothing to show
        // later, and an overlay changes nothing beforehand. An unknown name opens the plain menu.
        _all.GetValueOrDefault(name)?.Invoke();
        Open(SceneSwitch.kSceneMenu, _overlays.GetValueOrDefault(name));
    }

    static void Open(string scene, Action? show)
    {
        // Made before the Opener, so that show runs once the objects of the scene have had their
        // first frame.
        Template.Find(scene)!.Make();
        Opener.Add(show);
    }

    /// <summary>A party that is on its way through a cursed chapter.</summary>
    static void BeginRun(Action onReady)
    {
        Complete(normal: 3, hard: 0, Adventure.ModeType.NORMAL);
        // Complete has just set the index to 1, so this must come after it, and before TryBegin.
        Adventure.I.SetChapterIndex(3);
        Adventure.I.TryBegin();
        G.levelContext.type = G.LevelContext.Type.ADVENTURE;
        Account.I.FlushTransactions(onReady);
    }

    /// <summary>
    /// Finishes two portals first, so that the transition has progress to show. The number of
    /// leaders goes to both the second portal and the animation; it is 2 for the next world.
    /// </summary>
    static void Win(int leaders)
    {
        Adventure.I.FinishPortal(400, 6, 2, milestonesCount: 1);
        Adventure.I.FinishPortal(400, 6, 2, leaders);
        CanvasPortalTransition.I!.AnimateFromBoss(leaders);
    }

    static void Continue(int clicks)
    {
        Win(1);
        Click(clicks, untilNext: 2f);
    }

    static void Finish(int clicks)
    {
        Adventure.I.FinishPortal(4210, 34, 12, milestonesCount: 1);
        Adventure.I.FinishPortal(4210, 0, 0, milestonesCount: 2);
        CanvasPortalTransition.I!.AnimateCompleted(isSuccess: false, animTime: 0.25f);
        // The clicks count from the start of the animation above: after 0.5, 1 and 1.5 seconds for
        // "Run/Rewards".
        Click(clicks, untilNext: 0.5f);
    }

    /// <summary>
    /// Queues the clicks at once and returns. Two clicks with a gap of 2 come after 2 and 4
    /// seconds, before the 5.6 seconds that BestMoment gives a run.
    /// </summary>
    static void Click(int clicks, float untilNext)
    {
        CanvasPortalTransition page = CanvasPortalTransition.I!;
        for (int i = 1; i <= clicks; i++)
        {
            page.Delay(i * untilNext, page.OnBgClicked, isFixed: false, TimeX.TimeLayer.NONE);
        }
    }

    /// <summary>
    /// The chapter index follows the hard count and is at least 1: hard 0 and 1 both give 1, and
    /// hard 2 gives 2. The normal count does not affect it.
    /// </summary>
    static void Complete(int normal, int hard, Adventure.ModeType mode)
    {
        LibAdventure.I.completedNormalChapters.v = normal;
        LibAdventure.I.completedHardChapters.v = hard;
        Adventure.I.SetMode(mode);
        Adventure.I.SetChapterIndex(Math.Max(hard, 1));
    }

    static void ShowRewards(params LibCurrency.Counter[] rewards)
    {
        CanvasReward.I.AddRewards(rewards);
        CanvasReward.I.AnimateRewards(delOnExit: null, title: null, CanvasMain.I);
    }

    static void Celebrate()
    {
        LibHero.Data lexie = LibHero.I.GetData("lexie")!;
        // Overwrites the hero's shared data, so that the page starts from the same level and stars
        // whatever the player had before.
        lexie.SetTotalLevel(level: 12, stars: 3);
        CanvasTokenUpgrade.I.Animate(lexie, starsGained: 1, delOnExit: null, CanvasMain.I);
    }
}
