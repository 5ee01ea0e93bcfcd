namespace Brimquaver.Menu;

/// <summary>Runs the menu: which of its pages is open, and the way into a level.</summary>
public sealed partial class MenuController : GameController
{
    const string Music = "menu";

    /// <summary>Seconds after which the atlases of the pages are decoded in the background, so that opening one does not stutter.</summary>
    const float _kPrefetchDelay = 1f;

    static readonly string[] _kPageAtlases = ["hunt", "leaders", "shop", "hunter-daded", "hunter-phoenix", "heroes", "level", "moonlight", "oracle"];

    BackHighlight? _backHighlight;
    bool _isAccountWiped;

    /// <summary>Null outside of the menu.</summary>
    public static new MenuController? I => GameController.I as MenuController;

    /// <summary>None until the first frame.</summary>
    public CanvasMenuPage? CurrentPage { get; private set; }

    /// <summary>Opens a page. Its own way back stays as it was.</summary>
    public void ShowPage(CanvasMenuPage page) => ShowPage(page, fromPrevPage: false);

    /// <summary>Opens a page that leads back to the current one.</summary>
    public void ShowNextPage(CanvasMenuPage page) => ShowPage(page, fromPrevPage: true);

    /// <summary>Leaves for a level, once the cover is closed and the cloud knows what the player has done. Callers prepare the level.</summary>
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

    /// <summary>All texts are read anew, which takes a restart.</summary>
    public void ChangeLanguage(Lang.SupportedLanguage language)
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
            // A request that was under way has made a new backup by now.
            CloudAccount.DeleteLatest(PlayerState.Current.Folder);
            SceneSwitch.RestartGame();
        }
    }

    /// <summary>Flares the background light, as feedback for an upgrade or a purchase.</summary>
    public void AnimateBackHighlight() => (_backHighlight ??= BackHighlight.Build()).Play();

    public void ShowWarningFeatureNotReady() => CanvasWarning.I.Show(G.lang.featureIsUnavailable, playNegativeSFX: false);

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        MusicPlayer.I?.Play(AddressManager.I.GetAudio(Music), volume: 1f);
        ShowOpeningPages();
        this.Delay(_kPrefetchDelay, static () => _kPageAtlases.ForEach(AddressManager.I.Prepare), isFixed: false, TimeX.TimeLayer.NONE);
        NotificationsManager.ScheduleOracleGifts();
        NotificationsManager.ScheduleAdventure();
    }

    /// <summary>Days and hours begin in the menu, not in the middle of a fight.</summary>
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
