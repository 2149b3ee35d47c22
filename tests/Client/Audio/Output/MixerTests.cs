using Orrik.Host;
using SDL;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class MixerTests : IDisposable
{
    const int Rate = ISoundDevice.Rate;

    readonly SteppedSoundDevice output = new();
    readonly TrillDevice mixer;

    public MixerTests() => mixer = new(output, 32);

    public void Dispose() => mixer.Dispose();

    [Fact]
    public void The_position_matches_the_heard_sample_when_requests_are_irregular()
    {
        var source = CreateSource(TestSounds.CreateRising(8 * Rate), channels: 1, Rate);
        var random = new Random(7);
        output.Request(700);
        source.Play();
        double last = 0;
        while (output.Mixed.Count < 12 * Rate)
        {
            int frames = random.Next(100, 1500);
            output.Request(frames);
            // The time until the next request.
            double duration = frames / (double)Rate * (0.8 + random.NextDouble() / 2);
            for (int i = 0; i < 4; i++)
            {
                output.Advance(duration / 4);
                double position = source.GetOffset();
                Assert.True(position >= last, $"{last} s is followed by {position} s.");
                Assert.InRange(position - output.HeardSample * (double)TestSounds.FramesPerValue / Rate, -0.001, 0.001);
                last = position;
            }
        }
        Assert.True(last > 5);
    }

    /// <summary>Uses a device that requests samples on a thread of its own.</summary>
    [Fact]
    public void The_position_matches_a_device_with_its_own_thread()
    {
        SDL3.SDL_SetHintWithPriority(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy", SDL_HintPriority.SDL_HINT_OVERRIDE);
        using var device = SdlSoundDevice.Open();
        using var ownMixer = new TrillDevice(device, 1);
        var source = ownMixer.Sources[0];
        var buffer = new TrillBuffer();
        buffer.LoadAudioData(AUDELFormat.Mono48k, new short[5 * Rate]);
        source.AttachBuffer(buffer);
        Thread.Sleep(50);
        source.Play();
        // The device may need a moment for its next request.
        Assert.True(SpinWait.SpinUntil(() => source.GetOffset() > 0, TimeSpan.FromSeconds(10)));

        double startBefore = device.Progress.FramesPlayed / Rate;
        double startPosition = source.GetOffset();
        double startAfter = device.Progress.FramesPlayed / Rate;
        double last = startPosition;
        while (last < 1)
        {
            double before = device.Progress.FramesPlayed / Rate;
            double position = source.GetOffset();
            double after = device.Progress.FramesPlayed / Rate;
            Assert.True(position >= last, $"{last} s is followed by {position} s.");
            Assert.InRange(position - startPosition, before - startAfter - 0.001, after - startBefore + 0.001);
            last = position;
        }
    }

    /// <summary>A click would be a larger step between two samples than the wave itself has.</summary>
    [Fact]
    public void Changes_during_playback_cause_no_clicks()
    {
        const double amplitude = 20_000;
        const double phasePerFrame = Math.Tau * 440 / Rate;
        var wave = new short[2 * Rate];
        for (int i = 0; i < wave.Length; i++)
            wave[i] = (short)(amplitude * Math.Cos(i * phasePerFrame));
        Action<TrillSource>[] steps =
        [
            static source => source.Play(),
            static source => source.Pause(),
            static source => source.Play(),
            static source => source.Gain = 0.3f,
            static source => source.Seek(1.234),
            static source => source.Pan = -1,
            static source => source.Gain = 1,
            static source => source.Stop(),
        ];
        foreach (int rate in new[] { Rate, 44_100 })
        {
            var source = CreateSource(wave, channels: 1, rate);
            foreach (var step in steps)
            {
                step(source);
                for (int i = 0; i < 7; i++)
                    output.Request(331);
            }
        }
        var mixed = output.Mixed;
        double maxStep = Enumerable.Range(1, mixed.Count / 2 - 1).Max(i => Math.Abs(mixed[2 * i] - mixed[2 * i - 2]));
        Assert.InRange(maxStep, amplitude * phasePerFrame * 0.9, amplitude * phasePerFrame * 1.2);
    }

    [Fact]
    public void A_sound_starts_without_fade_in_in_the_next_block()
    {
        short[] tick = [0, 9_000, -9_000, .. new short[100]];
        output.Request(100);
        CreateSource(tick, channels: 1, Rate).Play();
        output.Request(50);
        Assert.Equal([0, 0, 9_000, 9_000, -9_000, -9_000], output.Mixed[200..206]);
    }

    [Fact]
    public void Loud_sums_are_compressed_without_overflow()
    {
        for (int i = 0; i < 8; i++)
            CreateSource([.. Enumerable.Repeat((short)12_000, 4_000)], channels: 1, Rate).Play();
        output.Request(2_000);
        Assert.InRange(output.Mixed[^1], 30_000, short.MaxValue);
        Assert.Equal(12_000, MixAlone(12_000));
    }

    [Fact]
    public void Mixing_all_sources_allocates_no_memory()
    {
        for (int i = 0; i < 32; i++)
        {
            var source = CreateSource(new short[4 * Rate], channels: 2, i % 2 == 0 ? Rate : 44_100);
            source.Looping = true;
            source.Play();
        }
        var block = new short[1024];
        mixer.Mix(block);
        // The runtime itself sometimes allocates a little, but the mixer would allocate in each round.
        Assert.Equal(
            0,
            Enumerable
                .Range(0, 5)
                .Min(_ =>
                {
                    long before = GC.GetAllocatedBytesForCurrentThread();
                    for (int i = 0; i < 200; i++)
                        mixer.Mix(block);
                    return GC.GetAllocatedBytesForCurrentThread() - before;
                })
        );
    }

    [Theory]
    [InlineData(0.0, 1000, 1000)]
    [InlineData(-1.0, 1000, 0)]
    [InlineData(0.5, 500, 1000)]
    public void Balance_reduces_the_volume_of_one_side(float pan, int left, int right)
    {
        var source = CreateSource([0, .. Enumerable.Repeat((short)1000, 2_000)], channels: 1, Rate);
        source.Pan = pan;
        source.Play();
        output.Request(1_000);
        Assert.Equal([(short)left, (short)right], output.Mixed[^2..]);
    }

    short MixAlone(short level)
    {
        foreach (var other in mixer.Sources)
            other.Stop();
        output.Request(1_000);
        CreateSource([.. Enumerable.Repeat(level, 2_000)], channels: 1, Rate).Play();
        output.Request(1_000);
        return output.Mixed[^1];
    }

    TrillSource CreateSource(short[] samples, int channels, int rate)
    {
        var source = mixer.Sources.First(static source => source.State is SourceState.None or SourceState.Stopped);
        var buffer = new TrillBuffer();
        buffer.LoadAudioData(new AUDELFormat(channels, rate), samples);
        source.AttachBuffer(buffer);
        return source;
    }
}
