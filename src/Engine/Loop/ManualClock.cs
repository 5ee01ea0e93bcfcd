namespace Engine.Loop;

/// <summary>A clock that only advances on request, for tests and for running faster than real time.</summary>
/// <param name="start">The initial date; the Unix epoch by default.</param>
public sealed class ManualClock(DateTimeOffset? start = null) : TimeProvider
{
    readonly DateTimeOffset _start = start ?? DateTimeOffset.UnixEpoch;
    long _ticks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long GetTimestamp()
    {
        return _ticks;
    }

    public override DateTimeOffset GetUtcNow()
    {
        return _start.AddTicks(_ticks);
    }

    public void Turn(double seconds)
    {
        _ticks += (long)Math.Round(seconds * TimeSpan.TicksPerSecond);
    }

    /// <summary>Runs a game loop for a number of seconds of game time.</summary>
    public void Play(GameLoop loop, double seconds, int framesPerSecond = 60)
    {
        int frames = (int)Math.Round(seconds * framesPerSecond);
        for (int frame = 0; frame < frames; frame++)
        {
            Turn(1.0 / framesPerSecond);
            loop.RunFrame();
        }
    }
}
