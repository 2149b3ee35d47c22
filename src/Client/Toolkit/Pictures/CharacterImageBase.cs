using System.Diagnostics.CodeAnalysis;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The names under which an image of a star is found: the path of the file, the atlas, and the sprite in it.
/// </summary>
public class CharacterImageBase
{
    /// <summary>Costume ID of the awakened look. Lower IDs stand for the normal look.</summary>
    const int AwakenedLook = 2;

    public string AtlasName { get; set; } = "";
    public string SpriteName { get; set; } = "";
    public string AtlasPath { get; set; } = "";

    public virtual void SetCharacterThumbnailSprite(string atlasName, string spriteName)
    {
        AtlasName = atlasName;
        SpriteName = spriteName;
    }

    /// <summary>
    /// Whether the star wears a costume that has images of its own. The normal look and the awakened look don't count
    /// as costumes.
    /// </summary>
    protected static bool HasCostumeImages([NotNullWhen(true)] CostumeBase? costume) =>
        costume is { CostumeId: < 0 or > AwakenedLook };

    protected static bool IsAwakened(CostumeBase? costume) => costume is { CostumeId: AwakenedLook };
}

/// <summary>The face of a star.</summary>
public sealed class CharacterThumbnailBase : CharacterImageBase
{
    public CharacterThumbnailBase(NewCharacterBase star, CostumeBase? costume)
    {
        string folder = "Thumbnail";
        AtlasName = star.AtlasName;
        SpriteName = star.SpriteName;
        if (HasCostumeImages(costume))
        {
            folder = "Thumbnail_c";
            AtlasName = costume.AtlasName;
            SpriteName = costume.SpriteName;
        }
        else if (IsAwakened(costume))
        {
            folder = "Thumbnail_a";
            AtlasName += "_a";
            SpriteName += "_a";
        }
        AtlasPath = $"Atlases/Character/{folder}/{AtlasName}";
    }
}

/// <summary>The full figure of a star, which is a file with a single image.</summary>
public sealed class CharacterFullImgBase : CharacterImageBase
{
    public CharacterFullImgBase(NewCharacterBase star, CostumeBase? costume) => SetNames(star.SpriteName, costume);

    public CharacterFullImgBase(string spriteName, CostumeBase? costume) => SetNames(spriteName, costume);

    public void SetNames(string spriteName, CostumeBase? costume)
    {
        string folder = "Full";
        string name = spriteName + "_full";
        if (HasCostumeImages(costume))
        {
            folder = "Full_c";
            name = costume.SpriteName + "_full";
        }
        else if (IsAwakened(costume))
        {
            folder = "Full_a";
            name += "_a";
        }
        AtlasName = SpriteName = name;
        AtlasPath = $"Atlases/Character/{folder}/{name}";
    }
}

/// <summary>The small pixel-art portrait of a star.</summary>
public sealed class CharacterDotImageBase : CharacterImageBase
{
    public CharacterDotImageBase(NewCharacterBase star, CostumeBase? costume)
    {
        SetCharacterThumbnailSprite(
            "Atlas_dot_character",
            HasCostumeImages(costume) ? costume.SpriteName : star.SpriteName
        );
        AtlasPath = "Atlases/Character/Star_Dot/" + AtlasName;
    }

    public CharacterDotImageBase(string atlasName, string spriteName) =>
        SetCharacterThumbnailSprite(atlasName, spriteName);

    public override void SetCharacterThumbnailSprite(string atlasName, string spriteName) =>
        base.SetCharacterThumbnailSprite(atlasName, spriteName + "_dot");
}

/// <summary>The animated pixel-art portrait of a star.</summary>
public sealed class CharacterDotAniImageBase : CharacterImageBase
{
    public CharacterDotAniImageBase(NewCharacterBase star, CostumeBase? costume)
    {
        string name = HasCostumeImages(costume) ? costume.SpriteName : star.SpriteName;
        AtlasName = name + "_dot_ani";
        SpriteName = name + "_dot_01";
        AniPrefix = name + "_dot_0";
        string folder = HasCostumeImages(costume) ? "Star_Dot_Ani_c" : "Star_Dot_Ani";
        AtlasPath = $"Atlases/Character/{folder}/{AtlasName}";
    }

    /// <summary>Common prefix of the names of all frames.</summary>
    public string AniPrefix { get; set; }
}

/// <summary>The image of a costume in the shop.</summary>
public sealed class CostumeShopThumbnailImageBase : CharacterImageBase
{
    public CostumeShopThumbnailImageBase(string atlasName, CostumeBase costume)
    {
        AtlasName = atlasName;
        SpriteName = costume.SpriteName;
        AtlasPath = "Atlases/Character/Costume_Shop_Thumbnail/" + atlasName;
    }
}
