using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Sound files for tests.</summary>
static class TestSounds
{
    /// <summary>One frame's sample tells its number, so that who hears it knows the place.</summary>
    public const int FramesPerValue = 16;

    /// <summary>A mono or stereo sound whose samples rise by one every few frames.</summary>
    public static short[] CreateRising(int frames, int channels = 1) =>
        [.. Enumerable.Range(0, frames * channels).Select(i => (short)(i / channels / FramesPerValue))];

    public static byte[] CreateWav(short[] samples, int channels = 1, int rate = 48_000) =>
        WavWriter.ToArray(samples, channels, rate);

    public static IAudioLoader CreateLoader(byte[] wav)
    {
        var loader = new WAV();
        loader.OpenBuffer(wav, looping: false);
        return loader;
    }
}
