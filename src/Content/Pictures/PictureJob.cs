using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>
/// A sprite of an atlas: where it lies, and how far from each side it keeps its form when it is stretched.
/// </summary>
public sealed record SpritePlace(string Name, SKRectI Area, SKRectI Border);

/// <summary>One picture file that the game loads by its path: a texture, or an atlas with its sprites.</summary>
public sealed class PictureJob
{
    const int Gap = 4;
    const int Widest = 2048; // two pixels around each sprite

    readonly IReadOnlyList<(string Name, Picture Picture)> parts;

    /// <summary>
    /// A path below the client's pictures, without extension: "Atlases/Character/Full/00001_mira_a_full".
    /// </summary>
    public string Path { get; }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The sprites of an atlas; null for a texture.</summary>
    public IReadOnlyList<SpritePlace>? Sprites { get; }

    public PictureJob(string path, Picture texture)
    {
        (Path, Width, Height) = (path, texture.Width, texture.Height);
        parts = [("", texture)];
    }

    /// <summary>An atlas. Its sprites lie in rows, the tallest first, so that little is left empty.</summary>
    public PictureJob(string path, IReadOnlyList<(string Name, Picture Picture)> sprites)
    {
        Path = path;
        parts = [.. sprites.OrderByDescending(s => s.Picture.Height).ThenBy(s => s.Name, StringComparer.Ordinal)];

        double area = parts.Sum(p => (p.Picture.Width + Gap) * (double)(p.Picture.Height + Gap));
        int room = Math.Clamp((int)Math.Sqrt(area * 1.05), parts.Max(p => p.Picture.Width) + Gap, Widest);
        int x = 0;
        int y = 0;
        int row = 0;
        var places = new List<SpritePlace>();
        foreach (var (name, picture) in parts)
        {
            if (x + picture.Width + Gap > room)
                (x, y, row) = (0, y + row, 0);
            places.Add(
                new(name, SKRectI.Create(x + Gap / 2, y + Gap / 2, picture.Width, picture.Height), picture.Border)
            );
            x += picture.Width + Gap;
            row = Math.Max(row, picture.Height + Gap);
            Width = Math.Max(Width, x);
        }
        Height = y + row;
        Sprites = places;
    }

    /// <summary>Stands for all that there is to see: it is another one whenever the picture looks different.</summary>
    public string Origin()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        foreach (var (name, picture) in parts)
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"{name} {picture.Width} {picture.Height} {picture.Border}"));
            hash.AppendData(picture.Record());
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    /// <summary>Paints the whole picture. Jobs share nothing, so many can be drawn at once.</summary>
    public SKImage Draw()
    {
        if (Sprites is not { } places)
            return parts[0].Picture.Render();

        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (int i = 0; i < parts.Count; i++)
        {
            // A sprite without a clear edge goes on for two pixels, or its neighbours' colour would shine in when it is
            // scaled.
            using var sprite = parts[i].Picture.Render();
            var area = places[i].Area;
            using var endless = sprite.ToShader(
                SKShaderTileMode.Clamp,
                SKShaderTileMode.Clamp,
                SKSamplingOptions.Default,
                SKMatrix.CreateTranslation(area.Left, area.Top)
            );
            using var paint = new SKPaint { Shader = endless };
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
