/*
 * Offers two separate effects: Render, a dense reverb, and Echo, repeats that alternate between
 * the sides. Render sends each sample through a pre-delay, a low cut and one all-pass chain per
 * channel, and then into eight delay lines that feed one another through Step. The filter state is
 * created anew for each call, so one sound does not leak into the next. The result is as long as
 * the input, so a tail needs silence at the end of the dry signal.
 */
namespace ContentBuilder.Sounds;

/// <summary>A stereo reverb: a feedback delay network of eight damped lines.</summary>
sealed class Reverb
{
    const int Lines = 8;

    /// <summary>
    /// Lengths in samples at size 1. They are primes, so the repeats of different lines seldom
    /// coincide.
    /// </summary>
    static readonly int[] _lengths = [1087, 1283, 1511, 1777, 2011, 2309, 2617, 2969];
    static readonly int[] _diffuserLengths = [113, 241, 397, 557];

    readonly float[][] _lines = new float[Lines][];
    readonly int[] _at = new int[Lines];
    readonly float[] _gains = new float[Lines];
    readonly float[] _dark = new float[Lines];
    readonly float[] _outputs = new float[Lines];
    readonly float _damping;

    Reverb(double seconds, double size, double brightness)
    {
        for (int i = 0; i < Lines; i++)
        {
            _lines[i] = new float[Math.Max(32, (int)(_lengths[i] * size))];
            // A line passes its signal seconds * Rate / length times in the decay time, and these
            // gains multiply to .001, which is -60 dB. A line lasting a tenth of that time gets
            // about 0.5 per pass; longer lines get less, so they fade at the same rate.
            _gains[i] = (float)Math.Pow(.001, _lines[i].Length / (seconds * Stereo.Rate));
        }
        _damping = (float)(1 - Math.Exp(-Math.Tau * brightness / Stereo.Rate));
    }

    /// <summary>Returns the wet signal.</summary>
    /// <param name="seconds">The time to decay by 60 dB.</param>
    /// <param name="size">Scales the lengths of the delay lines.</param>
    /// <param name="brightness">The damping cutoff in Hz.</param>
    /// <param name="delay">The pre-delay in seconds.</param>
    public static Stereo Render(Stereo dry, double seconds, double size, double brightness, double delay)
    {
        Reverb room = new(seconds, size, brightness);
        Diffuser diffuserLeft = new(_diffuserLengths, size);
        // Slightly longer filters make the right side differ from the left even when the dry
        // signal is mono.
        Diffuser diffuserRight = new([.. _diffuserLengths.Select(length => length + 31)], size);
        int late = (int)(delay * Stereo.Rate);
        Stereo wet = new(dry.Length);
        float lowLeft = 0;
        float lowRight = 0;
        for (int i = 0; i < dry.Length; i++)
        {
            float left = i >= late ? dry.Left[i - late] : 0;
            float right = i >= late ? dry.Right[i - late] : 0;
            // The slow average follows the low frequencies, and subtracting it below keeps them
            // from building up in the network.
            lowLeft += .012f * (left - lowLeft);
            lowRight += .012f * (right - lowRight);
            (wet.Left[i], wet.Right[i]) = room.Step(diffuserLeft.Run(left - lowLeft), diffuserRight.Run(right - lowRight));
        }
        return wet;
    }

    /// <summary>Returns the wet signal of a damped ping-pong delay.</summary>
    public static Stereo Echo(Stereo dry, double seconds, double feedback)
    {
        // At least one sample, because the loop reads output that it wrote this many samples
        // earlier.
        int delay = Math.Max(1, (int)(seconds * Stereo.Rate));
        Stereo wet = new(dry.Length);
        float darkLeft = 0;
        float darkRight = 0;
        for (int i = delay; i < dry.Length; i++)
        {
            // The dry signal enters on the left only and each side repeats the other, so a click
            // sounds left after one delay, right after two and left after three. The smoothing
            // below dulls each repeat further.
            float fromRight = (float)(wet.Right[i - delay] * feedback);
            float fromLeft = (float)(wet.Left[i - delay] * feedback);
            darkLeft += .35f * (fromRight - darkLeft);
            darkRight += .35f * (fromLeft - darkRight);
            wet.Left[i] = (dry.Left[i - delay] + dry.Right[i - delay]) * .5f + darkLeft;
            wet.Right[i] = darkRight;
        }
        return wet;
    }

    (float Left, float Right) Step(float left, float right)
    {
        float sum = 0;
        for (int i = 0; i < Lines; i++)
        {
            _dark[i] += _damping * (_lines[i][_at[i]] - _dark[i]);
            _outputs[i] = _dark[i] * _gains[i];
            sum += _outputs[i];
        }
        // A quarter is 2 / Lines. Subtracting this from each output mixes the lines without
        // changing their total energy: a lone 1 becomes .75 and seven times -.25. The decay is
        // then left to the gains and the damping, so the factor must change with the number of
        // lines.
        sum *= .25f;
        for (int i = 0; i < Lines; i++)
        {
            // Overwrites the slot that was just read, so the sample returns after a full line
            // length. The first loop must finish before this, as the sum needs every output.
            _lines[i][_at[i]] = _outputs[i] - sum + (i % 2 == 0 ? left : right) * .5f;
            _at[i] = _at[i] + 1 == _lines[i].Length ? 0 : _at[i] + 1;
        }
        return (_outputs[0] - _outputs[2] + _outputs[4] - _outputs[6], _outputs[1] - _outputs[3] + _outputs[5] - _outputs[7]);
    }

    /// <summary>A chain of all-pass filters that diffuses transients.</summary>
    sealed class Diffuser(int[] lengths, double size)
    {
        readonly float[][] _lines = [.. lengths.Select(length => new float[Math.Max(8, (int)(length * size))])];
        readonly int[] _at = new int[lengths.Length];

        public float Run(float sample)
        {
            for (int i = 0; i < _lines.Length; i++)
            {
                float late = _lines[i][_at[i]];
                float now = sample + late * .6f;
                _lines[i][_at[i]] = now;
                // Both factors must be equal for the filter to pass all frequencies at the same
                // level. A click of 1 comes out as -.6 at once, then .64 after the line's length,
                // then ever smaller repeats.
                sample = late - now * .6f;
                _at[i] = _at[i] + 1 == _lines[i].Length ? 0 : _at[i] + 1;
            }
            return sample;
        }
    }
}
