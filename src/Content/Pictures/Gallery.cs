using System.Collections.Concurrent;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>
/// Small copies of many pictures side by side, to see whether they belong to one game. Takes them from any thread.
/// </summary>
sealed class Gallery
{
    const int Gap = 10;
    const int Width = 2400;
    const int Title = 44;
    const int Tallest = 200;
    const int Widest = 360;

    readonly ConcurrentDictionary<string, SKImage> pictures = [];

    public void Add(string path, SKImage picture)
    {
        float scale = Math.Min(1, Math.Min((float)Widest / picture.Width, (float)Tallest / picture.Height));
        using var surface = SKSurface.Create(
            new SKImageInfo((int)(picture.Width * scale), (int)(picture.Height * scale))
        );
        surface.Canvas.DrawImage(
            picture,
            surface.Canvas.DeviceClipBounds,
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        pictures[path] = surface.Snapshot();
    }

    /// <summary>A sheet as PNG, with a band for each folder. What wasn't added is drawn for it.</summary>
    public byte[] Sheet(IEnumerable<PictureJob> jobs)
    {
        Parallel.ForEach(
            jobs.Where(job => !pictures.ContainsKey(job.Path)),
            job =>
            {
                using var image = job.Draw();
                Add(job.Path, image);
            }
        );
        return Draw([
            .. jobs.Select(job => (job.Path, pictures[job.Path]))
                .OrderBy(static picture => picture.Path, StringComparer.Ordinal),
        ]);
    }

    static byte[] Draw((string Path, SKImage Small)[] pictures)
    {
        var places = new List<(SKPoint At, SKImage Small)>();
        var titles = new List<(float Y, string Text)>();
        int x = Width;
        int y = 0;
        int row = 0;
        foreach (var (path, small) in pictures)
        {
            var folder = Path.GetDirectoryName(path)!;
            bool begins = titles.Count == 0 || titles[^1].Text != folder;
            if (begins || x + small.Width + Gap > Width)
                (x, y, row) = (Gap, y + row, 0);
            if (begins)
            {
                titles.Add((y, folder));
                y += Title;
            }
            places.Add((new(x, y), small));
            x += small.Width + Gap;
            row = Math.Max(row, small.Height + Gap);
        }

        using var surface = SKSurface.Create(new SKImageInfo(Width, y + row));
        surface.Canvas.Clear(Tint.Rgb("#cfc4f5"));
        using var font = new SKFont(SKTypeface.Default, 24);
        using var ink = new SKPaint { IsAntialias = true, Color = Palette.Ink };
        foreach (var (top, text) in titles)
            surface.Canvas.DrawText(text, Gap, top + 32, SKTextAlign.Left, font, ink);
        foreach (var (at, small) in places)
        {
            surface.Canvas.DrawImage(small, at, SKSamplingOptions.Default);
            small.Dispose();
        }
        using var sheet = surface.Snapshot();
        return PictureJob.Encode(sheet);
    }
}
