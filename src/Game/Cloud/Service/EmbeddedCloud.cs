namespace Brimquaver.Cloud;

/// <summary>
/// Answers the game's requests within the game, one a frame later at the earliest, as from afar. Requests are answered in the
/// order in which they were made.
/// </summary>
public sealed class EmbeddedCloud(CloudService service) : ICloud
{
    public bool HasBackup => service.HasBackup;

    public async Task<CloudReply> PostAsync(string function, string body)
    {
        await Task.Yield();
        (int status, string text) = service.Handle(function, body);
        return new CloudReply(status < 400, text, IsUpToDate: true);
    }
}
