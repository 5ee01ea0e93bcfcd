namespace Brimquaver.App;

/// <summary>Analytics events. Nothing is recorded or sent unless a build sets <see cref="Listener"/>.</summary>
public static class Analytics
{
    /// <summary>Receives each event's name and details.</summary>
    public static ref Action<string, string>? Listener => ref GameLoop.Current.GetState<Subscription>().Listener;

    /// <summary>Reports that the pending transactions could not be delivered.</summary>
    public static void AmazonFailed(Transaction.ID first) => Listener?.Invoke("flush_failed", first.ToString());

    /// <param name="location">The part of the game that waits for the account.</param>
    public static void AmazonAccountFailed(string location, Account.StatusType status)
    {
        Listener?.Invoke("account_failed", $"{location} {status}");
    }

    public static void AdventureFinished(int cycleIndex, bool isHard, bool isSuccess)
    {
        Listener?.Invoke("adventure_finished", $"{cycleIndex} {(isHard ? "hard" : "normal")} {(isSuccess ? "won" : "lost")}");
    }

    public static void AdClicked(string placement) => Listener?.Invoke("break_taken", placement);

    sealed class Subscription
    {
        public Action<string, string>? Listener;
    }
}
