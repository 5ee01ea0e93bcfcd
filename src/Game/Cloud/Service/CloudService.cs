namespace Brimquaver.Cloud;

/// <summary>
/// The cloud functions, for players without a server. It keeps no books on what the player earns and spends: it looks at the
/// libraries when it answers, and adds what the game can't make up itself. So it never takes anything back, and a request that
/// is repeated does no harm.
/// </summary>
/// <param name="look">Shows the player's libraries as they are at the moment of the call.</param>
public sealed class CloudService(DataFolder folder, Func<IEnumerable<LibraryView>> look)
{
    const int Ok = 200;
    const int BadRequest = 400;
    const int Forbidden = 403;

    readonly BugLog _bugs = new(folder);

    public bool HasBackup => CloudAccount.FindLatestId(folder) != null;

    /// <summary>Answers with the status and the text that a server would send.</summary>
    public (int Status, string Text) Handle(string path, string body)
    {
        if (!TryParse(body, out JsonValue request))
        {
            return Refuse(BadRequest, "ERROR_BAD_REQUEST");
        }
        if (request.GetInt("version", 0) != K.requestsVersion)
        {
            return Refuse(BadRequest, "REQ_OUTDATED");
        }
        return path switch
        {
            CloudFunction.Account when request.GetBool("is_new", false) => MakeAccount(request),
            CloudFunction.Account => LoadAccount(request),
            CloudFunction.Transactions when request.IsValidArray("transactions") => TakeTransactions(request),
            CloudFunction.BugReport => TakeBug(request),
            _ => Refuse(BadRequest, "ERROR_BAD_REQUEST"),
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

    /// <summary>The game takes a text for an error only when the status says so too.</summary>
    static (int Status, string Text) Refuse(int status, string error) => (status, ((JsonValue)error).ToString());

    (int Status, string Text) MakeAccount(JsonValue request)
    {
        CloudAccount account = CloudAccount.Make(folder, out string secret);
        PlayerView player = new(look());
        account.Restore(player);
        new Supplier(player, account).Supply(armor: request.GetInt("shield", 0));
        account.Keep(player);

        JsonValue reply = JsonValue.NewObject();
        reply.Add("id", account.Id);
        reply.Add("secret", secret);
        reply.Add("data", player.GetChanges());
        return (Ok, reply.ToString());
    }

    (int Status, string Text) LoadAccount(JsonValue request)
    {
        if (CloudAccount.Find(folder, request, out string error) is not { } account)
        {
            return Refuse(Forbidden, error);
        }
        PlayerView player = new(look());
        account.Restore(player);
        new Supplier(player, account).Supply(armor: 0);
        account.Keep(player);
        return (Ok, player.GetChanges().ToString());
    }

    (int Status, string Text) TakeTransactions(JsonValue request)
    {
        if (CloudAccount.Find(folder, request, out string error) is not { } account)
        {
            return Refuse(Forbidden, error);
        }
        PlayerView player = new(look());
        Supplier supplier = new(player, account);
        // The game adds these when it wants to know what is new: at its start, and on a new day.
        bool isRefresh = request["hashes"] != null;
        if (isRefresh)
        {
            account.Restore(player);
        }
        List<JsonValue> results = [.. request["transactions"]!.Items!.Select(record => Answer(supplier, record))];
        if (isRefresh)
        {
            supplier.Supply(armor: 0);
        }
        account.Keep(player);

        JsonValue reply = JsonValue.NewObject();
        reply.Add("transactions", JsonValue.NewArray(results));
        reply.Add("account", player.GetChanges());
        return (Ok, reply.ToString());
    }

    static JsonValue Answer(Supplier supplier, JsonValue record)
    {
        Transaction transaction = new();
        transaction.Load(record);
        return supplier.Answer(transaction);
    }

    (int Status, string Text) TakeBug(JsonValue request)
    {
        _bugs.Add(request);
        return (Ok, "{}");
    }
}
