using System.Runtime.InteropServices;
using Velmora.Content.Songs;
using Velmora.Content.Sound;
using Velmora.Data;

namespace Velmora.Tests;

public class SongTests
{
    static readonly string[] names = [.. Directory.GetFiles(Path.Combine(Repository.Content, "songs"), "*.txt").Select(path => Path.GetFileNameWithoutExtension(path))];

    public static TheoryData<string> Songs => [.. names];

    static Score Read(string name) => Score.Read(Path.Combine(Repository.Content, "songs", name + ".txt"));

    [Theory]
    [MemberData(nameof(Songs))]
    public void A_song_can_be_hummed_and_played(string name)
    {
        var song = Arranger.Arrange(Read(name));
        var review = new Review(song);
        Assert.InRange(song.Seconds, 60, 100);
        Assert.True(review.StrongOnChord >= 0.7, $"Only {review.StrongOnChord:P0} of the strong beats are on the chord.");
        Assert.True(review.LongestRest <= 1, $"There is a rest of {review.LongestRest} beats.");
        Assert.Empty(review.Clashes());
        // A player finds the beat before the first note comes.
        Assert.True(song.Notes.First(n => n.Part.Role is PartRole.Melody or PartRole.Answer).Bar >= 2);

        var preview = Arranger.Arrange(Read(name).Preview());
        Assert.InRange(preview.Seconds, 12, 19);
        Assert.Contains(preview.Notes, n => n.Part.Role == PartRole.Melody && n.Strength >= Note.Accent);
    }

    /// <summary>One after another they would take long: all are rendered at once.</summary>
    [Fact]
    public void Songs_are_equally_loud_and_their_choruses_lift()
    {
        var faults = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.ForEach(names, name =>
        {
            var score = Read(name);
            var song = Arranger.Arrange(score);
            var sound = new Mixer(score, song).Play(Master.Song);
            var loudness = new Loudness(sound);
            double Of(string section)
            {
                var found = song.Sections.First(s => s.Name == section);
                return loudness.Between(song.SecondsAt(found.Bar, 0), song.SecondsAt(found.Bar + found.Bars, 0));
            }
            double lift = Of("chorus") - Of("verse");
            if (Math.Abs(loudness.Whole + 14) > 1) faults.Add($"{name} has {loudness.Whole:0.0} LUFS");
            if (HeardPeak(sound) is > -1 and var peak) faults.Add($"{name} has a peak of {peak:0.0} dB");
            if (lift is < 2 or > 4) faults.Add($"the chorus of {name} is {lift:0.0} dB above its verse");
            if (sound.Likeness < 0.3) faults.Add($"{name} would lose much on a single speaker");
            if (sound.Length != (int)Math.Round(song.Seconds * Stereo.Rate)) faults.Add($"{name} has no whole bars");
        });
        Assert.Empty(faults);
    }

    /// <summary>As the game plays it: packing moves the peaks.</summary>
    static double HeardPeak(Stereo sound)
    {
        var opus = new QOPUS();
        opus.OpenBuffer(OpusWriter.ToArray(sound.ToSamples(), 2), looping: false);
        var samples = new short[opus.LengthInBytes / sizeof(short)];
        opus.Read(MemoryMarshal.AsBytes(samples.AsSpan()));
        opus.Close();
        return 20 * Math.Log10(samples.Max(static sample => Math.Abs((int)sample)) / 32768.0);
    }
}
