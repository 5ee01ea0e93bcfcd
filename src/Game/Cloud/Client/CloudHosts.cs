namespace Brimquaver.Cloud;

/// <summary>
/// The host of each cloud function, such as "https://example.org". It is a build setting and not a player setting, because
/// requests carry the account's secret.
/// </summary>
public sealed record CloudHosts
{
    /// <summary>The host value that selects the embedded service, which uses no network.</summary>
    public const string Embedded = "embedded";

    public string Account { get; init; } = Embedded;

    public string Transactions { get; init; } = Embedded;

    public string BugReport { get; init; } = Embedded;

    /// <summary>Returns a function's address, or null if the embedded service handles it.</summary>
    /// <exception cref="InvalidOperationException">The host does not use HTTPS.</exception>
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
            : throw new InvalidOperationException($"A cloud host must use HTTPS: {address}");
    }
}
