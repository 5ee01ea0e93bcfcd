using System.Reflection;

namespace Brimquaver.App;

/// <summary>The values of <c>BuildSettings.props</c>, which the build stores as assembly metadata.</summary>
public static class BuildSettings
{
    static readonly Dictionary<string, string> _values = typeof(BuildSettings).Assembly
        .GetCustomAttributes<AssemblyMetadataAttribute>()
        .ToDictionary(static setting => setting.Key, static setting => setting.Value ?? "");

    public static CipherConfig Cipher { get; } = new(_values["SavePassword"], _values["SaveSalt"], _values["SaveInitialVector"]);

    public static CloudHosts Hosts { get; } = new()
    {
        Account = _values["AccountHost"],
        Transactions = _values["TransactionsHost"],
        BugReport = _values["BugReportHost"],
    };

    public static Links Links { get; } = new()
    {
        Terms = _values["TermsAddress"],
        Privacy = _values["PrivacyAddress"],
        Chat = _values["ChatAddress"],
        Forum = _values["ForumAddress"],
        SupportEmail = _values["SupportEmail"],
    };
}

/// <summary>The addresses that the game links to. An empty one is not shown. The running game's are <see cref="K.Links"/>.</summary>
public sealed record Links
{
    public string Terms { get; init; } = "";

    public string Privacy { get; init; } = "";

    public string Chat { get; init; } = "";

    public string Forum { get; init; } = "";

    public string SupportEmail { get; init; } = "";
}
