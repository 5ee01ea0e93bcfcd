namespace Brimquaver.Cloud;

/// <summary>
/// The host of each cloud function, such as "https://example.org". It is a build setting and not a player setting, because
/// requests carry the account's secret.
/// </summary>
public sealed record CloudHosts
{
    /// <summary>The service that comes with the game. Nothing leaves the computer.</summary>
    public const string Embedded = "embedded";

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
