/*
 * Shows a currency icon with the earned amount on a plate that is built inactive. Show fills and
 * pops the plate for positive amounts, and Hide shrinks it again.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>Shows how much of a currency a level earned. Stays hidden if the amount is zero.</summary>
public sealed class LevelEarningReport : Component
{
    Label _prefCount = null!;

    public static LevelEarningReport Build(Rect parent, Spot spot, LibCurrency.Type currency)
    {
        Rect plate = parent.Plate("counter", spot with { Size = new Vector2(0f, 72f) }, 0.9f).InRow(10f, new Edges(20f, 0f, 28f, 0f), Align.Middle);
        plate.Art(LibCurrency.I.Get(currency)!.iconPath, Next(56f, 56f));
        Label count = plate.Bold("", 38f, Next()).In(Kit.Amber);
        plate.GameObject.SetActive(false);
        return plate.GameObject.Add<LevelEarningReport>(report => report._prefCount = count);
    }

    public void Show(int value)
    {
        // Zero and negative amounts leave the plate untouched, so it stays inactive if it has not
        // been shown before.
        if (value > 0)
        {
            _prefCount.Text = $"+{value.ToThousands(' ')}";
            GameObject.SetActive(true);
            Transform.Pop(from: 0f, time: 0.3f);
        }
    }

    public void Hide() => Transform.Shrink(time: 0.3f);
}
