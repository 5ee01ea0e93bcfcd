namespace Brimquaver.Menu;

/// <summary>The controller of the menu scene. It switches between pages and starts levels.</summary>
public sealed partial class MenuController : GameController
{
    const string _kMusic = "menu";

    BackHighlight? _backHighlight;
    bool _isAccountWiped;

    /// <summary>The scene's instance, or null outside the menu.</summary>
    public static new MenuController? I => GameController.I as MenuController;

    /// <summary>The current page, or null before the first frame.</summary>
    public CanvasMenuPage? CurrentPage { get; private set; }

    /// <summary>Opens a page without changing where its back button leads.</summary>
    public void ShowPage(CanvasMenuPage page) => ShowPage(page, fromPrevPage: false);

    /// <summary>Opens a page whose back button returns to the current one.</summary>
    public void ShowNextPage(CanvasMenuPage page) => ShowPage(page, fromPrevPage: true);

    /// <summary>
    /// Loads the level scene once the loading screen is up and the cloud is synchronized. The caller must set <see cref="G.levelMeta"/>
    /// first.
    /// </summary>
    public void LoadLevel(G.LevelContext.Type context)
    {
        Leave(() => SceneSwitch.LoadLevel(context, isFirstLoad: context != G.LevelContext.Type.ADVENTURE), isDimMusic: true);
    }

    /// <summary>Opens the level editor on a new level, in the world chosen on the main page.</summary>
    public void LoadMapMaker()
    {
        G.levelMeta = new LevelMeta { Visual = CanvasMain.I!.mapMakerWorldType, isTemp = true };
        SceneSwitch.LoadLevelMaker();
    }

    /// <summary>Saves the language and restarts the game to reload all texts.</summary>
    public void SetLanguage(Lang.SupportedLanguage language)
    {
        Settings.I.language.Set(language.Type.ToSetting());
        Leave(SceneSwitch.RestartGame, isDimMusic: true);
    }

    /// <summary>Deletes the account and all progress, and restarts the game as a new player's.</summary>
    public void ResetAccount()
    {
        _isAccountWiped = true;
        Account.I.Wipe();
        float coverTime = LoadingScreen.I!.AnimateShow(endWithBlackOverlay: true);
        MusicPlayer.I?.Dim(coverTime);
        this.Delay(coverTime, Restart, isFixed: false, TimeX.TimeLayer.NONE);

        static void Restart()
        {
            // A request in flight may have written a new backup since the wipe.
            CloudAccount.DeleteLatest(PlayerState.Current.Folder);
            SceneSwitch.RestartGame();
        }
    }

    /// <summary>Flares the background light, as feedback for an upgrade or a purchase.</summary>
    public void AnimateBackHighlight() => (_backHighlight ??= BackHighlight.Build()).Play();

    /// <summary>Puts a token on the current page's podium. Does nothing on a page without one.</summary>
    public void ShowData(LibToken.Data data) => CurrentPage?.GameObject.GetBelow<TokenPodium>()?.ShowData(data);

    public void ShowWarningFeatureNotReady() => CanvasWarning.I.Show(G.lang.featureIsUnavailable, playNegativeSFX: false);

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        MusicPlayer.I?.Play(AddressManager.I.GetAudio(_kMusic), volume: 1f);
        ShowOpeningPages();
        NotificationsManager.ScheduleOracleGifts();
        NotificationsManager.ScheduleAdventure();
    }

    /// <summary>Runs the daily and hourly resets, which happen only in the menu and never during a fight.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        // A new day would queue a request for an account that no longer exists.
        if (_isAccountWiped)
        {
            return;
        }
        LibGeneral.I.Update(isLocalOnly: false);
        // The month ends at another hour than the player's day. A gift claimed in between would carry the old month's count over.
        LibOracle.I.Update(isLocalOnly: false);
    }

    /// <param name="fromPrevPage">Whether the page's back button returns to the current page.</param>
    public void ShowPage(CanvasMenuPage page, bool fromPrevPage)
    {
        CanvasMenuPage? previous = CurrentPage;
        previous?.SetVisible(false, animate: false);
        if (fromPrevPage)
        {
            page.prevPage = previous;
        }
        CanvasCurrency.I.ShowCurrencies(!page.prefIsCurrenciesVertical, isShifted: page is CanvasMain, page.GetDisplayCurrencies());
        CurrentPage = page;
        page.SetVisible(true, animate: false);
    }
}
