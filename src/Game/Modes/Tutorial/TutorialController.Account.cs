namespace Brimquaver.Modes;

// The end of the tutorial: the player accepts the terms, an account is created and the first adventure starts.
public sealed partial class TutorialController
{
    bool _isLoadingAccount;

    public override void OnHeroEscaped(Hero escaped)
    {
        int shield = escaped.Shield;
        CloseUI();
        hero = null;
        escaped.Kill();
        _exitPortal?.AnimateClose(isPortalTransition: true);
        AnimatePortalTransition(time =>
        {
            CanvasPortalTransition.I?.AnimateSimple(time);
            AskForTerms(shield);
        });
    }

    protected override void OnLevelCompleted()
    {
        G.levelContext.type = G.LevelContext.Type.ADVENTURE;
        Adventure.I.Prepare();
        if (G.levelMeta == null)
        {
            // No adventure level could be prepared, so go to the menu instead.
            G.levelMeta = G.tutorialLevel;
            LoadMenu();
            return;
        }
        LoadNextLevel(G.tutorialLevel!);
    }

    void AskForTerms(int shield)
    {
        string terms = K.termsRichLink.Format(G.lang.termsOfService);
        string privacy = K.privacyRichLink.Format(G.lang.privacyPolicy);
        string text = G.lang.acceptTermsOfService.Format(terms, privacy);
        OverlayDialog.I.ShowOk(G.lang.termsOfService, text, "OK", () => CreateAccount(shield), isCloseButtonHidden: true);
    }

    void CreateAccount(int shield)
    {
        OverlayDialog.I.ShowPending(G.lang.pleaseWait, "");
        _isLoadingAccount = true;
        Account.I.LoadAccount(shield);
        // The tutorial's abilities don't carry over into the adventure.
        LevelSquad.I.abilities.Clear();
    }

    void WaitForAccount()
    {
        if (!_isLoadingAccount || Account.I.Status == Account.StatusType.LOADING)
        {
            return;
        }
        _isLoadingAccount = false;
        if (Account.I.Status == Account.StatusType.LOADED)
        {
            LibGeneral.I.SetTutorialCompleted();
            OnLevelCompleted();
        }
        else
        {
            OverlayDialog.I.ShowOkRestart();
            Analytics.AmazonAccountFailed("tutorial", Account.I.Status);
        }
    }
}
