/*
 * Renders instruments, loops, speech and effects, and measures their samples instead of comparing
 * them with recordings. Tests of instruments play a single note into an empty buffer that is
 * longer than the note, then look at its edges, its pitch or its level. The helpers measure the
 * level of one frequency, the exact frequency near an expected one, and the step between the end
 * and the start of a loop. Other tests check the loudness meter with sine waves and the messages
 * for invalid effects.
 */
using System.Numerics;
using Velmora.Content.Songs;
using Velmora.Content.Sound;
using Velmora.Data;

namespace Velmora.Tests;

public class SoundTests
{
    public static TheoryData<string> InstrumentNames => [.. Instruments.Names];

    [Theory]
    [MemberData(nameof(InstrumentNames))]
    public void Instruments_start_and_end_without_a_click(string name)
    {
        foreach (int pitch in new[] { 36, 60, 96 })
        {
            // The note lasts a third of a second, and the rest of the 6 seconds leaves it room to
            // fade out.
            var sound = new StereoSound(6 * StereoSound.FrameRate);
            Instruments
                .Find(name)
                .Play(new(Start: 0, StereoSound.FrameRate / 3, pitch, Strength: 0.8, GlideFrom: pitch, Seed: 5), sound);
            float peak = sound.Peak;
            Assert.InRange(peak, 0.01f, 4f);
            // A first sample far from zero is a jump out of silence, which is heard as a click.
            // With a peak of 0.5, it has to stay below 0.025.
            Assert.True(Math.Abs(sound.Left[0]) < peak * 0.05f, "It starts with a step.");
            // The last sample that isn't zero shows where the sound ends. It must lie before the
            // end of the buffer, or the buffer has cut the sound off, and be below 1 percent of
            // the peak.
            int last = Array.FindLastIndex(sound.Left, value => value != 0);
            Assert.True(last < sound.Length - 1 && Math.Abs(sound.Left[last]) < peak * 0.01f, "It ends abruptly.");
        }
    }

    [Theory]
    [InlineData("guitar")]
    [InlineData("harp")]
    [InlineData("mute")]
    [InlineData("piano")]
    [InlineData("lead")]
    [InlineData("voice")]
    [InlineData("rubber")]
    public void Instruments_are_in_tune(string name)
    {
        foreach (int pitch in new[] { 45, 60, 69, 84 })
        {
            var sound = new StereoSound(StereoSound.FrameRate);
            Instruments
                .Find(name)
                .Play(new(Start: 0, StereoSound.FrameRate / 2, pitch, Strength: 0.8, GlideFrom: pitch, Seed: 5), sound);
            double expected = PlayedNote.GetFrequency(pitch);
            // A semitone has 100 cents. The limit of 9 cents is about 0.5 percent, so a note of
            // 440 Hz may be up to 2.3 Hz off.
            double cents = 1200 * Math.Log2(MeasureFrequency(sound, expected) / expected);
            Assert.True(Math.Abs(cents) < 9, $"{name} is {cents:0} cents off at {pitch}.");
        }
    }

    [Theory]
    [InlineData("guitar")]
    [InlineData("harp")]
    [InlineData("mute")]
    public void Notes_of_plucked_strings_are_equally_full(string name)
    {
        // Only the seed differs between the 20 notes, so the spread of their levels shows how much
        // chance changes the fundamental. The 3 dB allowed are a factor of 1.4.
        double[] levels =
        [
            .. Enumerable
                .Range(1, 20)
                .Select(seed =>
                {
                    var sound = new StereoSound(StereoSound.FrameRate);
                    Instruments
                        .Find(name)
                        .Play(new(Start: 0, Length: 9600, Pitch: 57, Strength: 0.8, GlideFrom: 57, seed), sound);
                    return MeasureLevel(sound, PlayedNote.GetFrequency(57));
                }),
        ];
        Assert.InRange(levels.Max() - levels.Min(), 0, 3);
    }

    /// <summary>Returns the level in dB of one frequency in the first 0.2 seconds of a sound.</summary>
    static double MeasureLevel(StereoSound sound, double frequency)
    {
        // Each sample is multiplied by a vector that turns at the given frequency. What swings at
        // this frequency adds up, whatever its phase, and the rest largely cancels out. The sum
        // isn't divided by the number of samples, so levels can be compared with each other but
        // mean nothing alone.
        var sum = Complex.Zero;
        for (int i = 0; i < StereoSound.FrameRate / 5; i++)
            sum += sound.Left[i] * Complex.FromPolarCoordinates(1, Math.Tau * frequency * i / StereoSound.FrameRate);
        return 20 * Math.Log10(sum.Magnitude);
    }

    /// <summary>
    /// Measures the frequency of a sound near an expected one, by autocorrelation over eight periods.
    /// </summary>
    static double MeasureFrequency(StereoSound sound, double expected)
    {
        // The start of the note is skipped, because its attack would disturb the measurement. The
        // sound must be longer than both constants and the largest shift together, since the sum
        // below reads that far.
        const int from = 4800;
        const int window = 4800;
        // An error of one sample in the shift is spread over eight periods, which makes the result
        // eight times as precise as with one.
        const int periods = 8;
        double expectedShift = periods * StereoSound.FrameRate / expected;
        // The search covers about 1.5 percent on both sides: for an expected shift of 1000, it
        // tries 985 to 1017. Seven or nine periods would match as well, but are 12.5 percent away
        // and thus out of reach.
        int minShift = (int)(expectedShift * 0.985);
        int count = (int)(expectedShift * 0.03) + 3;
        // The sum is highest for the shift at which the sound best matches itself, which is a
        // whole number of its periods.
        double[] correlations =
        [
            .. Enumerable
                .Range(minShift, count)
                .Select(shift =>
                    Enumerable.Range(from, window).Sum(i => (double)sound.Left[i] * sound.Left[i + shift])
                ),
        ];
        // The first and last shifts can't be the maximum, because the peak needs a neighbor on
        // each side.
        int best = Array.IndexOf(correlations, correlations[1..^1].Max());
        // For the values 8, 10 and 9, the correction is (8 - 9) / (8 - 20 + 9) / 2 = 0.17 samples,
        // toward the higher neighbor.
        double before = correlations[best - 1];
        double peak = correlations[best];
        double after = correlations[best + 1];

        // The top of the parabola through the highest value and its neighbors is more precise than a whole sample.
        return periods * StereoSound.FrameRate / (minShift + best + (before - after) / (before - 2 * peak + after) / 2);
    }

    [Theory]
    [InlineData(1000, -20, -20)]
    [InlineData(1000, -50, -50)]
    [InlineData(40, -20, -26)] // People hear low frequencies less well, and high ones better.
    [InlineData(8000, -20, -16.7)]
    public void Loudness_depends_on_how_well_people_hear_a_frequency(double frequency, double level, double expected)
    {
        // The mean level of a sine is 3 dB below its peak, but the same sine in both channels adds
        // 3 dB. At 1000 Hz, the loudness therefore equals the level of the peak.
        var sound = new StereoSound(3 * StereoSound.FrameRate);
        for (int i = 0; i < sound.Length; i++)
            sound.Left[i] = sound.Right[i] = (float)(
                StereoSound.ToFactor(level) * Math.Sin(Math.Tau * frequency * i / StereoSound.FrameRate)
            );
        Assert.Equal(expected, new Loudness(sound).Overall, 0.6);
    }

    [Fact]
    public void Loops_have_no_audible_seam_even_after_encoding()
    {
        var score = Score.Parse(
            "loop.txt",
            "tempo 150\nharmony pad pad\nbass bass subbass\nmelody lead lead octave 4\nsection a 2\nchords C | G\npad x---\nbass 1---\nlead 5 - 3 - | 2 - 7, -"
        );
        var loop = new Mixer(score, Arranger.Arrange(score)).Render(-14, loop: true);
        // Two bars at tempo 150 last 3.2 seconds. The loop must have exactly this length, so
        // nothing may be added for notes that ring on.
        Assert.Equal(3.2 * StereoSound.FrameRate, loop.Length);
        Assert.InRange(GetSeamRatio(loop.Left), 0, 1.5);

        var reader = new QOPUS();
        reader.OpenBuffer(OpusWriter.ToArray(loop.ToSamples(), 2), looping: false);
        var bytes = new byte[reader.LengthInBytes];
        // A frame has two samples of 2 bytes each. Encoding must not add or drop a frame, or the
        // loop would have a gap or a jump.
        Assert.Equal(loop.Length * 4, reader.Read(bytes));
        reader.Close();
        // Takes the left channel only, which is the first sample of each 4 bytes.
        float[] decoded =
        [
            .. Enumerable.Range(0, loop.Length).Select(i => BitConverter.ToInt16(bytes, i * 4) / 32768f),
        ];
        Assert.InRange(GetSeamRatio(decoded), 0, 1.5);
    }

    /// <summary>
    /// Returns the difference between the last sample and the first, as a multiple of the largest difference nearby.
    /// </summary>
    static double GetSeamRatio(float[] samples)
    {
        // Compares steps between neighboring samples at both ends, so the sound needs at least
        // 2000 samples. If the largest step is 0.02 and the seam 0.03, the ratio is 1.5, the most
        // that the tests allow.
        float largest = 0;
        for (int i = 1; i < 2000; i++)
            largest = Math.Max(
                largest,
                Math.Max(Math.Abs(samples[i] - samples[i - 1]), Math.Abs(samples[^i] - samples[^(i + 1)]))
            );
        return Math.Abs(samples[0] - samples[^1]) / largest;
    }

    /// <summary>
    /// A single speaker plays the sum of both channels. With a correlation near -1, they would be
    /// opposite and cancel each other out.
    /// </summary>
    [Fact]
    public void Voices_do_not_cancel_themselves_on_a_single_speaker() =>
        Assert.All(
            Enumerable.Range(1, 12),
            speaker => Assert.InRange(Speech.Render("Good evening!", speaker).Correlation, 0.1, 1)
        );

    [Fact]
    public void The_sound_of_a_hit_note_starts_immediately()
    {
        var effects = SoundEffects.Read(Path.Combine(Repository.Content, "sounds", "effects.txt"));
        var hit = effects.Render("sfx_note_def_01");
        Assert.InRange(hit.Length, 1, 45 * StereoSound.FrameRate / 1000);
        // The loudest sample has to come within the first 2 milliseconds, so that players hear the
        // hit at once.
        Assert.InRange(
            Array.FindIndex(hit.Left, value => Math.Abs(value) == hit.Left.Max(Math.Abs)),
            0,
            2 * StereoSound.FrameRate / 1000
        );
    }

    /// <summary>
    /// Remarks count as lines but don't start an effect, so the notes below one belong to none. The
    /// last note is invalid because it has no length after a plus sign.
    /// </summary>
    [Theory]
    [InlineData("click level", "effects.txt, line 1: 'level' needs a number.")]
    [InlineData("# a remark\n  glass c5@0+60", "effects.txt, line 2: These notes belong to no effect.")]
    [InlineData("click\n  glass c5@0", "effects.txt, line 2: 'c5@0' is not a valid note.")]
    public void Errors_in_effects_name_the_line(string text, string message)
    {
        var error = Assert.Throws<InvalidDataException>(() => SoundEffects.Parse("effects.txt", text));
        Assert.StartsWith(message, error.Message, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("sfx_com_", 50, 180)]
    [InlineData("sfx_adventure_char_", 150, 400)]
    [InlineData("sfx_super_", 500, 2500)]
    public void Frequent_sounds_are_short(string prefix, int minMilliseconds, int maxMilliseconds)
    {
        var effects = SoundEffects.Read(Path.Combine(Repository.Content, "sounds", "effects.txt"));
        // Milliseconds are rounded down, so a sound of 180.9 still passes a limit of 180.
        Assert.All(
            effects.Names.Where(name => name.StartsWith(prefix, StringComparison.Ordinal)),
            name =>
                Assert.InRange(
                    effects.Render(name).Length * 1000 / StereoSound.FrameRate,
                    minMilliseconds,
                    maxMilliseconds
                )
        );
    }
}
