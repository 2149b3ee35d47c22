using Velmora.Content.Songs;
using Velmora.Content.Sound;
using Velmora.Data;

namespace Velmora.Tests;

public class SoundTests
{
    public static TheoryData<string> InstrumentNames => [.. Instruments.Names];

    [Theory]
    [MemberData(nameof(InstrumentNames))]
    public void An_instrument_begins_and_ends_without_a_click(string name)
    {
        foreach (int pitch in new[] { 36, 60, 96 })
        {
            var sound = new Stereo(6 * Stereo.Rate);
            Instruments.Find(name).Play(new(0, Stereo.Rate / 3, pitch, 0.8, pitch, 5), sound);
            float peak = sound.Peak;
            Assert.InRange(peak, 0.01f, 4f);
            Assert.True(Math.Abs(sound.Left[0]) < peak * 0.05f, "It starts with a step.");
            int last = Array.FindLastIndex(sound.Left, value => value != 0);
            Assert.True(last < sound.Length - 1 && Math.Abs(sound.Left[last]) < peak * 0.01f, "It breaks off.");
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
    public void An_instrument_is_in_tune(string name)
    {
        foreach (int pitch in new[] { 45, 60, 69, 84 })
        {
            var sound = new Stereo(Stereo.Rate);
            Instruments.Find(name).Play(new(0, Stereo.Rate / 2, pitch, 0.8, pitch, 5), sound);
            double cents = 1200 * Math.Log2(Frequency(sound, Stroke.Frequency(pitch)) / Stroke.Frequency(pitch));
            Assert.True(Math.Abs(cents) < 9, $"{name} is {cents:0} cents off at {pitch}.");
        }
    }

    /// <summary>
    /// The frequency next to an expected one at which a sound is most like itself, measured over eight periods.
    /// </summary>
    static double Frequency(Stereo sound, double expected)
    {
        const int from = 4800;
        const int window = 4800;
        const int periods = 8;
        double middle = periods * Stereo.Rate / expected;
        int first = (int)(middle * 0.985);
        int count = (int)(middle * 0.03) + 3;
        double[] likeness =
        [
            .. Enumerable
                .Range(first, count)
                .Select(shift =>
                    Enumerable.Range(from, window).Sum(i => (double)sound.Left[i] * sound.Left[i + shift])
                ),
        ];
        int best = Array.IndexOf(likeness, likeness[1..^1].Max());
        double before = likeness[best - 1];
        double at = likeness[best];
        double after = likeness[best + 1];
        return periods * Stereo.Rate / (first + best + (before - after) / (before - 2 * at + after) / 2);
    }

    [Theory]
    [InlineData(1000, -20, -20)]
    [InlineData(1000, -50, -50)]
    [InlineData(40, -20, -26)] // ears hear lows less, and highs more
    [InlineData(8000, -20, -16.7)]
    public void Loudness_is_what_ears_hear(double frequency, double level, double expected)
    {
        var sound = new Stereo(3 * Stereo.Rate);
        for (int i = 0; i < sound.Length; i++)
            sound.Left[i] = sound.Right[i] = (float)(
                Stereo.Gain(level) * Math.Sin(Math.Tau * frequency * i / Stereo.Rate)
            );
        Assert.Equal(expected, new Loudness(sound).Whole, 0.6);
    }

    [Fact]
    public void A_loop_has_no_seam_also_after_encoding()
    {
        var score = Score.Parse(
            "loop.txt",
            "tempo 150\nharmony pad pad\nbass bass subbass\nmelody lead lead octave 4\nsection a 2\nchords C | G\npad x---\nbass 1---\nlead 5 - 3 - | 2 - 7, -"
        );
        var loop = new Mixer(score, Arranger.Arrange(score)).Play(-14, loop: true);
        Assert.Equal(3.2 * Stereo.Rate, loop.Length);
        Assert.InRange(Seam(loop.Left), 0, 1.5);

        var reader = new QOPUS();
        reader.OpenBuffer(OpusWriter.ToArray(loop.ToSamples(), 2), looping: false);
        var bytes = new byte[reader.LengthInBytes];
        Assert.Equal(loop.Length * 4, reader.Read(bytes));
        reader.Close();
        float[] decoded =
        [
            .. Enumerable.Range(0, loop.Length).Select(i => BitConverter.ToInt16(bytes, i * 4) / 32768f),
        ];
        Assert.InRange(Seam(decoded), 0, 1.5);
    }

    /// <summary>The step from the end to the start, as a multiple of the largest step around it.</summary>
    static double Seam(float[] samples)
    {
        float largest = 0;
        for (int i = 1; i < 2000; i++)
            largest = Math.Max(
                largest,
                Math.Max(Math.Abs(samples[i] - samples[i - 1]), Math.Abs(samples[^i] - samples[^(i + 1)]))
            );
        return Math.Abs(samples[0] - samples[^1]) / largest;
    }

    [Fact]
    public void A_struck_note_sounds_at_once()
    {
        var effects = Effects.Read(Path.Combine(Repository.Content, "sounds", "effects.txt"));
        var hit = effects.Play("sfx_note_def_01");
        Assert.InRange(hit.Length, 1, 45 * Stereo.Rate / 1000);
        Assert.InRange(
            Array.FindIndex(hit.Left, value => Math.Abs(value) == hit.Left.Max(Math.Abs)),
            0,
            2 * Stereo.Rate / 1000
        );
    }

    [Theory]
    [InlineData("sfx_com_", 50, 180)]
    [InlineData("sfx_adventure_char_", 150, 400)]
    [InlineData("sfx_super_", 500, 2500)]
    public void Sounds_that_come_often_are_short(string names, int shortest, int longest)
    {
        var effects = Effects.Read(Path.Combine(Repository.Content, "sounds", "effects.txt"));
        Assert.All(
            effects.Names.Where(name => name.StartsWith(names)),
            name => Assert.InRange(effects.Play(name).Length * 1000 / Stereo.Rate, shortest, longest)
        );
    }
}
