namespace Engine.Loop;

/// <summary>The timing of one frame.</summary>
/// <param name="Delta">Seconds since the last frame.</param>
/// <param name="Now">Seconds since the loop started.</param>
/// <param name="Blend">The interpolation factor between the last fixed step (0) and the next (1).</param>
/// <param name="Frame">The number of the frame.</param>
/// <param name="Step">The number of the last fixed step.</param>
public readonly record struct FrameTime(float Delta, double Now, float Blend, int Frame, int Step)
{
    public const float FixedDelta = (float)FramePacer.StepLength;

    internal FrameTime NextFrame(FramePacer pacer)
    {
        return new FrameTime((float)pacer.Delta, Now + pacer.Delta, pacer.Blend, Frame + 1, Step);
    }

    internal FrameTime NextStep()
    {
        return this with { Step = Step + 1 };
    }
}

/// <summary>
/// Turns noisy clock readings into smooth frame times and fixed steps. While the readings match the display's refresh rate, each frame
/// time is snapped to a whole number of refresh intervals (beats).
/// </summary>
public sealed class FramePacer
{
    public const double StepLength = 0.025;

    const int MaxSteps = 4;

    /// <summary>The allowed drift, as a fraction of the refresh interval.</summary>
    const double Tolerance = 0.35;

    /// <summary>The number of matching frames needed before snapping resumes.</summary>
    const int FramesToTrust = 10;

    /// <summary>Starts slightly offset, so that frames do not land exactly on step boundaries, where rounding would cause jitter.</summary>
    double _sinceStep = StepLength / 100;
    double _late;
    int _framesOnBeat = FramesToTrust;

    /// <summary>The display's refresh rate in Hz, set by the code that opens the window. 0 disables snapping.</summary>
    public double DisplayRate { get; set; }

    public double Delta { get; private set; }

    public float Blend => (float)(_sinceStep / StepLength);

    /// <summary>Advances by the measured seconds and returns the number of fixed steps that are due.</summary>
    public int Count(double measured)
    {
        // Clamp the frame time, so that the game does not try to catch up after a stall.
        Delta = Math.Min(DisplayRate > 0 ? OnBeat(measured, 1 / DisplayRate) : measured, StepLength * MaxSteps);
        _sinceStep += Delta;
        int steps = (int)(_sinceStep / StepLength);
        _sinceStep -= steps * StepLength;
        return steps;
    }

    double OnBeat(double measured, double beat)
    {
        double beats = Math.Max(1, Math.Round((measured + _late) / beat));
        _late += measured - beats * beat;
        if (Math.Abs(_late) > beat * Tolerance)
        {
            _late = 0;
            _framesOnBeat = 0;
            return measured;
        }
        // Let the drift decay, since no display runs at exactly its nominal rate.
        _late *= 0.98;
        _framesOnBeat++;
        return _framesOnBeat > FramesToTrust ? beats * beat : measured;
    }
}
