namespace Brimquaver.Cloud;

/// <summary>
/// Passes requests to a <see cref="CloudService"/> in the same process. Replies arrive in order and at least one frame later, like
/// those of a server.
/// </summary>
public sealed class EmbeddedCloud(CloudService service) : ICloud
{
    public bool HasBackup => service.HasBackup;

    public void BackUp() => service.BackUp();

    public async Task<CloudReply> PostAsync(string function, string body)
    {
        await Task.Yield();
        (int status, string text) = service.Handle(function, body);
        return new CloudReply(status < 400, text, IsUpToDate: true);
    }
}
