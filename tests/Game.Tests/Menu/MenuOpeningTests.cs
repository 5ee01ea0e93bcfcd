/*
 * Checks which pages and dialogs the menu opens by itself after a level, and in which order. Start
 * boots a game on a fixed day, the test then makes gifts, rewards or a review due, and Reopen
 * loads the menu scene as if the player came back from a level of the given type. The state has to
 * be set before Reopen, because the menu decides while it opens. ListPages then reads the stack of
 * pages from the top down.
 */
using Context = Brimquaver.App.G.LevelContext.Type;

namespace Brimquaver.Menu.Tests;

/// <summary>Tests what the menu shows first when several things are due at once.</summary>
public sealed class MenuOpeningTests
{
    /// <summary>A gift, the hero-upgrade tutorial and the review are all due. The pages are listed from the top down.</summary>
    [Theory]
    [InlineData(Context.ADVENTURE, "CanvasMain", true)]
    [InlineData(Context.TEST, "CanvasOracleGifts CanvasMain", false)]
    [InlineData(Context.HUNTING, "CanvasOracleGifts CanvasHunting CanvasMain", false)]
    public void PagesComeBeforeTheTutorialAndTheTutorialBeforeTheReview(Context context, string expected, bool showsTutorial)
    {
        using HeadlessGame game = Start(opensGift: true);
        LibCurrency.I.Souls = 100_000;
        GameProcess.Current.AppReview = new Store();
        Reopen(game, context);
        Assert.Equal((expected, showsTutorial), (ListPages(), HeadlessGame.IsOpen<CanvasTutorial>()));
        // The review must stay unrequested, so that it can still be asked for at a later opening.
        Assert.False(Settings.I.isAppReviewRequested.Get());
    }

    [Theory]
    [InlineData(Context.ADVENTURE)]
    [InlineData(Context.HUNTING)]
    public void AfterAChangeOfLanguageTheLastLevelIsForgotten(Context context)
    {
        using HeadlessGame game = Start(opensGift: true);
        Reopen(game, context);
        MenuController.I!.SetLanguage(Lang.supportedLanguages[1]);
        game.Play(3);
        // A hunting context would put CanvasHunting in the list, and an adventure context would
        // hold back the gift, so this result shows that neither is remembered.
        Assert.Equal("CanvasOracleGifts CanvasMain", ListPages());
    }

    /// <summary>The trophies fly to the hunting page, which the gift covers.</summary>
    [Fact]
    public void WonTrophiesFlyOnceTheDailyGiftIsClaimed()
    {
        using HeadlessGame game = Start(opensGift: true);
        LibHunting.I.GetData(LibHunting.Type.BOSS).levelIndex.v = 3;
        LevelSquad.I.rewards.Add(new LibCurrency.Counter(3, LibCurrency.Type.HUNT_TROPHIES));
        Reopen(game, Context.HUNTING);
        Assert.False(AreTrophiesFlying());
        game.ClaimGifts(1, waitsAfterwards: false);
        // Escape closes the gift page and uncovers the hunting page, which starts the flight.
        game.Press(Key.Escape);
        Assert.True(game.WaitUntil(AreTrophiesFlying, seconds: 1));
        game.Play(3);
        Assert.False(AreTrophiesFlying());

        static bool AreTrophiesFlying() => CanvasRewardsParticles.I.GameObject.GetAllBelow<Image>(activeOnly: true).Count > 0;
    }

    [Fact]
    public void OneEnterTooManyAfterAHuntStartsNoOther()
    {
        using HeadlessGame game = Start(opensGift: false);
        // With a card and 3 lives a hunt could start, so the unchanged lives show that Enter did
        // not start one.
        LibCurrency.I.Add(LibCurrency.Type.HUNTING_CARD_BOSS, 1, isSave: false);
        Reopen(game, Context.HUNTING);
        game.Press(Key.Enter);
        Assert.Equal((CanvasHunting.I, 3), (MenuController.I!.CurrentPage, LibHunting.I.GetData(LibHunting.Type.BOSS).lives.v));
    }

    [Fact]
    public void TheEarlyAccessRewardOpensNoPageBelowIt()
    {
        using HeadlessGame game = Start(opensGift: true);
        LibGeneral.I.onboarding.preRegRewardPhoenixGarlic.v = 1;
        Reopen(game, Context.TEST);
        game.Press(Key.Enter);
        // The list must hold the main page alone, without even the daily gift that is due as well.
        Assert.Equal([CanvasMain.I!], HeadlessGame.FindAll<CanvasMenuPage>().Where(static page => page.IsOpen));
        Assert.Equal(1, LibHero.I.GetData("garlic")!.stars);
    }

    [Fact]
    public void TheReviewIsRequestedOnceAndOnlyWithAStore()
    {
        using HeadlessGame game = Start(opensGift: false);
        Reopen(game, Context.TEST);
        Assert.False(HeadlessGame.IsOpen<OverlayDialog>());

        Store store = new();
        GameProcess.Current.AppReview = store;
        // This opening asks for the review, and OK launches it. The next one must neither ask nor
        // launch again, so the count stays at 1.
        Reopen(game, Context.TEST);
        game.Click("OK");
        Reopen(game, Context.TEST);
        Assert.Equal((1, false), (store.Launches, HeadlessGame.IsOpen<OverlayDialog>()));
    }

    static HeadlessGame Start(bool opensGift)
    {
        HeadlessGame game = new(new HeadlessOptions { OpensDailyGift = opensGift, Date = new DateTimeOffset(2026, 3, 20, 12, 0, 0, TimeSpan.Zero) });
        game.WaitForBoot();
        GameProcess.Current.HasFoundWonRun = true;
        return game;
    }

    /// <summary>Returns the names of the open pages, from the top down.</summary>
    static string ListPages()
    {
        List<string> pages = [];
        for (CanvasMenuPage? page = MenuController.I!.CurrentPage; page != null; page = page.prevPage)
        {
            pages.Add(page.GetType().Name);
        }
        return string.Join(' ', pages);
    }

    static void Reopen(HeadlessGame game, Context context)
    {
        // The context is set before the scene loads, because the opening menu reads it to choose
        // its pages.
        G.levelContext.type = context;
        SceneSwitch.LoadScene(SceneSwitch.kSceneMenu);
        game.Play(2);
    }

    sealed class Store : IAppReview
    {
        public int Launches { get; private set; }

        public Task<bool> PrepareAsync() => Task.FromResult(true);

        /// <summary>
        /// The count rises at the call itself, and the returned task is already complete.
        /// </summary>
        public Task LaunchAsync() => Task.FromResult(++Launches);
    }
}
