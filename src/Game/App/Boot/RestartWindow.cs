namespace Brimquaver.App;

/// <summary>Offers a restart after an unrecoverable error. It shows the account id and the version for a support request.</summary>
public sealed class RestartWindow : CanvasSingleton
{
    /// <summary>Does nothing if the window is already open.</summary>
    public static void Open()
    {
        if (GetInstance<RestartWindow>() == null)
        {
            string details = $"{Account.I.accId.v}\n{G.lang.version} {GameProcess.Current.Version}".TrimStart();
            NoticeWindow.Open(G.lang.somethingWentWrong, details, "OK", Restart).GameObject.Add<RestartWindow>();
        }
    }

    /// <summary>Restarts the game so that it loads the account again.</summary>
    internal static void Restart()
    {
        Account.I.Status = Account.StatusType.UNINITIALIZED;
        SceneSwitch.RestartGame();
    }
}
