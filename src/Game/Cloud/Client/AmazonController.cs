namespace Brimquaver.Cloud;

/// <summary>
/// The client of the cloud functions. It never throws: results arrive through the account's status and the callbacks, and the caller
/// decides whether to retry. Library data in a reply replaces the local data.
/// </summary>
public sealed class AmazonController : Component
{
    bool _isBugReported;

    /// <summary>The most recently created instance, or null.</summary>
    [field: ThreadStatic]
    public static AmazonController? I { get; private set; }

    /// <summary>Returns the fields common to all requests: the version, and the account id and secret if there are any.</summary>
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

    /// <summary>Loads or creates the account. Sets its status to LOADED or to the reason for the failure.</summary>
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

    /// <param name="onSuccess">Receives one result per transaction, or null if the request also loaded the account.</param>
    /// <param name="onFailed">Receives true if the server rejected the transactions, false if they did not reach it.</param>
    public async void RequestFlushTransactionsAsync(
        IEnumerable<Transaction> transactions, Action<List<JsonValue>?> onSuccess, Action<bool> onFailed)
    {
        List<Transaction> batch = [.. transactions];
        Action outcome;
        try
        {
            outcome = await FlushTransactions(batch, onSuccess, onFailed);
        }
        catch (Exception exception)
        {
            Loop.Report(this, exception);
            ReportFailedFlush(batch, exception.Message);
            outcome = () => onFailed(false);
        }
        outcome();
    }

    /// <summary>Sends a bug report. Only the first is sent, because later errors often follow from it.</summary>
    public async void ReportBug(JsonValue data)
    {
        if (!_isBugReported.Block(true))
        {
            CloudRequest request = new CloudRequest().Add("bug", data).Add("app_version", GameProcess.Current.Version);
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
            AddNewAccountFields(request, tutorialShield);
        }
        else
        {
            request.AddAccountHashes();
        }
        await request.Post(CloudFunction.Account);
        if (request.IsStale)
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
            ApplyNewAccount(request);
        }
        else
        {
            request.LoadLibs(request.Reply);
            Account.I.Status = Account.StatusType.LOADED;
        }
    }

    static void AddNewAccountFields(CloudRequest request, int tutorialShield)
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

    static void ApplyNewAccount(CloudRequest request)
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

    /// <summary>Posts the transactions and returns an action that invokes the matching callback.</summary>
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
        if (request.IsStale)
        {
            return static () => { };
        }
        request.LoadLibs(request.Reply["account"]);
        if (batch.Exists(static transaction => transaction.Id == Transaction.ID.ADVENTURE_BEGIN))
        {
            CloudRequest.LoadNewRun(request.Reply["account"]);
        }
        List<JsonValue>? results = request.Reply["transactions"]?.Items;
        if (request.IsSuccess && results != null)
        {
            return () => onSuccess(isLoadingAccount ? null : results);
        }
        ReportFailedFlush(batch, request.Reply.ToString());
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

    static void ReportFailedFlush(List<Transaction> batch, string response)
    {
        string location = Account.I.Status == Account.StatusType.LOADING ? "account_load" : "flush";
        Analytics.AmazonFailed(location, batch.FirstOrDefault()?.Id ?? Transaction.ID.UNKNOWN, response);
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

    /// <summary>Updates every library locally. An exception is logged and does not block the login.</summary>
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
}
