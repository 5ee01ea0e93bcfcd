using static Engine.Ui.Spot;

namespace Brimquaver.Modes;

// What it looks like.
public sealed partial class OverlayHunterUpgrade
{
    /// <summary>Above the level's interface.</summary>
    const int _kOrder = 40;
    const int _kPillars = 3;

    static readonly Color _kNight = Color.Parse("#0b1c2c");

    List<HunterUpgradePillar> _prefPillars = [];
    Label _prefMainTitle = null!;
    Label _prefLevelText = null!;
    Label _prefCoins = null!;
    GroupAdChoice _prefAdChoice = null!;

    /// <summary>What can be had in place of an upgrade.</summary>
    Rect _prefOffers = null!;

    /// <summary>Hangs it below an object of the scene. The level's controller has to be there already.</summary>
    public static void AddTo(GameObject scene)
    {
        GameObject root = scene.AddChild("OverlayHunterUpgrade");
        Rect page = root.Add<Rect>();
        root.Add<Canvas>().Order = _kOrder;
        root.Add<Raycaster>();
        root.Add<Group>();
        root.Add<OverlayHunterUpgrade>(overlay =>
        {
            page.Shade(_kNight.Faded(0.85f), _kNight.Faded(0.95f), Fill()).CatchesPointers = true;
            overlay._prefMainTitle = page.Title("", 72f, Top(72f, 1100f, 90f));
            overlay._prefLevelText = page.Text("", 32f, Top(160f));
            overlay.AddCoins(page);
            Rect row = page.Row(48f, Top(236f, 0f, HunterUpgradePillar.CardSize.Y));
            overlay._prefPillars = [.. Enumerable.Range(0, _kPillars).Select(_ => HunterUpgradePillar.Build(row))];
            overlay.AddOffers(page);
        });
    }

    void AddCoins(Rect page)
    {
        Rect plate = page.Plate("counter", TopRight(72f, 48f, 0f, 60f), 0.75f).InRow(8f, new Edges(20f, 0f, 24f, 0f), Align.Middle);
        plate.Get<LayoutGroup>()!.FitsWidth = true;
        plate.Icon("icons/currencies.svg#CurrencySoulCoins", 50f, Next());
        _prefCoins = plate.Bold("", 32f, Next());
    }

    void AddOffers(Rect page)
    {
        Rect row = _prefOffers = page.Row(48f, Bottom(72f));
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

    void ShowCoins() => _prefCoins.Text = LibCurrency.I.SoulCoins.ToThousands(' ');
}
