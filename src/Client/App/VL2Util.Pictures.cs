using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Pictures by what they show, fetched where they aren't here yet.
partial class VL2Util
{
    public const string systemBlankSpriteName = "System_BlenkTexture";

    /// <summary>
    /// What is shown until a picture has arrived: nothing. It is made in code, since it's there before any file is
    /// read.
    /// </summary>
    public static Picture systemBlankTexture { get; } = Picture.FromPixels(new byte[4], 1, 1, systemBlankSpriteName);

    public static Atlas systemBlankAtlas { get; } =
        new(
            "Atlas_System_BlankTexture",
            systemBlankTexture,
            [new(systemBlankSpriteName, systemBlankTexture, SKRectI.Create(1, 1))]
        );

    /// <summary>Also in place of what is still on its way.</summary>
    public static void SetBlankTexture(PictureTarget target)
    {
        OnDemandTextureLoader.Instance.Forget(target);
        target.Show(systemBlankTexture);
    }

    public static void SetAlbumImage(PictureTarget target, string spriteName, Action? completeCallback = null) =>
        Load(target, GetRegNationFallbackPath("Textures/Album", spriteName), completeCallback, cancelOthers: true);

    public static void SetStarCastingImage(PictureTarget target, string textureName) =>
        Load(target, "Textures/Shop/" + textureName);

    public static void SetStoryCoverImage(PictureTarget target, string textureName, Action? completeCallback = null) =>
        Load(target, "Textures/StoryCover/" + textureName, completeCallback, atOnce: true);

    /// <summary>The land, a planet or the legend of a season; tables name them with their whole path.</summary>
    public static void SetAdventureImage(PictureTarget target, string textureName, Action? completeCallback = null)
    {
        if (textureName != "")
            Load(target, textureName, completeCallback, atOnce: true, cancelOthers: true);
    }

    public static void SetLoadingImage(PictureTarget target, string spriteName) =>
        Load(target, "Textures/Loading/" + spriteName, atOnce: true);

    public static void SetStaffFullImage(PictureTarget target, string spriteName, Action? completeCallback = null) =>
        Load(target, "Atlases/Character/Staff_Full/" + spriteName, completeCallback, blankFirst: true);

    public static void SetStaffFullImage(PictureTarget target, int staffId, Action? completeCallback = null)
    {
        SetBlankTexture(target);
        if (Tables.StaffManager.GetStaffBase(staffId) is { } staff)
            SetStaffFullImage(target, staff.SpriteName, completeCallback);
    }

    /// <summary>A star in one of the moods of the stories; she stays unseen where there is no such picture.</summary>
    public static void SetScenarioCharacterExpressionImage(
        PictureTarget target,
        int characterId,
        string expression,
        Action? completeCallback = null
    )
    {
        SetBlankTexture(target);
        string name = Tables.CharacterManager.GetCharacterExpressionTextureName(characterId, expression);
        if (name != "")
            Load(target, "Atlases/Character/Scenario/" + name, completeCallback);
    }

    /// <summary>With the name where it exists for the player's nation, else where it is for all.</summary>
    public static string GetRegNationFallbackPath(string basePath, string fileName)
    {
        string path = $"{basePath}/{ClientAuthInfo.Instance.NationId}/{fileName}";
        return File.Exists(VL2AssetPathHelper.GetLocalPathForRemotePlatformAsset(path, includeExt: true))
            ? path
            : $"{basePath}/{fileName}";
    }

    static void Load(
        PictureTarget target,
        string name,
        Action? completeCallback = null,
        bool blankFirst = false,
        bool atOnce = false,
        bool cancelOthers = false
    )
    {
        if (blankFirst)
            SetBlankTexture(target);
        OnDemandTextureLoader.Instance.LoadTexture(name, target, completeCallback, atOnce, cancelOthers);
    }
}
