using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Creates sounds for tests.</summary>
static class TestSounds
{
    /// <summary>
    /// The number of frames that have the same sample value in <see cref="CreateRising"/>. A position can be calculated
    /// from a sample with it.
    /// </summary>
    public const int FramesPerValue = 16;

    /// <summary>Creates a sound whose samples increase by one every <see cref="FramesPerValue"/> frames.</summary>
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
