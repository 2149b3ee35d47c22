using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>
/// A sprite of an atlas: where it lies, and how far from each side it keeps its form when it is stretched.
/// </summary>
public sealed record AtlasSprite(string Name, SKRectI Area, SKRectI Border);

/// <summary>One picture file that the game loads by its path: a texture, or an atlas with its sprites.</summary>
public sealed class PictureJob
{
    const int Gap = 4;
    const int MaxWidth = 2048; // two pixels around each sprite

    readonly IReadOnlyList<(string Name, Picture Picture)> pictures;

    /// <summary>
    /// A path below the client's pictures, without extension: "Atlases/Character/Full/00001_mira_a_full".
    /// </summary>
    public string Path { get; }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The sprites of an atlas; null for a texture.</summary>
    public IReadOnlyList<AtlasSprite>? Sprites { get; }

    public PictureJob(string path, Picture texture)
    {
        (Path, Width, Height) = (path, texture.Width, texture.Height);
        pictures = [("", texture)];
    }

    /// <summary>An atlas. Its sprites lie in rows, the tallest first, so that little is left empty.</summary>
    public PictureJob(string path, IReadOnlyList<(string Name, Picture Picture)> sprites)
    {
        Path = path;
        pictures =
        [
            .. sprites
                .OrderByDescending(sprite => sprite.Picture.Height)
                .ThenBy(sprite => sprite.Name, StringComparer.Ordinal),
        ];

        double area = pictures.Sum(sprite => (sprite.Picture.Width + Gap) * (double)(sprite.Picture.Height + Gap));
        int maxRowWidth = Math.Clamp((int)Math.Sqrt(area * 1.05), pictures.Max(p => p.Picture.Width) + Gap, MaxWidth);
        int x = 0;
        int y = 0;
        int rowHeight = 0;
        var atlasSprites = new List<AtlasSprite>();
        foreach (var (name, picture) in pictures)
        {
            if (x + picture.Width + Gap > maxRowWidth)
                (x, y, rowHeight) = (0, y + rowHeight, 0);
            atlasSprites.Add(
                new(name, SKRectI.Create(x + Gap / 2, y + Gap / 2, picture.Width, picture.Height), picture.Border)
            );
            x += picture.Width + Gap;
            rowHeight = Math.Max(rowHeight, picture.Height + Gap);
            Width = Math.Max(Width, x);
        }
        Height = y + rowHeight;
        Sprites = atlasSprites;
    }

    /// <summary>Stands for all that there is to see: it is another one whenever the picture looks different.</summary>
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

    /// <summary>Paints the whole picture. Jobs share nothing, so many can be drawn at once.</summary>
    public SKImage Draw()
    {
        if (Sprites is not { } atlasSprites)
            return pictures[0].Picture.Render();

        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (int i = 0; i < pictures.Count; i++)
        {
            // A sprite without a clear edge goes on for two pixels, or its neighbours' colour would shine in when it is
            // scaled.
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

    /// <summary>The picture as a PNG file.</summary>
    public byte[] Encode()
    {
        using var image = Draw();
        return Encode(image);
    }

    public static byte[] Encode(SKImage image)
    {
        using var pixels = image.PeekPixels();
        // Flat colours pack best and in a third of the time without filters.
        using var data =
            pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.None, 3))
            ?? throw new InvalidOperationException("A picture can't be written as PNG.");
        return data.ToArray();
    }
}
