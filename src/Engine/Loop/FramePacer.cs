namespace Engine.Loop;

/// <summary>The time of one frame, in seconds.</summary>
/// <param name="Delta">Since the last frame.</param>
/// <param name="Now">Since the loop began.</param>
/// <param name="Blend">Where the frame lies between the last fixed step (0) and the next (1), for drawing what moves in steps.</param>
/// <param name="Frame">The number of the frame.</param>
/// <param name="Step">The number of the last fixed step.</param>
public readonly record struct FrameTime(float Delta, double Now, float Blend, int Frame, int Step)
{
    public const float FixedDelta = (float)FramePacer.StepLength;

    internal FrameTime NextFrame(FramePacer metronome)
    {
        return new FrameTime((float)metronome.Delta, Now + metronome.Delta, metronome.Blend, Frame + 1, Step);
    }

    internal FrameTime NextStep()
    {
        return this with { Step = Step + 1 };
    }
}

/// <summary>
/// Makes even frames and steps out of the readings of a noisy clock. A display shows frames at its own beat, whatever moment
/// they were computed at: where the readings fit that beat, a frame counts as whole beats, and movement is smooth.
/// </summary>
public sealed class FramePacer
{
    public const double StepLength = 0.025;

    const int MostSteps = 4;

    /// <summary>How far readings may stray from the beat, as a share of it.</summary>
    const double Tolerance = 0.35;

    /// <summary>After losing the beat, as many frames must fit it before it counts again.</summary>
    const int FramesToTrust = 10;

    /// <summary>Whole beats would otherwise meet the edges of steps exactly, and rounding would decide on which side they fall.</summary>
    double _sinceStep = StepLength / 100;
    double _late;
    int _framesOnBeat = FramesToTrust;

    /// <summary>The display's frames per second, for whoever opens the window to set. 0: the clock is taken at its word.</summary>
    public double DisplayRate { get; set; }

    public double Delta { get; private set; }

    public float Blend => (float)(_sinceStep / StepLength);

    /// <summary>Takes the time measured since the last frame and answers how many fixed steps are due.</summary>
    public int Count(double measured)
    {
        // After a stall the game goes on where it was. It doesn't catch up.
        Delta = Math.Min(DisplayRate > 0 ? OnBeat(measured, 1 / DisplayRate) : measured, StepLength * MostSteps);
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
        // Forgets slowly, since no display keeps exactly the rate that it names.
        _late *= 0.98;
        _framesOnBeat++;
        return _framesOnBeat > FramesToTrust ? beats * beat : measured;
    }
}
