using Brimquaver.State.Tests;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Brimquaver.Tests;

/// <summary>
/// Serves a <see cref="CloudService"/> over real HTTP, on the loopback address and a random path. Requests are handled between frames,
/// because the libraries belong to the game's thread.
/// </summary>
sealed class LoopbackCloud : HttpMessageHandler
{
    const string Host = "https://cloud.example.org";

    readonly HttpListener _listener = new();
    readonly HttpMessageInvoker _network = new(new SocketsHttpHandler());
    readonly string _address;
    Task<HttpListenerContext> _next;

    public LoopbackCloud()
    {
        _address = $"http://127.0.0.1:{FindPort()}/{RandomNumberGenerator.GetHexString(32)}";
        _listener.Prefixes.Add(_address + "/");
        _listener.Start();
        _next = _listener.GetContextAsync();
        Connection = new CloudConnection(new CloudHosts { Account = Host, Transactions = Host, BugReport = Host }, new ScriptedCloud(), this);
    }

    public CloudConnection Connection { get; }

    /// <summary>The decoded bodies of all received requests.</summary>
    public List<string> Bodies { get; } = [];

    /// <summary>True to handle requests but drop their replies.</summary>
    public bool IsLosingReplies { get; set; }

    /// <summary>Runs frames and serves requests until <paramref name="isDone"/> returns true.</summary>
    public void Play(LibraryGame game, CloudService service, Func<bool> isDone)
    {
        for (int tries = 0; !isDone(); tries++)
        {
            Assert.True(tries < 5000, "Timed out waiting for the reply.");
            if (_next.IsCompleted)
            {
                Serve(_next.Result, service);
                _next = _listener.GetContextAsync();
            }
            Thread.Sleep(1);
            game.RunFrames(1);
        }
    }

    /// <summary>Redirects a request from the configured host to the local listener.</summary>
    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        Assert.StartsWith(Host, request.RequestUri!.ToString());
        request.RequestUri = new Uri(_address + request.RequestUri.AbsolutePath);
        return _network.SendAsync(request, cancellationToken);
    }

    protected override void Dispose(bool disposing)
    {
        _listener.Close();
        _network.Dispose();
        base.Dispose(disposing);
    }

    static int FindPort()
    {
        using TcpListener probe = new(IPAddress.Loopback, port: 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    void Serve(HttpListenerContext call, CloudService service)
    {
        using StreamReader reader = new(call.Request.InputStream);
        string body = WebUtility.UrlDecode(reader.ReadToEnd());
        Bodies.Add(body);
        string function = call.Request.Url!.AbsolutePath[new Uri(_address).AbsolutePath.Length..];
        (int status, string text) = service.Handle(function, body);
        if (IsLosingReplies)
        {
            call.Response.Abort();
            return;
        }
        call.Response.StatusCode = status;
        call.Response.Close(Encoding.UTF8.GetBytes(text), willBlock: false);
    }
}
