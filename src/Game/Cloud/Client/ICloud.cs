namespace Brimquaver.Cloud;

/// <summary>What the game asks the cloud for: the paths under which its functions answer.</summary>
public static class CloudFunction
{
    public const string Account = "/default/brimquaver_get_account";
    public const string Transactions = "/default/brimquaver_transactions";
    public const string BugReport = "/default/brimquaver_bug_report";
}

public interface ICloud
{
    /// <summary>True if the cloud can restore this player's progress without an account id. Only the embedded one can.</summary>
    bool HasBackup => false;

    /// <summary>Whatever goes wrong on the way is a reply without success, and no exception.</summary>
    /// <param name="function">One of <see cref="CloudFunction"/>.</param>
    Task<CloudReply> PostAsync(string function, string body);
}

/// <param name="IsSuccess">False for errors too, although these have a text that counts.</param>
/// <param name="IsUpToDate">
/// It was made from what the player has at this moment, and not from what was known when the request went out.
/// </param>
public sealed record CloudReply(bool IsSuccess, string Text, bool IsUpToDate = false)
{
    public static readonly CloudReply Nothing = new(IsSuccess: false, Text: "");
}
