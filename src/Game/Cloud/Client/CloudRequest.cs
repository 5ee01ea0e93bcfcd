namespace Brimquaver.Cloud;

/// <summary>
/// A request on its way. It remembers whose it is and what the player had when it was written, so that an answer that comes
/// late undoes nothing.
/// </summary>
sealed class CloudRequest
{
    readonly JsonValue _content = AmazonController.MakePostData();
    readonly string? _accId = Account.I.accId.v;
    Dictionary<LibData, string> _before = [];
    bool _isUpToDate;

    /// <summary>The reply as a document: a null if there is none.</summary>
    public JsonValue Reply { get; private set; } = new();

    public bool IsSuccess { get; private set; }

    /// <summary>The answer is for a player who has been forgotten meanwhile.</summary>
    public bool IsOutlived => Account.I.accId.v != _accId;

    /// <summary>The embedded cloud has refused the id or the secret, which can only mean that the account file is damaged.</summary>
    public bool IsIdentityDamaged => _isUpToDate && Reply.Text is "ERROR_NOT_FOUND" or "ERROR_WRONG_SECRET";

    public CloudRequest Add(string key, JsonValue value)
    {
        _content.Add(key, value);
        return this;
    }

    /// <summary>Lets the server compare its copies with ours.</summary>
    public void AddAccountHashes()
    {
        JsonValue hashes = JsonValue.NewObject();
        foreach (LibData lib in LibData.GetLibs())
        {
            hashes.Add(lib.Id, GetSortedData(lib).ToString().ToMD5());
        }
        Add("hashes", hashes);
    }

    /// <summary>All progress itself.</summary>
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
        // Errors have something to say as well.
        IsSuccess = TryParse(reply.Text) && reply.IsSuccess;
    }

    /// <summary>Takes over the server's copies, except where the player has gone on since the request was written.</summary>
    public void LoadLibs(JsonValue? copies)
    {
        List<LibData> replaced = [.. LibData.GetLibs().Where(lib => _isUpToDate || GetText(lib) == _before[lib])];
        foreach (LibData lib in replaced)
        {
            lib.LoadServerData(copies?[lib.Id]);
        }
    }

    static string GetText(LibData lib) => lib.GetRawData().ToString();

    static JsonValue GetSortedData(LibData lib)
    {
        JsonValue data = lib.GetRawData();
        UJson.Sort(data);
        return data;
    }

    /// <summary>An empty reply is fine. The page of a network that wants a login first is none at all.</summary>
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
