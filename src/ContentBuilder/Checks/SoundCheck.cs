/*
 * Renders the takes of each sound effect, measures them with SoundMeasure and turns values outside
 * the limits into build errors. Run takes the effect files one after another and the sounds of a
 * file in parallel; Judge yields the findings for one take. Write and WriteMusic render sounds or
 * songs selected by name to files and log their figures without judging them.
 */
using ContentBuilder.Building;
using ContentBuilder.Sounds;

namespace ContentBuilder.Checks;

/// <summary>Checks every sound effect for loudness, peaks, clicks, loop seams and audibility on small speakers.</summary>
sealed class SoundCheck(Sources sources, BuildErrors errors)
{
    /// <summary>Allowed deviation from the specified loudness, in decibels. Takes vary on purpose.</summary>
    const double Tolerance = 2;

    /// <summary>
    /// In dBFS; equals a sample magnitude of about 0.716.
    /// </summary>
    const double HighestPeak = -2.9;

    const double LeastVoice = 1 / 3.0;

    public void Run()
    {
        foreach (string path in sources.Find("effects/*.txt"))
        {
            Parallel.ForEach(SoundReader.Read(sources, path, errors), read =>
            {
                // The query is lazy, so each take is rendered only when the loop below reaches it.
                IEnumerable<SoundMeasure> takes = Enumerable.Range(0, read.Sound.Takes).Select(take => SoundMeasure.Of(read.Sound.Render(take), read.Sound.Loop > 0));
                foreach (string finding in takes.SelectMany(take => Judge(read.Sound, take)))
                {
                    // Parallel sounds can add at once because Add locks. Equal errors merge, so
                    // two takes that are both cut off give one error, but differing loudness
                    // figures give two.
                    errors.Add(new BuildError(sources.FullPath(path), sources.LineOf(path, $"sound {read.Sound.Name} "), $"{read.Sound.Name} {finding}"));
                }
            });
        }
    }

    /// <summary>Writes the sounds whose name contains <paramref name="word"/> as WAV files and logs their measurements.</summary>
    public void Write(string folder, string word, TextWriter log)
    {
        Directory.CreateDirectory(folder);
        foreach (Sound sound in sources.Find("effects/*.txt").SelectMany(path => SoundReader.Read(sources, path, errors)).Select(read => read.Sound).Where(sound => sound.Name.Contains(word)))
        {
            for (int take = 0; take < sound.Takes; take++)
            {
                // Takes count from 0 but file names from 1.
                string name = sound.Takes > 1 ? $"{sound.Name}_{take + 1}" : sound.Name;
                Stereo rendered = sound.Render(take);
                File.WriteAllBytes(Path.Combine(folder, name + ".wav"), WavFile.Store(rendered));
                log.WriteLine($"{name,-24} {SoundMeasure.Of(rendered, sound.Loop > 0)}");
            }
        }
    }

    /// <summary>Writes the music tracks whose name contains <paramref name="word"/> as Opus files. Each takes several seconds.</summary>
    public void WriteMusic(string folder, string word, TextWriter log)
    {
        Directory.CreateDirectory(folder);
        // A song's name is known only after reading, so every file is parsed whatever the word.
        // OfType drops nulls.
        IEnumerable<Song> songs = sources.Find("music/*.txt").Select(path => new SongReader(sources, path, errors).Read()).OfType<Song>();
        Parallel.ForEach(songs.Where(song => song.Name.Contains(word)), song =>
        {
            Stereo rendered = new SongMix(song).Render();
            File.WriteAllBytes(Path.Combine(folder, song.Name + ".opus"), OpusFile.Store(rendered, !song.IsOnce));
            log.WriteLine($"{song.Name,-24} {(double)rendered.Length / Stereo.Rate,5:0.0} s  {Loudness.Whole(rendered),6:0.0} LUFS  peak {20 * Math.Log10(Loudness.Top(rendered)),5:0.0} dB");
        });
    }

    static IEnumerable<string> Judge(Sound sound, SoundMeasure measure)
    {
        // Deviation counts in both directions: a target of -20 accepts -22 to -18.
        if (Math.Abs(measure.Loudness - sound.TargetLoudness) > Tolerance)
        {
            yield return $"has {measure.Loudness:0.0} LUFS, not {sound.TargetLoudness:0.0}: its peaks are too sharp to be as loud as its kind.";
        }
        if (measure.Peak > HighestPeak)
        {
            yield return $"peaks at {measure.Peak:0.0} dB.";
        }
        // A silent take has a voice of 0 and is reported here.
        if (measure.Voice < LeastVoice)
        {
            yield return $"has only {measure.Voice * 100:0} % of its energy between 200 Hz and 6 kHz: small speakers lose it.";
        }
        // Seam is relative to four times the average curvature, so 3 means twelve times the
        // average. It is 0 without a loop.
        if (measure.Seam > 3)
        {
            yield return "clicks at the seam of its loop.";
        }
        // A loop continues at its start, so only sounds without one must fade out, to -60 dB.
        if (sound.Loop == 0 && measure.End > .001f)
        {
            yield return "is cut off at its end.";
        }
    }
}
