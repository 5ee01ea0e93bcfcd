/*
 * Checks that the shared CanvasCurrency bar keeps the right buttons in the right place, and keeps
 * a running count animation, when its content changes. Each test starts a game in the menu,
 * changes balances through the libraries and reads the result from the bar's buttons or the texts
 * on screen.
 */
using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.Ui.Tests;

/// <summary>Tests the currency bar.</summary>
public class CurrencyBarTests
{
    [Fact]
    public void ATokenJoinsTheCurrenciesAndLeavesThemInTheirOrder()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        CanvasCurrency bar = CanvasCurrency.I;
        LibToken.Data ash = LibHero.I.GetData("ash")!;
        bar.ShowCurrencies(isHorizontal: true, isShifted: false, SOULS, SOUL_COINS);
        bar.ShowToken(ash);
        ash.AddTokens(7);
        game.Play(0.5);
        // The token takes the corner while it is shown. After HideTokens the corner goes back to
        // SOULS, the first currency passed.
        Assert.Same(bar.GetButton(ash), bar.GetCornerButton());
        Assert.Equal("7", bar.GetButton(ash)!.GameObject.GetBelow<Label>()!.Text);

        bar.HideTokens();
        Assert.Null(bar.GetButton(ash));
        Assert.Null(bar.GetButton(ORACLE_PAW));
        Assert.Equal(SOULS, bar.GetCornerButton()!.GetCurrencyType());
    }

    [Fact]
    public void ShowingTheSameCurrencyAgainKeepsItsCountAnimation()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        CanvasCurrency.I.ShowCurrencies(isHorizontal: true, isShifted: false, SOULS);
        LibCurrency.I.Souls = 1100;
        game.Play(0.1);
        CanvasCurrency.I.ShowCurrencies(isHorizontal: true, isShifted: true, SOULS);
        // After 0.1 s the count must still be on its way to 1100. A repeated call that restarted
        // the button at its final value would show "1 100" here.
        Assert.DoesNotContain("1 100", game.Texts);
        game.Play(2);
        Assert.Contains("1 100", game.Texts);
    }
}
