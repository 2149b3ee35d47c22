/*
 * Checks how Picture reads image files and raw pixels. The bad files are made in memory: Png
 * encodes a small red picture, and Claiming makes its header promise another size. For each of
 * them, Picture.FromBytes has to return null and log one line with the name.
 */
using System.Buffers.Binary;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public class PictureTests
{
    static byte[] Png(int width, int height)
    {
        using var bitmap = new SKBitmap(width, height);
        bitmap.Erase(SKColors.Red);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>The same file with another size in its head.</summary>
    static byte[] Claiming(byte[] png, int width, int height)
    {
        // In a PNG file, the type of the header chunk starts at byte 12, the width at 16, the
        // height at 20 and the checksum at 29. The checksum covers the 17 bytes from 12 to 28, so
        // it is computed last; a wrong one could get the file refused for another reason than its
        // size. The array is changed in place.
        BinaryPrimitives.WriteInt32BigEndian(png.AsSpan(16), width);
        BinaryPrimitives.WriteInt32BigEndian(png.AsSpan(20), height);
        BinaryPrimitives.WriteUInt32BigEndian(png.AsSpan(29), Crc(png.AsSpan(12, 17)));
        return png;
    }

    static uint Crc(ReadOnlySpan<byte> bytes)
    {
        uint crc = uint.MaxValue;
        foreach (byte part in bytes)
        {
            crc ^= part;
            // This is the CRC-32 of PNG, bit by bit. The multiplication applies the polynomial
            // only if the bit shifted out is 1.
            for (int bit = 0; bit < 8; bit++)
                crc = crc >> 1 ^ (crc & 1) * 0xedb88320;
        }
        return ~crc;
    }

    public static TheoryData<string, byte[]> Bad =>
        new()
        {
            { "empty", [] },
            { "text", "no picture"u8.ToArray() },
            { "cut", Png(300, 300)[..^40] },
            { "wide", Claiming(Png(4, 4), 8193, 4) },
            { "high", Claiming(Png(4, 4), 4, 500_000_000) },
        };

    [Theory, MemberData(nameof(Bad))]
    public void ABadFileIsRefusedByName(string name, byte[] file)
    {
        var lines = new List<string>();
        Log.Sink = (_, line) => lines.Add(line);
        try
        {
            long before = GC.GetTotalAllocatedBytes();
            Assert.Null(Picture.FromBytes(file, name));
            Assert.Contains($"'{name}'", Assert.Single(lines));
            // At four bytes per pixel, the "high" file would need 8 GB, but the cut one only
            // 360,000 bytes.
            Assert.True(GC.GetTotalAllocatedBytes() - before < 1_000_000);
        }
        finally
        {
            Log.Sink = null;
        }
    }

    [Fact]
    public void AFileOfTheLargestSideIsRead()
    {
        using var picture = Picture.FromBytes(Png(Picture.LargestSide, 2), "long")!;
        Assert.Equal((Picture.LargestSide, 2), (picture.Width, picture.Height));
        Assert.Equal([255, 0, 0], picture.ToPixels(alpha: false)[..3]);
    }

    [Fact]
    public void PixelsGoInAndOut()
    {
        byte[] rgba = [10, 20, 30, 255, 255, 0, 0, 128];
        using var picture = Picture.FromPixels(rgba, 2, 1, "two");
        Assert.Equal(rgba, picture.ToPixels());
        using var solid = Picture.FromPixels([10, 20, 30, 40, 50, 60], 1, 2, "solid");
        Assert.Equal([10, 20, 30, 255, 40, 50, 60, 255], solid.ToPixels());
        // Eight bytes fit neither three RGBA pixels (12) nor three RGB pixels (9).
        Assert.Throws<ArgumentException>(() => Picture.FromPixels(rgba, 3, 1, "three"));
    }
}
