namespace Brimquaver.Cloud;

/// <summary>The URL paths of the cloud functions.</summary>
public static class CloudFunction
{
    public const string Account = "/default/brimquaver_get_account";
    public const string Transactions = "/default/brimquaver_transactions";
    public const string BugReport = "/default/brimquaver_bug_report";
}

/// <summary>A transport to the cloud functions.</summary>
public interface ICloud
{
    /// <summary>True if the cloud can restore this player's progress without an account id. Only the embedded one can.</summary>
    bool HasBackup => false;

    /// <summary>Renews that backup. Call it when the game closes, because the last requests may be older than the latest purchases.</summary>
    void BackUp()
    {
    }

    /// <summary>Posts a JSON body. A network error returns an unsuccessful reply instead of throwing.</summary>
    /// <param name="function">One of <see cref="CloudFunction"/>.</param>
    Task<CloudReply> PostAsync(string function, string body);
}

/// <summary>The reply of a cloud function.</summary>
/// <param name="IsSuccess">False for a network failure or an error status. An error's code is in the text.</param>
/// <param name="IsUpToDate">
/// True if the reply was computed from the player's current data rather than from the data when the request was sent.
/// </param>
public sealed record CloudReply(bool IsSuccess, string Text, bool IsUpToDate = false)
{
    public static readonly CloudReply Nothing = new(IsSuccess: false, Text: "");
}
