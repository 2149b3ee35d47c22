using SkiaSharp;

namespace Orrik.Host;

/// <summary>Pixels to draw with. Released by hand; a released one draws nothing.</summary>
public sealed partial class Picture : IDisposable
{
    public const int LargestSide = 8192;

    Picture(SKImage image, string name) => (Image, Name) = (image, name);

    public string Name { get; }
    public SKImage Image { get; }
    public int Width => Image.Width;
    public int Height => Image.Height;
    public bool Alive { get; private set; } = true;

    /// <summary>From the bytes of a PNG, JPEG or WebP file; null, with a line in the log, when they are broken or too large. Any thread may call it.</summary>
    public static Picture? FromBytes(ReadOnlySpan<byte> file, string name) => throw new NotImplementedException();

    public static Picture FromImage(SKImage image, string name) => new(image, name);

    public void Dispose()
    {
        if (!Alive) return;
        Alive = false;
        Image.Dispose();
    }
}
