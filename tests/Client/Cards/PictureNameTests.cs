/*
 * Checks which atlas and sprite names four image classes derive from a star and a costume. Costume
 * ids 0 and 1 give the star's own names, id 2 gives variants with "_a", and the other ids tried, 7
 * and -1, give names from the costume's UI data. Each row lists the four expected results, with
 * the fields of one image joined by "|".
 */
using Velmora.Data;

namespace Velmora.Tests;

public sealed class PictureNameTests
{
    static readonly NewCharacterBase star = new() { SpriteName = "s", AtlasName = "a" };

    // csharpier-ignore-start
    [Theory]
    [InlineData(1, "Thumbnail/a|a|s", "Full/s_full", "Star_Dot/Atlas_dot_character|s_dot", "Star_Dot_Ani/s_dot_ani|s_dot_01|s_dot_0")]
    [InlineData(0, "Thumbnail/a|a|s", "Full/s_full", "Star_Dot/Atlas_dot_character|s_dot", "Star_Dot_Ani/s_dot_ani|s_dot_01|s_dot_0")]
    [InlineData(2, "Thumbnail_a/a_a|a_a|s_a", "Full_a/s_full_a", "Star_Dot/Atlas_dot_character|s_dot", "Star_Dot_Ani/s_dot_ani|s_dot_01|s_dot_0")]
    [InlineData(7, "Thumbnail_c/ca|ca|cs", "Full_c/cs_full", "Star_Dot/Atlas_dot_character|cs_dot", "Star_Dot_Ani_c/cs_dot_ani|cs_dot_01|cs_dot_0")]
    [InlineData(-1, "Thumbnail_c/ca|ca|cs", "Full_c/cs_full", "Star_Dot/Atlas_dot_character|cs_dot", "Star_Dot_Ani_c/cs_dot_ani|cs_dot_01|cs_dot_0")]
    public void The_paths_of_images_depend_on_the_costume(int costumeId, string face, string figure, string pixelArt, string animated)
    {
        // The costume has its own names in all rows, so ids 0 to 2 also prove that these are
        // ignored. With id 2, only the thumbnail and the full image get "_a"; both dot images keep
        // "s_dot".
        var costume = new CostumeBase { CostumeId = costumeId, UI = new() { AtlasName = "ca", SpriteName = "cs" } };
        var thumbnail = new CharacterThumbnailBase(star, costume);
        var pixelArtImage = new CharacterDotImageBase(star, costume);
        var animatedImage = new CharacterDotAniImageBase(star, costume);
        Assert.Equal(
            [face, figure, pixelArt, animated],
            new[]
            {
                $"{thumbnail.AtlasPath}|{thumbnail.AtlasName}|{thumbnail.SpriteName}",
                new CharacterFullImgBase(star, costume).AtlasPath,
                $"{pixelArtImage.AtlasPath}|{pixelArtImage.SpriteName}",
                $"{animatedImage.AtlasPath}|{animatedImage.SpriteName}|{animatedImage.AniPrefix}",
            }.Select(static path => path.Replace("Atlases/Character/", "")));
    }
    // csharpier-ignore-end
}
