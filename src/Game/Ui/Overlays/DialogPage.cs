namespace Brimquaver.Ui;

/// <summary>What a dialog says and offers. Whoever asks for one keeps it to close it.</summary>
public sealed class DialogPage(string title, string desc)
{
    public string Title { get; } = title;

    public string Desc { get; } = desc;

    /// <summary>What the button says. Empty: there is none.</summary>
    public string AcceptTitle { get; init; } = "";

    /// <summary>The player can't get rid of it by himself.</summary>
    public bool IsCloseButtonHidden { get; init; }

    /// <summary>While this page is shown, the dialog refuses all others.</summary>
    public bool IsSeal { get; init; }

    public DialogOffer? Offer { get; init; }

    /// <summary>Hears of the button, and of an offer that was taken.</summary>
    public Action? OnAccepted { get; init; }

    public Action? OnDismissed { get; init; }
}

/// <summary>Something for a price or for a short break.</summary>
/// <param name="Placement">Its name, as in <see cref="AdsManager"/>.</param>
public sealed record DialogOffer(int Price, LibCurrency.Type Currency, string Placement, int AdsLeft, Action OnPurchased, Action OnAdAccepted)
{
    /// <summary>Replaces the currency: the caller checks and takes the payment, and returns whether it was made.</summary>
    public Func<bool>? TryPurchase { get; init; }

    /// <summary>The icon beside the price of an offer with <see cref="TryPurchase"/>.</summary>
    public Picture? PayIcon { get; init; }
}
