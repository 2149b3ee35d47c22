using SkiaSharp;

namespace Orrik.Host;

/// <summary>An image for drawing. It must be disposed of; afterwards, widgets that use it show nothing.</summary>
public sealed class Texture : IDisposable
{
    /// <summary>The maximum width and height in pixels.</summary>
    public const int MaxSize = 8192;

    Texture(SKImage image, string name)
    {
        Image = image;
        Name = name;
    }

    public string Name { get; }
    public SKImage Image { get; private set; }
    public int Width => Image.Width;
    public int Height => Image.Height;

    /// <summary>Whether the texture has not been disposed of.</summary>
    public bool IsAlive { get; private set; } = true;

    /// <summary>
    /// Decodes a PNG, JPEG or WebP file. If it is damaged or too large, writes a log message and returns null. Can be
    /// called from any thread.
    /// </summary>
    public static Texture? FromBytes(ReadOnlySpan<byte> file, string name)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec == null)
            return Reject(name, "is not a PNG, JPEG or WebP file");

        var info = new SKImageInfo(
            codec.Info.Width,
            codec.Info.Height,
            SKImageInfo.PlatformColorType,
            SKAlphaType.Premul
        );
        if (info.Width > MaxSize || info.Height > MaxSize)
            return Reject(
                name,
                $"is too large: it has {info.Width} x {info.Height} pixels, {MaxSize} x {MaxSize} are allowed"
            );

        using var bitmap = new SKBitmap();
        if (!bitmap.TryAllocPixels(info))
            return Reject(name, "can't be loaded, because there is not enough memory");
        if (codec.GetPixels(info, bitmap.GetPixels()) != SKCodecResult.Success)
            return Reject(name, "is damaged");
        bitmap.SetImmutable(); // Avoids copying the pixels.
        return new(SKImage.FromBitmap(bitmap), name);
    }

    /// <summary>
    /// Creates a texture from pixels, in rows from top to bottom. Each pixel has 3 bytes (red, green, blue) or 4 (also
    /// alpha).
    /// </summary>
    public static Texture FromPixels(ReadOnlySpan<byte> pixels, int width, int height, string name)
    {
        if (width is < 1 or > MaxSize || height is < 1 or > MaxSize)
            throw new ArgumentException(
                $"The image '{name}' can't have {width} x {height} pixels. Its sides must be between 1 and {MaxSize}."
            );
        int count = width * height;
        var alphaType = SKAlphaType.Unpremul;
        if (pixels.Length == count * 3)
        {
            pixels = AddAlpha(pixels);
            alphaType = SKAlphaType.Opaque;
        }
        if (pixels.Length != count * 4)
            throw new ArgumentException(
                $"The image '{name}' needs 3 or 4 bytes for each of its {count} pixels, not {pixels.Length} in total."
            );
        return new(SKImage.FromPixelCopy(new(width, height, SKColorType.Rgba8888, alphaType), pixels), name);
    }

    /// <summary>Creates a texture that owns an image.</summary>
    public static Texture FromImage(SKImage image, string name) => new(image, name);

    /// <summary>Returns the pixels in the format of <see cref="FromPixels"/>.</summary>
    public byte[] ToPixels(bool alpha = true) => ToPixels(Image, alpha);

    /// <summary>Returns the pixels of an image in the format of <see cref="FromPixels"/>.</summary>
    public static unsafe byte[] ToPixels(SKImage image, bool alpha = true)
    {
        var pixels = new byte[image.Width * image.Height * 4];
        var info = new SKImageInfo(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        fixed (byte* start = pixels)
            if (!image.ReadPixels(info, (nint)start))
                throw new InvalidOperationException("The pixels of the image can't be read.");
        return alpha ? pixels : RemoveAlpha(pixels);
    }

    /// <summary>
    /// Replaces the image, everywhere it is shown, as films and cameras do. The texture then owns the new image.
    /// </summary>
    public void ReplaceImage(SKImage image)
    {
        if (IsAlive)
            Image.Dispose();
        Image = image;
        IsAlive = true;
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
        Log.Warn($"The image '{name}' {problem}.");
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
