/*
 * Checks the order, layout, scrolling and keyboard focus of the collection page, and the tutorial
 * that leads to a first upgrade. Each test gets its own game, which has settled in the menu for
 * 1.5 seconds. Hero levels and currencies are set before the page opens or the menu scene is
 * loaded again.
 */
namespace Brimquaver.Menu.Tests;

/// <summary>Tests the collection page and its tutorial.</summary>
public sealed class CollectionPageTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    public CollectionPageTests()
    {
        _game.Play(1.5);
    }

    static List<TokenCard> Cards => HeadlessGame.FindAll<TokenCard>();

    static ScrollView List => CanvasTokenCollection.I!.GameObject.GetBelow<ScrollView>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void HeroesAreSortedByStrengthAndTheMainHeroWinsTies()
    {
        // Garlic leads by level. Lexie is no stronger than the rest and comes second only because
        // she is the selected hero.
        LibHero.I.GetData("garlic")!.SetTotalLevel(level: 5, stars: 1);
        LibHero.I.GetData("lexie")!.SetTotalLevel(level: 0, stars: 1);
        LibGeneral.I.SetSelectedHero("lexie");
        LibCurrency.I.Souls = 1000;
        _game.Click("Collection");
        Assert.Equal(["garlic", "lexie", "daded", "ash", "draxie", "phoenix"], Cards.Select(static card => card.GetData().meta.id));
        Assert.Equal([2, 0], CanvasTokenCollection.I!.GameObject.GetAllBelow<ButtonNotification>().Select(static badge => badge.Count));
    }

    [Theory]
    [InlineData(1920, 1080, 6)]
    [InlineData(1280, 800, 6)]
    [InlineData(1024, 768, 4)]
    [InlineData(2520, 1080, 6)]
    public void TheColumnsFollowTheWindow(int width, int height, int columns)
    {
        _game.Click("Collection");
        _game.Host.Resize(width, height);
        _game.Play(0.1);
        // Cards of one column share their x position, so the distinct values count the columns.
        Assert.Equal(columns, Cards.DistinctBy(static card => card.Rect.AnchoredPosition.X).Count());
    }

    [Fact]
    public void ReopeningKeepsTheScrollPositionAndAnotherTabResetsIt()
    {
        _game.Host.Resize(1024, 768);
        _game.PlayFrame();
        _game.Click("Collection");
        _game.MovePointer(new Vector2(500f, 400f));
        // Twenty notches reach the end of the list, where Position.Y is 1; the top is 0.
        _game.Send(new InputEvent(InputKind.Scroll, Place: new Vector2(0f, -20f)));
        _game.Play(0.5);
        _game.Click("Phoenix");
        _game.Click("Back");
        Assert.Equal(1f, List.Position.Y, precision: 2);
        _game.Click("Abilities");
        Assert.Equal(0f, List.Position.Y, precision: 2);
    }

    [Fact]
    public void KeysReturnToTheCardTheyOpened()
    {
        _game.Click("Collection");
        // The first Enter opens a card and Escape closes it. The last Enter opens Draxie only if
        // the focus has returned to that card.
        foreach (Key key in new[] { Key.Up, Key.Right, Key.Right, Key.Enter, Key.Escape, Key.Enter })
        {
            _game.Press(key);
        }
        Assert.True(CanvasToken.I!.IsOpen);
        Assert.Contains("Draxie", _game.Texts);
    }

    [Fact]
    public void TheTutorialPointsAtAnAffordableLevelAndRunsOnce()
    {
        // Ash is raised so that the tutorial has to pass over this hero. It leads to daded, whose
        // next level takes 1000 of the 5000 souls.
        LibHero.I.GetData("ash")!.SetTotalLevel(level: 10, stars: 1);
        LibCollection.I.SaveData();
        LibCurrency.I.Souls = 5000;
        ReturnFromAdventure();
        foreach (string hint in new[] { G.lang.upgradeYourCollection, G.lang.chooseTheHunter, G.lang.upgradeTheHunter })
        {
            Assert.Contains(hint, _game.Texts);
            _game.Press(Key.Enter);
            _game.Play(0.3);
        }
        Assert.Equal((1, 4000), (LibHero.I.GetData("daded")!.level.v, LibCurrency.I.Souls));
        ReturnFromAdventure();
        Assert.DoesNotContain(G.lang.upgradeYourCollection, _game.Texts);
    }

    /// <summary>
    /// The context type is set before the load, so the menu starts as it does after an adventure.
    /// The two seconds let it settle before hints are read.
    /// </summary>
    void ReturnFromAdventure()
    {
        G.levelContext.type = G.LevelContext.Type.ADVENTURE;
        SceneSwitch.LoadScene(SceneSwitch.kSceneMenu);
        _game.Play(2);
    }
}
