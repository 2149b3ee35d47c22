using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Shows textures by what they depict, loading them from downloaded bundles if necessary.
partial class VL2Util
{
    public const string systemBlankSpriteName = "System_BlenkTexture";

    /// <summary>
    /// Transparent texture shown until the requested one is loaded. It is created in code because it is needed before
    /// any file can be read.
    /// </summary>
    public static Texture systemBlankTexture { get; } = Texture.FromPixels(new byte[4], 1, 1, systemBlankSpriteName);

    public static Atlas systemBlankAtlas { get; } =
        new(
            "Atlas_System_BlankTexture",
            systemBlankTexture,
            [new(systemBlankSpriteName, systemBlankTexture, SKRectI.Create(1, 1))]
        );

    /// <summary>
    /// Shows the blank texture. A texture that is still being loaded for the target won't replace it.
    /// </summary>
    public static void SetBlankTexture(TextureTarget target)
    {
        OnDemandTextureLoader.Instance.InvalidateRequests(target);
        target.Show(systemBlankTexture);
    }

    public static void SetAlbumImage(TextureTarget target, string spriteName, Action? completeCallback = null) =>
        LoadTexture(
            target,
            GetRegNationFallbackPath("Textures/Album", spriteName),
            completeCallback,
            cancelPrevious: true
        );

    public static void SetStarCastingImage(TextureTarget target, string textureName) =>
        LoadTexture(target, "Textures/Shop/" + textureName);

    public static void SetStoryCoverImage(TextureTarget target, string textureName, Action? completeCallback = null) =>
        LoadTexture(target, "Textures/StoryCover/" + textureName, completeCallback, immediately: true);

    /// <summary>
    /// Shows the landscape, a planet or the legend of an adventure season. The tables contain the full path of these
    /// textures. An empty path changes nothing.
    /// </summary>
    public static void SetAdventureImage(TextureTarget target, string textureName, Action? completeCallback = null)
    {
        if (textureName != "")
            LoadTexture(target, textureName, completeCallback, immediately: true, cancelPrevious: true);
    }

    public static void SetLoadingImage(TextureTarget target, string spriteName) =>
        LoadTexture(target, "Textures/Loading/" + spriteName, immediately: true);

    public static void SetStaffFullImage(TextureTarget target, string spriteName, Action? completeCallback = null) =>
        LoadTexture(target, "Atlases/Character/Staff_Full/" + spriteName, completeCallback, blankFirst: true);

    public static void SetStaffFullImage(TextureTarget target, int staffId, Action? completeCallback = null)
    {
        SetBlankTexture(target);
        if (Tables.StaffManager.GetStaffBase(staffId) is { } staff)
            SetStaffFullImage(target, staff.SpriteName, completeCallback);
    }

    /// <summary>
    /// Shows a star with a facial expression in a story. The target stays blank if there is no such texture.
    /// </summary>
    public static void SetScenarioCharacterExpressionImage(
        TextureTarget target,
        int characterId,
        string expression,
        Action? completeCallback = null
    )
    {
        SetBlankTexture(target);
        string name = Tables.CharacterManager.GetCharacterExpressionTextureName(characterId, expression);
        if (name != "")
            LoadTexture(target, "Atlases/Character/Scenario/" + name, completeCallback);
    }

    /// <summary>
    /// Returns the path of the file for the player's nation if it exists, otherwise the path of the file for all
    /// nations.
    /// </summary>
    public static string GetRegNationFallbackPath(string basePath, string fileName)
    {
        string path = $"{basePath}/{ClientAuthInfo.Instance.NationId}/{fileName}";
        return File.Exists(VL2AssetPathHelper.GetLocalPathForRemotePlatformAsset(path, includeExt: true))
            ? path
            : $"{basePath}/{fileName}";
    }

    static void LoadTexture(
        TextureTarget target,
        string name,
        Action? completeCallback = null,
        bool blankFirst = false,
        bool immediately = false,
        bool cancelPrevious = false
    )
    {
        if (blankFirst)
            SetBlankTexture(target);
        OnDemandTextureLoader.Instance.LoadTexture(name, target, completeCallback, immediately, cancelPrevious);
    }
}
