/*
 * Checks the pictures that PictureTable plans from the tables in the content folder: their names,
 * their pixels, the layout of their atlases and their fingerprints. The tests share one list of
 * jobs, and a job only draws when a test calls Draw or Encode. Tests that need different tables
 * change a temporary copy of them and create new jobs from it, so the shared list and the content
 * folder stay as they are.
 */
using SkiaSharp;
using Velmora.Content;
using Velmora.Content.Pictures;

namespace Velmora.Tests;

public class PictureTests
{
    /// <summary>
    /// This must stay above the jobs, because static fields are initialized in the order of the
    /// text and the jobs read it.
    /// </summary>
    static readonly string content = Repository.File("content");

    // This fails if a table names a picture that no rule draws.
    static readonly IReadOnlyList<PictureJob> jobs = new PictureTable(content).CreateJobs();

    /// <summary>
    /// A sprite of null means that the job must have no list of sprites at all; otherwise the named
    /// sprite must be among them.
    /// </summary>
    [Theory]
    [InlineData("Atlases/Character/Thumbnail/00001_mira_a", "00001_mira_a")]
    [InlineData("Atlases/Character/Thumbnail_a/00146_kit_a_a", "00146_kit_a_a")]
    [InlineData("Atlases/Character/Full_a/00220_ivy_a_full_a", null)]
    [InlineData("Atlases/Character/Full_c/00135_rue_campus_full", null)]
    [InlineData("Atlases/Character/Star_Dot/Atlas_dot_character", "00901_pep_a_dot")]
    [InlineData("Atlases/Character/Star_Dot_Ani_c/00002_noa_lights_dot_ani", "00002_noa_lights_dot_04")]
    [InlineData("Atlases/Character/Costume_Shop_Thumbnail/theme_campus", "00220_ivy_campus")]
    [InlineData("Atlases/Character/Staff_Thumbnail/staff_remy", "staff_remy")]
    [InlineData("Atlases/Character/Scenario/00352_dahlia_gentle", null)]
    [InlineData("Textures/Album/oblivion", null)]
    [InlineData("Textures/Shop/Main_Sub_Costumeshop", null)]
    [InlineData("Atlases/Atlas_ZQ3_NewMainScene", "rank_on_s+")]
    public void Pictures_have_the_names_that_the_game_uses(string path, string? sprite)
    {
        // This also fails if two jobs write to the same path.
        var job = Assert.Single(jobs, candidate => candidate.Path == path);
        Assert.Equal(sprite != null, job.Sprites != null);
        if (sprite != null)
            Assert.Contains(job.Sprites!, atlasSprite => atlasSprite.Name == sprite);
    }

    /// <summary>Some images of events exist for each star whose month it can be.</summary>
    [Theory]
    [InlineData("events", "picture", "event")]
    [InlineData("events", "list_picture", "event")]
    [InlineData("banners", "picture", "banner")]
    public void Images_that_the_server_names_exist(string table, string column, string folder) =>
        Faults.AssertNone(
            from row in ReadRows(table)
            from month in ReadRows("event_stars")
            let image = $"{folder}/{row[column].Replace("{star}", month["star"], StringComparison.Ordinal)}"
            where jobs.All(job => job.Path != PictureTable.ImagesPrefix + image)
            select $"{table}.csv names the image '{image}'. Add it to pictures/banners.csv."
        );

    IReadOnlyList<Sheet.Row> ReadRows(string table) => Sheet.Read(Path.Combine(content, "server", $"{table}.csv")).Rows;

    [Fact]
    public void Pictures_look_the_same_in_every_build()
    {
        // One picture for each of the methods that draw them.
        string[] names =
        [
            "Thumbnail_a/00001",
            "Full/00107",
            "dot_character",
            "Staff_Full/staff_odile",
            "Album/rooftop",
            "Stage/Lobby",
            "cover_roof",
            "Atlas_ZQ3",
        ];
        // Planning the jobs again from the same tables also reveals differences that arise before
        // drawing.
        var otherJobs = new PictureTable(content).CreateJobs();
        foreach (string name in names)
        {
            // The names are only fragments, so this takes the first path that contains one. The
            // counterpart is then found by its full path.
            var job = jobs.First(candidate => candidate.Path.Contains(name));
            var sameJob = otherJobs.First(other => other.Path == job.Path);
            Assert.True(
                job.Encode().AsSpan().SequenceEqual(sameJob.Encode()),
                $"'{job.Path}' differs from build to build."
            );
        }
    }

    [Fact]
    public void No_picture_is_empty_or_cut_off()
    {
        // Several threads add faults at once, in no fixed order, which is why the message sorts
        // them.
        var faults = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.ForEach(
            jobs,
            job =>
            {
                using var image = job.Draw();
                using var pixels = SKBitmap.FromImage(image);
                // A picture without sprites is measured as one area that covers all of it.
                var wholePicture = new AtlasSprite("", SKRectI.Create(job.Width, job.Height), default);
                foreach (var sprite in job.Sprites ?? [wholePicture])
                {
                    var (filledFraction, touchesEdge) = Measure(pixels, sprite.Area);
                    bool isThumbnail = job.Path.Contains("Thumbnail");
                    // The pictures below this path may be transparent, but the one with exactly
                    // this path must be opaque like other textures.
                    bool isLayer =
                        job.Path.StartsWith("Textures/Stage/Casting", StringComparison.Ordinal)
                        && job.Path != "Textures/Stage/Casting";
                    bool isOpaque =
                        !isLayer
                        && (
                            job.Path.StartsWith("Textures/", StringComparison.Ordinal)
                            || job.Path.StartsWith(PictureTable.ImagesPrefix, StringComparison.Ordinal)
                        );
                    // In an area of 32 x 32 pixels, 40 visible ones are too few (3.9%) and 41 are
                    // enough. A sprite named "none" may be empty.
                    if (sprite.Name != "none" && filledFraction < .04)
                        faults.Add($"{job.Path} {sprite.Name} is empty");
                    // One fully transparent pixel is enough to fail, since the fraction is exactly
                    // 1 only if all pixels count as filled.
                    if ((isThumbnail || isOpaque) && filledFraction < 1)
                        faults.Add($"{job.Path} {sprite.Name} has a hole");
                    // Thumbnails and opaque pictures fill their area, so touching the edge is only
                    // a fault for the others.
                    if (!isThumbnail && !isOpaque && touchesEdge)
                        faults.Add($"{job.Path} {sprite.Name} is cut off");
                }
            }
        );
        Assert.True(faults.IsEmpty, string.Join("\n", faults.Order()));
    }

    /// <summary>
    /// Returns the fraction of pixels that are not transparent, and whether any pixel at the edge of the area is
    /// visible.
    /// </summary>
    static (double FilledFraction, bool TouchesEdge) Measure(SKBitmap pixels, SKRectI area)
    {
        int filledCount = 0;
        bool touchesEdge = false;
        var bytes = pixels.GetPixelSpan();
        for (int y = area.Top; y < area.Bottom; y++)
        for (int x = area.Left; x < area.Right; x++)
        {
            // A pixel has four bytes with alpha last, and RowBytes is the distance between rows,
            // which can exceed the width times four. With 40 bytes per row, the alpha of x = 2, y
            // = 1 is at 40 + 8 + 3 = 51.
            int alpha = bytes[y * pixels.RowBytes + x * 4 + 3];
            if (alpha > 0)
                filledCount++;
            // Faint pixels with an alpha of up to 60 may reach the edge. Right and Bottom lie just
            // outside the area, hence the - 1.
            touchesEdge |=
                alpha > 60 && (x == area.Left || y == area.Top || x == area.Right - 1 || y == area.Bottom - 1);
        }
        return (filledCount / (double)(area.Width * area.Height), touchesEdge);
    }

    [Fact]
    public void Sprites_of_an_atlas_have_gaps_between_them()
    {
        foreach (var job in jobs.Where(job => job.Sprites != null))
        {
            // Growing each area by 2 pixels demands 4 pixels between sprites and 2 to the border
            // of the picture. If one sprite ends at 10 and the next begins at 14, both grow to 12
            // and don't intersect; beginning at 13 would fail.
            var areas = job.Sprites!.Select(sprite => SKRectI.Inflate(sprite.Area, 2, 2)).ToArray();
            Assert.All(areas, area => Assert.True(SKRectI.Create(job.Width, job.Height).Contains(area), job.Path));
            for (int i = 0; i < areas.Length; i++)
            for (int j = 0; j < i; j++)
                Assert.False(
                    areas[i].IntersectsWith(areas[j]),
                    $"{job.Path}: {job.Sprites![i].Name} touches {job.Sprites[j].Name}"
                );
        }
    }

    /// <summary>
    /// The table of mascots affects pixel art, too, which is compared by its pixels instead of its drawing commands.
    /// </summary>
    [Theory]
    [InlineData("jackets", "#e0356f", "Album/oblivion")]
    [InlineData(
        "mascots",
        "#ff8fb8",
        "Character/Full/00901_pep_a_full",
        "Character/Star_Dot/Atlas_dot_character",
        "Character/Star_Dot_Ani/00901_pep_a_dot_ani",
        "Character/Thumbnail/00901_pep_a"
    )]
    public void Only_pictures_that_look_different_get_another_fingerprint(
        string table,
        string color,
        params string[] changedPictures
    )
    {
        using var folder = CopyTables();
        var path = folder.File($"pictures/{table}.csv");
        File.WriteAllText(path, File.ReadAllText(path).Replace(color, "#123456"));
        // Zip pairs the jobs by position, so both lists must have the same order. AsOrdered keeps
        // that order for the comparison with the expected paths.
        var changedJobs = new PictureTable(folder.Path)
            .CreateJobs()
            .Zip(jobs)
            .AsParallel()
            .AsOrdered()
            .Where(static pair => pair.First.GetFingerprint() != pair.Second.GetFingerprint());
        // Cuts off the first folder, so "Atlases/Character/Full/..." is compared as
        // "Character/Full/...".
        Assert.Equal(
            changedPictures,
            changedJobs.Select(static pair => pair.First.Path[(pair.First.Path.IndexOf('/') + 1)..])
        );
    }

    /// <summary>
    /// Copies only the tables, with their subfolders. The caller owns the folder and has to dispose
    /// it.
    /// </summary>
    static TestFolder CopyTables()
    {
        var folder = new TestFolder();
        foreach (string file in Directory.EnumerateFiles(content, "*.csv", SearchOption.AllDirectories))
        {
            string copy = folder.File(Path.GetRelativePath(content, file));
            // File.Copy doesn't create missing folders.
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        return folder;
    }

    [Fact]
    public void A_picture_that_no_rule_draws_is_an_error()
    {
        using var folder = CopyTables();
        // The first row names a picture that can be drawn, to show that the error lists only the
        // names without a rule.
        File.WriteAllText(
            folder.File("tables/MainQuest/vl2_bt_main_quest.csv"),
            "main_quest_id,image_name\n1,cover_city\n2,cover_of_nothing\n3,\n"
        );

        var error = Assert.Throws<InvalidDataException>(() => new PictureTable(folder.Path).CreateJobs());
        Assert.Contains("cover_of_nothing", error.Message);
        Assert.DoesNotContain("cover_city", error.Message);
    }
}
