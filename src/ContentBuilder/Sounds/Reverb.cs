namespace ContentBuilder.Sounds;

/// <summary>A stereo room: eight damped delay lines that feed one another.</summary>
sealed class Reverb
{
    const int Lines = 8;

    static readonly int[] _lengths = [1087, 1283, 1511, 1777, 2011, 2309, 2617, 2969];
    static readonly int[] _smears = [113, 241, 397, 557];

    readonly float[][] _lines = new float[Lines][];
    readonly int[] _at = new int[Lines];
    readonly float[] _gains = new float[Lines];
    readonly float[] _dark = new float[Lines];
    readonly float[] _heard = new float[Lines];
    readonly float _damping;

    Reverb(double seconds, double size, double brightness)
    {
        for (int i = 0; i < Lines; i++)
        {
            _lines[i] = new float[Math.Max(32, (int)(_lengths[i] * size))];
            _gains[i] = (float)Math.Pow(.001, _lines[i].Length / (seconds * Stereo.Rate));
        }
        _damping = (float)(1 - Math.Exp(-Math.Tau * brightness / Stereo.Rate));
    }

    /// <summary>The answer of a room to a dry sound.</summary>
    /// <param name="seconds">Until it has faded by 60 dB.</param>
    /// <param name="size">Stretches the lines.</param>
    /// <param name="brightness">Cut-off in Hz.</param>
    /// <param name="delay">Seconds before the first answer.</param>
    public static Stereo Answer(Stereo dry, double seconds, double size, double brightness, double delay)
    {
        Reverb room = new(seconds, size, brightness);
        Smear smearLeft = new(_smears, size);
        Smear smearRight = new([.. _smears.Select(length => length + 31)], size);
        int late = (int)(delay * Stereo.Rate);
        Stereo wet = new(dry.Length);
        float lowLeft = 0;
        float lowRight = 0;
        for (int i = 0; i < dry.Length; i++)
        {
            float left = i >= late ? dry.Left[i - late] : 0;
            float right = i >= late ? dry.Right[i - late] : 0;
            lowLeft += .012f * (left - lowLeft);
            lowRight += .012f * (right - lowRight);
            (wet.Left[i], wet.Right[i]) = room.Step(smearLeft.Run(left - lowLeft), smearRight.Run(right - lowRight));
        }
        return wet;
    }

    /// <summary>Echoes that cross from side to side and darken.</summary>
    public static Stereo Echo(Stereo dry, double seconds, double feedback)
    {
        int delay = Math.Max(1, (int)(seconds * Stereo.Rate));
        Stereo wet = new(dry.Length);
        float darkLeft = 0;
        float darkRight = 0;
        for (int i = delay; i < dry.Length; i++)
        {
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
            _heard[i] = _dark[i] * _gains[i];
            sum += _heard[i];
        }
        sum *= .25f;
        for (int i = 0; i < Lines; i++)
        {
            _lines[i][_at[i]] = _heard[i] - sum + (i % 2 == 0 ? left : right) * .5f;
            _at[i] = _at[i] + 1 == _lines[i].Length ? 0 : _at[i] + 1;
        }
        return (_heard[0] - _heard[2] + _heard[4] - _heard[6], _heard[1] - _heard[3] + _heard[5] - _heard[7]);
    }

    /// <summary>Delays that let all tones pass and turn one click into many.</summary>
    sealed class Smear(int[] lengths, double size)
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
                sample = late - now * .6f;
                _at[i] = _at[i] + 1 == _lines[i].Length ? 0 : _at[i] + 1;
            }
            return sample;
        }
    }
}
