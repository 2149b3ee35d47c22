using System.Collections.Concurrent;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Content.Pictures;

/// <summary>
/// Makes a bundle of each picture that the game loads by name, the pictures that the server shows by address, and
/// sheets with all of them.
/// </summary>
sealed class PictureMaker(string source) : IMaker
{
    /// <summary>The atlases that are there before anything is patched: layouts take their marks from them.</summary>
    static readonly string[] builtIn = ["Atlases/Atlas_Staffticket", "Atlases/Atlas_ZQ3_NewMainScene"];

    public string Name => "Pictures";
    public IEnumerable<string> Code => [IMaker.CodeIn()];
    public IEnumerable<string> Inputs => new PictureTable(source).Inputs;
    public IEnumerable<string> Packing =>
        [
            IMaker.CodeIn("PictureMaker.cs"),
            IMaker.CodeIn("PictureJob.cs"),
            IMaker.CodeIn("Picture.cs"),
            IMaker.CodeIn("Gallery.cs"),
            IMaker.CodeIn("../../Data/Files/BundleWriter.cs"),
        ];

    public void Make(IOutput output)
    {
        var jobs = new PictureTable(output.Source).Jobs();
        var origins = jobs.AsParallel().ToDictionary(static job => job.Path, static job => job.Origin());
        var gallery = new Gallery();
        // The largest first, so that none of them is left for the end.
        var order = jobs.OrderByDescending(static job => (long)job.Width * job.Height);
        Parallel.ForEach(
            Partitioner.Create(order, EnumerablePartitionerOptions.NoBuffering),
            job =>
                output.AddPart(
                    job.Path,
                    origins[job.Path],
                    part =>
                    {
                        using var image = job.Draw();
                        gallery.Add(job.Path, image);
                        Add(job, image, part);
                    }
                )
        );
        Parallel.ForEach(
            jobs.GroupBy(static job => job.Path.Split('/')[0]),
            sheet =>
                output.AddPart(
                    $"{sheet.Key}.png",
                    string.Join(' ', sheet.Select(job => $"{job.Path} {origins[job.Path]}")),
                    part => part.AddPage($"{sheet.Key}.png", gallery.Sheet(sheet))
                )
        );
    }

    static void Add(PictureJob job, SKImage image, IOutput output)
    {
        if (job.Path.StartsWith(PictureTable.Images, StringComparison.Ordinal))
        {
            using var jpeg = image.Encode(SKEncodedImageFormat.Jpeg, 90);
            output.AddImage(job.Path[PictureTable.Images.Length..] + ".jpg", jpeg.ToArray());
            return;
        }
        var path = job.Path + PatchPlatformHelper.GetPlatformExtension(PatchPlatformHelper.Current);
        var bundle = Bundle(job, PictureJob.Encode(image));
        output.AddPatchFile(
            PatchPlatformHelper.GetPlatformPath(PatchPlatformHelper.Current) + path,
            bundle,
            onDemand: path.Contains("/OnDemand/")
        );
        if (builtIn.Contains(job.Path))
            output.AddBuiltIn(path, bundle);
    }

    static byte[] Bundle(PictureJob job, byte[] png)
    {
        var bundle = new BundleWriter();
        var name = Path.GetFileName(job.Path);
        if (job.Sprites is { } sprites)
            bundle.AddAtlas(
                name,
                png,
                sprites.Select(static sprite => new BundleWriter.Part(sprite.Name, sprite.Area, sprite.Border))
            );
        else
            bundle.AddTexture(name, png);
        return bundle.ToArray();
    }
}
