/*
 * Compares the images that the game's own classes would request with the jobs of the content tool,
 * without drawing anything. The jobs are indexed by path, then the test walks through the
 * characters, staff and songs of the sample tables and asks the image classes for paths and sprite
 * names. The Expect methods collect what has no matching job in one set, which has to be empty at
 * the end.
 */
using Velmora.Content.Pictures;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Checks that the content tool draws every image that screens request for the rows of the sample tables.
/// </summary>
public class PictureContentTests
{
    /// <summary>
    /// ToDictionary throws if two jobs have the same path, so such a clash fails the test before
    /// any image is checked.
    /// </summary>
    readonly Dictionary<string, PictureJob> jobs = new PictureTable(Repository.Content)
        .CreateJobs()
        .ToDictionary(job => job.Path);
    /// <summary>
    /// Collecting instead of asserting at once lets one run show all gaps, sorted and without
    /// duplicates.
    /// </summary>
    readonly SortedSet<string> missing = [];

    void ExpectTexture(string path)
    {
        // The pattern fails both for a path without a job and for a job with sprites, since an
        // atlas can't stand in for a single texture.
        if (jobs.GetValueOrDefault(path) is not { Sprites: null })
            missing.Add(path);
    }

    void ExpectSprite(string path, string atlas, string sprite)
    {
        // The last part of the path must equal the name of the atlas, and the job must list the
        // sprite. A job without sprites gives null here, which also counts as missing.
        if (
            Path.GetFileName(path) != atlas
            || jobs.GetValueOrDefault(path)?.Sprites?.Any(entry => entry.Name == sprite) != true
        )
            missing.Add($"{path} {atlas} {sprite}");
    }

    void ExpectSprite(CharacterImageBase image) => ExpectSprite(image.AtlasPath, image.AtlasName, image.SpriteName);

    [Fact]
    public void Every_image_of_the_sample_tables_is_drawn()
    {
        var tables = new VL2DataManager();
        tables.Load(new(TableFormat.Csv, Path.Combine(Repository.Content, "tables")));

        foreach (var star in tables.CharacterManager.GetReadOnlyCharacterBaseList())
        {
            // Costume 2 only counts for stars that can awake, so a missing image of it is no error
            // for the others.
            var costumes = tables
                .CostumeManager.GetCostumeListByCharacterId(star.Id)
                .Where(costume => costume.CostumeId != 2 || star.IsPossibleAwake);
            // The added null stands for the star without a costume, which needs images too.
            foreach (var costume in costumes.Prepend(null))
            {
                ExpectSprite(new CharacterThumbnailBase(star, costume));
                ExpectSprite(new CharacterDotImageBase(star, costume));
                ExpectSprite(new CharacterDotAniImageBase(star, costume));
                ExpectTexture(new CharacterFullImgBase(star, costume).AtlasPath);
                if (costume is { IsForAll: false, ThemeBase: { } theme })
                    ExpectSprite(new CostumeShopThumbnailImageBase(theme.UI.AtlasName, costume));
            }
        }
        foreach (var staff in tables.StaffManager.GetReadOnlyStaffList())
        {
            var thumbnail = new StaffThumbnailBase(staff);
            // For staff, ThumbnailName is compared with the end of the path and AtlasName is
            // looked up as the sprite, the reverse of what the names suggest. Exchanging the two
            // arguments would make the check fail.
            ExpectSprite(thumbnail.AtlasPath, thumbnail.ThumbnailName, thumbnail.AtlasName);
            ExpectTexture("Atlases/Character/Staff_Full/" + staff.SpriteName);
        }
        foreach (var song in tables.SongManager.GetAllSongBaseList())
            ExpectTexture("Textures/Album/" + song.SpriteName);

        Assert.Empty(missing);
    }
}
