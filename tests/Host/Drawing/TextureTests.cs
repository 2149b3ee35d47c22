/*
 * Checks how Texture reads image files and raw pixels. CreatePng encodes a red image, and
 * ChangeSize lets its header claim a size that the data does not have. DamagedFiles passes such
 * files to the rejection test, which expects null, a single message with the name and little
 * allocated memory. The other tests read a valid file and convert pixels in both directions.
 */
using System.Buffers.Binary;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public class TextureTests
{
    static byte[] CreatePng(int width, int height)
    {
        using var bitmap = new SKBitmap(width, height);
        bitmap.Erase(SKColors.Red);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>Changes the size that the header of a PNG file claims.</summary>
    static byte[] ChangeSize(byte[] png, int width, int height)
    {
        BinaryPrimitives.WriteInt32BigEndian(png.AsSpan(16), width);
        BinaryPrimitives.WriteInt32BigEndian(png.AsSpan(20), height);
        // The checksum at byte 29 covers the chunk type and the header data, bytes 12 to 28, so
        // both sizes must be written before it is computed. With a matching checksum, the claimed
        // size is what the reader has to reject. The caller's array is modified and returned.
        BinaryPrimitives.WriteUInt32BigEndian(png.AsSpan(29), GetCrc(png.AsSpan(12, 17)));
        return png;
    }

    static uint GetCrc(ReadOnlySpan<byte> bytes)
    {
        uint crc = uint.MaxValue;
        foreach (byte part in bytes)
        {
            crc ^= part;
            for (int bit = 0; bit < 8; bit++)
                crc = crc >> 1 ^ (crc & 1) * 0xedb88320;
        }
        return ~crc;
    }

    public static TheoryData<string, byte[]> DamagedFiles =>
        new()
        {
            { "empty", [] },
            { "text", "no picture"u8.ToArray() },
            { "cut", CreatePng(300, 300)[..^40] },
            { "wide", ChangeSize(CreatePng(4, 4), 8193, 4) },
            { "high", ChangeSize(CreatePng(4, 4), 4, 500_000_000) },
        };

    [Theory, MemberData(nameof(DamagedFiles))]
    public void A_damaged_file_is_rejected_with_a_log_message_and_without_allocating_its_pixels(
        string name,
        byte[] file
    )
    {
        var messages = new List<string>();
        Log.Sink = (_, message) => messages.Add(message);
        try
        {
            long before = GC.GetTotalAllocatedBytes();
            Assert.Null(Texture.FromBytes(file, name));
            Assert.Contains($"'{name}'", Assert.Single(messages));
            // The claimed 4 x 500,000,000 pixels would take 8 GB at four bytes each, far above
            // this limit.
            Assert.True(GC.GetTotalAllocatedBytes() - before < 1_000_000);
        }
        finally
        {
            Log.Sink = null;
        }
    }

    [Fact]
    public void A_file_of_the_maximum_size_can_be_read()
    {
        // The maximum itself must still be accepted.
        using var texture = Texture.FromBytes(CreatePng(Texture.MaxSize, 2), "long")!;
        Assert.Equal((Texture.MaxSize, 2), (texture.Width, texture.Height));
        Assert.Equal([255, 0, 0], texture.ToPixels(alpha: false)[..3]);
    }

    [Fact]
    public void Pixels_can_be_written_and_read_back()
    {
        byte[] rgba = [10, 20, 30, 255, 255, 0, 0, 128];
        using var texture = Texture.FromPixels(rgba, 2, 1, "two");
        Assert.Equal(rgba, texture.ToPixels());
        // Six bytes for two pixels are read as RGB, and the missing alpha becomes 255.
        using var solid = Texture.FromPixels([10, 20, 30, 40, 50, 60], 1, 2, "solid");
        Assert.Equal([10, 20, 30, 255, 40, 50, 60, 255], solid.ToPixels());
        // Three pixels need 12 bytes with alpha or 9 without, so 8 bytes match neither.
        Assert.Throws<ArgumentException>(() => Texture.FromPixels(rgba, 3, 1, "three"));
    }
}
