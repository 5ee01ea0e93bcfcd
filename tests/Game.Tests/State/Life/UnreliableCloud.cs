namespace Brimquaver.State.Tests;

/// <summary>Wraps a cloud, and randomly drops requests, drops replies or delays them.</summary>
/// <param name="failureRate">The probability of each kind of failure, from 0 to 1.</param>
sealed class UnreliableCloud(Random random, double failureRate) : ICloud
{
    public ICloud Cloud { private get; set; } = null!;

    public async Task<CloudReply> PostAsync(string function, string body)
    {
        if (ShouldFail())
        {
            return CloudReply.Nothing;
        }
        CloudReply reply = await Cloud.PostAsync(function, body);
        if (ShouldFail())
        {
            return CloudReply.Nothing;
        }
        int frames = ShouldFail() ? random.Next(30) : 0;
        for (int frame = 0; frame < frames; frame++)
        {
            await Task.Yield();
        }
        return reply with { IsUpToDate = frames == 0 };
    }

    bool ShouldFail() => random.NextDouble() < failureRate;
}
