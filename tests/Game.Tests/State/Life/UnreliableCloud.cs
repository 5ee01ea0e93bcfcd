namespace Brimquaver.State.Tests;

/// <summary>A network on the way to the cloud: requests get lost, and so do replies, or they take their time.</summary>
/// <param name="trouble">From 0 for a good network to 1 for none.</param>
sealed class UnreliableCloud(Random random, double trouble) : ICloud
{
    public ICloud Cloud { private get; set; } = null!;

    public async Task<CloudReply> PostAsync(string function, string body)
    {
        if (IsInTrouble())
        {
            return CloudReply.Nothing;
        }
        CloudReply reply = await Cloud.PostAsync(function, body);
        if (IsInTrouble())
        {
            return CloudReply.Nothing;
        }
        int frames = IsInTrouble() ? random.Next(30) : 0;
        for (int frame = 0; frame < frames; frame++)
        {
            await Task.Yield();
        }
        return reply with { IsUpToDate = frames == 0 };
    }

    bool IsInTrouble() => random.NextDouble() < trouble;
}
