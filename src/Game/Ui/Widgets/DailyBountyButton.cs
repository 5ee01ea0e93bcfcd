namespace Brimquaver.Ui;

/// <summary>Holds the parts of a daily reward's button. It adds no behaviour, and no page uses it.</summary>
public sealed class DailyBountyButton : Button
{
    public Label? Text { get; set; }

    public Image? Icon { get; set; }

    public Label? RefreshText { get; set; }

    public LayoutGroupAddons? Layout { get; set; }
}
