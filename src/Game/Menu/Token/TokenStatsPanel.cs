/*
 * Lays out a token's stats in rows of two cells, one block above the separator and one below. Show
 * passes each block its own list of widgets, which grows to the largest number of stats seen and
 * is then refilled by index.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The stats of a token in two blocks with a line between them. Rows are made on demand and reused.</summary>
public sealed class TokenStatsPanel : Component
{
    const int _kColumns = 2;
    const float _kColumnGap = 36f;
    /// <summary>
    /// Two cells of 344 and one gap of 36 make 724.
    /// </summary>
    const float _kRowWidth = _kColumns * TokenStatsWidget.kWidth + _kColumnGap;

    readonly List<TokenStatsWidget> _topWidgets = [];
    readonly List<TokenStatsWidget> _botWidgets = [];

    Rect _prefTop = null!;
    Rect _prefBottom = null!;

    public static TokenStatsPanel Build(Rect parent, Spot spot)
    {
        Rect inset = parent.Panel(spot, "inset", cornerScale: 0.5f).InColumn(0f, new Edges(0f, 0f, 0f, 16f), Align.Middle);
        return inset.GameObject.Add<TokenStatsPanel>(panel =>
        {
            Color line = Color.Parse("#6fb0ab").Faded(0.35f);
            panel._prefTop = inset.Column(0f, Next(_kRowWidth));
            inset.Place(Next(_kRowWidth, 16f), "Separator").Shade(line, line, AlongBottom(2f, bottom: 2f));
            panel._prefBottom = inset.Column(0f, Next(_kRowWidth));
        });
    }

    /// <param name="animate">Lets the bars run from their last values.</param>
    public void Show(TokenStats stats, bool animate)
    {
        ShowBlock(_prefTop, _topWidgets, stats.Upper, animate);
        ShowBlock(_prefBottom, _botWidgets, stats.Lower, animate);
    }

    static void ShowBlock(Rect block, List<TokenStatsWidget> widgets, List<TokenStat> stats, bool animate)
    {
        // A whole row is added at a time, so the widget count stays a multiple of the columns.
        // Five stats need three rows and six widgets.
        while (widgets.Count < stats.Count)
        {
            Rect row = block.Row(_kColumnGap, Next(_kRowWidth, TokenStatsWidget.kHeight));
            _kColumns.ForEach(_ => widgets.Add(TokenStatsWidget.Build(row)));
        }
        foreach ((int index, TokenStatsWidget widget) in widgets.Index())
        {
            bool isUsed = index < stats.Count;
            widget.GameObject.SetActive(isUsed);
            // Cells fill from the left, so a row is needed exactly when its first cell is. With
            // five stats the sixth cell is hidden but its row stays.
            if (index % _kColumns == 0)
            {
                widget.Transform.Parent!.GameObject.SetActive(isUsed);
            }
            if (isUsed)
            {
                widget.Prepare(stats[index], animate);
            }
        }
    }
}
