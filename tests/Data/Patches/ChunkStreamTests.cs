/*
 * Tests the chunked encoding used for patches, with hand-made chunks as well as content encoded by
 * ChunkStream itself. A chunk has flags, the content length, for compressed chunks also the
 * compressed length, and then the data. Lengths take seven bits per byte, lowest first, and a set
 * top bit means that more follow.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class ChunkStreamTests
{
    static byte[] Decode(byte[] chunks, long maxBytes = 1 << 30)
    {
        var target = new MemoryStream();
        ChunkStream.Decode(chunks, target, maxBytes);
        return target.ToArray();
    }

    [Fact]
    public void Files_of_other_tools_can_be_decoded()
    {
        Assert.Empty(Decode([]));
        Assert.Equal("hello"u8, Decode([0, 5, .. "hello"u8]));
        Assert.Equal("hello"u8, Decode([2, 0x85, 0, .. "hello"u8, 0, 0])); // A length of two bytes, then an empty chunk.
        // An LZ4 block: the letter a, 19 repetitions of it, and the text "hello".
        byte[] block = [0x1F, (byte)'a', 1, 0, 0, 0x50, .. "hello"u8];
        Assert.Equal("aaaaaaaaaaaaaaaaaaaahello"u8, Decode([1, 25, 11, .. block]));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData((1 << 20) + 1)]
    [InlineData(3 << 20)]
    public void Encoded_content_is_unchanged_after_decoding(int size)
    {
        // Runs of 50 equal bytes compress well and noise does not. The fixed seed keeps the noise
        // the same in each run.
        byte[] text = [.. Enumerable.Range(0, size).Select(i => (byte)(i / 50))];
        byte[] noise = new byte[size];
        new Random(1).NextBytes(noise);
        // The limit equals the size, so content that just reaches it must be accepted.
        Assert.Equal(text, Decode(ChunkStream.Encode(text), size));
        Assert.Equal(noise, Decode(ChunkStream.Encode(noise), size));
        if (size > 100)
            Assert.InRange(ChunkStream.Encode(text).Length, 1, size / 10);
    }

    [Theory]
    [InlineData(new byte[] { 0 })]
    [InlineData(new byte[] { 0, 5, 1, 2, 3, 4 })]
    [InlineData(new byte[] { 0, 0x85 })]
    [InlineData(new byte[] { 1, 5 })]
    [InlineData(new byte[] { 1, 5, 6, 0x50, 1, 2, 3, 4, 5 })] // Compressed data longer than the content.
    [InlineData(new byte[] { 1, 7, 6, 0x50, 1, 2, 3, 4, 5 })] // 5 bytes of content instead of 7.
    [InlineData(new byte[] { 5, 9, 6, 0x50, 1, 2, 3, 4, 5 })] // Unsupported flags.
    [InlineData(new byte[] { 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0x80, 0 })]
    [InlineData(new byte[] { 0, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 1 })]
    public void Corrupt_chunks_are_rejected(byte[] chunks) => Assert.Throws<InvalidDataException>(() => Decode(chunks));

    [Fact]
    public void Chunks_beyond_the_allowed_size_are_rejected_without_allocating_memory()
    {
        long allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
        // The length bytes stand for 2^30 - 1, about a billion, which must be refused before a
        // buffer is created.
        Assert.Throws<InvalidDataException>(() => Decode([1, 0xFF, 0xFF, 0xFF, 0xFF, 3, 1, 0], maxBytes: 1000));
        // Each chunk has two bytes and fits, but together they exceed 3, so the limit applies to
        // the total.
        Assert.Throws<InvalidDataException>(() => Decode([0, 2, 1, 1, 0, 2, 1, 1], maxBytes: 3));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - allocatedBefore, 0, 1 << 20);
    }
}
