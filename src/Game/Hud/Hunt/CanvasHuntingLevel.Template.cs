/*
 * Builds the hunt canvas in code. The template method adds the component to a canvas, and FillPage
 * then stacks the squad, boost and lost pages in the same area and adds the shared bottom row. The
 * page builders store the objects that the rest of the class switches and fills later; cards stay
 * without content until ShowInit prepares them. Coordinates are laid out for a width of 1920 with
 * a margin of 72 on both sides, which leaves 1776 for each row of cards.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

// Layout: three pages above one bottom row with the hunt's name and the action button.
public sealed partial class CanvasHuntingLevel
{
    /// <summary>Above the HUD, below the pause overlay.</summary>
    const int _kOrder = 30;

    /// <summary>
    /// Changing a count also means changing the card widths: 5 hero cards of 336 with 4 gaps of 24
    /// fill exactly 1776, as do 4 ability cards of 426 with 3 gaps.
    /// </summary>
    const int _kHeroOffers = 5;
    const int _kAbilityOffers = 4;
    const int _kBoostPairs = 6;
    const float _kMargin = 72f;
    const float _kGap = 24f;

    GameObject _prefPageSquad = null!;
    GameObject _prefPageBoosts = null!;
    GameObject _prefPageLost = null!;
    GameObject _prefPauseBtn = null!;
    Button _prefActionBtn = null!;
    CardSelection<ButtonHuntingSquad> _hunters = null!;
    CardSelection<ButtonHuntingSquad> _abilities = null!;
    CardSelection<ButtonHuntingBoost> _boosts = null!;

    List<LifeHeart> _prefHearts = [];
    Rect _prefLostChoices = null!;
    Label _prefLostTitle = null!;
    GameObject _prefRefill = null!;
    GroupAdChoice _prefGroupAdChoice = null!;
    CurrencyButton _prefCoins = null!;

    /// <summary>
    /// Makes an instance of the template registered below under the same address, so both must keep
    /// using the same constant.
    /// </summary>
    static CanvasHuntingLevel Build()
    {
        return Template.Find(AddressLib.Level.canvasHuntingLevel)!.Make().Get<CanvasHuntingLevel>()!;
    }

    [Template(AddressLib.Level.canvasHuntingLevel)]
    static void Build(GameObject root) => Canvas.AddTo(root, _kOrder, static page => page.GameObject.Add<CanvasHuntingLevel>(canvas => canvas.FillPage(page)));

    static List<T> Repeat<T>(int count, Func<int, T> build) => [.. Enumerable.Range(0, count).Select(build)];

    static Label AddGroupTitle(Rect page, float top) => page.Bold("", 42f, TopLeft(_kMargin, top, 900f, 56f)).In(Kit.Amber).Outlined();

    /// <summary>
    /// One label serves all the cards passed in, so a page with two groups must pass both lists
    /// together. It starts at 818, just below the cards, which end at 812.
    /// </summary>
    static void AddHint(Rect page, IReadOnlyList<SelectableCard> cards) => CardHint.Add(page.Text("", 30f, Top(818f, 1776f, 78f)).In(Kit.Cream), cards);

    void FillPage(Rect page)
    {
        PageBackdrop.Build(page, "HUNT");
        page.Shade(Color.Black.Faded(0.25f), Color.Black.Faded(0.25f), Fill());
        Rect layout = ShrinkToFit.BuildPage(page);
        AddSquadPage(layout.Place(Fill(), "Squad"));
        AddBoostPage(layout.Place(Fill(), "Boosts"));
        AddLostPage(layout.Place(Fill(), "Lost"));
        LibHunting.Type type = G.levelContext.huntingType;
        Rect plate = layout.Plate("counter", Bottom(76f, 700f, 84f), 1f);
        plate.Icon(HuntInfo.GetCardIcon(type), 64f, Left(22f));
        plate.Bold(HuntInfo.GetTitle(type), 36f, Left(100f, 390f, 60f));
        plate.Text(HuntInfo.GetPart(type), 30f, Right(32f, 170f, 60f)).In(Color.Parse("#ffd0b8"));
        // ShowPage replaces the blank caption for each page. The button is created after the card
        // groups that update it, which works because they call UpdateActionButton only on a click,
        // not while they are built.
        _prefActionBtn = layout.Button(ButtonKind.Main, BottomRight(_kMargin, 50f, 440f, 132f), " ", size: 52f, does: OnActionBtnPressed);
        _prefPauseBtn = layout.Button(
            ButtonKind.Quiet, BottomLeft(_kMargin, 66f, 108f, 100f), icon: "icons/signs.svg#Pause", does: static () => OverlayPause.I!.SetVisible(true)).GameObject;
    }

    void AddSquadPage(Rect page)
    {
        _prefPageSquad = page.GameObject;
        page.Title(G.lang.selectYourSquad, 76f, Top(40f, 1500f, 100f));
        Rect heroes = page.Row(_kGap, Top(212f));
        List<ButtonHuntingSquad> heroCards = Repeat(_kHeroOffers, _ => ButtonHuntingSquad.BuildHero(heroes, Next(336f, 356f)));
        _hunters = new(heroCards, _kSquadPicks, AddGroupTitle(page, 146f), G.lang.extraHunters, UpdateActionButton);
        Rect abilities = page.Row(_kGap, Top(652f));
        List<ButtonHuntingSquad> abilityCards = Repeat(_kAbilityOffers, _ => ButtonHuntingSquad.BuildAbility(abilities, Next(426f, 160f)));
        _abilities = new(abilityCards, _kSquadPicks, AddGroupTitle(page, 586f), G.lang.abilities, UpdateActionButton);
        AddHint(page, [.. heroCards, .. abilityCards]);
    }

    void AddBoostPage(Rect page)
    {
        Vector2 size = new(276f, 308f);
        _prefPageBoosts = page.GameObject;
        // Cards run down each column first, so cards 2n and 2n + 1 stand one above the other, and
        // OfferBoosts gives such a pair the same boost. Card 3 is in column 1, row 1: x = 72 + 300
        // = 372 and y = 172 + 332 = 504.
        List<ButtonHuntingBoost> cards = Repeat(
            2 * _kBoostPairs, i => ButtonHuntingBoost.Build(page, TopLeft(_kMargin + i / 2 * (size.X + _kGap), 172f + i % 2 * (size.Y + _kGap), size.X, size.Y)));
        _boosts = new(cards, _kBoostPicks, page.Title("", 76f, Top(40f, 1500f, 100f)), G.lang.selectYourBoosts, UpdateActionButton);
        AddHint(page, cards);
    }

    void AddLostPage(Rect page)
    {
        _prefPageLost = page.GameObject;
        Rect hearts = page.Row(48f, Top(380f));
        // One heart for each possible life, so that ShowLost can index the list with any number of
        // lives up to the maximum minus one.
        _prefHearts = Repeat(LibHunting.Data.kMaxLives, _ => LifeHeart.Build(hearts, Next(170f, 170f)));
        // Holds what must stay hidden until the heart has broken. The hearts are placed outside it
        // and remain visible during that time.
        Rect choices = _prefLostChoices = page.Place(Fill(), "Choices");
        _prefLostTitle = choices.Title("", 92f, Top(200f, 1700f, 130f));
        choices.Button(ButtonKind.Plain, BottomLeft(_kMargin, 50f, 440f, 132f), G.lang.quit, "icons/signs.svg#Exit", 46f, OnQuitBtnPressed).GameObject.Add<BackButton>();
        // A separate group, because it is shown only while no lives are left, whereas the title
        // and the quit button stay.
        Rect refill = choices.Place(Fill(), "Refill");
        _prefRefill = refill.GameObject;
        _prefCoins = CurrencyButton.Build(refill, TopRight(_kMargin, 48f));
        CountdownLabel.Add(refill.Bold("", 34f, Top(620f)).Outlined(), static () => GetData().GetRefreshTimeLeft(), G.lang.replenishIn, includeSeconds: true);
        _prefGroupAdChoice = GroupAdChoice.Build(refill, Top(700f), ButtonKind.Main);
        _prefPageLost.SetActive(false);
    }
}
