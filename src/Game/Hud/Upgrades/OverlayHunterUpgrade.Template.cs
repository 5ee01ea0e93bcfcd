using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

// The layout of the level-up screen.
public sealed partial class OverlayHunterUpgrade
{
    /// <summary>Above the HUD.</summary>
    const int _kOrder = 40;
    const int _kPillars = 3;

    static readonly Color _kNight = Color.Parse("#0b1c2c");

    List<HunterUpgradePillar> _prefPillars = [];
    Label _prefMainTitle = null!;
    Label _prefLevelText = null!;
    Rect _prefKeys = null!;
    CurrencyButton _prefCurrencyButton = null!;
    GroupAdChoice _prefAdChoice = null!;

    /// <summary>The row with the reroll and skip buttons.</summary>
    Rect _prefOffers = null!;

    /// <summary>Builds the overlay as a child of <paramref name="scene"/>. The level controller must already exist.</summary>
    public static void AddTo(GameObject scene)
    {
        GameObject root = scene.AddChild("OverlayHunterUpgrade");
        Rect page = root.Add<Rect>();
        root.Add<Canvas>().Order = _kOrder;
        root.Add<Raycaster>();
        root.Add<Group>();
        root.Add<OverlayHunterUpgrade>(overlay =>
        {
            page.Cover();
            PageBackdrop.Dusk(page, _kNight, top: 0.94f, middle: 0.7f, foot: 0.94f);
            Rect stage = page.Stage();
            overlay._prefMainTitle = stage.Title("", 72f, Top(48f, 1000f, 90f));
            overlay._prefLevelText = stage.Text("", 32f, Top(136f));
            overlay._prefCurrencyButton = CurrencyButton.Build(page, TopRight(72f, 48f));
            Rect row = stage.Row(48f, Top(226f, 0f, HunterUpgradePillar.CardSize.Y));
            overlay._prefPillars = [.. Enumerable.Range(0, _kPillars).Select(_ => HunterUpgradePillar.Build(row))];
            overlay._prefKeys = stage.AddChoiceKeys(Top(250f + HunterUpgradePillar.CardSize.Y));
            overlay.AddOffers(stage);
        });
    }

    void AddOffers(Rect page)
    {
        Rect row = _prefOffers = page.Row(48f, Bottom(44f));
        row.Get<LayoutGroup>()!.Across = Align.End;
        Rect refresh = row.Column(10f, Next());
        refresh.Get<LayoutGroup>()!.Across = Align.Middle;
        refresh.Text(G.lang.refreshChoice, 28f, Next());
        _prefAdChoice = GroupAdChoice.Build(refresh, Next());
        Rect skip = row.Column(10f, Next());
        skip.Get<LayoutGroup>()!.Across = Align.Middle;
        skip.Text(G.lang.skipUpgrade, 28f, Next());
        skip.Button(ButtonKind.Plain, Next(320f, 92f), $"+{LevelController.kSkipUpgradeExtraTime}", "icons/signs.svg#Clock", 34f, OnTimeChosen);
    }
}
