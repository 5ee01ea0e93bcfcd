namespace Brimquaver.App;

/// <summary>Moments that a studio likes to count. The game itself tells nobody: a build that asks its players sets a listener.</summary>
public static class Analytics
{
    /// <summary>Gets the name of the moment, and what belongs to it.</summary>
    public static ref Action<string, string>? Listener => ref GameLoop.Current.GetState<Subscription>().Listener;

    /// <summary>Something waits for the server that it didn't take.</summary>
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
