using System.Buffers;
using K4os.Compression.LZ4;

namespace Velmora.Data;

/// <summary>
/// Encodes and decodes the server's ".lz4" files. They consist of chunks, each of which is compressed only if that
/// makes it smaller.
/// </summary>
public static class ChunkStream
{
    public const string Extension = ".lz4";

    const ulong CompressedFlag = 1;
    const ulong HighCompressionFlag = 2;
    const int ChunkSize = 256 << 10; // Small enough for the processor's cache.

    /// <summary>Decompresses the chunks into the target stream.</summary>
    /// <exception cref="InvalidDataException">
    /// The chunks are damaged, or their content is longer than <paramref name="maxBytes"/>.
    /// </exception>
    public static void Decode(ReadOnlySpan<byte> chunks, Stream target, long maxBytes)
    {
        byte[] buffer = [];
        try
        {
            while (!chunks.IsEmpty)
            {
                ulong flags = ReadVarUInt(ref chunks);
                int length = ReadLength(ref chunks, maxBytes);
                maxBytes -= length;
                if ((flags & CompressedFlag) == 0)
                {
                    target.Write(Take(ref chunks, length));
                    continue;
                }
                var block = Take(ref chunks, ReadLength(ref chunks, length));
                if (flags > (CompressedFlag | HighCompressionFlag))
                    throw new InvalidDataException($"A chunk has unsupported flags: {flags}.");
                if (buffer.Length < length)
                {
                    ArrayPool<byte>.Shared.Return(buffer);
                    buffer = ArrayPool<byte>.Shared.Rent(length);
                }
                var content = buffer.AsSpan(0, length);
                if (LZ4Codec.Decode(block, content) != length)
                    throw new InvalidDataException("The content of a chunk does not have the stated length.");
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
            int compressedLength = LZ4Codec.Encode(chunk, block, LZ4Level.L09_HC);
            bool isSmaller = compressedLength < chunk.Length;
            writer.Write7BitEncodedInt64(isSmaller ? (long)(CompressedFlag | HighCompressionFlag) : 0);
            writer.Write7BitEncodedInt64(chunk.Length);
            if (isSmaller)
                writer.Write7BitEncodedInt64(compressedLength);
            writer.Write(isSmaller ? block.AsSpan(0, compressedLength) : chunk);
        }
        return chunks.ToArray();
    }

    static int ReadLength(ref ReadOnlySpan<byte> data, long max)
    {
        ulong length = ReadVarUInt(ref data);
        return length <= (ulong)Math.Min(max, Array.MaxLength)
            ? (int)length
            : throw new InvalidDataException($"A chunk has {length} bytes, but at most {max} are allowed.");
    }

    /// <summary>
    /// Reads an integer with seven bits per byte, lowest bits first. The top bit of a byte tells that another one
    /// follows.
    /// </summary>
    static ulong ReadVarUInt(ref ReadOnlySpan<byte> data)
    {
        ulong value = 0;
        for (int shift = 0; shift < 70; shift += 7)
        {
            byte next = Take(ref data, 1)[0];
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }
        throw new InvalidDataException("An integer in the file is too long.");
    }

    static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> data, int count)
    {
        if (count > data.Length)
            throw new InvalidDataException("The file ends within a chunk.");
        var taken = data[..count];
        data = data[count..];
        return taken;
    }
}
