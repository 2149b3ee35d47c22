/*
 * Shows the full figure of a star, optionally in a costume. The overloads turn ids into table
 * entries until a sprite name and a costume remain; CharacterFullImgBase derives from these the
 * path that LoadTexture gets. Overloads that take an id read Tables, which throws until the tables
 * are loaded.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The whole figure of a star.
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

    /// <summary>
    /// The star comes from the costume itself, so the two can't mismatch.
    /// </summary>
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
        // A panel keeps its contents as they are until the star is known.
        if (target.Owner is not Panel)
            SetBlankTexture(target);
        // For an unknown id nothing is loaded and completeCallback doesn't run; a panel keeps its
        // old picture, other targets stay blank.
        if (Tables.CharacterManager.GetCharacterBase(characterId) is { } star)
            SetCharacterFullImage(target, star.SpriteName, costume, completeCallback);
    }

    /// <summary>
    /// Blanks the target before loading, panels included, so the previous figure isn't seen while
    /// the new one is on its way.
    /// </summary>
    public static void SetCharacterFullImage_Ingame(
        TextureTarget target,
        CharacterFullImgBase fullImgBase,
        Action? completeCallback = null
    ) => LoadTexture(target, fullImgBase.AtlasPath, completeCallback, blankFirst: true);

    /// <summary>The same without a blank in between.</summary>
    public static void SetCharacterFullImage_Ingame2(
        TextureTarget target,
        CharacterFullImgBase fullImgBase,
        Action? completeCallback = null
    ) => LoadTexture(target, fullImgBase.AtlasPath, completeCallback);
}
