namespace Brimquaver.Cloud;

/// <summary>
/// Talks to the cloud functions. It never fails its callers: the account's status and the callbacks tell how it went, and asking
/// again is up to them. Replies may bring copies of libraries, which take the place of the player's own.
/// </summary>
public sealed class AmazonController : Component
{
    bool _isBugReported;

    /// <summary>The newest one. Each restart of the game makes another, and the older ones finish what they have begun.</summary>
    [field: ThreadStatic]
    public static AmazonController? I { get; private set; }

    /// <summary>What every request begins with.</summary>
    public static JsonValue MakePostData()
    {
        JsonValue data = JsonValue.NewObject();
        data.Add("version", K.requestsVersion);
        if (!Account.I.accId.IsEmpty() && !Account.I.accSecret.IsEmpty())
        {
            data.Add("id", Account.I.accId.v!);
            data.Add("secret", Account.I.accSecret.v!);
        }
        return data;
    }

    /// <summary>Ends with the account LOADED, or on the status that tells why not.</summary>
    public async void RequestAccountInfoAsync(int tutorialShield)
    {
        try
        {
            await RequestAccountInfo(tutorialShield);
        }
        catch (Exception exception)
        {
            Loop.Report(this, exception);
            Account.I.Status = Account.StatusType.FAILED_UNKNOWN;
        }
    }

    /// <param name="onSuccess">Gets a result for each transaction, or null if the request was also that for the account.</param>
    /// <param name="onFailed">Hears whether the server has refused the transactions. Otherwise it never got them.</param>
    public async void RequestFlushTransactionsAsync(
        IEnumerable<Transaction> transactions, Action<List<JsonValue>?> onSuccess, Action<bool> onFailed)
    {
        Action outcome;
        try
        {
            outcome = await FlushTransactions([.. transactions], onSuccess, onFailed);
        }
        catch (Exception exception)
        {
            Loop.Report(this, exception);
            outcome = () => onFailed(false);
        }
        outcome();
    }

    /// <summary>Only the first of a run: what comes after it often comes from it.</summary>
    public async void ReportBug(JsonValue data)
    {
        if (!_isBugReported.Block(true))
        {
            CloudRequest request = new CloudRequest().Add("bug", data).Add("app_version", GetVersion());
            await request.Post(CloudFunction.BugReport);
        }
    }

    protected override void OnCreated()
    {
        I = this;
        GameObject.SurviveSceneChanges();
        Account.I.TryLoadAccount();
    }

    protected override void OnDestroyed()
    {
        if (I == this)
        {
            I = null;
        }
    }

    static async Task RequestAccountInfo(int tutorialShield)
    {
        UpdateLibs();
        CloudRequest request = new();
        bool isNewAcc = Account.I.accId.IsEmpty();
        if (isNewAcc)
        {
            Introduce(request, tutorialShield);
        }
        else
        {
            request.AddAccountHashes();
        }
        await request.Post(CloudFunction.Account);
        if (request.IsOutlived)
        {
            return;
        }
        if (request.IsIdentityDamaged)
        {
            Account.I.ReplaceIdentity();
        }
        else if (!request.IsSuccess)
        {
            ParseAccountError(request.Reply);
        }
        else if (isNewAcc)
        {
            TakeNewAccount(request);
        }
        else
        {
            request.LoadLibs(request.Reply);
            Account.I.Status = Account.StatusType.LOADED;
        }
    }

    static void Introduce(CloudRequest request, int tutorialShield)
    {
        request.Add("is_new", true).Add("platform", "android");
        if (tutorialShield > 0)
        {
            request.Add("shield", tutorialShield);
        }
        if (Account.I.IsOldAccount)
        {
            request.AddTransfer();
        }
    }

    static void TakeNewAccount(CloudRequest request)
    {
        JsonValue reply = request.Reply;
        if (reply["id"]?.Text is not { Length: > 0 } id
            || reply["secret"]?.Text is not { Length: > 0 } secret
            || !reply.IsValidObject("data"))
        {
            Account.I.Status = Account.StatusType.FAILED_UNKNOWN;
            return;
        }
        Account.I.SetIdentity(id, secret);
        request.LoadLibs(reply["data"]);
        Account.I.Status = Account.StatusType.LOADED;
    }

    /// <summary>Answers what is left to do for whoever wanted it.</summary>
    static async Task<Action> FlushTransactions(
        List<Transaction> batch, Action<List<JsonValue>?> onSuccess, Action<bool> onFailed)
    {
        bool isLoadingAccount = Account.I.Status == Account.StatusType.LOADING;
        bool hasHashes = isLoadingAccount || batch.Exists(static transaction => transaction.Id == Transaction.ID.REFRESH_ALL);
        if (hasHashes)
        {
            UpdateLibs();
        }
        CloudRequest request = new();
        request.Add("transactions", JsonValue.NewArray(batch.Select(static transaction => transaction.Raw())));
        if (hasHashes)
        {
            request.AddAccountHashes();
        }
        await request.Post(CloudFunction.Transactions);
        if (request.IsOutlived)
        {
            return static () => { };
        }
        request.LoadLibs(request.Reply["account"]);
        List<JsonValue>? results = request.Reply["transactions"]?.Items;
        if (request.IsSuccess && results != null)
        {
            return () => onSuccess(isLoadingAccount ? null : results);
        }
        if (isLoadingAccount && request.IsIdentityDamaged)
        {
            return () =>
            {
                onFailed(false);
                Account.I.ReplaceIdentity();
            };
        }
        if (isLoadingAccount)
        {
            ParseAccountError(request.Reply);
        }
        return () => onFailed(results != null);
    }

    static void ParseAccountError(JsonValue reply)
    {
        Account.I.Status = reply.Text switch
        {
            "REQ_OUTDATED" => Account.StatusType.FAILED_OUTDATED,
            "ERROR_NOT_FOUND" => Account.StatusType.FAILED_NOT_FOUND,
            "ERROR_WRONG_SECRET" => Account.StatusType.FAILED_WRONG_SECRET,
            "ERROR_ACC_SUSPENDED" => Account.StatusType.FAILED_SUSPENDED,
            _ => Account.StatusType.FAILED_UNKNOWN,
        };
    }

    /// <summary>One that fails keeps nobody out of the game.</summary>
    static void UpdateLibs()
    {
        foreach (LibData lib in LibData.GetLibs())
        {
            try
            {
                lib.Update(isLocalOnly: true);
            }
            catch (Exception exception)
            {
                GameLoop.Current.Report(lib, exception);
            }
        }
    }

    static string GetVersion() => System.Reflection.Assembly.GetEntryAssembly()?.GetName().Version?.ToString() ?? "";
}
