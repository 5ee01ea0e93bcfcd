/*
 * Checks how an offer built by GroupAdChoice pays out, both when it is bought with soul coins and
 * when the player sits through a short break. Each test opens the GameController scene with Open,
 * builds one offer with Offer and clicks it with Press, which finds the control by the text of its
 * label. The callbacks record their own results in local variables, and the tests compare these
 * with the balance, the time scale and the messages on screen. Game time moves forward only
 * through Play calls, so breaks and cooldowns are crossed by playing their length.
 */
using Brimquaver.Framework.Tests;
using static Engine.Ui.Spot;

namespace Brimquaver.Ui.Tests;

/// <summary>Tests offers that are paid with soul coins or with a short break.</summary>
public sealed class BreakTests
{
    /// <summary>
    /// Exactly 50 coins pay the price of 50 and leave 0. With 49 the callback must not run, and the
    /// balance stays at 49.
    /// </summary>
    [Theory]
    [InlineData(50, "bought", 0)]
    [InlineData(49, "", 49)]
    public void ThePriceIsDeductedBeforeThePurchaseCallback(int coins, string expected, int left)
    {
        using FrameworkGame game = Open();
        string given = "";
        LibCurrency.I.SoulCoins = coins;
        // The callback compares the balance at the moment it runs, so a callback that came before
        // the deduction would record "too early" and fail the test.
        GroupAdChoice offer = Offer(() => given += LibCurrency.I.SoulCoins == left ? "bought" : "too early", () => given += "watched");

        Press(game, "50");

        Assert.Equal((expected, left), (given, LibCurrency.I.SoulCoins));
        Assert.Equal(expected == "", Shows(G.lang.notEnoughResources));

        // A destroyed offer must no longer react to balance changes.
        offer.GameObject.Destroy();
        game.Play(0.1);
        LibCurrency.I.SoulCoins = 7;
        // The check also passes on an empty list: KeyNotFound errors are tolerated, not required,
        // while any other error fails the test.
        Assert.All(game.TakeErrors(), static failure => Assert.Contains("KeyNotFound", failure));
    }

    [Fact]
    public void OnlyACompletedBreakPaysAndOnlyOnce()
    {
        using FrameworkGame game = Open();
        int given = 0;
        Offer(() => { }, () => given++);

        Press(game, G.lang.adFreeReward);
        game.Play(1);
        // While the break runs, enemies stand still and a second request is refused. If its
        // callback ran anyway, the added 100 would spoil the counts below.
        Assert.Equal((0f, false), (TimeX.GetScale(TimeX.TimeLayer.ENEMIES), AdsManager.ShowAd(() => given += 100)));
        game.Play(ShortBreak.Length);
        Assert.Equal((1, 1f), (given, TimeX.GetScale(TimeX.TimeLayer.ENEMIES)));

        Press(game, G.lang.adFreeReward);
        // The first break has just ended, so the cooldown still blocks the offer.
        Assert.True(Shows(G.lang.adIsUnavailable));
        game.Play(ShortBreakAds.kCooldown);
        Press(game, G.lang.adFreeReward);
        game.Play(ShortBreak.Length / 2);
        // Clicks a fixed screen position halfway through the break. The count is still 1 long
        // after the full length, so this break paid nothing.
        UserInterface.Current.Pointers.Press(0, new Vector2(1802f, 1002f));
        UserInterface.Current.Pointers.Release(0, new Vector2(1802f, 1002f));
        game.Play(ShortBreakAds.kCooldown + 1);
        Assert.Equal(1, given);

        // The second and last break reward of the day.
        Press(game, G.lang.adFreeReward);
        game.Play(ShortBreak.Length + ShortBreakAds.kCooldown + 1);
        // A third full break is attempted after the cooldown, but the count must stay at 2.
        Press(game, G.lang.adFreeReward);
        game.Play(ShortBreak.Length + 1);
        Assert.Equal(2, given);
        Assert.All(game.TakeErrors(), static failure => Assert.Contains("KeyNotFound", failure));
    }

    static FrameworkGame Open()
    {
        FrameworkGame game = new();
        G.lang = Lang.Load(0);
        game.OpenScene<GameController>();
        return game;
    }

    static GroupAdChoice Offer(Action onPurchased, Action onAdViewed)
    {
        GroupAdChoice? offer = null;
        Canvas.Build("Page", order: 0, page => offer = GroupAdChoice.Build(page, Middle()));
        offer!.Prepare(50, onPurchased, onAdViewed, AdsManager.kHuntMenu, adsLeft: 2, LibCurrency.Type.SOUL_COINS);
        return offer;
    }

    static void Press(FrameworkGame game, string text)
    {
        game.Play(0.1);
        // The label must be on screen, otherwise the lookup gives null and the test stops here
        // with an exception.
        Vector2 place = FindLabel(text)!.Rect.ScreenBox.Center;
        UserInterface.Current.Pointers.Press(0, place);
        game.Play(0.1);
        UserInterface.Current.Pointers.Release(0, place);
        game.Play(0.1);
    }

    static bool Shows(string text) => FindLabel(text) != null;

    static Label? FindLabel(string text)
    {
        return UserInterface.Current.Canvases
            .SelectMany(static canvas => canvas.GameObject.GetAllBelow<Label>(activeOnly: true))
            .FirstOrDefault(label => label.Text == text);
    }
}
