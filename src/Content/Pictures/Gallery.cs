using System.Collections.Concurrent;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>
/// Draws overviews with small copies of many pictures, so that their authors can see whether the styles match.
/// </summary>
sealed class Gallery
{
    const int Gap = 10;
    const int Width = 2400;
    const int TitleHeight = 44;
    const int MaxThumbnailHeight = 200;
    const int MaxThumbnailWidth = 360;

    readonly ConcurrentDictionary<string, SKImage> thumbnails = [];

    /// <summary>Keeps a small copy of a picture. This method is thread-safe.</summary>
    /// <param name="path">The path of its <see cref="PictureJob"/>.</param>
    public void Add(string path, SKImage picture)
    {
        float scale = Math.Min(
            1,
            Math.Min((float)MaxThumbnailWidth / picture.Width, (float)MaxThumbnailHeight / picture.Height)
        );
        var size = new SKImageInfo((int)(picture.Width * scale), (int)(picture.Height * scale));
        using var surface = SKSurface.Create(size);
        var sampling = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        surface.Canvas.DrawImage(picture, surface.Canvas.DeviceClipBounds, sampling);
        thumbnails[path] = surface.Snapshot();
    }

    /// <summary>
    /// Returns an overview as PNG, with one section for each folder. Draws the pictures that were not added before.
    /// Each picture can be on only one overview, because its copy is released afterwards.
    /// </summary>
    public byte[] CreateOverview(IEnumerable<PictureJob> jobs)
    {
        Parallel.ForEach(
            jobs.Where(job => !thumbnails.ContainsKey(job.Path)),
            job =>
            {
                using var image = job.Draw();
                Add(job.Path, image);
            }
        );
        var pictures = jobs.Select(job => (job.Path, Image: thumbnails[job.Path]))
            .OrderBy(static picture => picture.Path, StringComparer.Ordinal);
        return Render([.. pictures]);
    }

    static byte[] Render((string Path, SKImage Image)[] pictures)
    {
        var placedThumbnails = new List<(SKPoint Position, SKImage Image)>();
        var titles = new List<(float Y, string Text)>();
        int x = Width;
        int y = 0;
        int rowHeight = 0;
        foreach (var (path, image) in pictures)
        {
            var folder = Path.GetDirectoryName(path)!;
            bool isNewSection = titles.Count == 0 || titles[^1].Text != folder;
            if (isNewSection || x + image.Width + Gap > Width)
            {
                x = Gap;
                y += rowHeight;
                rowHeight = 0;
            }
            if (isNewSection)
            {
                titles.Add((y, folder));
                y += TitleHeight;
            }
            placedThumbnails.Add((new(x, y), image));
            x += image.Width + Gap;
            rowHeight = Math.Max(rowHeight, image.Height + Gap);
        }

        using var surface = SKSurface.Create(new SKImageInfo(Width, y + rowHeight));
        surface.Canvas.Clear(Tint.Rgb("#cfc4f5"));
        using var font = new SKFont(SKTypeface.Default, 24);
        using var textPaint = new SKPaint { IsAntialias = true, Color = Palette.Ink };
        foreach (var (top, text) in titles)
            surface.Canvas.DrawText(text, Gap, top + 32, SKTextAlign.Left, font, textPaint);
        foreach (var (position, image) in placedThumbnails)
        {
            surface.Canvas.DrawImage(image, position, SKSamplingOptions.Default);
            image.Dispose();
        }
        using var overview = surface.Snapshot();
        return PictureJob.Encode(overview);
    }
}
