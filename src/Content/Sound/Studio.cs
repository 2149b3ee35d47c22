using Velmora.Content.Songs;
using Velmora.Data;

namespace Velmora.Content.Sound;

/// <summary>Plays one score into a WAV file, with a picture beside it and its figures in the console.</summary>
static class Studio
{
    /// <summary>
    /// Plays a score, or one effect: "content/sounds/effects.txt:sfx_com_ok". All effects go into a folder.
    /// </summary>
    public static void Write(string from, string to)
    {
        if (Path.GetFileName(from).StartsWith("effects.txt"))
        {
            var (file, only) = from.Split(':') is [var path, var name] ? (path, name) : (from, null);
            WriteEffects(Effects.Read(file), only, to);
        }
        else
            WriteSong(from, to);
    }

    static void WriteEffects(Effects effects, string? only, string to)
    {
        foreach (var name in only is null ? effects.Names : [only])
        {
            var sound = effects.Play(name);
            if (only is null)
                Directory.CreateDirectory(to);
            File.WriteAllBytes(
                only is null ? Path.Combine(to, name + ".wav") : to,
                WavWriter.ToArray(sound.ToSamples(), 2)
            );
            int highest = Array.FindIndex(sound.Left, value => Math.Abs(value) >= sound.Left.Max(Math.Abs));
            Console.WriteLine(
                $"{name, -30} {sound.Length * 1000.0 / Stereo.Rate, 5:0} ms {new Loudness(sound).Highest, 6:0.0} LUFS, peak {sound.PeakLevel, 5:0.0} dB after {highest * 1000.0 / Stereo.Rate:0.0} ms"
            );
        }
    }

    static void WriteSong(string from, string to)
    {
        var score = Score.Read(from);
        var song = Arranger.Arrange(score);
        var mixer = new Mixer(score, song) { Levels = [] };
        var before = Environment.CpuUsage.TotalTime;
        var sound = mixer.Play(score.IsLoop ? Master.Screen : Master.Song, score.IsLoop);
        double seconds = (Environment.CpuUsage.TotalTime - before).TotalSeconds;
        File.WriteAllBytes(to, WavWriter.ToArray(sound.ToSamples(), 2));
        File.WriteAllBytes(Path.ChangeExtension(to, ".png"), SoundPicture.Draw(song, sound));

        var loudness = new Loudness(sound);
        Console.WriteLine(
            $"{song.Title}: {song.Bars} bars, {song.Seconds:0.0} s, {loudness.Whole:0.0} LUFS, peak {sound.PeakLevel:0.0} dB, sides alike {sound.Likeness:0.00}, made in {seconds:0.0} s of one core"
        );
        foreach (var section in song.Sections)
        {
            double start = song.SecondsAt(section.Bar, 0);
            double end = song.SecondsAt(section.Bar + section.Bars, 0);
            Console.WriteLine(
                $"  {section.Name, -8} {section.Bars, 2} bars {loudness.Between(start, end), 6:0.0} LUFS   octaves from 63 Hz {string.Join(' ', Spectrum.Octaves(sound, start, end).Select(o => $"{o, 4:0}"))}"
            );
            Console.WriteLine(
                "             "
                    + string.Join(
                        "  ",
                        mixer
                            .Levels.Select(l => (l.Part.Name, Level: l.Loudness.Between(start, end)))
                            .Where(l => l.Level > -60)
                            .Select(l => $"{l.Name} {l.Level:0}")
                    )
            );
        }
        var review = new Review(song);
        Console.WriteLine(
            $"  strong beats on the chord {review.StrongOnChord:P0}, longest rest {review.LongestRest} beats"
        );
        // The music of screens may do as it likes, as long as it sounds well.
        foreach (
            var fault in score.IsLoop
                ? review.Clashes()
                : [.. review.Faults(Arranger.Arrange(score.Preview())), .. review.Faults(sound)]
        )
            Console.WriteLine($"  To mend: {fault}.");
    }
}
