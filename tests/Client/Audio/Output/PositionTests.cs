using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The position that a source tells is the one that the player hears, to the frame.</summary>
public sealed class PositionTests : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly SilentSoundDevice device = new();

    public PositionTests()
    {
        Machine.Sound = device;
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
    public void What_is_told_is_what_is_heard(bool streaming, int rate)
    {
        var source = Source(seconds: 8, streaming, rate);
        source.Play(loop: false, volume: 1);
        Assert.Equal(0, source.SecOffset);
        Compare(source, rate, frames: 150);

        source.Seek(6);
        Assert.Equal(6, source.SecOffset);
        Compare(source, rate, frames: 30);

        source.Pause(global: false);
        Step(10);
        double paused = source.SecOffset;
        Step(10);
        Assert.Equal(paused, source.SecOffset);
        source.Resume(global: false);
        Compare(source, rate, frames: 60);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_loop_begins_again_in_sound_and_position(bool streaming)
    {
        var source = Source(seconds: 1, streaming, 48_000);
        source.Play(loop: true, volume: 1);
        Compare(source, 48_000, frames: 200);
    }

    AUDELSource Source(int seconds, bool streaming, int rate)
    {
        var source = AUDEL.Instance.AllocSource()!;
        var reader = Sounds.Reader(Sounds.Wav(Sounds.Rising(seconds * rate), rate: rate));
        if (streaming)
        {
            source.AttachStreamer(AUDEL.Instance.CreateStreamer(reader));
            return source;
        }
        var buffer = AUDEL.Instance.AllocBuffer();
        buffer.Buffer.LoadAudioData(reader.Format, AUDELBuffer.Decode(reader));
        source.AttachBuffer(buffer);
        return source;
    }

    /// <summary>The sample that is at the player's ear in each frame tells the true place.</summary>
    void Compare(AUDELSource source, int rate, int frames)
    {
        double last = source.SecOffset;
        int compared = 0;
        for (int i = 0; i < frames; i++)
        {
            Step(1);
            var progress = device.Progress;
            var block = device.LastBlock;
            int index = block.Length / 2 - (int)(progress.FramesTaken - progress.FramesHeard);
            double told = source.SecOffset;
            if (told < last)
                Assert.True(told < 0.1 && last > 0.9, $"{last} s is followed by {told} s.");
            last = told;
            if (i == 0 || index < 0 || index >= block.Length / 2)
                continue; // the start may fade in
            double heard = block[2 * index] * (double)Sounds.FramesAStep / rate;
            Assert.InRange(told - heard, -0.001, 0.001);
            compared++;
        }
        Assert.True(compared > frames / 2);
    }

    void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            device.Advance(Frame);
            AUDEL.Instance.Update();
            SoundWorld.WaitForStreams();
        }
    }
}
