/*
 * Checks how CloudConnection builds requests, limits replies and turns failures into results, with
 * FakeNetwork in place of the real network. Two tests call PostAsync directly and compare the
 * reply with what the fake recorded. The last one lets a whole game load its account through the
 * connection, to see how a refused host reaches the account status and the log.
 */
using Brimquaver.State.Tests;
using System.Net;
using System.Text;

namespace Brimquaver.Cloud.Tests;

/// <summary>Tests the HTTP requests to a remote server, with a fake network handler.</summary>
public sealed class ConnectionTests
{
    /// <summary>
    /// A refused request keeps its text, because the game needs the error name. A redirect counts
    /// as failure, and a null status, which makes the network throw, must yield an empty reply
    /// instead of an exception.
    /// </summary>
    [Theory]
    [InlineData(HttpStatusCode.OK, "{\"é\":\"+ &\"}", true, "{\"é\":\"+ &\"}")]
    [InlineData(HttpStatusCode.Forbidden, "\"ERROR_NOT_FOUND\"", false, "\"ERROR_NOT_FOUND\"")]
    [InlineData(HttpStatusCode.Found, "", false, "")]
    [InlineData(null, "", false, "")]
    public async Task RequestsAreFormEncodedAndEveryStatusYieldsAReply(HttpStatusCode? status, string text, bool isSuccess, string reply)
    {
        FakeNetwork network = new(status, text);
        CloudHosts hosts = new() { Transactions = "https://example.org" };
        CloudConnection connection = new(hosts, new ScriptedCloud(), network);

        CloudReply result = await connection.PostAsync(CloudFunction.Transactions, """{"name":"a+b & ü"}""");

        Assert.Equal((isSuccess, reply, false), (result.IsSuccess, result.Text, result.IsUpToDate));
        Assert.Equal("POST https://example.org/default/brimquaver_transactions application/x-www-form-urlencoded", network.Request);
        // Decoding must give back the exact body. An unescaped plus sign would decode to a space,
        // and an unescaped ampersand would split the form.
        Assert.Equal("""{"name":"a+b & ü"}""", WebUtility.UrlDecode(network.Body));
    }

    /// <summary>
    /// The limit of 262144 bytes is inclusive: exactly that size passes, one byte more does not.
    /// </summary>
    [Theory]
    [InlineData(256 * 1024, true)]
    [InlineData(256 * 1024 + 1, false)]
    public async Task AnOversizedReplyIsRefused(int size, bool isAccepted)
    {
        // A space is one byte in UTF-8, so the character count equals the size in bytes.
        FakeNetwork network = new(HttpStatusCode.OK, new string(' ', size));
        CloudConnection connection = new(new CloudHosts { Account = "https://example.org" }, new ScriptedCloud(), network);

        CloudReply reply = await connection.PostAsync(CloudFunction.Account, "{}");

        // A refused reply has no text at all, rather than the part that fits.
        Assert.Equal((isAccepted, isAccepted ? size : 0), (reply.IsSuccess, reply.Text.Length));
    }

    [Fact]
    public void PlainHttpHostsAreRefused()
    {
        // The network would answer with success, so the failure below can only come from the check
        // of the host.
        FakeNetwork network = new(HttpStatusCode.OK, "{}");
        CloudHosts hosts = new() { Account = "http://example.org" };
        using LibraryGame game = new(cloud: new CloudConnection(hosts, new ScriptedCloud(), network));
        game.Boot();

        Account.I.LoadAccount(tutorialShield: 0);
        game.RunFrames(2);

        // A null request proves that nothing was sent.
        Assert.Equal((Account.StatusType.FAILED_UNKNOWN, null), (Account.I.Status, network.Request));
        Assert.Contains("HTTPS", Assert.Single(game.Log));
    }

    /// <param name="status">The status of every response, or null to simulate a network failure.</param>
    /// <summary>Records the last request and returns a fixed response.</summary>
    sealed class FakeNetwork(HttpStatusCode? status, string text) : HttpMessageHandler
    {
        public string? Request { get; private set; }

        public string Body { get; private set; } = "";

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Request = $"{request.Method} {request.RequestUri} {request.Content!.Headers.ContentType}";
            Body = await request.Content.ReadAsStringAsync(cancellationToken);
            // Throws the exception type that a real handler uses when the network fails.
            return status is { } known
                ? new HttpResponseMessage(known) { Content = new ByteArrayContent(Encoding.UTF8.GetBytes(text)) }
                : throw new HttpRequestException("No route to host.");
        }
    }
}
