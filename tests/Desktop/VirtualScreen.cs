using System.Buffers.Binary;
using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>
/// An X server without a monitor. Programs can open windows on it, and tests can read its pixels and send keys.
/// </summary>
sealed partial class VirtualScreen : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("screen-");
    readonly Process server;

    public VirtualScreen(int width, int height)
    {
        // The X server writes the number of its display to the output, and its pixels to a file in the folder.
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
            "-noreset", // Otherwise it would be unavailable for a moment after a program has closed its window.
        ];
        server = Process.Start(new ProcessStartInfo("Xvfb", arguments) { RedirectStandardOutput = true })!;
        Name = ":" + server.StandardOutput.ReadLine();
    }

    /// <summary>Name of the display, for the environment variable DISPLAY.</summary>
    public string Name { get; }

    /// <summary>
    /// Returns the current contents of the screen. They are stored as an XWD file: a header of big-endian numbers, a
    /// color table, and the pixels.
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
        const int bytesPerColor = 12;
        int bytesPerLine = ReadNumber(12);
        int colors = ReadNumber(19);
        Assert.Equal(32, ReadNumber(11)); // Bits per pixel.

        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        for (int y = 0; y < height; y++)
            file.AsSpan(headerSize + colors * bytesPerColor + y * bytesPerLine, width * 4)
                .CopyTo(bitmap.GetPixelSpan()[(y * bitmap.RowBytes)..]);
        return bitmap;

        int ReadNumber(int index) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(index * 4));
    }

    /// <summary>Presses and releases a key in the window that has the focus, as if it had happened some time ago.</summary>
    public void TapKey(char key, int millisecondsAgo)
    {
        const int keyPress = 2;
        const int keyRelease = 3;
        nint display = XOpenDisplay(Name);
        _ = XGetInputFocus(display, out nint window, out _);
        var keyEvent = new nint[24];
        keyEvent[4] = window;
        keyEvent[7] = (nint)(Environment.TickCount64 - millisecondsAgo);
        keyEvent[10] = (nint)XKeysymToKeycode(display, key) << 32;
        foreach (int type in (int[])[keyPress, keyRelease])
        {
            keyEvent[0] = type;
            _ = XSendEvent(display, window, propagate: 0, eventMask: 1 << (type - keyPress), keyEvent);
        }
        _ = XCloseDisplay(display); // This also sends the events.
    }

    public void Dispose()
    {
        server.Kill();
        server.WaitForExit();
        server.Dispose();
        folder.Delete(recursive: true);
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string name);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetInputFocus(nint display, out nint window, out int revertTo);

    [LibraryImport("libX11.so.6")]
    private static partial byte XKeysymToKeycode(nint display, nint keySymbol);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, int propagate, nint eventMask, nint[] keyEvent);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);
}
