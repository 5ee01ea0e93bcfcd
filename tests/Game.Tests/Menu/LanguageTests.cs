/*
 * Opens pages, dialogs and adventure screens at 1024 x 768 in the languages listed by AllLanguages
 * and fails if a text does not fit. A test prepares the state, fills a dictionary of named actions
 * and hands it to Check, which runs them one after the other in the same game. The order of
 * entries matters, since many start from the screen that the entry before them left open. Check
 * relies on the dictionary returning entries in the order in which they were added, which holds
 * while none is removed.
 */
namespace Brimquaver.Menu.Tests;

/// <summary>Tests that no text is cut in any language, in the narrowest supported window.</summary>
public class LanguageTests
{
    [Theory]
    [ClassData(typeof(AllLanguages))]
    public void TextsFitOnMenuPagesAndDialogs(string language)
    {
        using HeadlessGame game = new(language);
        game.Host.Resize(1024, 768);
        game.Play(2);
        Dictionary<string, Action> pages = new()
        {
            ["hard"] = static () => ShowMode(Adventure.ModeType.HARD),
            ["turbo"] = static () => ShowMode(Adventure.ModeType.TURBO),
            ["settings"] = static () =>
            {
                GameProcess.Current.Links = new Links { Terms = "t", Privacy = "p", Chat = "c", Forum = "f", SupportEmail = "help@example.com" };
                MenuController.I!.ShowNextPage(CanvasSettings.I!);
            },
            ["languages"] = () => OpenSubMenu("Languages"),
            ["community"] = () => OpenSubMenu("Community"),
            ["reset"] = () => OpenSubMenu("Trash"),
            ["about turbo"] = static () => OverlayDialog.I.ShowInfo(G.lang.gameModeTurboTitle, G.lang.gameModeTurboDesc),
            ["seekers"] = static () => ReplaceDialog(CanvasMain.I!.OfferSoulSeekers),
            ["account"] = static () => ReplaceDialog(CanvasMain.I!.OnAccountButtonClicked),
            ["rewards"] = static () => CanvasReward.I.ConsumeAndShow(
                [new(5000, LibCurrency.Type.SOULS), new(10, LibToken.LibType.HERO, "phoenix"), new(250, LibCurrency.Type.DIAMOND_SHARDS)], G.lang.chapterReward),
        };
        Check(game, language, pages);

        void OpenSubMenu(string icon)
        {
            // Goes back to the settings page first, because the entry before may have left another
            // submenu open, where the icon could be missing.
            MenuController.I!.ShowPage(CanvasSettings.I!);
            game.Click(icon);
        }
    }

    [Theory]
    [ClassData(typeof(AllLanguages))]
    public void TextsFitOnAdventureScreens(string language)
    {
        // The second world of this chapter is cursed.
        using HeadlessGame game = HeadlessGame.InChapter(3, language);
        game.Host.Resize(1024, 768);
        // From "visions" to "rewards", a click on the background moves on from the screen before,
        // except for "end", which starts the closing sequence itself. Moving an entry would
        // measure a different screen under its name.
        Dictionary<string, Action> pages = new()
        {
            ["time"] = static () => CanvasPortalTransition.I!.AnimateFromMinions(0.25f),
            ["map"] = static () =>
            {
                Adventure.I.FinishPortal(12840, 0, 360, milestonesCount: 3);
                Adventure.I.FinishPortal(0, 0, 0, milestonesCount: 3);
                CanvasPortalTransition.I!.AnimateFromBoss(3);
            },
            ["visions"] = static () => CanvasPortalTransition.I!.OnBgClicked(),
            ["preparation"] = static () => CanvasPortalTransition.I!.OnBgClicked(),
            ["end"] = static () => CanvasPortalTransition.I!.AnimateCompleted(isSuccess: true, 0.25f),
            ["chests"] = static () => CanvasPortalTransition.I!.OnBgClicked(),
            ["rewards"] = static () => CanvasPortalTransition.I!.OnBgClicked(),
            ["revival"] = static () => CanvasAscension.I.AnimateRevival(static _ => { }, static () => { }),
        };
        Check(game, language, pages);
    }

    [Theory]
    [ClassData(typeof(AllLanguages))]
    public void TextsFitOnOraclePages(string language)
    {
        using HeadlessGame game = HeadlessGame.InMenu(language);
        game.Host.Resize(1024, 768);
        LibOracle.I.ReportVisionProgresses(new Dictionary<LibOracle.VisionType, int> { [LibOracle.VisionType.CHAMPIONS] = 1 });
        LibOracle.I.GetVision(LibOracle.VisionType.LEADERS)!.claimed.v = LibOracle.kMaxClaimCount;
        // Earns reputation for the "season" entry: a season that ends with too little of it closes
        // without a message, as OraclePageTests shows with 4 ticks.
        80.ForEach(static _ => LibOracle.I.IncReputation());
        Dictionary<string, Action> pages = new()
        {
            ["visions"] = static () => MenuController.I!.ShowNextPage(CanvasOracle.I!),
            ["eye shop"] = () => game.Click(G.lang.eyeShop),
            ["paw shop"] = () => game.Click(G.lang.pawShop),
            ["refreshed"] = () => game.Click(G.lang.freeOffer),
            ["gifts"] = () => game.Click(G.lang.gifts),
            ["ceremony"] = () => game.Click(G.lang.claim),
            ["waiting"] = () =>
            {
                game.ClaimGifts(3, waitsAfterwards: false);
                MenuController.I!.ShowPage(CanvasOracleGifts.I!);
            },
            ["season"] = () =>
            {
                MenuController.I!.ShowPage(CanvasOracle.I!);
                // The days pass while the oracle page is open, so that the change of season is
                // measured on the open page.
                game.SkipDays(31);
            },
        };
        Check(game, language, pages);
    }

    [Theory]
    [ClassData(typeof(AllLanguages))]
    public void TextsFitOnShopAndHuntPages(string language)
    {
        using HeadlessGame game = HeadlessGame.InMenu(language);
        game.Host.Resize(1024, 768);
        LibHunting.Data hunt = LibHunting.I.GetData(LibHunting.Type.BOSS);
        Dictionary<string, Action> pages = new()
        {
            ["shop"] = static () => MenuController.I!.ShowNextPage(CanvasShop.I!),
            ["gift claimed"] = static () =>
            {
                LibShop.I.ClaimDailyGift();
                LibHero.I.GetData("phoenix")!.SetTotalLevel(level: 0, stars: 1);
                MenuController.I!.ShowPage(CanvasShop.I!);
            },
            ["hunts"] = () =>
            {
                hunt.levelIndex.v = 11;
                hunt.lives.v = 0;
                // Lives of 0 need a current timestamp as well: 0 would mean that no life is
                // missing, and an old one would let lives return at once.
                hunt.ts.v = UTime.NowSeconds();
                LibCurrency.I.Add(LibCurrency.Type.HUNTING_CARD_BOSS, 24, isSave: false);
                LibCurrency.I.Add(LibCurrency.Type.HUNT_TROPHIES, 76, isSave: false);
                MenuController.I!.ShowNextPage(CanvasHunting.I!);
            },
            ["road"] = static () => CanvasHunting.I!.ShowTrophyRoad(),
            ["squad"] = () => game.StartHunt(LibHunting.Type.OBELISK),
            ["boosts"] = () =>
            {
                game.SelectHuntCards();
                CanvasHuntingLevel.I!.OnActionBtnPressed();
                // Epic boosts come first, then regular ones, and the card at position i shows
                // boost i, whatever it offered before. The list must be at least as long as the
                // number of cards.
                List<LibAlchemy.BoostID> boosts = [.. LibAlchemy.EpicBoostID.COUNT.ToList(), .. LibAlchemy.RegularBoostID.COUNT.ToList()];
                HeadlessGame.FindAll<ButtonHuntingBoost>().ForIntEach((i, card) => card.Prepare(boosts[i].GetMeta()!));
            },
            ["lost"] = static () => LevelController.I!.CloseLevel(),
        };
        Check(game, language, pages);
    }

    static void Check(HeadlessGame game, string language, Dictionary<string, Action> pages)
    {
        List<string> cut = [];
        foreach ((string name, Action show) in pages)
        {
            show();
            // Texts are measured once, after 2.5 seconds, so a text that is cut only during an
            // animation before that goes unnoticed.
            game.Play(2.5);
            // AddRange runs the query at once, while this page is still open. Failures are
            // gathered over the whole walk, so one run reports the cut texts of all its pages with
            // their names.
            cut.AddRange(game.CutTexts.Select(text => $"{language}, {name}: {text}"));
        }
        Assert.Empty(cut);
    }

    static void ShowMode(Adventure.ModeType mode)
    {
        // Two completed chapters in both modes unlock hard and turbo, which must be done before
        // SetMode selects one.
        LibAdventure.I.completedNormalChapters.v = LibAdventure.I.completedHardChapters.v = 2;
        Adventure.I.SetMode(mode);
        MenuController.I!.ShowPage(CanvasMain.I!);
    }

    static void ReplaceDialog(Action showDialog)
    {
        // Closes the dialog of the entry before, so that the new one does not have to compete with
        // it.
        OverlayDialog.I.OnDismissClicked();
        showDialog();
    }
}
