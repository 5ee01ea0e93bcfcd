using System.Reflection;

namespace Brimquaver.App;

/// <summary>The values of <c>BuildSettings.props</c>, which the build stores as assembly metadata.</summary>
public static class BuildSettings
{
    static readonly Dictionary<string, string> _kValues = typeof(BuildSettings).Assembly
        .GetCustomAttributes<AssemblyMetadataAttribute>()
        .ToDictionary(static setting => setting.Key, static setting => setting.Value ?? "");

    public static CipherConfig Cipher { get; } = new(_kValues["SavePassword"], _kValues["SaveSalt"], _kValues["SaveInitialVector"]);

    public static CloudHosts Hosts { get; } = new()
    {
        Account = _kValues["AccountHost"],
        Transactions = _kValues["TransactionsHost"],
        BugReport = _kValues["BugReportHost"],
    };

    public static Links Links { get; } = new()
    {
        Terms = _kValues["TermsAddress"],
        Privacy = _kValues["PrivacyAddress"],
        Chat = _kValues["ChatAddress"],
        Forum = _kValues["ForumAddress"],
        SupportEmail = _kValues["SupportEmail"],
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
