/*
 * Tests the pack format in its plain layout, 4096, and its masked layout, 4097, from writing
 * through lookup to reading. CreatePack writes the same three files in whichever version and
 * options a test asks for, and Open turns a refused pack into null. Other tests build or alter the
 * bytes by hand to cover packs that PackWriter does not produce: foreign padding, truncation,
 * damaged sizes and duplicate paths. Damaged input must lead to null, without exceptions or large
 * buffers.
 */
using System.Buffers.Binary;
using System.Text;
using Velmora.Data;
using static Velmora.Data.FPKOptionFlags;

namespace Velmora.Tests;

public class PackTests
{
    /// <summary>
    /// The contents cover text that compresses well, binary data of odd length and an empty file.
    /// One path has a backslash and a character outside ASCII, which takes more than one byte in
    /// UTF-8.
    /// </summary>
    static readonly Dictionary<string, byte[]> files = new()
    {
        ["Tables/A.bsv"] = Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat("a star, a song; ", 100))),
        ["Voice\\星_01.opus"] = [.. Enumerable.Range(0, 1001).Select(i => (byte)(i * 7))],
        ["none"] = [],
    };

    static byte[] CreatePack(int version = PackWriter.PlainVersion, FPKOptionFlags options = NONE)
    {
        var writer = new PackWriter(version, options);
        foreach (var (path, content) in files)
            writer.Add(path, content);
        return writer.ToArray();
    }

    static FPKFile? Open(byte[] pack)
    {
        var file = new FPKFile();
        return file.Open(new MemoryStream(pack)) ? file : null;
    }

    /// <summary>
    /// The plain layout stores contents unchanged even if compression and encryption are requested.
    /// In the masked layout the options take effect, and without options only the path is hidden.
    /// </summary>
    [Theory]
    [InlineData(4096, NONE, true)]
    [InlineData(4096, COMPRESS_LZ4 | ENCRYPTED, true)]
    [InlineData(4097, NONE, true)]
    [InlineData(4097, COMPRESS_LZ4, false)]
    [InlineData(4097, ENCRYPTED, false)]
    [InlineData(4097, ENCRYPTED_XS, false)]
    [InlineData(4097, ENCRYPTED_XS | COMPRESS_LZ4, false)]
    public void Packed_files_can_be_read_again(int version, FPKOptionFlags options, bool isStoredUnchanged)
    {
        var bytes = CreatePack(version, options);
        var pack = Open(bytes)!;

        Assert.Equal(files.Count, pack.FileCount);
        foreach (var (path, content) in files)
        {
            int index = pack.FindFileFromPath(path);
            Assert.Equal(path, pack.GetFileName(index));
            Assert.Equal(content, pack.GetFileData(index));
            // An empty content would be found in any pack at position 0, so it proves nothing.
            if (content.Length > 0)
                Assert.Equal(isStoredUnchanged, bytes.AsSpan().IndexOf(content) >= 0);
        }
        Assert.Equal(version == 4096, bytes.AsSpan().IndexOf("Tables/A.bsv"u8) >= 0);
    }

    /// <summary>Other readers do not accept an empty block.</summary>
    [Fact]
    public void Empty_files_are_stored_as_a_block_of_one_byte()
    {
        var writer = new PackWriter(PackWriter.MaskedVersion, COMPRESS_LZ4);
        writer.Add("none", []);
        var bytes = writer.ToArray();
        // The pack consists of the header, the block, four integers of the index, and the path.
        Assert.Equal((28 + 1 + 16 + 4, 0), (bytes.Length, bytes[28]));
    }

    [Fact]
    public void Packs_of_other_tools_in_the_plain_layout_can_be_read()
    {
        // The header has 28 bytes, the content 5, and the index 144: four integers and a path of up to 128 bytes.
        var bytes = new byte[28 + 5 + 144];
        // The index starts at 33, which is 28 + 5, right after the content.
        int[] header = [4096, 0, 5, 5, 33, 1, 0];
        // The entry holds the start of the content, its two sizes and the length of the path.
        // "Tables/A.bsv" has 12 bytes, so the rubbish after it must be ignored.
        int[] index = [28, 5, 5, 12];
        for (int i = 0; i < header.Length; i++)
            BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(4 * i), header[i]);
        "hello"u8.CopyTo(bytes.AsSpan(28));
        for (int i = 0; i < index.Length; i++)
            BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(33 + 4 * i), index[i]);
        "Tables/A.bsvrubbish"u8.CopyTo(bytes.AsSpan(49));

        var pack = Open(bytes)!;
        Assert.All(
            ["Tables/A.bsv", "tables/a.bsv", "TABLES\\A.bsv"],
            path => Assert.Equal(0, pack.FindFileFromPath(path))
        );
        Assert.Equal(-1, pack.FindFileFromPath("Tables/A.bsvrubbish"));
        Assert.Equal("hello"u8, pack.GetFileData(0)!);
        // The pack has one file, so index 1 is out of range and gives null.
        Assert.Null(pack.GetFileData(1));

        // Offset 37 is 33 + 4, the lowest byte of the second integer, which goes from 5 to 6. The
        // pack still opens, and only reading the file fails.
        bytes[37]++; // An entry whose two sizes differ, though nothing is compressed.
        Assert.Null(Open(bytes)!.GetFileData(0));
    }

    [Theory]
    [InlineData("A/x", "033432ef2e7084dcf5eecc8e")]
    [InlineData("a/x", "2ebec9b5f2bf7eae229f030d")]
    [InlineData("Voice/星.opus", "e37e97536edcca247aca30ab")]
    public void The_keystream_depends_on_the_path_including_its_letter_case(string path, string expected)
    {
        // Applied to zero bytes, the keystream shows up unchanged in the result.
        var bytes = new byte[12];
        FPKUtil.EncDec2(bytes, path);
        Assert.Equal(expected, Convert.ToHexStringLower(bytes));
    }

    [Fact]
    public void The_simple_mask_increases_by_one_step_every_two_bytes()
    {
        var mask = new byte[1101];
        FPKUtil.EncDec(mask, "ab");
        // The first two bytes are the sum of the letters, 97 + 98 = 195, the next two are 195 plus
        // one step, and so on. The cast to byte wraps the sum at 256, so the step may also be
        // negative. It is taken from the mask itself, so only the regular growth is checked.
        int first = 'a' + 'b';
        int step = mask[2] - mask[0];
        Assert.Equal(Enumerable.Range(0, mask.Length).Select(i => (byte)(first + i / 2 * step)), mask);
    }

    [Theory]
    [InlineData(4096)]
    [InlineData(4097)]
    public void Truncated_packs_are_not_opened(int version)
    {
        var bytes = CreatePack(version);
        // Tries every shorter length from 0 up to one byte less than the whole pack.
        for (int length = 0; length < bytes.Length; length++)
            Assert.Null(Open(bytes[..length]));
    }

    [Theory]
    [InlineData(4096, NONE)]
    [InlineData(4097, NONE)]
    [InlineData(4097, COMPRESS_LZ4)]
    public void Damaged_headers_neither_cause_exceptions_nor_large_allocations(int version, FPKOptionFlags options)
    {
        var validPack = CreatePack(version, options);
        // The pack ends with its last index entry: four integers and the path, which the plain layout extends to 128
        // bytes.
        var lastPath = files.Keys.Order(StringComparer.Ordinal).Last();
        int pathSize = version == 4096 ? 128 : Encoding.UTF8.GetByteCount(lastPath);
        int lastEntry = validPack.Length - 16 - pathSize;
        // Covers the six header integers after the version and the four integers of the last
        // entry.
        var offsets = Enumerable
            .Range(1, 6)
            .Select(i => 4 * i)
            .Concat(Enumerable.Range(0, 4).Select(i => lastEntry + 4 * i));
        foreach (int offset in offsets)
        foreach (byte mask in (byte[])[0x7F, 0x80, 0xFF])
        {
            byte[] damaged = [.. validPack];
            // Changes the highest byte of a little-endian integer. For a small plain value, 0x7F
            // makes it huge, while 0x80 and 0xFF make it negative.
            damaged[offset + 3] ^= mask;
            long allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
            // A damaged pack may still open, in which case its files are read too, since the
            // damage may matter only there.
            if (Open(damaged) is { } pack)
                for (int i = 0; i < pack.FileCount; i++)
                    pack.GetFileData(i);
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - allocatedBefore, 0, 1 << 20);
        }
    }

    [Fact]
    public void Paths_that_are_too_long_or_already_in_the_pack_are_rejected()
    {
        var writer = new PackWriter();
        // A length of 128 is the limit and is accepted. The capital letters are rejected because
        // paths are compared without regard to case.
        writer.Add(new('a', 128), []);
        Assert.Throws<ArgumentException>(() => writer.Add(new('b', 129), []));
        Assert.Throws<ArgumentException>(() => writer.Add(new('A', 128), []));
    }

    [Fact]
    public void Packs_with_two_paths_that_differ_only_in_letter_case_are_not_opened()
    {
        var writer = new PackWriter();
        // PackWriter refuses paths that differ only in case, so distinct ones are added and the
        // bytes changed afterwards.
        writer.Add("a1", []);
        writer.Add("a2", []);
        var bytes = writer.ToArray();
        // The last 128 bytes are the second path. Change it to A1.
        bytes[^128] = (byte)'A';
        bytes[^127] = (byte)'1';
        Assert.Null(Open(bytes));
    }
}
