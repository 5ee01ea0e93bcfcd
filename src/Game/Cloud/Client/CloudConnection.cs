using System.Net.Http.Headers;
using System.Text;

namespace Brimquaver.Cloud;

/// <summary>Routes each request to its function's host over HTTPS, or to the embedded service.</summary>
/// <param name="handler">Replaces the network in tests.</param>
public sealed class CloudConnection(CloudHosts hosts, ICloud embedded, HttpMessageHandler? handler = null) : ICloud
{
    /// <summary>All eight libraries together take about 4 KB. A huge reply would stall the frame that parses it.</summary>
    const int _kMaxReplySize = 256 * 1024;

    /// <summary>Created on first use, so a build without servers never creates it.</summary>
    HttpClient Client => field ??= new HttpClient(handler ?? MakeHandler())
    {
        Timeout = TimeSpan.FromSeconds(7),
        MaxResponseContentBufferSize = _kMaxReplySize,
    };

    public bool HasBackup => hosts.Account == CloudHosts.Embedded && embedded.HasBackup;

    public void BackUp()
    {
        if (hosts.Account == CloudHosts.Embedded)
        {
            embedded.BackUp();
        }
    }

    public Task<CloudReply> PostAsync(string function, string body)
    {
        return hosts.GetAddress(function) is { } address ? PostAsync(address, body) : embedded.PostAsync(function, body);
    }

    /// <summary>Redirects are off, because one could send the account's secret to another host.</summary>
    static SocketsHttpHandler MakeHandler() => new() { AllowAutoRedirect = false };

    async Task<CloudReply> PostAsync(Uri address, string body)
    {
        using ByteArrayContent form = new(Encoding.ASCII.GetBytes(Uri.EscapeDataString(body)));
        form.Headers.ContentType = new MediaTypeHeaderValue("application/x-www-form-urlencoded");
        try
        {
            using HttpResponseMessage response = await Client.PostAsync(address, form);
            byte[] text = await response.Content.ReadAsByteArrayAsync();
            return new CloudReply(response.IsSuccessStatusCode, Encoding.UTF8.GetString(text));
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException)
        {
            return CloudReply.Nothing;
        }
    }
}
