namespace Brimquaver.Menu;

// What the player sees first when the menu opens.
public sealed partial class MenuController
{
    /// <summary>Opens the main page, and over it the pages that are due. Hints appear only if the main page stays on top.</summary>
    void ShowOpeningPages()
    {
        G.LevelContext.Type context = G.levelContext.type;
        if (context == G.LevelContext.Type.ADVENTURE)
        {
            Adventure.I.Close();
        }
        CanvasMain main = CanvasMain.I!;
        ShowPage(main);
        if (!main.IsOpen)
        {
            // The early-access reward is on screen, and returns to the main page.
            return;
        }
        if (context == G.LevelContext.Type.HUNTING)
        {
            ShowHuntingPage();
        }
        if (context != G.LevelContext.Type.ADVENTURE)
        {
            ShowGiftsIfDue();
        }
        if (CurrentPage == main && !TryShowHeroUpgradeTutorial(main))
        {
            RequestReviewIfDue(main);
        }
    }

    void ShowHuntingPage()
    {
        ShowNextPage(CanvasHunting.I!);
        CanvasHunting.I!.FocusRoad();
        CanvasHunting.I!.AnimateWonTrophies();
    }

    void ShowGiftsIfDue()
    {
        if (LibOracle.I.IsDailyGiftAvailable() && !TestConfig.I.skipDailyGift)
        {
            ShowNextPage(CanvasOracleGifts.I!);
            CanvasOracleGifts.I!.HideBackButton();
        }
    }

    static bool TryShowHeroUpgradeTutorial(CanvasMain main)
    {
        LibHero.Data hero = LibHero.I.GetData(LibGeneral.I.squadSelection.hunterMain.v!)!;
        if (LibGeneral.I.onboarding.isMenuHeroTutorialCompleted.v || !CanvasToken.CanUpgrade(hero))
        {
            return false;
        }
        main.ShowHeroUpgradeTutorial();
        return true;
    }

    static void RequestReviewIfDue(CanvasMain main)
    {
        if ((Adventure.I.IsSuccess() || GameProcess.Current.HasFoundWonRun) && !Settings.I.isAppReviewRequested.Get())
        {
            main.ShowAppReviewRequestDialog();
        }
    }
}
