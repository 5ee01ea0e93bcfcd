/*
 * Drives the shared OverlayDialog through its queue, its buttons, its priced offers and the
 * restart page. Tests open a dialog in code, call Wait to let it finish opening or closing, and
 * then click or press keys through the player of MenuGame. Callbacks write words into a list, so
 * one comparison shows which of them ran, how often and in what order.
 */
using Brimquaver.Menu.Tests;

namespace Brimquaver.Ui.Tests;

/// <summary>Tests <see cref="OverlayDialog"/>.</summary>
public sealed class DialogTests : MenuGame
{
    readonly List<string> _calls = [];

    static OverlayDialog Dialog => OverlayDialog.I;

    [Fact]
    public void LaterDialogsAreQueued()
    {
        Dialog.ShowOk("First", "", "Yes", () => _calls.Add("accepted"));
        Dialog.ShowInfo("Second", "");
        // The returned page is the handle for closing this dialog later, even while it is still
        // queued.
        DialogPage? third = Dialog.ShowPending("Third", "");
        Wait();
        Assert.True(Sees("First") && !Sees("Second"));
        Player.Click("Yes");
        Wait();
        Assert.True(Sees("Second"));

        // Closing a queued dialog removes it without showing it.
        Dialog.Close(third);
        Player.Click("Close");
        Wait();
        Assert.False(Dialog.IsVisible);
        Assert.Equal(["accepted"], _calls);
    }

    [Fact]
    public void OnlyCodeCanCloseAPendingDialog()
    {
        DialogPage? page = Dialog.ShowPending("Wait", "");
        Wait();
        Press(Key.Escape);
        // Neither Escape nor the dismiss handler may close a pending page; Close with its handle
        // does.
        Dialog.OnDismissClicked();
        Assert.True(Dialog.IsVisible);
        Dialog.Close(page);
        Wait();
        Assert.False(Dialog.GetCanvas().Enabled);
    }

    /// <summary>A click while the dialog is still opening is ignored, and so is the second click of a double click.</summary>
    [Fact]
    public void AButtonRunsItsCallbackOnce()
    {
        Dialog.ShowOk("Sure?", "", "Yes", () => _calls.Add("accepted"), onDismissed: () => _calls.Add("dismissed"));
        // Clicks without waiting first, so the dialog is still opening and the click must have no
        // effect.
        Player.ClickAt(Player.PixelOf(Dialog.GameObject.GetAllBelow<Label>().Single(static label => label.Text == "Yes").Rect));
        Assert.Empty(_calls);
        Wait();
        Vector2 button = Player.Locate("Yes");
        Player.ClickAt(button);
        Player.ClickAt(button);
        // Calls the handler directly as well, because a click that misses the closing dialog would
        // not prove that the handler ignores repeats.
        Dialog.OnAcceptClicked();
        Assert.Equal(["accepted"], _calls);
    }

    [Fact]
    public void ACallbackCanOpenTheNextDialog()
    {
        Dialog.ShowOk("First", "", "Yes", () => Dialog.ShowInfo("Second", ""));
        Wait();
        Player.Click("Yes");
        Wait();
        Assert.True(Sees("Second") && !Sees("First"));
    }

    /// <summary>
    /// The price is 5: a balance of 8 leaves 3 and 5 leaves 0. A balance of 4 stays untouched, no
    /// callback runs and the dialog remains open.
    /// </summary>
    [Theory]
    [InlineData(4, 4, "")]
    [InlineData(5, 0, "bought")]
    [InlineData(8, 3, "bought")]
    public void AnOfferTakesItsPrice(int paws, int left, string expected)
    {
        LibCurrency.I.OraclePaw = paws;
        Dialog.ShowAdChoice("Offer", "", new DialogOffer(5, LibCurrency.Type.ORACLE_PAW, "", 1, () => _calls.Add("bought"), () => _calls.Add("watched")));
        Wait();
        Player.Click("5");
        Assert.Equal((left, expected), (LibCurrency.I.OraclePaw, string.Join(' ', _calls)));
        Wait();
        Assert.Equal(expected == "", Dialog.IsVisible);
    }

    [Fact]
    public void APurchaseCheckKeepsThePageUntilItPasses()
    {
        bool canPay = false;
        // Here the purchase callback returns a bool: false keeps the page open for another try,
        // true closes it.
        Dialog.ShowAdChoice("Offer", "", price: 5, payIcon: null, "", adsLeft: 1, () => canPay, static () => { });
        Wait();
        Player.Click("5");
        Assert.True(Dialog.IsVisible);
        canPay = true;
        Player.Click("5");
        Assert.False(Dialog.IsVisible);
    }

    [Fact]
    public void TheRestartPageSealsTheDialogAndLiesAboveTheLoadingScreen()
    {
        Dialog.ShowInfo("First", "");
        LoadingScreen.I!.AnimateShow(endWithBlackOverlay: false);
        Dialog.ShowOkRestart();
        // Once the restart page is up, a new dialog is refused with null instead of being queued.
        Assert.Null(Dialog.ShowInfo("Later", ""));
        Wait();
        Press(Key.Escape);
        Assert.True(Dialog.IsSealed && Sees(Account.I.accId.v!) && !Sees("First"));
        // Keeps the scene object itself, so the test notices a restart even if the next scene has
        // the same name.
        Scene menu = Player.Host.Loop.Scenes.Current;
        Player.Click("OK");
        Assert.NotEqual(menu, Player.Host.Loop.Scenes.Current);
    }

    /// <summary>
    /// Clicks on a dialog that is still opening are ignored, so tests must wait before they click.
    /// </summary>
    void Wait() => Player.Play(0.6);
}
