using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Shows full-body images of stars.
partial class VL2Util
{
    public static void SetCharacterFullImage(
        TextureTarget target,
        string spriteName,
        CostumeBase? costume,
        Action? completeCallback = null
    ) => SetCharacterFullImage_Ingame(target, new(spriteName, costume), completeCallback);

    public static void SetCharacterFullImage(
        TextureTarget target,
        string spriteName,
        int costumeId,
        Action? completeCallback = null
    ) => SetCharacterFullImage(target, spriteName, Tables.CostumeManager.GetCostume(costumeId), completeCallback);

    public static void SetCharacterFullImage(
        TextureTarget target,
        int characterId,
        int costumeId,
        Action? completeCallback = null
    ) => SetCharacterFullImage(target, characterId, Tables.CostumeManager.GetCostume(costumeId), completeCallback);

    public static void SetCharacterFullImage(
        TextureTarget target,
        CostumeBase costume,
        Action? completeCallback = null
    ) => SetCharacterFullImage(target, costume.CharacterId, costume, completeCallback);

    public static void SetCharacterFullImage(
        TextureTarget target,
        int characterId,
        CostumeBase? costume,
        Action? completeCallback = null
    )
    {
        // A panel uses the texture as a mask: a blank one would hide its contents even if the star is unknown.
        if (target.Owner is not Panel)
            SetBlankTexture(target);
        if (Tables.CharacterManager.GetCharacterBase(characterId) is { } star)
            SetCharacterFullImage(target, star.SpriteName, costume, completeCallback);
    }

    /// <summary>Shows the full-body image of a star. The target stays blank until the image is loaded.</summary>
    public static void SetCharacterFullImage_Ingame(
        TextureTarget target,
        CharacterFullImgBase fullImgBase,
        Action? completeCallback = null
    ) => LoadTexture(target, fullImgBase.AtlasPath, completeCallback, blankFirst: true);

    /// <summary>
    /// Shows the full-body image of a star. The previous texture stays visible until the new one is loaded.
    /// </summary>
    public static void SetCharacterFullImage_Ingame2(
        TextureTarget target,
        CharacterFullImgBase fullImgBase,
        Action? completeCallback = null
    ) => LoadTexture(target, fullImgBase.AtlasPath, completeCallback);
}
