namespace Brimquaver.App;

/// <summary>Analytics events. Nothing is recorded or sent unless a build sets <see cref="Listener"/>.</summary>
public static class Analytics
{
    /// <summary>Receives each event's name and details.</summary>
    public static ref Action<string, string>? Listener => ref GameLoop.Current.GetState<Subscription>().Listener;

    /// <summary>Reports that the pending transactions could not be delivered.</summary>
    /// <param name="location">What the flush was for.</param>
    /// <param name="first">The first transaction of the batch.</param>
    /// <param name="response">The server's reply, or the error if there is none.</param>
    public static void AmazonFailed(string location, Transaction.ID first, string response)
    {
        Listener?.Invoke("flush_failed", $"{location} {first} {response}");
    }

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
