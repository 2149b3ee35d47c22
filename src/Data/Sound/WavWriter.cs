using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Velmora.Data;

/// <summary>Creates WAV files with 16-bit samples, which consist only of a format chunk and a data chunk.</summary>
public static class WavWriter
{
    const int HeaderSize = 44;

    /// <summary>Creates a file. The channels are interleaved: left, right, left, right.</summary>
    public static byte[] ToArray(ReadOnlySpan<short> samples, int channels, int sampleRate = 48000)
    {
        int size = samples.Length * sizeof(short);
        int frameSize = channels * sizeof(short);
        var file = new byte[HeaderSize + size];
        "RIFF"u8.CopyTo(file);
        WriteInt32(4, HeaderSize - 8 + size);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        WriteInt32(16, 16); // Size of the format chunk.
        WriteInt32(20, 1 | channels << 16); // Format 1: uncompressed samples.
        WriteInt32(24, sampleRate);
        WriteInt32(28, sampleRate * frameSize);
        WriteInt32(32, frameSize | 16 << 16); // 16 bits per sample.
        "data"u8.CopyTo(file.AsSpan(36));
        WriteInt32(40, size);
        var data = file.AsSpan(HeaderSize);
        if (BitConverter.IsLittleEndian)
            MemoryMarshal.AsBytes(samples).CopyTo(data);
        else
            for (int i = 0; i < samples.Length; i++)
                BinaryPrimitives.WriteInt16LittleEndian(data[(i * 2)..], samples[i]);
        return file;

        void WriteInt32(int offset, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(offset), value);
    }
}
