using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Sound files for tests.</summary>
static class Sounds
{
    /// <summary>One frame's sample tells its number, so that who hears it knows the place.</summary>
    public const int FramesAStep = 16;

    /// <summary>A mono or stereo sound whose samples rise by one every few frames.</summary>
    public static short[] Rising(int frames, int channels = 1) =>
        [.. Enumerable.Range(0, frames * channels).Select(i => (short)(i / channels / FramesAStep))];

    public static byte[] Wav(short[] samples, int channels = 1, int rate = 48_000)
    {
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.ASCII);
        int size = samples.Length * sizeof(short), frame = channels * sizeof(short);
        writer.Write("RIFF"u8);
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels);
        writer.Write(rate);
        writer.Write(rate * frame);
        writer.Write((short)frame);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(size);
        writer.Write(MemoryMarshal.AsBytes(samples.AsSpan()));
        return file.ToArray();
    }

    public static IAudioLoader Reader(byte[] wav)
    {
        var reader = new WAV();
        reader.OpenBuffer(wav, looping: false);
        return reader;
    }
}
