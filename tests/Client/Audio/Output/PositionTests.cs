using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The position that a source returns is the one that the player hears.</summary>
public sealed class PositionTests : IDisposable
{
    const double FrameSeconds = 1 / 60.0;

    readonly SilentSoundDevice device = new();

    public PositionTests()
    {
        Platform.Sound = device;
        AUDEL.Instance.Initialize();
    }

    public void Dispose()
    {
        AUDEL.Instance.Cleanup();
        AUDEL.Restart();
    }

    [Theory]
    [InlineData(false, 48_000)]
    [InlineData(true, 48_000)]
    [InlineData(false, 44_100)]
    [InlineData(true, 44_100)]
    public void The_position_matches_the_heard_sample(bool streaming, int rate)
    {
        var source = CreateSource(seconds: 8, streaming, rate);
        source.Play(loop: false, volume: 1);
        Assert.Equal(0, source.SecOffset);
        ComparePositions(source, rate, frames: 150);

        source.Seek(6);
        Assert.Equal(6, source.SecOffset);
        ComparePositions(source, rate, frames: 30);

        source.Pause(global: false);
        Step(10);
        double paused = source.SecOffset;
        Step(10);
        Assert.Equal(paused, source.SecOffset);
        source.Resume(global: false);
        ComparePositions(source, rate, frames: 60);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_position_starts_again_with_each_loop(bool streaming)
    {
        var source = CreateSource(seconds: 1, streaming, 48_000);
        source.Play(loop: true, volume: 1);
        ComparePositions(source, 48_000, frames: 200);
    }

    AUDELSource CreateSource(int seconds, bool streaming, int rate)
    {
        var source = AUDEL.Instance.AllocSource()!;
        var loader = TestSounds.CreateLoader(TestSounds.CreateWav(TestSounds.CreateRising(seconds * rate), rate: rate));
        if (streaming)
        {
            source.AttachStreamer(AUDEL.Instance.CreateStreamer(loader));
            return source;
        }
        var buffer = AUDEL.Instance.AllocBuffer();
        buffer.Buffer.LoadAudioData(loader.Format, AUDELBuffer.Decode(loader));
        source.AttachBuffer(buffer);
        return source;
    }

    /// <summary>
    /// Compares the position with the sample that the player hears, from which the true position can be calculated.
    /// </summary>
    void ComparePositions(AUDELSource source, int rate, int frames)
    {
        double last = source.SecOffset;
        int compared = 0;
        for (int i = 0; i < frames; i++)
        {
            Step(1);
            var progress = device.Progress;
            var block = device.LastBlock;
            int index = block.Length / 2 - (int)(progress.FramesTaken - progress.FramesPlayed);
            double position = source.SecOffset;
            if (position < last)
                Assert.True(position < 0.1 && last > 0.9, $"{last} s is followed by {position} s.");
            last = position;
            // The first frame may contain a fade-in.
            if (i == 0 || index < 0 || index >= block.Length / 2)
                continue;
            double expected = block[2 * index] * (double)TestSounds.FramesPerValue / rate;
            Assert.InRange(position - expected, -0.001, 0.001);
            compared++;
        }
        Assert.True(compared > frames / 2);
    }

    void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            device.Advance(FrameSeconds);
            AUDEL.Instance.Update();
            SoundFixture.WaitForStreams();
        }
    }
}
