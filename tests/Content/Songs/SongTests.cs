/*
 * Checks each song in content/songs as notes and as sound. The names are read from the folder once
 * and shared by both tests, so a new file is tested without a change here. For the notes, each
 * song is a test case of its own, arranged in full and as a preview. For the sound, a single test
 * mixes them all and measures loudness, peak and length.
 */
using System.Runtime.InteropServices;
using Velmora.Content.Songs;
using Velmora.Content.Sound;
using Velmora.Data;

namespace Velmora.Tests;

public class SongTests
{
    static readonly string[] names =
    [
        .. Directory
            .GetFiles(Path.Combine(Repository.Content, "songs"), "*.txt")
            .Select(path => Path.GetFileNameWithoutExtension(path)),
    ];

    public static TheoryData<string> Songs => [.. names];

    static Score Read(string name) => Score.Read(Path.Combine(Repository.Content, "songs", name + ".txt"));

    [Theory]
    [MemberData(nameof(Songs))]
    public void Scores_of_songs_have_no_faults(string name)
    {
        var score = Read(name);
        Faults.AssertNone(new SongReview(Arranger.Arrange(score)).FindFaults(Arranger.Arrange(score.CreatePreview())));
    }

    /// <summary>Renders all songs in parallel, because one after another would take too long.</summary>
    [Fact]
    public void Songs_are_equally_loud_and_louder_in_the_chorus()
    {
        // Several threads add faults at once. Collecting them instead of asserting in the loop
        // lets one run report the faults of every song.
        var faults = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.ForEach(
            names,
            name =>
            {
                var score = Read(name);
                var song = Arranger.Arrange(score);
                var sound = new Mixer(score, song).Render(Master.SongLoudness);
                var loudness = new Loudness(sound);
                foreach (var fault in new SongReview(song).FindFaults(sound))
                    faults.Add($"{name}: {fault}");
                // The sum is the distance from -14 LUFS, so -15 to -13 is accepted.
                if (Math.Abs(loudness.Overall + 14) > 1)
                    faults.Add($"{name} has {loudness.Overall:0.0} LUFS");
                if (GetEncodedPeak(sound) is > -1 and var peak)
                    faults.Add($"{name} has a peak of {peak:0.0} dB");
                // The sound has to end with its last bar, so a tail that rings on after it is a
                // fault.
                if (sound.Length != (int)Math.Round(song.Seconds * StereoSound.FrameRate))
                    faults.Add($"{name} does not consist of whole bars");
            }
        );
        Faults.AssertNone(faults);
    }

    /// <summary>
    /// Returns the highest peak in dB after encoding and decoding the sound, which changes its peaks slightly.
    /// </summary>
    static double GetEncodedPeak(StereoSound sound)
    {
        var opus = new QOPUS();
        opus.OpenBuffer(OpusWriter.ToArray(sound.ToSamples(), 2), looping: false);
        var samples = new short[opus.LengthInBytes / sizeof(short)];
        opus.Read(MemoryMarshal.AsBytes(samples.AsSpan()));
        opus.Close();
        // The cast comes first because Math.Abs throws for the lowest short, -32768. As an int it
        // becomes 32768, which is 0 dB.
        return 20 * Math.Log10(samples.Max(static sample => Math.Abs((int)sample)) / 32768.0);
    }
}
