using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>
/// A sprite of an atlas: its position in pixels, and the width of the borders that keep their size when it is
/// stretched.
/// </summary>
public sealed record AtlasSprite(string Name, SKRectI Area, SKRectI Border);

/// <summary>
/// Draws a picture file that the game loads by its path: a single texture, or an atlas with several sprites.
/// </summary>
public sealed class PictureJob
{
    /// <summary>Distance between two sprites of an atlas, in pixels. Half of it lies around each sprite.</summary>
    const int Gap = 4;

    /// <summary>Maximum width of an atlas, in pixels.</summary>
    const int MaxWidth = 2048;

    readonly IReadOnlyList<(string Name, Picture Picture)> pictures;

    /// <summary>
    /// Path by which the game loads the file, without extension, such as "Atlases/Character/Full/00001_mira_a_full".
    /// </summary>
    public string Path { get; }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The sprites of an atlas; null for a texture.</summary>
    public IReadOnlyList<AtlasSprite>? Sprites { get; }

    /// <summary>Creates a job for a single texture.</summary>
    public PictureJob(string path, Picture texture)
    {
        Path = path;
        Width = texture.Width;
        Height = texture.Height;
        pictures = [("", texture)];
    }

    /// <summary>
    /// Creates a job for an atlas. The sprites are placed in rows, beginning with the tallest, so that little space is
    /// wasted.
    /// </summary>
    public PictureJob(string path, IReadOnlyList<(string Name, Picture Picture)> sprites)
    {
        Path = path;
        pictures =
        [
            .. sprites
                .OrderByDescending(static sprite => sprite.Picture.Height)
                .ThenBy(static sprite => sprite.Name, StringComparer.Ordinal),
        ];

        // Make the atlas roughly square, with 5 % more area for the space that remains at the ends of the rows.
        double area = pictures.Sum(static sprite =>
            (sprite.Picture.Width + Gap) * (double)(sprite.Picture.Height + Gap)
        );
        int widestSprite = pictures.Max(static sprite => sprite.Picture.Width) + Gap;
        int maxRowWidth = Math.Clamp((int)Math.Sqrt(area * 1.05), widestSprite, MaxWidth);

        int x = 0;
        int y = 0;
        int rowHeight = 0;
        var atlasSprites = new List<AtlasSprite>();
        foreach (var (name, picture) in pictures)
        {
            if (x + picture.Width + Gap > maxRowWidth)
            {
                x = 0;
                y += rowHeight;
                rowHeight = 0;
            }
            var spriteArea = SKRectI.Create(x + Gap / 2, y + Gap / 2, picture.Width, picture.Height);
            atlasSprites.Add(new(name, spriteArea, picture.Border));
            x += picture.Width + Gap;
            rowHeight = Math.Max(rowHeight, picture.Height + Gap);
            Width = Math.Max(Width, x);
        }
        Height = y + rowHeight;
        Sprites = atlasSprites;
    }

    /// <summary>Returns a hash of everything that determines the content of the file.</summary>
    public string GetFingerprint()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        foreach (var (name, picture) in pictures)
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"{name} {picture.Width} {picture.Height} {picture.Border}"));
            hash.AppendData(picture.Serialize());
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    /// <summary>Draws the texture or the atlas. Several jobs can be drawn in parallel.</summary>
    public SKImage Draw()
    {
        if (Sprites is not { } atlasSprites)
            return pictures[0].Picture.Render();

        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (int i = 0; i < pictures.Count; i++)
        {
            // Extend the edge pixels of the sprite into the gap. Otherwise the colors next to it would show at its
            // edges when the game scales it.
            using var sprite = pictures[i].Picture.Render();
            var area = atlasSprites[i].Area;
            using var extendedSprite = sprite.ToShader(
                SKShaderTileMode.Clamp,
                SKShaderTileMode.Clamp,
                SKSamplingOptions.Default,
                SKMatrix.CreateTranslation(area.Left, area.Top)
            );
            using var paint = new SKPaint { Shader = extendedSprite };
            surface.Canvas.DrawRect(SKRect.Inflate(area, Gap / 2, Gap / 2), paint);
        }
        return surface.Snapshot();
    }

    /// <summary>Draws the texture or the atlas, and returns it as PNG.</summary>
    public byte[] Encode()
    {
        using var image = Draw();
        return Encode(image);
    }

    /// <summary>Returns an image as PNG.</summary>
    public static byte[] Encode(SKImage image)
    {
        using var pixels = image.PeekPixels();
        // Pictures with large areas of one color become smallest without filters, in a third of the time.
        using var data =
            pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.None, 3))
            ?? throw new InvalidOperationException("A picture can't be written as PNG.");
        return data.ToArray();
    }
}
