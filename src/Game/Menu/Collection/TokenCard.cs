/*
 * Shows one hero or ability of the collection grid. Build creates the parts once, and SetData
 * fills them for a token, so the grid can hand the same card another token whenever it is shown or
 * its tab changes. The card stores only the token's meta, from which GetData looks the record up
 * again. SetData therefore has to run before GetData or a click handler that relies on it.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>A hero or an ability in the collection: golden when it can be upgraded, framed for the main hero, dimmed without stars.</summary>
public sealed class TokenCard : OfferCard
{
    /// <summary>
    /// The grid derives its steps from this size: with its gaps, 280 + 18 = 298 per column and 668
    /// + 46 = 714 per row. A new size changes how many columns fit.
    /// </summary>
    public const float kWidth = 280f;
    public const float kHeight = 668f;

    const float _kFigureScale = 132f;

    static readonly Material _kDimmed = new() { Saturation = 0.25f, Brightness = 0.55f };

    /// <summary>Moves the heroes whose tail or weapon reaches far to one side, so that the card cuts off as little as possible.</summary>
    static readonly Dictionary<string, (float Shift, float Scale)> _kFraming = new()
    {
        ["daded"] = (-4f, 1.1f),
        ["ash"] = (8f, 1.05f),
        ["draxie"] = (-28f, 0.94f),
        ["lexie"] = (2f, 0.85f),
        ["garlic"] = (-26f, 0.94f),
    };

    GoldenAnimation _prefGoldenAnimation = null!;
    HeroFigure _prefFigure = null!;
    Label _prefName = null!;
    Rect _prefLevelPlate = null!;
    Label _prefLevel = null!;
    StarRow _prefStars = null!;
    TokenProgressBar _prefProgressBar = null!;
    Label _prefUpgradeText = null!;
    Image _prefSelectedMark = null!;
    Image _prefLock = null!;

    /// <summary>
    /// Null until the first SetData.
    /// </summary>
    LibToken.Meta _meta = null!;

    public static TokenCard Build(Rect parent)
    {
        return Build<TokenCard>(parent, TopLeft(0f, 0f, kWidth, kHeight), static card =>
        {
            Rect body = card._prefBody;
            card._prefGoldenAnimation = GoldenAnimation.Build(card._prefCard, "card.svg#card_golden");
            // The figure lives in this masked window, so whatever reaches past its edges is cut
            // off. _kFraming makes up for that.
            Rect window = body.Place(Fill(new Edges(13f, 14f)), "Window");
            window.GameObject.Add<Mask>();
            PageLight.Build(window, Top(250f), Color.Parse("#7dffd6").Faded(0.14f), 190f);
            card._prefFigure = HeroFigure.Build(window, Top(386f), _kFigureScale, HeroFigure.kCollectionAtlas);
            card._prefName = body.Label("", UserInterface.Current.Kit.Bold with { Size = 42f, LineHeight = 1f }, Top(416f, kWidth - 40f, 62f));
            card._prefStars = StarRow.Build(body, Top(482f, 0f, 26f));
            card._prefProgressBar = TokenProgressBar.Build(body, Top(522f, 230f, 36f));
            card._prefAction.Size = new Vector2(220f, 70f);
            card._prefAction.AnchoredPosition = new Vector2(0f, 24f);
            card._prefAction.Get<Image>()!.CornerScale = 0.64f;
            card._prefUpgradeText = card._prefAction.Bold(G.lang.upgrade, 30f, Next(0f, 42f));
            // Stays 34 below the button's width of 220, so that a long translation keeps clear of
            // its edges.
            card._prefUpgradeText.MaxWidth = 186f;
            card._prefSelectedMark = body.Icon("icons/signs.svg#Check", 48f, Bottom(36f));
            card._prefLock = body.Icon("icons/signs.svg#Lock", 52f, Bottom(36f));
            // Belongs to the body and not to the masked window, because it rises 16 above the
            // card's top edge.
            card._prefLevelPlate = body.Plate("level", Top(-16f, 0f, 46f), 0.46f).InRow(0f, new Edges(18f, 0f));
            card._prefLevel = card._prefLevelPlate.Bold("", 28f, Next(0f, 46f)).In(Color.Parse("#ffe3a6"));
        });
    }

    /// <summary>Returns the library's current record of the card's token.</summary>
    public LibToken.Data GetData() => LibToken.GetData(_meta)!;

    /// <summary>
    /// Sets each part for both outcomes, since the card may still show the state of another token.
    /// </summary>
    public void SetData(LibToken.Data data)
    {
        _meta = data.meta;
        bool isLocked = data.stars == 0;
        bool canUpgrade = CanvasToken.CanUpgrade(data);
        bool isMainHero = data is LibHero.Data && data.meta.id == LibGeneral.I.squadSelection.hunterMain.v;
        _prefName.Text = data.meta.GetTitle();
        _prefName.Color = isLocked ? Kit.Shadowed : Kit.Cream;
        _prefLevel.Text = $"{G.lang.levelShort} {data.level.v}";
        _prefLevelPlate.GameObject.SetActive(!isLocked);
        _prefStars.GameObject.SetActive(!isLocked);
        _prefStars.Show(data);
        _prefProgressBar.SetData(data);
        _prefAction.GameObject.SetActive(canUpgrade);
        // The mark and the upgrade button share the foot of the card, so the button wins.
        _prefSelectedMark.Enabled = isMainHero && !canUpgrade;
        _prefLock.Enabled = isLocked;
        _prefGoldenAnimation.SetVisible(canUpgrade);
        // The first match decides: a main hero that can be upgraded gets the golden card, not the
        // framed one.
        SetCard(canUpgrade ? "card_golden" : isMainHero ? "card_on" : isLocked ? "card_off" : "card", isReplacedWhenLit: !canUpgrade);
        ShowFigure(data, isLocked);
    }

    protected override void UpdateTextColors(bool isLit) => _prefUpgradeText.Color = isLit ? Kit.Brown : Kit.Cream;

    void ShowFigure(LibToken.Data data, bool isLocked)
    {
        (float shift, float scale) = _kFraming.GetValueOrDefault(data.meta.id, (0f, 1f));
        // Shift and scale are written as absolute values, so repeated calls do not add up. A card
        // that showed "draxie" at -28 and 0.94 returns to 0 and 1 for a token without an entry.
        Rect feet = _prefFigure.Get<Rect>()!;
        feet.AnchoredPosition = feet.AnchoredPosition with { X = shift };
        feet.Transform.LocalScale = new Vector2(scale);
        _prefFigure.Material = isLocked ? _kDimmed : null;
        _prefFigure.Show(data);
    }
}
