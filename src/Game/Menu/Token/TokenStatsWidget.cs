using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>One cell of the stats panel: a title, a number and a bar whose amber end is what the next upgrade adds.</summary>
public sealed class TokenStatsWidget : Component
{
    public const float kWidth = 344f;
    public const float kHeight = 82f;

    /// <summary>Fits a long title in two lines.</summary>
    const float _kTextHeight = 58f;
    const float _kGap = 10f;

    Label _prefTxtTitle = null!;
    Label _prefTxtNumber = null!;
    ProgressBar _prefProgressCurrent = null!;
    ProgressBar _prefProgressUpgrade = null!;

    public static TokenStatsWidget Build(Rect parent)
    {
        Rect cell = parent.Place(Next(kWidth, kHeight), "Stat");
        return cell.GameObject.Add<TokenStatsWidget>(widget =>
        {
            widget._prefTxtTitle = cell.Label("", UserInterface.Current.Kit.Text with { LineHeight = 1f }, TopLeft(0f, 6f, kWidth, _kTextHeight));
            widget._prefTxtNumber = cell.Bold("", 32f, TopRight(0f, 6f, 0f, _kTextHeight));
            widget._prefTxtNumber.MaxWidth = 200f;
            widget._prefProgressUpgrade = cell.Bar("gold", 0f, Bottom(0f, kWidth, 22f));
            Image current = widget._prefProgressUpgrade.Get<Rect>()!.Picture("bar.svg#mint", Fill());
            widget._prefProgressCurrent = current.GameObject.Add<ProgressBar>(bar => bar.Fill = current);
        });
    }

    /// <param name="animate">Lets the bars run from their last values.</param>
    public void Prepare(TokenStat stat, bool animate)
    {
        _prefTxtTitle.Text = stat.Title;
        _prefTxtNumber.Text = stat.Numbers;
        _prefTxtTitle.Rect.Size = new Vector2(kWidth - _prefTxtNumber.Block.TextSize.X - _kGap, _kTextHeight);
        _prefProgressUpgrade.GameObject.SetActive(stat.Bar != null);
        (_prefProgressCurrent.Value, _prefProgressUpgrade.Value) = stat.Bar ?? default;
        if (!animate)
        {
            _prefProgressCurrent.Jump(_prefProgressCurrent.Value);
            _prefProgressUpgrade.Jump(_prefProgressUpgrade.Value);
        }
    }
}
