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

    /// <summary>The last day that had a gift, counted from 1970. 0 if this file doesn't know.</summary>
    public readonly Long giftDay = new(0);

    readonly FileSaver _file;
    readonly Ref<string?> _secretHash = new("");
    readonly Ref<JsonValue?> _libs = new(null);

    CloudAccount(DataFolder folder, string id)
    {
        Id = id;
        _file = new FileSaver($"cloud/{id}.json", folder);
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

    public static CloudAccount Make(DataFolder folder, out string secret)
    {
        secret = RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);
        CloudAccount account = new(folder, RandomNumberGenerator.GetString(IdSigns, IdLength));
        account._secretHash.v = Hash(secret);
        return account;
    }

    /// <summary>Null, and an error, for whoever can't prove to be that player.</summary>
    public static CloudAccount? Find(DataFolder folder, JsonValue request, out string error)
    {
        string id = request["id"]?.Text ?? "";
        string secretHash = Hash(request["secret"]?.Text ?? "");
        error = "ERROR_NOT_FOUND";
        // The id becomes the name of a file.
        if (id.Length is 0 or > MaxIdLength || !id.All(char.IsAsciiLetterOrDigit))
        {
            return null;
        }
        CloudAccount account = new(folder, id);
        if (account._secretHash.IsEmpty())
        {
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
            if (lib.IsAsAtStart && _libs.v![lib.Id] is { } copy)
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
            if (!lib.IsAsAtStart)
            {
                _libs.v![lib.Id] = lib.Content;
            }
        }
        _file.SaveOrReport(Raw(), this);
    }

    static string Hash(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
