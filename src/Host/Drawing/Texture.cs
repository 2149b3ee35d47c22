using SkiaSharp;

namespace Orrik.Host;

/// <summary>Pixels to draw with. Released by hand; a released one draws nothing.</summary>
public sealed class Texture : IDisposable
{
    public const int MaxSize = 8192;

    Texture(SKImage image, string name) => (Image, Name) = (image, name);

    public string Name { get; }
    public SKImage Image { get; private set; }
    public int Width => Image.Width;
    public int Height => Image.Height;
    public bool IsAlive { get; private set; } = true;

    /// <summary>
    /// From the bytes of a PNG, JPEG or WebP file; null, with a line in the log, when they are broken or too large. Any
    /// thread may call it.
    /// </summary>
    public static Texture? FromBytes(ReadOnlySpan<byte> file, string name)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec == null)
            return Reject(name, "is no picture");

        var info = new SKImageInfo(
            codec.Info.Width,
            codec.Info.Height,
            SKImageInfo.PlatformColorType,
            SKAlphaType.Premul
        );
        if (info.Width > MaxSize || info.Height > MaxSize)
            return Reject(name, $"is too large: {info.Width} x {info.Height}, {MaxSize} at most");

        using var bitmap = new SKBitmap();
        if (!bitmap.TryAllocPixels(info))
            return Reject(name, "finds no memory");
        if (codec.GetPixels(info, bitmap.GetPixels()) != SKCodecResult.Success)
            return Reject(name, "is broken");
        bitmap.SetImmutable(); // so that its pixels are not copied
        return new(SKImage.FromBitmap(bitmap), name);
    }

    /// <summary>From rows of 3 bytes (red, green, blue) or 4 (and alpha) for each pixel, from the top.</summary>
    public static Texture FromPixels(ReadOnlySpan<byte> pixels, int width, int height, string name)
    {
        if (width is < 1 or > MaxSize || height is < 1 or > MaxSize)
            throw new ArgumentException($"The picture '{name}' can't be {width} x {height}.");
        int count = width * height;
        if (pixels.Length == count * 3)
            pixels = AddAlpha(pixels);
        if (pixels.Length != count * 4)
            throw new ArgumentException(
                $"The picture '{name}' needs 3 or 4 bytes for each of its {count} pixels, not {pixels.Length} in all."
            );
        return new(SKImage.FromPixelCopy(new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), pixels), name);
    }

    public static Texture FromImage(SKImage image, string name) => new(image, name);

    /// <summary>Its pixels as <see cref="FromPixels"/> takes them.</summary>
    public byte[] ToPixels(bool alpha = true) => ToPixels(Image, alpha);

    public static unsafe byte[] ToPixels(SKImage image, bool alpha = true)
    {
        var pixels = new byte[image.Width * image.Height * 4];
        fixed (byte* info = pixels)
            if (
                !image.ReadPixels(
                    new(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul),
                    (nint)info
                )
            )
                throw new InvalidOperationException("The pixels can't be read.");
        return alpha ? pixels : RemoveAlpha(pixels);
    }

    /// <summary>
    /// Shows other pixels from now on, everywhere it is drawn: for film and what a camera sees. The picture owns them.
    /// </summary>
    public void ReplaceImage(SKImage image)
    {
        if (IsAlive)
            Image.Dispose();
        (Image, IsAlive) = (image, true);
    }

    public void Dispose()
    {
        if (!IsAlive)
            return;
        IsAlive = false;
        Image.Dispose();
    }

    static Texture? Reject(string name, string problem)
    {
        Log.Warn($"The picture '{name}' {problem}.");
        return null;
    }

    static byte[] AddAlpha(ReadOnlySpan<byte> rgb)
    {
        var rgba = new byte[rgb.Length / 3 * 4];
        for (int from = 0, to = 0; from < rgb.Length; from += 3, to += 4)
        {
            rgb.Slice(from, 3).CopyTo(rgba.AsSpan(to));
            rgba[to + 3] = 255;
        }
        return rgba;
    }

    static byte[] RemoveAlpha(ReadOnlySpan<byte> rgba)
    {
        var rgb = new byte[rgba.Length / 4 * 3];
        for (int from = 0, to = 0; to < rgb.Length; from += 4, to += 3)
            rgba.Slice(from, 3).CopyTo(rgb.AsSpan(to));
        return rgb;
    }
}
