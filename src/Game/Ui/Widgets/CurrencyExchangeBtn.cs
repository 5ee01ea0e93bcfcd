namespace Brimquaver.Ui;

/// <summary>Holds the parts of a button that trades one currency for another. It adds no behaviour, and no page uses it.</summary>
public sealed class CurrencyExchangeBtn : Button
{
    public Image? CurrencyIcon { get; set; }

    public Image? PriceIcon { get; set; }

    public Label? CountText { get; set; }

    public Label? PriceText { get; set; }

    public Label? AttemptsLeftText { get; set; }

    public GameObject? DisabledOverlay { get; set; }

    public int MaxAttempts { get; set; }

    public int UsedAttempts { get; set; }
}
