namespace Brimquaver.Cloud;

/// <summary>
/// One request and its reply. It records the account id and the libraries' content when it is sent, so that a late reply cannot
/// overwrite newer progress.
/// </summary>
sealed class CloudRequest
{
    readonly JsonValue _content = AmazonController.MakePostData();
    readonly string? _accId = Account.I.accId.v;
    Dictionary<LibData, string> _before = [];
    bool _isUpToDate;

    /// <summary>The parsed reply, or a JSON null if there is none.</summary>
    public JsonValue Reply { get; private set; } = new();

    public bool IsSuccess { get; private set; }

    /// <summary>True if the account has changed since the request was created.</summary>
    public bool IsStale => Account.I.accId.v != _accId;

    /// <summary>True if the embedded cloud rejected the id or the secret, which can only mean that the account file is damaged.</summary>
    public bool IsIdentityDamaged => _isUpToDate && Reply.Text is "ERROR_NOT_FOUND" or "ERROR_WRONG_SECRET";

    public CloudRequest Add(string key, JsonValue value)
    {
        _content.Add(key, value);
        return this;
    }

    /// <summary>Adds a hash of each library, so that the server can tell which ones differ from its copies.</summary>
    public void AddAccountHashes()
    {
        JsonValue hashes = JsonValue.NewObject();
        foreach (LibData lib in LibData.GetLibs())
        {
            hashes.Add(lib.Id, GetSortedData(lib).ToString().ToMD5());
        }
        Add("hashes", hashes);
    }

    /// <summary>Adds the full content of every library, to move local progress into a new account.</summary>
    public void AddTransfer()
    {
        JsonValue libs = JsonValue.NewObject();
        foreach (LibData lib in LibData.GetLibs())
        {
            libs.Add(lib.Id, GetSortedData(lib));
        }
        Add("transfer", libs);
    }

    public async Task Post(string function)
    {
        _before = LibData.GetLibs().ToDictionary(static lib => lib, GetText);
        CloudReply reply = await PlayerState.Current.Cloud.PostAsync(function, _content.ToString());
        _isUpToDate = reply.IsUpToDate;
        // Parse first: error replies have a body too.
        IsSuccess = TryParse(reply.Text) && reply.IsSuccess;
    }

    /// <summary>Loads the server's copies of the libraries, except those that changed locally while the request was in flight.</summary>
    public void LoadLibs(JsonValue? copies)
    {
        List<LibData> replaced = [.. LibData.GetLibs().Where(lib => _isUpToDate || GetText(lib) == _before[lib])];
        foreach (LibData lib in replaced)
        {
            lib.LoadServerData(copies?[lib.Id]);
        }
    }

    /// <summary>
    /// Loads the run that the server created, even if its library changed locally while the request was in flight: the player has paid
    /// for the run.
    /// </summary>
    public static void LoadNewRun(JsonValue? copies)
    {
        JsonValue? run = copies?[K.Files.ADVENTURE]?["current"];
        if (AdventureRun.IsActive(run) && !Adventure.I.IsActive())
        {
            JsonValue library = LibAdventure.I.GetRawData();
            library["current"] = run;
            LibAdventure.I.LoadServerData(library);
        }
    }

    static string GetText(LibData lib) => lib.GetRawData().ToString();

    static JsonValue GetSortedData(LibData lib)
    {
        JsonValue data = lib.GetRawData();
        UJson.Sort(data);
        return data;
    }

    /// <summary>Parses the reply. An empty body is valid; anything else that is not JSON, such as a captive portal's page, is not.</summary>
    bool TryParse(string text)
    {
        if (text.Length == 0)
        {
            return true;
        }
        try
        {
            Reply = JsonValue.Parse(text);
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }
}
