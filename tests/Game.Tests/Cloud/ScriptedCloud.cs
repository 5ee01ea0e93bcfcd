using Brimquaver.State.Tests;

namespace Brimquaver.Tests;

/// <summary>A fake cloud that holds each request until the test supplies its reply.</summary>
sealed class ScriptedCloud : ICloud
{
    readonly Queue<TaskCompletionSource<CloudReply>> _waiting = [];

    public List<JsonValue> Requests { get; } = [];

    public Task<CloudReply> PostAsync(string function, string body)
    {
        Requests.Add(JsonValue.Parse(body));
        TaskCompletionSource<CloudReply> reply = new();
        _waiting.Enqueue(reply);
        return reply.Task;
    }

    /// <summary>Completes the oldest pending request.</summary>
    public void Reply(bool isSuccess, string text) => _waiting.Dequeue().SetResult(new CloudReply(isSuccess, text));
}
