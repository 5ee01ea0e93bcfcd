namespace Brimquaver.Cloud;

/// <summary>
/// An in-process implementation of the cloud functions. It keeps no ledger of earnings and spending: it reads the player's libraries
/// for each request and adds the data that only a server provides. It therefore never rolls progress back, and repeated requests are
/// harmless.
/// </summary>
/// <param name="getLibraries">Returns the player's current libraries.</param>
/// <param name="seed">
/// Seeds the loot. Null for a random seed. The generator is separate from the game's, so that changing the loot changes no seeded fight.
/// </param>
public sealed class CloudService(DataFolder folder, Func<IEnumerable<LibraryView>> getLibraries, int? seed = null)
{
    const int _kOk = 200;
    const int _kBadRequest = 400;
    const int _kForbidden = 403;

    readonly BugLog _bugs = new(folder);
    readonly Loot _loot = new(seed is { } number ? new Random(number) : new Random());

    public bool HasBackup => CloudAccount.FindLatestId(folder) != null;

    /// <summary>Renews the backup of the account that was used last, if there is one.</summary>
    public void BackUp() => CloudAccount.FindLatest(folder)?.Backup(new PlayerView(getLibraries()));

    /// <summary>Handles a request and returns the HTTP status and body that a server would send.</summary>
    public (int Status, string Text) Handle(string path, string body)
    {
        if (!TryParse(body, out JsonValue request))
        {
            return Error(_kBadRequest, "ERROR_BAD_REQUEST");
        }
        if (request.GetInt("version", 0) != K.requestsVersion)
        {
            return Error(_kBadRequest, "REQ_OUTDATED");
        }
        return path switch
        {
            CloudFunction.Account when request.GetBool("is_new", false) => MakeAccount(request),
            CloudFunction.Account => LoadAccount(request),
            CloudFunction.Transactions when request.IsValidArray("transactions") => HandleTransactions(request),
            CloudFunction.BugReport => HandleBugReport(request),
            _ => Error(_kBadRequest, "ERROR_BAD_REQUEST"),
        };
    }

    static bool TryParse(string body, out JsonValue request)
    {
        try
        {
            request = JsonValue.Parse(body);
            return true;
        }
        catch (FormatException)
        {
            request = new JsonValue();
            return false;
        }
    }

    /// <summary>Builds an error reply. The client only treats a body as an error code if the status is an error too.</summary>
    static (int Status, string Text) Error(int status, string error) => (status, ((JsonValue)error).ToString());

    (int Status, string Text) MakeAccount(JsonValue request)
    {
        CloudAccount account = CloudAccount.Make(folder, out string secret);
        PlayerView player = new(getLibraries());
        account.Restore(player);
        new Supplier(player, account, _loot).Supply(armor: request.GetInt("shield", 0));
        account.Backup(player);

        JsonValue reply = JsonValue.NewObject();
        reply.Add("id", account.Id);
        reply.Add("secret", secret);
        reply.Add("data", player.GetChanges());
        return (_kOk, reply.ToString());
    }

    (int Status, string Text) LoadAccount(JsonValue request)
    {
        if (CloudAccount.Find(folder, request, out string error) is not { } account)
        {
            return Error(_kForbidden, error);
        }
        PlayerView player = new(getLibraries());
        account.Restore(player);
        new Supplier(player, account, _loot).Supply(armor: 0);
        account.Backup(player);
        return (_kOk, player.GetChanges().ToString());
    }

    (int Status, string Text) HandleTransactions(JsonValue request)
    {
        if (CloudAccount.Find(folder, request, out string error) is not { } account)
        {
            return Error(_kForbidden, error);
        }
        PlayerView player = new(getLibraries());
        Supplier supplier = new(player, account, _loot);
        // The client sends hashes when it wants a full refresh: at startup and on a new day.
        bool isRefresh = request["hashes"] != null;
        if (isRefresh)
        {
            account.Restore(player);
        }
        List<JsonValue> results = [.. request["transactions"]!.Items!.Select(record => Process(supplier, record))];
        if (isRefresh)
        {
            supplier.Supply(armor: 0);
        }
        account.Backup(player);

        JsonValue reply = JsonValue.NewObject();
        reply.Add("transactions", JsonValue.NewArray(results));
        reply.Add("account", player.GetChanges());
        return (_kOk, reply.ToString());
    }

    static JsonValue Process(Supplier supplier, JsonValue record)
    {
        Transaction transaction = new();
        transaction.Load(record);
        return supplier.Process(transaction);
    }

    (int Status, string Text) HandleBugReport(JsonValue request)
    {
        _bugs.Add(request);
        return (_kOk, "{}");
    }
}
