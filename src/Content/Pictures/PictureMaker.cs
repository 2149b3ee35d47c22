using System.Collections.Concurrent;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Content.Pictures;

/// <summary>
/// Draws all pictures of the sample content: bundles with the textures and atlases of the game, images that the server
/// offers by URL, and overviews of them all.
/// </summary>
sealed class PictureMaker(string source) : IMaker
{
    /// <summary>
    /// Atlases that are also installed with the program, because screens need their icons before the game has
    /// downloaded any patch.
    /// </summary>
    static readonly string[] builtInAtlases = ["Atlases/Atlas_Staffticket", "Atlases/Atlas_ZQ3_NewMainScene"];

    public string Name => "Pictures";
    public IEnumerable<string> Code => [IMaker.GetCodePath(), IMaker.GetCodePath("../../Host/Drawing/Icons.cs")];
    public IEnumerable<string> Inputs => new PictureTable(source).Inputs;
    public IEnumerable<string> PackagingCode =>
        [
            IMaker.GetCodePath("PictureMaker.cs"),
            IMaker.GetCodePath("PictureJob.cs"),
            IMaker.GetCodePath("Picture.cs"),
            IMaker.GetCodePath("Gallery.cs"),
            IMaker.GetCodePath("../../Data/Files/BundleWriter.cs"),
        ];

    public void Make(IOutput output)
    {
        var jobs = new PictureTable(output.Source).CreateJobs();
        var fingerprints = jobs.AsParallel().ToDictionary(static job => job.Path, static job => job.GetFingerprint());
        var gallery = new Gallery();

        // The largest pictures come first, so that none of them is drawn alone at the end.
        var jobsBySize = jobs.OrderByDescending(static job => (long)job.Width * job.Height);
        Parallel.ForEach(Partitioner.Create(jobsBySize, EnumerablePartitionerOptions.NoBuffering), AddPicture);

        Parallel.ForEach(jobs.GroupBy(static job => job.Path.Split('/')[0]), AddOverview);

        void AddPicture(PictureJob job) =>
            output.AddPart(
                job.Path,
                fingerprints[job.Path],
                part =>
                {
                    using var image = job.Draw();
                    gallery.Add(job.Path, image);
                    AddFiles(job, image, part);
                }
            );

        void AddOverview(IGrouping<string, PictureJob> group)
        {
            var fileName = $"{group.Key}.png";
            var fingerprint = string.Join(' ', group.Select(job => $"{job.Path} {fingerprints[job.Path]}"));
            output.AddPart(fileName, fingerprint, part => part.AddOverview(fileName, gallery.CreateOverview(group)));
        }
    }

    static void AddFiles(PictureJob job, SKImage image, IOutput output)
    {
        if (job.Path.StartsWith(PictureTable.ImagesPrefix, StringComparison.Ordinal))
        {
            using var jpeg = image.Encode(SKEncodedImageFormat.Jpeg, 90);
            output.AddImage(job.Path[PictureTable.ImagesPrefix.Length..] + ".jpg", jpeg.ToArray());
            return;
        }

        var path = job.Path + PatchPlatformHelper.GetPlatformExtension(PatchPlatformHelper.Current);
        var patchPath = PatchPlatformHelper.GetPlatformPath(PatchPlatformHelper.Current) + path;
        var bundle = CreateBundle(job, PictureJob.Encode(image));
        output.AddPatchFile(patchPath, bundle, onDemand: path.Contains("/OnDemand/"));
        if (builtInAtlases.Contains(job.Path))
            output.AddBuiltIn(path, bundle);
    }

    static byte[] CreateBundle(PictureJob job, byte[] png)
    {
        var bundle = new BundleWriter();
        var name = Path.GetFileName(job.Path);
        if (job.Sprites == null)
        {
            bundle.AddTexture(name, png);
        }
        else
        {
            var parts = job.Sprites.Select(static sprite => new BundleWriter.SpriteInfo(
                sprite.Name,
                sprite.Area,
                sprite.Border
            ));
            bundle.AddAtlas(name, png, parts);
        }
        return bundle.ToArray();
    }
}
