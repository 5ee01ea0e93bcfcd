namespace Brimquaver.Menu;

/// <summary>The player's preferences, the language, the game's links and the account reset. One sub-menu is open at a time.</summary>
public sealed partial class CanvasSettings : CanvasMenuPage
{
    /// <summary>Null while the main sub-menu is open.</summary>
    Rect? _lastSubMenu;

    /// <summary>The control that opened the sub-menu. It gets the focus back.</summary>
    Control? _opener;

    public static CanvasSettings? I => GetOrBuild<CanvasSettings>(static (settings, page) => settings.Fill(page));

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        if (isVisible)
        {
            FitToWindow();
            ShowMainSubMenu();
        }
    }

    public override void OnBackBtnClicked()
    {
        if (_lastSubMenu != null)
        {
            ShowMainSubMenu();
        }
        else
        {
            MenuController.I!.ShowPage(CanvasMain.I!);
        }
    }

    public static void OnResetAccountPressed() => MenuController.I!.ResetAccount();

    /// <summary>Reserved for a developer button. Has no effect.</summary>
    public static void OnAddCurrencyPressed() { }

    public static void ScheduleNotifications()
    {
        NotificationsManager.ScheduleOracleGifts();
        NotificationsManager.ScheduleAdventure();
    }

    public static void UpdateMusicState() => MusicPlayer.I?.UpdateMute();

    public static void OpenDiscordLink() => OpenLink(K.Links.Chat);

    public static void OpenRedditLink() => OpenLink(K.Links.Forum);

    public static void CopyEmail()
    {
        GameHost.I.Controls.Computer.Clipboard = K.Links.SupportEmail;
        CanvasWarning.I.Show(G.lang.addressCopied, playNegativeSFX: false);
    }

    protected override void OnFrame()
    {
        if (IsOpen)
        {
            FitToWindow();
            ShowFullScreen();
        }
    }

    /// <summary>Follows the key, which switches to full screen as well.</summary>
    void ShowFullScreen()
    {
        bool isFullScreen = GameHost.I.Controls.Computer.IsFullScreen;
        if (_prefFullScreen != null && _prefFullScreen.IsOn != isFullScreen)
        {
            _prefFullScreen.IsOn = isFullScreen;
        }
    }

    static void OpenLink(string address)
    {
        if (!GameHost.I.Controls.Computer.TryOpenPage(address))
        {
            CanvasWarning.I.Show(G.lang.featureIsUnavailable, playNegativeSFX: true);
        }
    }

    /// <summary>Replaces the main sub-menu with a new one. Sub-menus are small and rarely opened, so they are not kept.</summary>
    /// <param name="fill">Fills the sub-menu and returns the control that gets the focus.</param>
    void ShowSubMenu(string title, Func<Rect, Control> fill)
    {
        _opener = UserInterface.Current.Focus.Current;
        _prefMainSubMenu.GameObject.SetActive(false);
        _prefTitle.Text = title;
        _lastSubMenu = _prefBody.Place(Spot.Fill(), "SubMenu");
        UserInterface.Current.Focus.Set(fill(_lastSubMenu));
    }

    void ShowMainSubMenu()
    {
        _prefMainSubMenu.GameObject.SetActive(true);
        _prefTitle.Text = G.lang.preferences;
        if (_lastSubMenu != null)
        {
            _lastSubMenu.GameObject.SetActive(false);
            _lastSubMenu.GameObject.Destroy();
            _lastSubMenu = null;
            UserInterface.Current.Focus.Set(_opener);
        }
    }
}
