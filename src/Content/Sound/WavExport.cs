using Velmora.Content.Songs;
using Velmora.Data;

namespace Velmora.Content.Sound;

/// <summary>
/// Renders music and sound effects to WAV files for their authors, and prints measurements and faults to the console.
/// </summary>
static class WavExport
{
    /// <summary>Renders a score with an overview image beside it, one sound effect, or all of them.</summary>
    /// <param name="source">
    /// Path of the score or of the effects. An effect's name can follow: "content/sounds/effects.txt:sfx_com_ok".
    /// </param>
    /// <param name="path">Path of the WAV file, or of a folder for all effects.</param>
    public static void Export(string source, string path)
    {
        if (!Path.GetFileName(source).StartsWith("effects.txt", StringComparison.Ordinal))
            ExportSong(source, path);
        else if (source.Split(':') is [var file, var name])
            ExportEffect(SoundEffects.Read(file), name, path);
        else
            ExportEffects(SoundEffects.Read(source), path);
    }

    static void ExportEffects(SoundEffects effects, string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var name in effects.Names)
            ExportEffect(effects, name, Path.Combine(folder, name + ".wav"));
    }

    static void ExportEffect(SoundEffects effects, string name, string path)
    {
        var sound = effects.Render(name);
        File.WriteAllBytes(path, WavWriter.ToArray(sound.ToSamples(), 2));
        float peak = sound.Left.Max(Math.Abs);
        int peakFrame = Array.FindIndex(sound.Left, value => Math.Abs(value) >= peak);
        Console.WriteLine(
            $"{name, -30} {Milliseconds(sound.Length), 5:0} ms {new Loudness(sound).Loudest, 6:0.0} LUFS, "
                + $"peak {sound.PeakLevel, 5:0.0} dB after {Milliseconds(peakFrame):0.0} ms"
        );

        static double Milliseconds(int frames) => frames * 1000.0 / StereoSound.FrameRate;
    }

    static void ExportSong(string source, string path)
    {
        var score = Score.Read(source);
        var song = Arranger.Arrange(score);
        var mixer = new Mixer(score, song) { IsScreenMusic = score.IsLoop, Levels = [] };
        var startTime = Environment.CpuUsage.TotalTime;
        var sound = mixer.Render(score.IsLoop ? Master.ScreenLoudness : Master.SongLoudness, score.IsLoop);
        double seconds = (Environment.CpuUsage.TotalTime - startTime).TotalSeconds;
        File.WriteAllBytes(path, WavWriter.ToArray(sound.ToSamples(), 2));
        File.WriteAllBytes(Path.ChangeExtension(path, ".png"), SongImage.Draw(song, sound));

        var loudness = new Loudness(sound);
        Console.WriteLine(
            $"{song.Title}: {song.Bars} bars, {song.Seconds:0.0} s, {loudness.Overall:0.0} LUFS, "
                + $"peak {sound.PeakLevel:0.0} dB, correlation {sound.Correlation:0.00}, "
                + $"{seconds:0.0} s of processor time"
        );
        foreach (var section in song.Sections)
        {
            double start = song.SecondsAt(section.Bar, 0);
            double end = song.SecondsAt(section.Bar + section.Bars, 0);
            var octaves = Spectrum.GetOctaveLevels(sound, start, end).Select(octave => $"{octave, 4:0}");
            Console.WriteLine(
                $"  {section.Name, -8} {section.Bars, 2} bars {loudness.Between(start, end), 6:0.0} LUFS   "
                    + $"octaves from 63 Hz {string.Join(' ', octaves)}"
            );
            var parts = mixer
                .Levels.Select(entry => (entry.Part.Name, Level: entry.Loudness.Between(start, end)))
                .Where(part => part.Level > -60)
                .Select(part => $"{part.Name} {part.Level:0}");
            Console.WriteLine("             " + string.Join("  ", parts));
        }
        var review = new SongReview(song);
        Console.WriteLine(
            $"  strong beats on the chord {review.StrongBeatsOnChord:P0}, longest pause {review.LongestPause} beats"
        );
        // Most rules apply only to songs, which have charts and previews.
        var faults = score.IsLoop
            ? review.FindClashes()
            : [.. review.FindFaults(Arranger.Arrange(score.CreatePreview())), .. review.FindFaults(sound)];
        foreach (var fault in faults)
            Console.WriteLine($"  Fault: {fault}.");
    }
}
