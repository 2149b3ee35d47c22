using SkiaSharp;

namespace Orrik.Host;

/// <summary>Pixels to draw with. Released by hand; a released one draws nothing.</summary>
public sealed class Picture : IDisposable
{
    public const int LargestSide = 8192;

    Picture(SKImage image, string name) => (Image, Name) = (image, name);

    public string Name { get; }
    public SKImage Image { get; private set; }
    public int Width => Image.Width;
    public int Height => Image.Height;
    public bool Alive { get; private set; } = true;

    /// <summary>
    /// From the bytes of a PNG, JPEG or WebP file; null, with a line in the log, when they are broken or too large. Any
    /// thread may call it.
    /// </summary>
    public static Picture? FromBytes(ReadOnlySpan<byte> file, string name)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec == null)
            return Refuse(name, "is no picture");

        var info = new SKImageInfo(
            codec.Info.Width,
            codec.Info.Height,
            SKImageInfo.PlatformColorType,
            SKAlphaType.Premul
        );
        if (info.Width > LargestSide || info.Height > LargestSide)
            return Refuse(name, $"is too large: {info.Width} x {info.Height}, {LargestSide} at most");

        using var bitmap = new SKBitmap();
        if (!bitmap.TryAllocPixels(info))
            return Refuse(name, "finds no memory");
        if (codec.GetPixels(info, bitmap.GetPixels()) != SKCodecResult.Success)
            return Refuse(name, "is broken");
        bitmap.SetImmutable(); // so that its pixels are not copied
        return new(SKImage.FromBitmap(bitmap), name);
    }

    /// <summary>From rows of 3 bytes (red, green, blue) or 4 (and alpha) for each pixel, from the top.</summary>
    public static Picture FromPixels(ReadOnlySpan<byte> pixels, int width, int height, string name)
    {
        if (width is < 1 or > LargestSide || height is < 1 or > LargestSide)
            throw new ArgumentException($"The picture '{name}' can't be {width} x {height}.");
        int count = width * height;
        if (pixels.Length == count * 3)
            pixels = Widen(pixels);
        if (pixels.Length != count * 4)
            throw new ArgumentException(
                $"The picture '{name}' needs 3 or 4 bytes for each of its {count} pixels, not {pixels.Length} in all."
            );
        return new(SKImage.FromPixelCopy(new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), pixels), name);
    }

    public static Picture FromImage(SKImage image, string name) => new(image, name);

    /// <summary>Its pixels as <see cref="FromPixels"/> takes them.</summary>
    public byte[] ToPixels(bool alpha = true) => ToPixels(Image, alpha);

    public static unsafe byte[] ToPixels(SKImage image, bool alpha = true)
    {
        var pixels = new byte[image.Width * image.Height * 4];
        fixed (byte* start = pixels)
            if (
                !image.ReadPixels(
                    new(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul),
                    (nint)start
                )
            )
                throw new InvalidOperationException("The pixels can't be read.");
        return alpha ? pixels : Narrow(pixels);
    }

    /// <summary>
    /// Shows other pixels from now on, everywhere it is drawn: for film and what a camera sees. The picture owns them.
    /// </summary>
    public void Replace(SKImage image)
    {
        if (Alive)
            Image.Dispose();
        (Image, Alive) = (image, true);
    }

    public void Dispose()
    {
        if (!Alive)
            return;
        Alive = false;
        Image.Dispose();
    }

    static Picture? Refuse(string name, string why)
    {
        Log.Warn($"The picture '{name}' {why}.");
        return null;
    }

    static byte[] Widen(ReadOnlySpan<byte> rgb)
    {
        var rgba = new byte[rgb.Length / 3 * 4];
        for (int from = 0, to = 0; from < rgb.Length; from += 3, to += 4)
        {
            rgb.Slice(from, 3).CopyTo(rgba.AsSpan(to));
            rgba[to + 3] = 255;
        }
        return rgba;
    }

    static byte[] Narrow(ReadOnlySpan<byte> rgba)
    {
        var rgb = new byte[rgba.Length / 4 * 3];
        for (int from = 0, to = 0; to < rgb.Length; from += 4, to += 3)
            rgba.Slice(from, 3).CopyTo(rgb.AsSpan(to));
        return rgb;
    }
}
