/*
 * Clicks through the settings page by its visible texts and checks the effect on the saved
 * settings, the simulated computer and the account. Player, Sees and Press come from the base
 * class, while Computer records what the game asks of the desktop, such as full screen, an opened
 * page or a call for attention. Several tests restart the game or let time pass, so that they
 * judge what was stored and not just what the page shows.
 */
namespace Brimquaver.Menu.Tests;

/// <summary>Tests the settings page.</summary>
public sealed class SettingsPageTests : MenuGame
{
    static Computer Computer => GameHost.I.Controls.Computer;

    [Fact]
    public void EachSwitchSavesItsOwnSetting()
    {
        // With a motor present the page offers Vibration. Without one it shows the full screen
        // switch in that place, as the next test expects.
        VibrationManager.I.Motor = static _ => { };
        Player.Click("Settings");
        foreach (string name in (string[])["Music", "Sound effects", "Vibration", "Adventure", "Oracle gifts"])
        {
            int changed = Values().Count(static isOn => !isOn);
            Player.Click(name);
            // Counts only the leading switches that are off. After Music and Sound effects the
            // values must be off, off, on, on, on, which gives 2; a click that changed a later
            // setting instead would leave the count at 1.
            Assert.Equal(changed + 1, Values().TakeWhile(static isOn => !isOn).Count());
        }
        Player.Restart();
        Assert.DoesNotContain(true, Values());
        VibrationManager.I.Motor = null;

        static bool[] Values()
        {
            // The order has to match the names clicked in the loop above, as the test compares by
            // position.
            Settings all = Settings.I;
            return [all.isMusicOn.Get(), all.isSFXOn.Get(), all.isVibration.Get(), all.isNotifAdventure.Get(), all.isNotifOracleGifts.Get()];
        }
    }

    [Fact]
    public void FullScreenTakesThePlaceOfVibrationAndFollowsItsKey()
    {
        Player.Click("Settings");
        Assert.Equal((false, true), (Sees("Vibration"), Sees("F11")));
        Player.Click("Full screen");
        Assert.True(Computer.IsFullScreen);
        // Changes the window behind the page's back, as the key would. A switch that kept its old
        // state would turn full screen off at the next click instead of on.
        Computer.IsFullScreen = false;
        Player.Play(0.1);
        Player.Click("Full screen");
        Assert.True(Computer.IsFullScreen);
    }

    [Fact]
    public void AReminderThatWasSwitchedOffStaysSilent()
    {
        Player.Click("Settings");
        Player.Click("Adventure");
        Player.Click("Oracle gifts");
        Player.SkipDays(3);
        Player.Play(1);
        Assert.Equal(0, Computer.AttentionRequests);
    }

    [Fact]
    public void OnlyAnotherLanguageRestartsTheGame()
    {
        Player.Click("Settings");
        Player.Click("Languages");
        // English is already in use, so nothing may restart. The click on the next language relies
        // on the list still being open two seconds later.
        Player.Click("English");
        Player.Play(2);
        Player.Click("Español");
        Player.Play(3);
        Assert.True(Sees("Jugar"));
    }

    [Fact]
    public void OnlyLinksWithAnAddressAreShown()
    {
        GameProcess.Current.Links = new Links { Forum = "https://example.com/forum", SupportEmail = "help@example.com" };
        Player.Click("Settings");
        Assert.False(Sees("Terms of Service"));
        Player.Click("Community");
        Assert.False(Sees(G.lang.playersChat));
        Player.Click(G.lang.playersForum);
        Player.Click("Support");
        Assert.Equal(("https://example.com/forum", "help@example.com"), (Computer.OpenedPage?.ToString(), Computer.Clipboard));
        Press(Key.Escape);
        Player.Click("Quit");
        Assert.True(Player.Host.Process.IsOver);
    }

    [Fact]
    public void AResetNeedsAConfirmationAndLeavesNothingToRestore()
    {
        LibCurrency.I.Souls = 777;
        Player.Restart();
        Player.Play(2);
        // The account id is read now because the reset clears it, and the path is needed again
        // afterwards.
        string cloudCopy = $"cloud/{Account.I.accId.v}.json";
        Assert.True(PlayerState.Current.Folder.Has(cloudCopy));
        MenuController.I!.ShowNextPage(CanvasSettings.I!);
        Player.Click("Trash");
        // Enter must not confirm the reset, so the souls are still there.
        Press(Key.Enter);
        Assert.Equal(777, LibCurrency.I.Souls);

        Player.Click("Trash");
        Player.Click("Confirm");
        Assert.Equal((0, "", false), (LibCurrency.I.Souls, Account.I.accId.v, LibGeneral.I.onboarding.isTutorialCompleted.v));
        // Leaves time for a late synchronisation, which must neither keep the cloud copy nor bring
        // the 777 souls back.
        Player.Play(4);
        Assert.False(PlayerState.Current.Folder.Has(cloudCopy));
        Assert.Equal(0, LibCurrency.I.Souls);
        Assert.False(Sees(G.lang.oops));
    }
}
