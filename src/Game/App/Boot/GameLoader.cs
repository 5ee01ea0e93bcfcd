/*
 * OnCreated does the setup, OnFirstFrame starts loading the account, and OnFrame then polls until
 * both the logo and the store start are done. After that the account status decides: LOADED leads
 * through TryLoadNextScene to LoadNextScene, LOADING keeps waiting, and other values open the
 * restart window. Clearing Enabled ends the polling.
 */
namespace Brimquaver.App;

/// <summary>
/// Runs the boot scene: plays the logo, waits for the account, then opens the tutorial, an interrupted run or the menu. A restart loads
/// this scene again.
/// </summary>
public sealed partial class GameLoader : Component
{
    /// <summary>
    /// Starts during construction, before OnCreated. OnFrame checks only IsCompleted, which is also
    /// true of a faulted task, so a failure here doesn't hold up the boot.
    /// </summary>
    readonly Task _storeStart = StorePlayService.Init();

    bool _isLoadingFailed;

    static bool IsTutorialCompleted => LibGeneral.I.onboarding.isTutorialCompleted.v;

    protected override void OnCreated()
    {
        Init();
        LoadLanguage();
        _prefLoadingText.Text = G.lang.loading;
        if (TestConfig.I.skipSplashScreen)
        {
            _prefLogo.StopVideo();
        }
        if (GameProcess.Current.HasSceneFailed)
        {
            // Cleared first, because the process outlives a restart and the flag would bring this
            // window up again.
            GameProcess.Current.HasSceneFailed = false;
            _prefLogo.StopVideo();
            RestartWindow.Open();
            Enabled = false;
        }
    }

    protected override void OnFirstFrame()
    {
        Account.I.TryLoadAccount();
        // Preload the menu's atlas pages while the logo plays.
        AddressManager.I.Prepare(ContentStore.Interface);
    }

    protected override void OnFrame()
    {
        if (!_prefLogo.IsOver || !_storeStart.IsCompleted)
        {
            return;
        }
        Account.StatusType status = Account.I.IsAccountExpected ? Account.I.Status : Account.StatusType.LOADED;
        _prefLoadingText.Enabled = status == Account.StatusType.LOADING;
        if (status == Account.StatusType.LOADED)
        {
            TryLoadNextScene();
        }
        else if (status != Account.StatusType.LOADING && !_isLoadingFailed.Block(true))
        {
            RestartWindow.Open();
            Analytics.AmazonAccountFailed("game_loader", status);
        }
    }

    void TryLoadNextScene()
    {
        // Keeps OnFrame from starting the load again. The notice's button turns it back on, and
        // OnFrame then returns here; after an exception it stays off.
        Enabled = false;
        if (PlayerState.Current.TakeProgressLoss())
        {
            NoticeWindow.Open(G.lang.saveFileDamaged, details: "", "OK", () => Enabled = true);
            return;
        }
        try
        {
            LoadNextScene();
        }
        catch (Exception exception)
        {
            Loop.Report(this, exception);
            RestartWindow.Open();
        }
    }

    void LoadNextScene()
    {
        GameProcess.Current.HasFoundWonRun = Adventure.I.IsSuccess();
        bool isResumed = Adventure.I.TryResume();
        // The tutorial wins over a resumed run, even though TryResume has already been called by
        // then.
        if (!IsTutorialCompleted || TestConfig.I.isStartingWithTutorial)
        {
            SceneSwitch.LoadTutorial();
        }
        else if (isResumed)
        {
            SceneSwitch.LoadLevel(G.LevelContext.Type.ADVENTURE, isFirstLoad: false);
        }
        else
        {
            SceneSwitch.LoadMenu();
        }
    }
}
