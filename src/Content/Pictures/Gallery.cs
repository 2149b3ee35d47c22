using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>All pictures as PNG files below a folder, and one sheet for each of their folders, to see them side by side.</summary>
static class Gallery
{
    const int gap = 10, widest = 2000;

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
        // All cells have the shape of the largest picture.
        int high = Math.Min(480, jobs.Max(job => job.Height)), wide = (int)Math.Min(960.0, jobs.Max(job => (double)job.Width / job.Height) * high);
        int columns = Math.Max(1, Math.Min(jobs.Length, widest / (wide + gap))), rows = (jobs.Length + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo(columns * (wide + gap) + gap, rows * (high + gap) + gap));
        surface.Canvas.Clear(Tint.Rgb("#cfc4f5"));
        for (int i = 0; i < jobs.Length; i++)
        {
            using var picture = SKImage.FromEncodedData(Path.Combine(folder, jobs[i].Path + ".png"));
            float scale = Math.Min(1, Math.Min((float)wide / picture.Width, (float)high / picture.Height));
            var place = SKRect.Create(gap + i % columns * (wide + gap), gap + i / columns * (high + gap), picture.Width * scale, picture.Height * scale);
            surface.Canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        using var sheet = surface.Snapshot();
        using var data = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(folder, name.Replace('/', '_') + ".png"), data.ToArray());
    }
}
