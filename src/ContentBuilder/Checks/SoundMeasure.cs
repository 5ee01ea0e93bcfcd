using ContentBuilder.Sounds;

namespace ContentBuilder.Checks;

/// <summary>Measurements of a rendered sound effect.</summary>
/// <param name="Loudness">The highest momentary loudness, in LUFS.</param>
/// <param name="Peak">In dBFS.</param>
/// <param name="Attack">Seconds until half of the peak is reached.</param>
/// <param name="Voice">The fraction of the energy between 200 Hz and 6 kHz, the range of small speakers.</param>
/// <param name="Seam">The discontinuity at the loop point. Values above 3 are audible.</param>
/// <param name="End">The magnitude of the last sample. A sound that is cut off clicks.</param>
sealed record SoundMeasure(double Seconds, double Loudness, double Peak, double Attack, double Voice, double Seam, float End)
{
    const int Window = 2048;

    public static SoundMeasure Of(Stereo sound, bool isLoop)
    {
        float top = Sounds.Loudness.Top(sound);
        int half = Array.FindIndex(sound.Left, value => Math.Abs(value) >= top / 2);
        return new SoundMeasure(
            (double)sound.Length / Stereo.Rate,
            Sounds.Loudness.Peak(sound, isLoop ? .4 : .1),
            20 * Math.Log10(Math.Max(top, 1e-6)),
            Math.Max(half, 0) / (double)Stereo.Rate,
            VoiceOf(sound),
            isLoop ? SeamOf(sound) : 0,
            Math.Max(Math.Abs(sound.Left[^1]), Math.Abs(sound.Right[^1])));
    }

    public override string ToString()
    {
        return $"{Seconds,5:0.00} s  {Loudness,6:0.0} LUFS  peak {Peak,5:0.0} dB  half of it after {Attack * 1000,4:0} ms  200 Hz to 6 kHz {Voice * 100,3:0} %";
    }

    static double VoiceOf(Stereo sound)
    {
        double voice = 0;
        double all = 0;
        Complex[] wave = new Complex[Window];
        for (int start = 0; start < sound.Length; start += Window / 2)
        {
            for (int i = 0; i < Window; i++)
            {
                double value = start + i < sound.Length ? sound.Left[start + i] + sound.Right[start + i] : 0;
                wave[i] = value * (.5 - .5 * Math.Cos(Math.Tau * i / Window));
            }
            Transform(wave);
            for (int i = 1; i < Window / 2; i++)
            {
                double power = wave[i].Magnitude * wave[i].Magnitude;
                all += power;
                voice += i * Stereo.Rate / Window is >= 200 and < 6000 ? power : 0;
            }
        }
        return all > 0 ? voice / all : 0;
    }

    /// <summary>Returns the waveform's curvature at the loop point relative to its average curvature.</summary>
    static double SeamOf(Stereo sound)
    {
        int length = sound.Length;
        double usual = Enumerable.Range(0, length).Average(Bend);
        return Enumerable.Range(length - 1, 3).Max(Bend) / Math.Max(usual * 4, 1e-7);

        double Bend(int at)
        {
            return Math.Abs(sound.Left[at % length] - 2 * sound.Left[(at + length - 1) % length] + sound.Left[(at + length - 2) % length]);
        }
    }

    /// <summary>The fast Fourier transform, in place.</summary>
    static void Transform(Complex[] values)
    {
        int count = values.Length;
        for (int i = 1, j = 0; i < count; i++)
        {
            int bit = count >> 1;
            for (; (j & bit) != 0; bit >>= 1)
            {
                j ^= bit;
            }
            j ^= bit;
            if (i < j)
            {
                (values[i], values[j]) = (values[j], values[i]);
            }
        }
        for (int length = 2; length <= count; length <<= 1)
        {
            Complex step = Complex.FromPolarCoordinates(1, -Math.Tau / length);
            for (int start = 0; start < count; start += length)
            {
                Complex turn = Complex.One;
                for (int i = start; i < start + length / 2; i++)
                {
                    Complex other = values[i + length / 2] * turn;
                    values[i + length / 2] = values[i] - other;
                    values[i] += other;
                    turn *= step;
                }
            }
        }
    }
}
