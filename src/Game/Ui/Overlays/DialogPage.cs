namespace Brimquaver.Ui;

/// <summary>The content and callbacks of one dialog. Also the handle for <see cref="OverlayDialog.Close"/>.</summary>
public sealed class DialogPage(string title, string desc)
{
    public string Title { get; } = title;

    public string Desc { get; } = desc;

    /// <summary>The accept button's caption, or empty for no button.</summary>
    public string AcceptTitle { get; init; } = "";

    /// <summary>True if the player cannot dismiss the dialog.</summary>
    public bool IsCloseButtonHidden { get; init; }

    /// <summary>While this page is shown, the dialog refuses all others.</summary>
    public bool IsSeal { get; init; }

    public DialogOffer? Offer { get; init; }

    /// <summary>Called when the accept button is pressed or the offer is taken.</summary>
    public Action? OnAccepted { get; init; }

    public Action? OnDismissed { get; init; }

    public bool IsPayment() => Offer != null;
}

/// <summary>A dialog's offer of something for a price or for a short break.</summary>
/// <param name="Placement">The offer's name, one of the constants in <see cref="AdsManager"/>.</param>
public sealed record DialogOffer(int Price, LibCurrency.Type Currency, string Placement, int AdsLeft, Action OnPurchased, Action OnAdAccepted)
{
    /// <summary>Replaces the currency: the caller checks and takes the payment, and returns whether it was made.</summary>
    public Func<bool>? TryPurchase { get; init; }

    /// <summary>The icon beside the price of an offer with <see cref="TryPurchase"/>.</summary>
    public Picture? PayIcon { get; init; }
}
