namespace Brimquaver.Cloud;

/// <summary>
/// Who answers each cloud function. A build with servers of its own names them here, as in "https://example.org". It is part of
/// the program and no setting of the player, since requests carry the account's secret.
/// </summary>
public sealed record CloudHosts
{
    /// <summary>The service that comes with the game. Nothing leaves the computer.</summary>
    public const string Embedded = "embedded";

    /// <summary>Set before the first request.</summary>
    public static CloudHosts Config { get; set; } = new();

    public string Account { get; init; } = Embedded;

    public string Transactions { get; init; } = Embedded;

    public string BugReport { get; init; } = Embedded;

    /// <summary>Null for the service that comes with the game.</summary>
    /// <exception cref="InvalidOperationException">Somebody on the way could read the secret.</exception>
    public Uri? GetAddress(string function)
    {
        string host = function switch
        {
            CloudFunction.Account => Account,
            CloudFunction.Transactions => Transactions,
            _ => BugReport,
        };
        if (host == Embedded)
        {
            return null;
        }
        Uri address = new(new Uri(host), function);
        return address.Scheme == Uri.UriSchemeHttps
            ? address
            : throw new InvalidOperationException($"The cloud is only asked over HTTPS, not at {address}.");
    }
}
