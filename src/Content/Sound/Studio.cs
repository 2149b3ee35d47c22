using Velmora.Content.Songs;

namespace Velmora.Content.Sound;

/// <summary>Plays one score into a WAV file, with a picture beside it and its figures in the console.</summary>
static class Studio
{
    public static void Write(string from, string to)
    {
        var before = Environment.CpuUsage.TotalTime;
        var score = Score.Read(from);
        var song = Arranger.Arrange(score);
        var sound = new Mixer(score, song).Play(-14);
        double seconds = (Environment.CpuUsage.TotalTime - before).TotalSeconds;
        File.WriteAllBytes(to, Data.WavWriter.ToArray(sound.ToSamples(), 2));
        File.WriteAllBytes(Path.ChangeExtension(to, ".png"), SoundPicture.Draw(song, sound));
        var loudness = new Loudness(sound);
        Console.WriteLine($"{song.Title}: {song.Bars} bars, {song.Seconds:0.0} s, {loudness.Whole:0.0} LUFS, peak {20 * Math.Log10(sound.Peak):0.0} dB, made in {seconds:0.0} s of one core");
        foreach (var section in song.Sections)
            Console.WriteLine($"  {section.Name,-10} {section.Bars,2} bars  {loudness.Between(song.SecondsAt(section.Bar, 0), song.SecondsAt(section.Bar + section.Bars, 0)):0.0} LUFS");
        var review = new Review(song);
        Console.WriteLine($"  strong beats on the chord {review.StrongOnChord:P0}, longest rest {review.LongestRest} beats");
        foreach (var clash in review.Clashes()) Console.WriteLine("  " + clash);
    }
}
