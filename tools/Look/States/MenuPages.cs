/*
 * Draws overlays on top of a newly made main page, one state per entry of a dictionary of actions.
 * A state's name is the key that ties everything together: States turns it into a new scene, Build
 * looks up the action and runs it after the first frame, and BestMoment picks the seconds to play.
 * ShowRewards and Celebrate hold what several entries share, and Complete also serves the run
 * pages.
 */
using static Brimquaver.State.LibCurrency.Type;

namespace Look;

/// <summary>The menu's dialogs, reward pages and other overlays.</summary>
sealed class MenuPages : IStateSet
{
    /// <summary>Actions that open an overlay over the main page, by state name.</summary>
    static readonly Dictionary<string, Action> _overlays = new()
    {
        ["Menu/Dialog info"] = static () => OverlayDialog.I.ShowInfo(G.lang.gameModeTurboTitle, string.Format(G.lang.gameModeTurboDesc, 3)),
        ["Menu/Dialog ok"] = static () => OverlayDialog.I.ShowOk(G.lang.areYouSureQuit, "", G.lang.confirm, onAccepted: null),
        ["Menu/Dialog pending"] = static () => OverlayDialog.I.ShowPending("", G.lang.pleaseWait),
        ["Menu/Dialog account"] = static () => CanvasMain.I!.OnAccountButtonClicked(),
        ["Menu/Dialog offer"] = static () =>
        {
            // The balances are set before the offer opens, so that it meets a player with no
            // SoulSeekers left.
            LibCurrency.I.SoulSeekers = 0;
            LibCurrency.I.OraclePaw = 18;
            CanvasMain.I!.OfferSoulSeekers();
        },
        ["Menu/Currencies, vertical"] = static () => CanvasCurrency.I.ShowCurrencies(isHorizontal: false, isShifted: true, SOUL_SEEKERS, SOULS, ORACLE_PAW),
        ["Menu/Reward 1"] = static () => ShowRewards(new LibCurrency.Counter(1500, SOULS)),
        ["Menu/Reward 2"] = static () => ShowRewards(new LibCurrency.Counter(1500, SOULS), new LibCurrency.Counter(3, ALCHEMY_DIAMONDS)),
        ["Menu/Reward 3"] = static () => ShowRewards(
            new LibCurrency.Counter(1500, SOULS), new LibCurrency.Counter(12, LibToken.LibType.HERO, "lexie"), new LibCurrency.Counter(3, ALCHEMY_DIAMONDS)),
        ["Menu/Flight"] = static () => CanvasRewardsParticles.I.Animate(
            new LibCurrency.Counter(20, ALCHEMY_DIAMONDS), 20, Vector2.Zero, CanvasCurrency.I.GetButton(SOULS)!.Get<Rect>()!.PositionOn(CanvasRewardsParticles.I.GetCanvas())),
        ["Menu/Star charging"] = static () => Celebrate(),
        ["Menu/Star earned"] = static () =>
        {
            // The upgrade button is pressed 1.3 seconds after the celebration starts. BestMoment
            // allows 5.6 seconds for this state, which leaves roughly 4.3 for what follows the
            // press; change the two together.
            const float UntilButton = 1.3f;
            Celebrate();
            CanvasTokenUpgrade.I.Delay(UntilButton, CanvasTokenUpgrade.I.OnUpgradeClicked, isFixed: false, TimeX.TimeLayer.NONE);
        },
    };

    /// <summary>
    /// A new dictionary entry becomes a state without further code. It plays for 3 seconds unless
    /// BestMoment has a case for its name.
    /// </summary>
    public IEnumerable<LookState> States => _overlays.Keys.Select(static name => LookState.InNewScene(name, () => Build(name), BestMoment(name)));

    /// <summary>Returns the seconds until the loading screen has gone and the animations have settled.</summary>
    static float BestMoment(string name) => name == "Menu/Star earned" ? 5.6f : name == "Menu/Flight" ? 1.2f : 3f;

    /// <summary>
    /// The action waits for the first frame because it reaches for instances such as CanvasMain.I,
    /// which belong to the menu made here. The names come from the dictionary's own keys, so the
    /// lookup finds an action.
    /// </summary>
    static void Build(string name)
    {
        Template.Find(SceneSwitch.kSceneMenu)!.Make();
        AfterFirstFrame.Add(_overlays.GetValueOrDefault(name));
    }

    /// <summary>Sets the numbers of completed chapters, and selects a mode and a chapter.</summary>
    public static void Complete(int normal, int hard, Adventure.ModeType mode)
    {
        LibAdventure.I.completedNormalChapters.v = normal;
        LibAdventure.I.completedHardChapters.v = hard;
        Adventure.I.SetMode(mode);
        // The index follows the hard count and is at least 1: hard 0 gives 1, hard 3 gives 3. The
        // normal count has no influence, so a caller who wants another chapter must set the index
        // afterwards, as RunPages does.
        Adventure.I.SetChapterIndex(Math.Max(hard, 1));
    }

    /// <summary>
    /// The rewards are queued first, then shown together by one animation over the main page.
    /// </summary>
    static void ShowRewards(params LibCurrency.Counter[] rewards)
    {
        CanvasReward.I.AddRewards(rewards);
        CanvasReward.I.AnimateRewards(delOnExit: null, title: null, CanvasMain.I);
    }

    /// <summary>
    /// The hero already holds 3 stars when the animation is told that 1 was gained, so the stars
    /// passed to SetTotalLevel include the new one.
    /// </summary>
    static void Celebrate()
    {
        LibHero.Data lexie = LibHero.I.GetData("lexie")!;
        lexie.SetTotalLevel(level: 12, stars: 3);
        CanvasTokenUpgrade.I.Animate(lexie, starsGained: 1, delOnExit: null, CanvasMain.I);
    }
}
