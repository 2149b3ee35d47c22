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
    public static void Export(string from, string to)
    {
        if (Path.GetFileName(from).StartsWith("effects.txt"))
        {
            var (file, only) = from.Split(':') is [var path, var name] ? (path, name) : (from, null);
            ExportEffects(SoundEffects.Read(file), only, to);
        }
        else
            ExportSong(from, to);
    }

    static void ExportEffects(SoundEffects effects, string? only, string folder)
    {
        foreach (var name in only is null ? effects.Names : [only])
        {
            var sound = effects.Play(name);
            if (only is null)
                Directory.CreateDirectory(folder);
            File.WriteAllBytes(
                only is null ? Path.Combine(folder, name + ".wav") : folder,
                WavWriter.ToArray(sound.ToSamples(), 2)
            );
            int peakFrame = Array.FindIndex(sound.Left, value => Math.Abs(value) >= sound.Left.Max(Math.Abs));
            Console.WriteLine(
                $"{name, -30} {sound.Length * 1000.0 / StereoSound.FrameRate, 5:0} ms {new Loudness(sound).Loudest, 6:0.0} LUFS, peak {sound.PeakLevel, 5:0.0} dB after {peakFrame * 1000.0 / StereoSound.FrameRate:0.0} ms"
            );
        }
    }

    static void ExportSong(string source, string to)
    {
        var score = Score.Read(source);
        var song = Arranger.Arrange(score);
        var mixer = new Mixer(score, song) { Levels = [] };
        var startTime = Environment.CpuUsage.TotalTime;
        var sound = mixer.Play(score.IsLoop ? Master.ScreenLoudness : Master.SongLoudness, score.IsLoop);
        double seconds = (Environment.CpuUsage.TotalTime - startTime).TotalSeconds;
        File.WriteAllBytes(to, WavWriter.ToArray(sound.ToSamples(), 2));
        File.WriteAllBytes(Path.ChangeExtension(to, ".png"), SongImage.Draw(song, sound));

        var loudness = new Loudness(sound);
        Console.WriteLine(
            $"{song.Title}: {song.Bars} bars, {song.Seconds:0.0} s, {loudness.Overall:0.0} LUFS, peak {sound.PeakLevel:0.0} dB, sides alike {sound.Correlation:0.00}, made in {seconds:0.0} s of one core"
        );
        foreach (var section in song.Sections)
        {
            double start = song.SecondsAt(section.Bar, 0);
            double end = song.SecondsAt(section.Bar + section.Bars, 0);
            Console.WriteLine(
                $"  {section.Name, -8} {section.Bars, 2} bars {loudness.Between(start, end), 6:0.0} LUFS   octaves from 63 Hz {string.Join(' ', Spectrum.GetOctaveLevels(sound, start, end).Select(o => $"{o, 4:0}"))}"
            );
            Console.WriteLine(
                "             "
                    + string.Join(
                        "  ",
                        mixer
                            .Levels.Select(entry => (entry.Part.Name, Level: entry.Loudness.Between(start, end)))
                            .Where(part => part.Level > -60)
                            .Select(part => $"{part.Name} {part.Level:0}")
                    )
            );
        }
        var review = new SongReview(song);
        Console.WriteLine(
            $"  strong beats on the chord {review.StrongBeatsOnChord:P0}, longest rest {review.LongestPause} beats"
        );
        // The music of screens may do as it likes, as long as it sounds well.
        foreach (
            // Most rules apply only to songs, which have charts and previews.
            var faults in score.IsLoop
                ? review.FindClashes()
                : [.. review.FindFaults(Arranger.Arrange(score.Preview())), .. review.FindFaults(sound)]
        )
            Console.WriteLine($"  To mend: {faults}.");
    }
}
