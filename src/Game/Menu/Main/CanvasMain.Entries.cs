/*
 * Builds the buttons that lead from the main page to the other pages and keeps their badges
 * current. AddEntries and AddEditorEntries create the buttons once, and each opens its page
 * through Open, which hands it to the MenuController. UpdateEntries then asks the other pages'
 * static counters for the badge numbers; it needs the buttons of AddEntries and runs from the
 * page's timed refresh. The world picked for the level editor is also kept here.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// The buttons that open the other pages, and their badges. A badge's count is static, so that it does not build the page.
public sealed partial class CanvasMain
{
    MenuButton _prefBtnCollection = null!;
    TokenFrame _prefCollectionTokenFrame = null!;
    /// <summary>
    /// The plate behind the number of open hunts. Hunting shows a short text here in place of the
    /// usual badge count.
    /// </summary>
    Rect _prefHuntingNote = null!;
    Label _prefHuntingText = null!;
    MenuButton _prefOracleBtn = null!;
    MenuButton _prefBtnAlchemy = null!;
    MenuButton _prefBtnShop = null!;
    Label _prefMapMakerWorldTitle = null!;

    /// <summary>Refreshes all badges. The page does so whenever it is shown, and once a second while it is open.</summary>
    public void UpdateEntries()
    {
        _prefBtnCollection.notification.Count = CountCollection();
        _prefOracleBtn.notification.Count = CountOracle();
        _prefBtnAlchemy.notification.Count = CountAlchemy();
        _prefBtnShop.notification.Count = CountShop();
        int hunts = CountHunts();
        // Without open hunts the whole plate is hidden, so "0 left" is not seen.
        _prefHuntingNote.GameObject.SetActive(hunts > 0);
        _prefHuntingText.Text = $"{hunts} {G.lang.leftShort}";
    }

    /// <summary>The first step of the hero-upgrade tutorial. The collection and the token page show the other two.</summary>
    public void ShowHeroUpgradeTutorial()
    {
        // Opening the collection is passed as the tutorial's action. The order inside it matters:
        // the collection page has to be opened before its own step of the tutorial is shown on it.
        CanvasTutorial.I.Show(G.lang.upgradeYourCollection, OpenCollectionTutorial, _prefBtnCollection.Rect);

        static void OpenCollectionTutorial()
        {
            OpenCollection();
            CanvasTokenCollection.I!.ShowTutorial();
        }
    }

    /// <summary>
    /// Needs a live MenuController, and the page must not be null despite the nullable parameter.
    /// </summary>
    static void Open(CanvasMenuPage? page) => MenuController.I!.ShowNextPage(page!);

    static void OpenCollection() => Open(CanvasTokenCollection.I);

    /// <summary>
    /// Looks at the selected hero alone, so an upgrade that is possible for another hero does not
    /// show here.
    /// </summary>
    static int CountCollection() => CanvasToken.CanUpgrade(SelectedHero).Bit(1);

    static void OpenAlchemy() => Open(CanvasAlchemy.I);

    static int CountAlchemy() => CanvasAlchemy.CountUpgradableGroups();

    static void OpenOracle() => Open(CanvasOracle.I);

    static int CountOracle() => CanvasOracle.CountClaimable();

    static void OpenHunting() => Open(CanvasHunting.I);

    static int CountHunts() => CanvasHunting.CountOpenHunts();

    static void OpenShop() => Open(CanvasShop.I);

    static int CountShop() => CanvasShop.CountNotifications();

    static void OpenMapMaker() => MenuController.I!.LoadMapMaker();

    static void OpenLevels() => Open(CanvasLevels.I);

    /// <summary>The world in which the level editor opens.</summary>
    public World.Type mapMakerWorldType = World.Type.BROKEN_WORLD;

    public void ChangeMapMakerWorld()
    {
        // Steps to the next world in enum order and returns to BROKEN_WORLD after EDGE. A world
        // placed after EDGE in the enum would not be reached.
        mapMakerWorldType = mapMakerWorldType == World.Type.EDGE ? World.Type.BROKEN_WORLD : mapMakerWorldType + 1;
        _prefMapMakerWorldTitle.Text = World.GetTitle(mapMakerWorldType);
    }

    void AddEntries(Rect page)
    {
        Rect panel = page.Panel(TopRight(72f, 812f, 744f, 196f), cornerScale: 0.8f);
        Rect row = panel.Row(0f, Fill(new Edges(20f, 20f, 20f, 24f)), Align.Middle);
        // One spot serves all five buttons: 5 * 140 = 700 fits into the 704 that the side margins
        // leave of the panel's 744. A sixth would not fit.
        Spot cell = Next(140f, 152f);
        // Has no icon, because the token frame added below fills that place with the selected
        // hero, set by ShowHunter.
        _prefBtnCollection = MenuButton.Build(row, cell, G.lang.collection, icon: null, OpenCollection);
        _prefCollectionTokenFrame = TokenFrame.BuildPlain(_prefBtnCollection.Content, Next(84f, 84f));
        MenuButton hunting = MenuButton.Build(row, cell, G.lang.hunting, "ui/icons.svg#trophy", OpenHunting);
        // Lies on the hunting button itself, raised by 24 so that it sticks out over the top edge.
        _prefHuntingNote = hunting.Rect.Plate("badge", Top(-24f, 0f, 42f), 0.42f).InRow(0f, new Edges(10f, 0f), Align.Middle);
        _prefHuntingText = _prefHuntingNote.Bold("", 27f, Next(0f, 42f));
        _prefOracleBtn = MenuButton.Build(row, cell, G.lang.oracle, "ui/icons.svg#eye", OpenOracle);
        _prefBtnAlchemy = MenuButton.Build(row, cell, G.lang.alchemy, "ui/icons.svg#flask", OpenAlchemy);
        _prefBtnShop = MenuButton.Build(row, cell, G.lang.shop, "ui/icons.svg#bag", OpenShop);
    }

    void AddEditorEntries(Rect page)
    {
        page.Bold(G.lang.editorTitle, 30f, BottomLeft(76f, 128f, 420f, 40f)).Outlined();
        Rect row = page.Row(10f, BottomLeft(72f, 36f, 0f, 92f));
        row.Button(ButtonKind.Quiet, Next(92f, 92f), icon: _kSigns + "Document", size: 48f, does: OpenLevels);
        row.Button(ButtonKind.Quiet, Next(92f, 92f), does: OpenMapMaker).Content.Art("ui/icons.svg#editor", Next(56f, 56f));
        Button world = row.Line(Next(320f, 64f), ChangeMapMakerWorld);
        // Shows the stored world from the start; afterwards ChangeMapMakerWorld has to update this
        // label itself.
        _prefMapMakerWorldTitle = world.Content.Text(World.GetTitle(mapMakerWorldType), 28f, Next(244f, 64f)).In(Kit.Cream);
        world.Content.Icon(_kSigns + "ArrowRight", 24f, Next());
    }
}
