using Velmora.Content.Pictures;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What screens ask for, for every row of the sample tables, against what the content tool draws.</summary>
public class PictureContentTests
{
    readonly Dictionary<string, PictureJob> drawn = new PictureTable(Repository.Content)
        .Jobs()
        .ToDictionary(job => job.Path);
    readonly SortedSet<string> missing = [];

    void Texture(string path)
    {
        if (drawn.GetValueOrDefault(path) is not { Sprites: null })
            missing.Add(path);
    }

    void Sprite(string path, string atlas, string sprite)
    {
        if (
            Path.GetFileName(path) != atlas
            || drawn.GetValueOrDefault(path)?.Sprites?.Any(place => place.Name == sprite) != true
        )
            missing.Add($"{path} {atlas} {sprite}");
    }

    void Sprite(CharacterImageBase image) => Sprite(image.AtlasPath, image.AtlasName, image.SpriteName);

    [Fact]
    public void Every_picture_that_a_row_names_is_drawn()
    {
        var tables = new VL2DataManager();
        tables.Load(new(TableForm.Texts, Path.Combine(Repository.Content, "tables")));

        foreach (var star in tables.CharacterManager.GetReadOnlyCharacterBaseList())
        {
            var looks = tables
                .CostumeManager.GetCostumeListByCharacterId(star.Id)
                .Where(look => look.CostumeId != 2 || star.IsPossibleAwake);
            foreach (var look in looks.Prepend(null))
            {
                Sprite(new CharacterThumbnailBase(star, look));
                Sprite(new CharacterDotImageBase(star, look));
                Sprite(new CharacterDotAniImageBase(star, look));
                Texture(new CharacterFullImgBase(star, look).AtlasPath);
                if (look is { IsForAll: false, ThemeBase: { } theme })
                    Sprite(new CostumeShopThumbnailImageBase(theme.UI.AtlasName, look));
            }
        }
        foreach (var staff in tables.StaffManager.GetReadOnlyStaffList())
        {
            var face = new StaffThumbnailBase(staff);
            Sprite(face.AtlasPath, face.ThumbnailName, face.AtlasName);
            Texture("Atlases/Character/Staff_Full/" + staff.SpriteName);
        }
        foreach (var song in tables.SongManager.GetAllSongBaseList())
            Texture("Textures/Album/" + song.SpriteName);

        Assert.Empty(missing);
    }
}
