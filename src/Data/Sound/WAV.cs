using System.Buffers.Binary;

namespace Velmora.Data;

/// <summary>Reads WAV files of 16 bit samples, in which the samples follow the format at once.</summary>
public sealed class WAV : AudioLoader
{
    const int HeaderSize = 12;
    const int ChunkHeaderSize = 8;
    const int FormatSize = 16;
    const int Pcm = 1;
    const int Extensible = 0xFFFE;
    const int HighestRate = 384_000;

    ReadOnlyMemory<byte> samples;
    int position;

    protected override (AUDELFormat Format, long Frames) Open(ReadOnlyMemory<byte> file)
    {
        var bytes = file.Span;
        if (bytes.Length < HeaderSize || !bytes.StartsWith("RIFF"u8) || !bytes[8..].StartsWith("WAVE"u8))
            throw new InvalidDataException("This is no WAV file.");

        var (formatAt, formatSize) = Chunk(bytes, HeaderSize, "fmt "u8);
        if (formatSize < FormatSize || formatSize > bytes.Length - formatAt)
            throw new InvalidDataException("The WAV file's format is cut off.");
        var fields = bytes.Slice(formatAt, FormatSize);
        int kind = BinaryPrimitives.ReadUInt16LittleEndian(fields);
        int channels = BinaryPrimitives.ReadUInt16LittleEndian(fields[2..]);
        uint rate = BinaryPrimitives.ReadUInt32LittleEndian(fields[4..]);
        int bits = BinaryPrimitives.ReadUInt16LittleEndian(fields[14..]);
        if (kind is not (Pcm or Extensible) || bits != 16 || channels is not (1 or 2) || rate is 0 or > HighestRate)
            throw new InvalidDataException(
                $"The WAV file has {channels} channels of {bits} bits at {rate} Hz, kind {kind}. It should have 1 or 2 channels of 16 bits, kind 1."
            );

        var (dataAt, dataSize) = Chunk(bytes, formatAt + (int)formatSize, "data"u8);
        var format = new AUDELFormat(channels, (int)rate);
        int frames = (int)Math.Min(dataSize, bytes.Length - dataAt) / format.BytesPerFrame;
        samples = file.Slice(dataAt, frames * format.BytesPerFrame);
        position = 0;
        return (format, frames);
    }

    protected override void Release() => samples = default;

    protected override bool SeekFrame(long frame)
    {
        position = (int)frame * Format.BytesPerFrame;
        return true;
    }

    protected override int ReadOnce(Span<byte> bytes)
    {
        var part = samples.Span[position..];
        if (part.Length > bytes.Length)
            part = part[..bytes.Length];
        part.CopyTo(bytes);
        position += part.Length;
        return part.Length;
    }

    /// <summary>Where the chunk's content begins, and the size that it tells.</summary>
    static (int Start, uint Size) Chunk(ReadOnlySpan<byte> bytes, int at, ReadOnlySpan<byte> name)
    {
        if (bytes.Length - at < ChunkHeaderSize || !bytes[at..].StartsWith(name))
            throw new InvalidDataException(
                $"The WAV file has no '{System.Text.Encoding.ASCII.GetString(name)}' at byte {at}."
            );
        return (at + ChunkHeaderSize, BinaryPrimitives.ReadUInt32LittleEndian(bytes[(at + 4)..]));
    }
}
