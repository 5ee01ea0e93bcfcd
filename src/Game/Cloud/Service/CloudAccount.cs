using System.Security.Cryptography;
using System.Text;

namespace Brimquaver.Cloud;

/// <summary>The embedded cloud's record of a player: a hash of the secret, and a backup of each library in case its file is lost.</summary>
sealed class CloudAccount : JsonSupport
{
    /// <summary>The characters of an id. 0 and 1 are left out because they look like letters.</summary>
    const string _kIdCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ23456789";
    const int _kIdLength = 10;
    const int _kMaxIdLength = 64;
    const int _kSecretLength = 64;

    /// <summary>Holds the id of the account that was used last, to find its backup when the account file is lost.</summary>
    const string _kLatestFile = "cloud/latest";

    /// <summary>The day of the last daily gift, in days since 1970, or 0 if unknown.</summary>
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
        secret = RandomNumberGenerator.GetHexString(_kSecretLength, lowercase: true);
        CloudAccount account = new(folder, RandomNumberGenerator.GetString(_kIdCharacters, _kIdLength));
        account._secretHash.v = Hash(secret);
        if (FindLatest(folder) is { } previous)
        {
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
            new FileSaver(_kLatestFile, folder).Delete();
        }
    }

    /// <summary>Returns the account that was used last, or null if it has no file.</summary>
    public static CloudAccount? FindLatest(DataFolder folder) => FindLatestId(folder) is { } id ? new CloudAccount(folder, id) : null;

    /// <summary>Returns the id of the account that was used last, or null if it has no file.</summary>
    public static string? FindLatestId(DataFolder folder)
    {
        try
        {
            string id = Encoding.ASCII.GetString(folder.Read(_kLatestFile) ?? []);
            return IsValidId(id) && folder.Has(GetFileName(id)) ? id : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Returns the account that the request's id and secret identify, or null and an error code.</summary>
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
            // If another account is known here, the unknown id must be damaged.
            if (FindLatestId(folder) is { } latest && latest != id)
            {
                return null;
            }
            // The record was lost. Accept the secret, or the player would be locked out for good.
            account._secretHash.v = secretHash;
        }
        error = "ERROR_WRONG_SECRET";
        return CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(account._secretHash.v!), Encoding.ASCII.GetBytes(secretHash))
            ? account
            : null;
    }

    /// <summary>Restores each lost library from the backup.</summary>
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

    /// <summary>Backs up the libraries and saves the account. A lost library never overwrites its backup.</summary>
    public void Backup(PlayerView player)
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
            _folder.Write(_kLatestFile, Encoding.ASCII.GetBytes(Id));
        }
    }

    /// <summary>Checks an id before it is used in a file name.</summary>
    static bool IsValidId(string id) => id.Length is > 0 and <= _kMaxIdLength && id.All(char.IsAsciiLetterOrDigit);

    static string GetFileName(string id) => $"cloud/{id}.json";

    static string Hash(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
