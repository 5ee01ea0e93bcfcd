namespace Brimquaver.Menu;

/// <summary>A shop tab of the oracle page. Its cards are prepared each time the tab is enabled.</summary>
public abstract class CanvasOracle_Shop : Component
{
    const int _kColumns = 3;

    /// <summary>The cards, in the order of the shop's slots.</summary>
    readonly List<OracleShopBtn> _prefBtns = [];

    public void RefreshCards() => _prefBtns.ForEach(static card => card.Refresh());

    protected static T Build<T>(Rect parent, Spot spot, int rows, Func<Rect, OracleShopBtn> buildCard) where T : CanvasOracle_Shop, new()
    {
        Rect grid = parent.Place(spot, typeof(T).Name);
        grid.GameObject.SetActive(false);
        return grid.GameObject.Add<T>(shop =>
        {
            Vector2 cellSize = new(1f / _kColumns, 1f / rows);
            for (int i = 0; i < rows * _kColumns; i++)
            {
                Rect cell = grid.Place(Spot.Fill(), "Cell");
                cell.AnchorMin = new Vector2(i % _kColumns, rows - 1 - i / _kColumns) * cellSize;
                cell.AnchorMax = cell.AnchorMin + cellSize;
                shop._prefBtns.Add(buildCard(cell));
            }
        });
    }

    protected override void OnEnabled()
    {
        for (int i = 0; i < _prefBtns.Count; i++)
        {
            _prefBtns[i].Prepare(i);
        }
        CanvasOracle.I!.PrepareRefresh(isPawShop: this is CanvasOracle_PawShop);
    }
}

/// <summary>The tab that sells tokens for oracle eyes.</summary>
public sealed class CanvasOracle_EyeShop : CanvasOracle_Shop
{
    public static CanvasOracle_EyeShop Build(Rect parent, Spot spot) => Build<CanvasOracle_EyeShop>(parent, spot, rows: 1, OracleEyeShopBtn.Build);
}

/// <summary>The tab that sells currencies for oracle paws.</summary>
public sealed class CanvasOracle_PawShop : CanvasOracle_Shop
{
    public static CanvasOracle_PawShop Build(Rect parent, Spot spot) => Build<CanvasOracle_PawShop>(parent, spot, rows: 2, OraclePawShopBtn.Build);
}
