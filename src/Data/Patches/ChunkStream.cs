using System.Buffers;
using K4os.Compression.LZ4;

namespace Velmora.Data;

/// <summary>
/// The form of the server's ".lz4" files: chunks of content, each compressed on its own where that saves room.
/// </summary>
public static class ChunkStream
{
    public const string Extension = ".lz4";

    const ulong CompressedFlag = 1;
    const ulong HighFlag = 2;
    const ulong ExtraPasses = 0x1C;
    const int ChunkSize = 256 << 10; // stays in the processor's cache

    /// <summary>
    /// Writes the content to the target. An <see cref="InvalidDataException"/> tells of corrupt chunks and of content
    /// longer than the most bytes.
    /// </summary>
    public static void Decode(ReadOnlySpan<byte> chunks, Stream target, long mostBytes)
    {
        byte[] buffer = [];
        try
        {
            while (!chunks.IsEmpty)
            {
                ulong flags = ReadNumber(ref chunks);
                int length = ReadLength(ref chunks, mostBytes);
                mostBytes -= length;
                if ((flags & CompressedFlag) == 0)
                {
                    target.Write(Take(ref chunks, length));
                    continue;
                }
                var block = Take(ref chunks, ReadLength(ref chunks, length));
                if ((flags & ExtraPasses) != 0 || flags > ExtraPasses)
                    throw new InvalidDataException($"Chunks of the kind {flags} are unknown.");
                if (buffer.Length < length)
                {
                    ArrayPool<byte>.Shared.Return(buffer);
                    buffer = ArrayPool<byte>.Shared.Rent(length);
                }
                var content = buffer.AsSpan(0, length);
                if (LZ4Codec.Decode(block, content) != length)
                    throw new InvalidDataException("A chunk doesn't hold what it promises.");
                target.Write(content);
            }
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }

    public static byte[] Encode(ReadOnlySpan<byte> content)
    {
        var chunks = new MemoryStream();
        var writer = new BinaryWriter(chunks);
        var block = new byte[LZ4Codec.MaximumOutputSize(ChunkSize)];
        while (!content.IsEmpty)
        {
            var chunk = content[..Math.Min(ChunkSize, content.Length)];
            content = content[chunk.Length..];
            int packed = LZ4Codec.Encode(chunk, block, LZ4Level.L09_HC);
            bool saves = packed < chunk.Length;
            writer.Write7BitEncodedInt64(saves ? (long)(CompressedFlag | HighFlag) : 0);
            writer.Write7BitEncodedInt64(chunk.Length);
            if (saves)
                writer.Write7BitEncodedInt64(packed);
            writer.Write(saves ? block.AsSpan(0, packed) : chunk);
        }
        return chunks.ToArray();
    }

    static int ReadLength(ref ReadOnlySpan<byte> rest, long most)
    {
        ulong length = ReadNumber(ref rest);
        return length <= (ulong)Math.Min(most, Array.MaxLength)
            ? (int)length
            : throw new InvalidDataException($"A chunk is {length} bytes long where {most} are the most.");
    }

    /// <summary>Seven bits a byte, the lowest first; the top bit says that another byte follows.</summary>
    static ulong ReadNumber(ref ReadOnlySpan<byte> rest)
    {
        ulong number = 0;
        for (int shift = 0; shift < 70; shift += 7)
        {
            byte next = Take(ref rest, 1)[0];
            number |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
                return number;
        }
        throw new InvalidDataException("A number in the chunks has no end.");
    }

    static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> rest, int count)
    {
        if (count > rest.Length)
            throw new InvalidDataException("The chunks are cut off.");
        var taken = rest[..count];
        rest = rest[count..];
        return taken;
    }
}
