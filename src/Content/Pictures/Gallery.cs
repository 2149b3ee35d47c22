using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>All pictures as PNG files below a folder, and one sheet for each of their folders, to see them side by side.</summary>
static class Gallery
{
    const int cell = 240, gap = 10, columns = 8;

    public static void Write(IReadOnlyList<PictureJob> jobs, string folder)
    {
        Parallel.ForEach(jobs, job =>
        {
            string file = Path.Combine(folder, job.Path + ".png");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, job.Encode());
        });
        Parallel.ForEach(jobs.GroupBy(job => Path.GetDirectoryName(job.Path)!), group => WriteSheet([.. group], folder, group.Key));
    }

    static void WriteSheet(PictureJob[] jobs, string folder, string name)
    {
        int rows = (jobs.Length + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo(columns * (cell + gap) + gap, rows * (cell + gap) + gap));
        surface.Canvas.Clear(Tint.Rgb("#cfc4f5"));
        for (int i = 0; i < jobs.Length; i++)
        {
            using var picture = SKImage.FromEncodedData(Path.Combine(folder, jobs[i].Path + ".png"));
            float scale = Math.Min(1, cell / (float)Math.Max(picture.Width, picture.Height)), wide = picture.Width * scale, high = picture.Height * scale;
            var place = SKRect.Create(gap + i % columns * (cell + gap) + (cell - wide) / 2, gap + i / columns * (cell + gap) + (cell - high) / 2, wide, high);
            surface.Canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        using var sheet = surface.Snapshot();
        using var data = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(folder, name.Replace('/', '_') + ".png"), data.ToArray());
    }
}
