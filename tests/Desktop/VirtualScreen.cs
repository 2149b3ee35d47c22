using System.Buffers.Binary;
using System.Diagnostics;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>A screen without a monitor, whose pixels can be read while programs draw on it.</summary>
sealed class VirtualScreen : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("screen-");
    readonly Process server;

    public VirtualScreen(int width, int height)
    {
        // It writes its number to the output, and its picture into the folder.
        string[] arguments =
        [
            "-displayfd",
            "1",
            "-screen",
            "0",
            $"{width}x{height}x24",
            "-fbdir",
            folder.FullName,
            "-nolisten",
            "tcp",
        ];
        server = Process.Start(new ProcessStartInfo("Xvfb", arguments) { RedirectStandardOutput = true })!;
        Name = ":" + server.StandardOutput.ReadLine();
    }

    /// <summary>What programs find in DISPLAY.</summary>
    public string Name { get; }

    /// <summary>
    /// What is on the screen now. The file is an XWD dump: a header of big-endian numbers, colours, then the pixels.
    /// </summary>
    public SKBitmap ReadPixels()
    {
        using var stream = new FileStream(
            Path.Combine(folder.FullName, "Xvfb_screen0"),
            FileMode.Open,
            FileAccess.Read,
            FileShare.ReadWrite
        );
        var file = new byte[stream.Length];
        stream.ReadExactly(file);
        int headerSize = ReadNumber(0);
        int width = ReadNumber(4);
        int height = ReadNumber(5);
        int bytesPerLine = ReadNumber(12);
        int colors = ReadNumber(19);
        Assert.Equal(32, ReadNumber(11)); // bits of a pixel

        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        for (int y = 0; y < height; y++)
            file.AsSpan(headerSize + colors * 12 + y * bytesPerLine, width * 4)
                .CopyTo(bitmap.GetPixelSpan()[(y * bitmap.RowBytes)..]);
        return bitmap;

        int ReadNumber(int index) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(index * 4));
    }

    public void Dispose()
    {
        server.Kill();
        server.WaitForExit();
        server.Dispose();
        folder.Delete(recursive: true);
    }
}
