/*
 * Plays the hunting page and its trophy road in a headless game, clicking on texts as they appear
 * on screen and then reading lives, balances and tokens from the state singletons. xUnit creates a
 * new instance per test, so a test starts with a fresh game in the menu, and Dispose ends it.
 * Balances and lives have to be set before Open or OpenRoad shows the page, which then gets a
 * moment of play time before the first click.
 */
using static Brimquaver.State.LibCurrency.Type;
using static Brimquaver.State.LibHunting.Type;

namespace Brimquaver.Menu.Tests;

/// <summary>Tests the hunting page and the trophy road.</summary>
public sealed class HuntingPageTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    static LibHunting.Data BossHunt => LibHunting.I.GetData(BOSS);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AHuntWithoutCardsDoesNotStart()
    {
        Open();
        Assert.Contains(G.lang.huntingNeedsChapter, _game.Texts);
        _game.Click(G.lang.huntingBoss);

        Assert.Contains(G.lang.notEnoughResources, _game.Texts);
        Assert.Equal(3, BossHunt.lives.v);
    }

    [Fact]
    public void ADoubleClickSpendsOneLife()
    {
        Give(HUNTING_CARD_BOSS, 1);
        Open();
        // The position is kept, because the first click may already change what is on screen and a
        // second lookup of the text could fail.
        Vector2 banner = _game.Locate(G.lang.huntingBoss);
        _game.ClickAt(banner);
        _game.ClickAt(banner);

        Assert.Equal(2, BossHunt.lives.v);
        _game.WaitForScene(SceneSwitch.kSceneLevel);
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 2)]
    public void ARefillStartsTheHuntOnlyWithEnoughCards(int cards, int livesAfterwards)
    {
        Give(HUNTING_CARD_BOSS, cards);
        Give(SOUL_COINS, 60);
        SpendAllLives();
        Open();
        _game.Click(G.lang.replenish);
        _game.Play(0.5);
        // The refill costs 50 of the 60 coins, which leaves 10 in both cases. Without a card the 3
        // new lives stay; with one card the hunt starts at once and takes a life, leaving 2.
        _game.Click("50");

        Assert.Equal((livesAfterwards, 10), (BossHunt.lives.v, LibCurrency.I.SoulCoins));
    }

    [Fact]
    public void AHuntWithoutLivesIsListedLastUntilALifeReturns()
    {
        SpendAllLives();
        Open();
        // Y grows downwards, so the larger Y is the lower entry.
        Assert.True(_game.Locate(G.lang.huntingBoss).Y > _game.Locate(G.lang.huntingObelisk).Y);

        _game.SkipDays(1);
        _game.Play(0.1);

        Assert.True(_game.Locate(G.lang.huntingBoss).Y < _game.Locate(G.lang.huntingObelisk).Y);
    }

    [Fact]
    public void AClaimGrantsAllEarlierRewardsOnce()
    {
        // Enough for the rewards 0 to 3.
        Give(HUNT_TROPHIES, 11);
        OpenRoad();
        HuntTrophy[] cards = [.. HeadlessGame.FindAll<HuntTrophy>().OrderBy(static card => card.index)];
        // 11 trophies do not reach card 4, so this click must leave the four rewards 0 to 3
        // unclaimed.
        cards.Single(static card => card.index == 4).Click();
        Assert.Equal(4, LibHunting.I.GetUnclaimedRewardsCount());

        HuntTrophy last = cards.Single(static card => card.index == 3);
        last.Click();
        last.Click();

        Assert.Equal((15, 60), (LibCurrency.I.Get(ALCHEMY_DIAMONDS)!.Value, LibCurrency.I.SoulCoins));
        Assert.Equal(7, LibHero.I.GetData("ash")!.GetTokens());
    }

    [Fact]
    public void TheArrowKeysWalkTheRoadBeyondItsPoolOfCards()
    {
        OpenRoad();
        // The first press only shows the focus.
        for (int i = 0; i <= 30; i++)
        {
            // The loop presses 31 times: the first press lands on card 0, the other 30 move on to
            // card 30.
            _game.Press(Key.Right);
        }
        _game.Play(0.5);

        HuntTrophy focused = Assert.IsType<HuntTrophy>(_game.Host.Interface.Focus.Current);
        Assert.Equal(30, focused.index);
        Assert.InRange(_game.PixelOf(focused.Rect).X, 0f, _game.Host.Interface.ScreenSize.X);
        // At most 12 card objects exist even at card 30, so cards that leave the view have to be
        // reused.
        Assert.InRange(HeadlessGame.FindAll<HuntTrophy>().Count, 1, 12);

        _game.Press(Key.Escape);
        Assert.Contains(G.lang.huntingBoss, _game.Texts);
    }

    static void Give(LibCurrency.Type currency, int count) => LibCurrency.I.Add(currency, count, isSave: true);

    void SpendAllLives()
    {
        // The clock starts at 0, and a timestamp of 0 means that no life is missing.
        _game.Play(1);
        while (BossHunt.lives > 0)
        {
            BossHunt.RemoveLife();
        }
    }

    void Open()
    {
        _game.Play(1);
        MenuController.I!.ShowNextPage(CanvasHunting.I!);
        _game.Play(0.1);
    }

    void OpenRoad()
    {
        Open();
        _game.Click(G.lang.trophyRoad);
    }
}
