/*
 * Builds the fixed parts of a hunt's banner and keeps references to those that change. Build
 * creates the panel and has AddTheme, AddLives and AddStakes fill it; the state labels start empty
 * and get their text in Refresh. Hearts and trophies are created up to their maximum, so that
 * Refresh only swaps pictures or toggles objects. Images that must turn grey with the hunt are
 * gathered in one list during the build, while the boss figure is kept apart because it takes its
 * material through its own method.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// Layout: the hunt's state on the left, its prey on the right.
public sealed partial class ButtonHunt
{
    const float _kMargin = 52f;

    readonly List<Image> _prefAttempts = [];
    readonly List<GameObject> _prefTrophies = [];
    /// <summary>
    /// Holds the panel, the hearts and, outside the boss hunt, the obelisk's images. ShowPlayable
    /// sets the material of them all, so an image added to the banner later turns grey only if it
    /// is added here too.
    /// </summary>
    readonly List<Image> _prefImagesGrayScale = [];

    Label _prefTextPart = null!;
    Label _prefTextDesc = null!;
    Label _prefTextRefresh = null!;
    Label _prefTxtCardsCount = null!;
    PageLight _prefLight = null!;
    /// <summary>
    /// Stays null for hunts other than the boss hunt, which show an obelisk instead.
    /// </summary>
    BossFigure? _prefBoss;

    public static ButtonHunt Build(Rect parent, Spot spot, LibHunting.Type type)
    {
        Rect place = parent.Place(spot, $"Hunt {type}");
        place.GameObject.Add<Shade>().CatchesPointers = true;
        return place.GameObject.Add<ButtonHunt>(button =>
        {
            // Must come first: AddTheme and AddStakes choose their pictures by the type.
            button._type = type;
            button.SquashPower = 0.02f;
            Rect panel = place.Panel(Fill(), type == LibHunting.Type.BOSS ? "danger" : "epic", cornerScale: 1f);
            button._prefImagesGrayScale.Add(panel.Get<Image>()!);
            button.AddTheme(panel);
            panel.Bold(HuntInfo.GetTitle(type), 56f, TopLeft(_kMargin, 34f, 680f, 76f));
            button.AddLives(panel.Row(8f, TopLeft(_kMargin, 118f, 0f, 50f)));
            button._prefTextDesc = panel.Text("", 30f, TopLeft(_kMargin, 176f, 670f, 104f)).In(Color.Parse("#f3dcd2"));
            button.AddStakes(panel.Row(6f, BottomLeft(_kMargin, 46f, 0f, 76f)));
            button.Face = panel.Picture("button.svg#main", BottomLeft(450f, 26f, 290f, 108f), 0.98f);
            button.Caption = button.Face.Rect.Bold("", 42f, Fill(new Edges(26f, 9f, 26f, 22f)));
            ButtonInfo.Build(panel, TopRight(24f, 22f), button.Describe);
        });
    }

    void AddTheme(Rect panel)
    {
        Rect theme = panel.Place(Right(0f, 500f, 416f), "Theme");
        _prefLight = PageLight.Build(theme, Middle(), Color.Parse(_type == LibHunting.Type.BOSS ? "#ff8a5a" : "#c98aff").Faded(0.5f), 300f);
        if (_type == LibHunting.Type.BOSS)
        {
            _prefBoss = BossFigure.Build(theme);
            _prefBoss.Show(LevelObjectType.NPC_BOSS_ANCIENT_WARRIOR, isGolden: false);
            _prefBoss.Transform.LocalScale = new Vector2(1.45f);
            return;
        }
        Rect obelisk = theme.Place(Middle(1f, 1f).Moved(10f, -4f), "Obelisk");
        obelisk.Transform.LocalScale = new Vector2(0.6f);
        FloatingMotion.Add(obelisk.Art("ui/obelisk.svg#obelisk", Middle()).Rect, height: 8f, period: 3.2f);
        // The opposite sign and the shorter period let the chips drift against the obelisk instead
        // of moving with it as one picture.
        FloatingMotion.Add(obelisk.Art("ui/obelisk.svg#chips", Middle()).Rect, height: -18f, period: 2.5f);
        // Collects only what exists already, so it has to follow the Art calls above.
        _prefImagesGrayScale.AddRange(obelisk.GameObject.GetAllBelow<Image>());
    }

    void AddLives(Rect row)
    {
        _prefTextPart = row.Plate("counter", Next(190f, 50f), 0.6f).Text("", 28f, Middle(166f, 50f)).In(Kit.Cream);
        row.Place(Next(4f, 1f));
        for (int i = 0; i < LibHunting.Data.kMaxLives; i++)
        {
            _prefAttempts.Add(row.Icon(HuntInfo.kHeart, 46f, Next()));
        }
        _prefImagesGrayScale.AddRange(_prefAttempts);
        row.Place(Next(4f, 1f));
        _prefTextRefresh = row.Text("", 27f, Next(330f, 72f)).In(Color.Parse("#ffd0b8"));
        // The lambda looks the hunt's data up at each call, so the countdown follows later
        // changes. Refresh decides whether the label is visible at all.
        CountdownLabel.Add(_prefTextRefresh, () => Data.GetRefreshTimeLeft(), G.lang.replenishIn, includeSeconds: true);
    }

    /// <summary>The cards that the part needs, and the trophies that it pays.</summary>
    void AddStakes(Rect row)
    {
        row.Icon(HuntInfo.GetCardIcon(_type), 72f, Next());
        _prefTxtCardsCount = row.Bold("", 38f, Next(128f, 50f));
        Rect trophies = row.Row(-16f, Next());
        for (int i = 0; i < LibHunting.Data.kMaxTrophies; i++)
        {
            // The list order matters: Refresh activates the first icons up to the trophy count.
            _prefTrophies.Add(trophies.Icon(HuntInfo.kTrophy, 64f, Next()).GameObject);
        }
    }
}
