using System.Security.Cryptography;
using System.Text;

namespace Brimquaver.Cloud;

/// <summary>
/// What the cloud keeps of a player: enough to know the player again, and the last copy of each library, in case that its file
/// gets lost.
/// </summary>
sealed class CloudAccount : JsonSupport
{
    /// <summary>Without 0 and 1, which look like letters.</summary>
    const string IdSigns = "ABCDEFGHIJKLMNOPQRSTUVWXYZ23456789";
    const int IdLength = 10;
    const int MaxIdLength = 64;
    const int SecretLength = 64;

    /// <summary>Holds the id of the account that was used last, to find its backup when the account file is lost.</summary>
    const string LatestFile = "cloud/latest";

    /// <summary>The last day that had a gift, counted from 1970. 0 if this file doesn't know.</summary>
    public readonly Long giftDay = new(0);

    readonly DataFolder _folder;
    readonly FileSaver _file;
    readonly Ref<string?> _secretHash = new("");
    readonly Ref<JsonValue?> _libs = new(null);

    CloudAccount(DataFolder folder, string id)
    {
        Id = id;
        _folder = folder;
        _file = new FileSaver(GetFileName(id), folder);
        _dataBinder.Add("secret_hash", _secretHash, "");
        _dataBinder.Add("gift_day", giftDay, 0);
        _dataBinder.Add("libs", _libs, null);
        if (!_file.TryLoad(isFileEncrypted: true, Load, out Exception? failure))
        {
            GameLoop.Current.Report(this, failure);
        }
        _libs.v ??= JsonValue.NewObject();
    }

    public string Id { get; }

    /// <summary>Creates an account. It inherits the backup of the one that was used last in this folder.</summary>
    public static CloudAccount Make(DataFolder folder, out string secret)
    {
        secret = RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);
        CloudAccount account = new(folder, RandomNumberGenerator.GetString(IdSigns, IdLength));
        account._secretHash.v = Hash(secret);
        if (FindLatestId(folder) is { } id)
        {
            CloudAccount previous = new(folder, id);
            account._libs.v = previous._libs.v;
            account.giftDay.v = previous.giftDay.v;
        }
        return account;
    }

    /// <summary>Deletes the backup that a new account would inherit.</summary>
    public static void DeleteLatest(DataFolder folder)
    {
        if (FindLatestId(folder) is { } id)
        {
            new FileSaver(GetFileName(id), folder).Delete();
            new FileSaver(LatestFile, folder).Delete();
        }
    }

    /// <summary>Returns the id of the account that was used last, or null if it has no file.</summary>
    public static string? FindLatestId(DataFolder folder)
    {
        try
        {
            string id = Encoding.ASCII.GetString(folder.Read(LatestFile) ?? []);
            return IsValidId(id) && folder.Has(GetFileName(id)) ? id : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Null, and an error, for whoever can't prove to be that player.</summary>
    public static CloudAccount? Find(DataFolder folder, JsonValue request, out string error)
    {
        string id = request["id"]?.Text ?? "";
        string secretHash = Hash(request["secret"]?.Text ?? "");
        error = "ERROR_NOT_FOUND";
        if (!IsValidId(id))
        {
            return null;
        }
        CloudAccount account = new(folder, id);
        if (account._secretHash.IsEmpty())
        {
            // An unknown id beside a known account is a damaged id.
            if (FindLatestId(folder) is { } latest && latest != id)
            {
                return null;
            }
            // Whoever lost this file would be locked out for good.
            account._secretHash.v = secretHash;
        }
        error = "ERROR_WRONG_SECRET";
        return CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(account._secretHash.v!), Encoding.ASCII.GetBytes(secretHash))
            ? account
            : null;
    }

    /// <summary>Gives back what the player has lost.</summary>
    public void Restore(PlayerView player)
    {
        foreach (LibraryView lib in player.Libs)
        {
            if (lib.IsLost && _libs.v![lib.Id] is { } copy)
            {
                player.Replace(lib.Id, copy);
            }
        }
    }

    /// <summary>The libraries as they are after the answer. An empty one never takes the place of progress.</summary>
    public void Keep(PlayerView player)
    {
        foreach (LibraryView lib in player.Libs)
        {
            if (!lib.IsLost)
            {
                _libs.v![lib.Id] = lib.Content;
            }
        }
        if (_file.SaveOrReport(Raw(), this) && FindLatestId(_folder) != Id)
        {
            _folder.Write(LatestFile, Encoding.ASCII.GetBytes(Id));
        }
    }

    /// <summary>The id becomes part of a file name.</summary>
    static bool IsValidId(string id) => id.Length is > 0 and <= MaxIdLength && id.All(char.IsAsciiLetterOrDigit);

    static string GetFileName(string id) => $"cloud/{id}.json";

    static string Hash(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
