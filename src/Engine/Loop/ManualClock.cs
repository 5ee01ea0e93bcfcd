namespace Engine.Loop;

/// <summary>A clock that stands still until it is turned, for tests and for running a game faster than it is played.</summary>
/// <param name="start">The date it shows at first; without one, the first second of 1970.</param>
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

    /// <summary>Runs the frames of that many seconds of play.</summary>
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
