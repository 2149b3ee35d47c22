/*
 * Reads uncompressed 16-bit sound straight from the bytes of a WAV file, without converting or
 * copying it up front. Open checks the header and keeps a slice of the caller's memory that covers
 * whole frames only. Decode then copies from that slice and advances a byte position, which
 * SeekFrame sets.
 */
using System.Buffers.Binary;

namespace Velmora.Data;

/// <summary>Reads WAV files with 16-bit samples. The data chunk must follow directly after the format chunk.</summary>
public sealed class WAV : AudioLoader
{
    const int HeaderSize = 12;
    const int ChunkHeaderSize = 8;
    const int FormatSize = 16;
    const int PcmFormat = 1;
    const int ExtensibleFormat = 0xFFFE;
    const int MaxSampleRate = 384_000;

    /// <summary>
    /// Part of the buffer passed to Open, so changes to that buffer would be heard.
    /// </summary>
    ReadOnlyMemory<byte> samples;
    int position;

    protected override (AUDELFormat Format, long Frames) Open(ReadOnlyMemory<byte> file)
    {
        var bytes = file.Span;
        if (bytes.Length < HeaderSize || !bytes.StartsWith("RIFF"u8) || !bytes[8..].StartsWith("WAVE"u8))
            throw new InvalidDataException("This is not a WAV file.");

        var (formatStart, formatSize) = ReadChunkHeader(bytes, HeaderSize, "fmt "u8);
        // The size is an unsigned number from the file. Limiting it to the remaining bytes also
        // keeps the cast to int and the offset of the data chunk below within range.
        if (formatSize < FormatSize || formatSize > bytes.Length - formatStart)
            throw new InvalidDataException("The WAV file's format is cut off.");
        var fields = bytes.Slice(formatStart, FormatSize);
        int formatTag = BinaryPrimitives.ReadUInt16LittleEndian(fields);
        int channels = BinaryPrimitives.ReadUInt16LittleEndian(fields[2..]);
        uint rate = BinaryPrimitives.ReadUInt32LittleEndian(fields[4..]);
        int bits = BinaryPrimitives.ReadUInt16LittleEndian(fields[14..]);
        if (
            formatTag is not (PcmFormat or ExtensibleFormat)
            || bits != 16
            || channels is not (1 or 2)
            || rate is 0 or > MaxSampleRate
        )
            throw new InvalidDataException(
                $"The WAV file has {channels} channels of {bits} bits at {rate} Hz, format {formatTag}. "
                    + "It must have 1 or 2 channels of 16 bits and format 1."
            );

        // With a format chunk of 16 bytes, the data header is expected at 12 + 8 + 16 = 36.
        var (dataStart, dataSize) = ReadChunkHeader(bytes, formatStart + (int)formatSize, "data"u8);
        var format = new AUDELFormat(channels, (int)rate);
        // A stated size beyond the end of the file is cut to what is there, and the division drops
        // an incomplete last frame. In stereo, 1,003 bytes give 250 frames, or 1,000 bytes.
        int frames = (int)Math.Min(dataSize, bytes.Length - dataStart) / format.BytesPerFrame;
        samples = file.Slice(dataStart, frames * format.BytesPerFrame);
        position = 0;
        return (format, frames);
    }

    protected override void Release() => samples = default;

    protected override bool SeekFrame(long frame)
    {
        // Seek has already limited the frame to the length, so the position is at most the end of
        // the samples, where Decode returns 0.
        position = (int)frame * Format.BytesPerFrame;
        return true;
    }

    protected override int Decode(Span<byte> bytes)
    {
        var part = samples.Span[position..];
        // Fewer bytes than requested are returned only when the samples run out, which Read takes
        // as the sign to loop.
        if (part.Length > bytes.Length)
            part = part[..bytes.Length];
        part.CopyTo(bytes);
        position += part.Length;
        return part.Length;
    }

    /// <summary>Returns the start of a chunk's content and the size that its header states.</summary>
    static (int Start, uint Size) ReadChunkHeader(ReadOnlySpan<byte> bytes, int offset, ReadOnlySpan<byte> name)
    {
        // The length is checked first, since the slices for the name and the size need all 8 bytes
        // of the header.
        if (bytes.Length - offset < ChunkHeaderSize || !bytes[offset..].StartsWith(name))
            throw new InvalidDataException(
                $"The WAV file has no '{System.Text.Encoding.ASCII.GetString(name)}' at byte {offset}."
            );
        return (offset + ChunkHeaderSize, BinaryPrimitives.ReadUInt32LittleEndian(bytes[(offset + 4)..]));
    }
}
