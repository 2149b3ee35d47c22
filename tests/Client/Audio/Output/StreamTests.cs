using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class StreamTests : IDisposable
{
    /// <summary>The number of frames of a mono sound that are decoded at once.</summary>
    const int ChunkFrames = 65_536 / sizeof(short);

    readonly SilentSoundDevice device = new();
    readonly AUDEL output = AUDEL.Instance;
    int released;

    /// <summary>A loader of a silent sound that fails after a number of reads.</summary>
    sealed class FailingLoader(int reads) : IAudioLoader
    {
        public AUDELFormat Format => AUDELFormat.Mono48k;
        public bool IsValid => true;
        public long LengthInBytes => 100 << 20;
        public double LengthInSeconds => 1000;
        public bool IsLoopingStream { get; private set; }

        public void OpenBuffer(ReadOnlyMemory<byte> bytes, bool looping) { }

        public void OpenStream(Stream stream, bool looping) { }

        public void Close() { }

        public void SetLooping(bool looping) => IsLoopingStream = looping;

        public bool Seek(double seconds) => false;

        public void Rewind() { }

        public int Read(Span<byte> bytes) =>
            reads-- > 0 ? bytes.Length : throw new InvalidDataException("The data ends in the middle.");
    }

    public StreamTests()
    {
        Platform.Sound = device;
        output.Initialize();
    }

    public void Dispose() => output.Cleanup();

    [Theory]
    [InlineData(3 * ChunkFrames)]
    [InlineData(3 * ChunkFrames + 1)]
    [InlineData(1)]
    [InlineData(10 * ChunkFrames)]
    public void A_stream_plays_to_its_last_frame_and_then_releases_everything(int frames)
    {
        var source = CreateStreamSource(frames);
        Assert.Equal("BufferManager - Free: 1018", output.GetBufferManagerStatString()); // A stream uses six of 1024.
        source.Play(loop: false, volume: 1);
        Assert.Equal(frames / 48_000.0, PlayToEnd(), 0.03);
        Assert.Equal(1, released);
        AssertEverythingIsReleased();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_loader_that_fails_ends_the_sound(bool looping)
    {
        var source = CreateStreamSource(new FailingLoader(reads: 4));
        source.Play(looping, volume: 1);
        Assert.Equal(4 * ChunkFrames / 48_000.0, PlayToEnd(), 0.03);
        AssertEverythingIsReleased();
    }

    [Fact]
    public void The_position_in_a_loop_starts_again_at_zero()
    {
        var source = CreateStreamSource(5 * 48_000);
        source.Play(loop: true, volume: 1);
        Step(330); // 5.5 seconds.
        Assert.Equal(0.5, source.SecOffset, 0.012);
    }

    [Fact]
    public void A_stream_can_seek_backwards_but_not_beyond_its_end()
    {
        var source = CreateStreamSource(2 * 48_000);
        source.Play(loop: false, volume: 1);
        Step(114);
        Assert.False(source.Seek(2.5));
        Assert.Equal(1.9, source.SecOffset, 0.012);
        Assert.True(source.Seek(1));
        Assert.Equal(1, PlayToEnd(), 0.03);
    }

    [Fact]
    public void Disposing_of_an_unused_stream_releases_its_buffers_and_thread()
    {
        int threads = AUDELStreamer.ThreadCount;
        var streamer = output.CreateStreamer(
            TestSounds.CreateLoader(TestSounds.CreateWav(TestSounds.CreateRising(48_000)))
        );
        streamer.Dispose();
        streamer.Dispose();
        Assert.Equal(threads, AUDELStreamer.ThreadCount);
        AssertEverythingIsReleased();
    }

    [Fact]
    public void A_source_stays_paused_by_its_owner_when_the_output_resumes()
    {
        foreach (bool streaming in new[] { false, true })
        {
            var source = streaming ? CreateStreamSource(48_000) : CreateBufferSource(48_000);
            source.Play(loop: true, volume: 1);
            Step(5);
            output.Pause();
            source.Pause(global: false);
            output.Resume();
            double paused = source.SecOffset;
            Step(30);
            Assert.Equal(paused, source.SecOffset, 0.011);
            Assert.True(source.Paused);
            source.Resume(global: false);
            Step(30);
            Assert.Equal(paused + 0.5, source.SecOffset, 0.022);
        }
    }

    [Fact]
    public void A_seek_beyond_the_end_ends_the_sound()
    {
        var source = CreateBufferSource(48_000);
        source.Play(loop: false, volume: 1);
        Step(2);
        source.Seek(3);
        Assert.Equal(0, PlayToEnd(), 0.05);
        Assert.Equal(1, released);
    }

    [Fact]
    public void A_paused_device_resumes_with_the_next_update()
    {
        var source = CreateBufferSource(48_000);
        source.Play(loop: true, volume: 1);
        output.Pause();
        Assert.True(output.PauseDevice());
        output.Resume();
        Assert.True(source.Paused);
        output.Update();
        Assert.False(source.Paused);
    }

    AUDELSource CreateStreamSource(int frames) =>
        CreateStreamSource(TestSounds.CreateLoader(TestSounds.CreateWav(TestSounds.CreateRising(frames))));

    AUDELSource CreateStreamSource(IAudioLoader loader)
    {
        var source = CreateSource();
        source.AttachStreamer(output.CreateStreamer(loader));
        return source;
    }

    AUDELSource CreateBufferSource(int frames)
    {
        var source = CreateSource();
        var buffer = output.AllocBuffer();
        buffer.Buffer.LoadAudioData(AUDELFormat.Mono48k, TestSounds.CreateRising(frames));
        source.AttachBuffer(buffer);
        return source;
    }

    AUDELSource CreateSource()
    {
        var source = output.AllocSource()!;
        source.OnReleaseEvent += () => released++;
        return source;
    }

    /// <summary>Steps until the source has been released, and returns the number of seconds that it took.</summary>
    double PlayToEnd()
    {
        int frames = 0;
        int before = released;
        for (; released == before; frames++)
        {
            Assert.True(frames < 1000, "The sound does not end.");
            Step(1);
        }
        return frames / 60.0;
    }

    void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            device.Advance(1 / 60.0);
            output.Update();
            SoundFixture.WaitForStreams();
        }
    }

    void AssertEverythingIsReleased()
    {
        Assert.Equal("BufferManager - Free: 1024", output.GetBufferManagerStatString());
        Assert.StartsWith("SourceManager - Active: 0 Free: 32", output.GetSourceManagerStatString());
    }
}
