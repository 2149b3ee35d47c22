using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Shows sprites, loading their atlases from downloaded bundles if necessary.
partial class VL2Util
{
    /// <summary>
    /// Loads an atlas by its path and calls back with it, or with null if it can't be loaded. Tests replace this
    /// function.
    /// </summary>
    internal static Action<string, Action<Atlas?>> AtlasLoader { get; set; } =
        (path, answer) => OnDemandAtlasLoader.Instance.LoadAtlasAsync(path, answer);

    public static Atlas? LoadAtlas(string strAtlasName) => OnDemandAtlasLoader.Instance.LoadAtlas(strAtlasName);

    public static void SetCharacterThumnailSprite(
        Image targetSprite,
        CharacterThumbnailBase thumbnailBase,
        Action? completeCallback = null
    ) => LoadAssetBundle(targetSprite, thumbnailBase, completeCallback);

    public static void SetCharacterDotSprite(
        Image targetSprite,
        CharacterImageBase imageBase,
        Action? completeCallback = null
    ) => LoadAssetBundle(targetSprite, imageBase, completeCallback);

    public static void SetCostumeShopThumbnailImage(
        Image targetSprite,
        string atlasName,
        CostumeBase costume,
        Action? completeCallback = null
    ) => LoadAssetBundle(targetSprite, new CostumeShopThumbnailImageBase(atlasName, costume), completeCallback);

    public static void SetCharacterDotAniSprite(
        Image targetSprite,
        VL2SpriteAnimation ani,
        CharacterDotAniImageBase dotAniBase,
        Action? completeCallback = null
    ) =>
        LoadAssetBundle(
            targetSprite,
            dotAniBase,
            () =>
            {
                if (!ani.IsAlive)
                    return;
                ani.namePrefix = dotAniBase.AniPrefix;
                completeCallback?.Invoke();
            }
        );

    /// <summary>
    /// Shows the face of a teacher. In the staff table, the thumbnail name is the name of the atlas, and the atlas
    /// name is that of the sprite.
    /// </summary>
    public static void SetStaffThumbnailSprite(
        Image targetSprite,
        StaffThumbnailBase thumbnailBase,
        Action? completeCallback = null
    ) =>
        LoadAssetBundle(
            targetSprite,
            thumbnailBase.AtlasPath,
            thumbnailBase.ThumbnailName,
            thumbnailBase.AtlasName,
            completeCallback
        );

    /// <summary>
    /// Shows a sprite once its atlas is loaded. Of several requests for one image, only the latest takes effect. If the
    /// image already uses the atlas, the sprite changes immediately and <paramref name="completeCallback"/> isn't
    /// called.
    /// </summary>
    public static void LoadAssetBundle(
        Image targetSprite,
        string atlasPath,
        string atlasName,
        string spriteName,
        Action? completeCallback = null
    )
    {
        if (targetSprite.Atlas is { Sprites.Count: > 0, Texture.IsAlive: true } shown && shown.Name == atlasName)
        {
            targetSprite.SpriteName = spriteName;
            return;
        }
        var requests = targetSprite.Object.GetOrAdd<OnDemandHandler>();
        int requestId = requests.OnLoadStart();
        Show(systemBlankAtlas, systemBlankSpriteName);
        AtlasLoader(
            atlasPath,
            atlas =>
            {
                if (!targetSprite.IsAlive || !requests.OnLoadComplete(requestId))
                    return;
                if (atlas != null)
                    Show(atlas, spriteName);
                completeCallback?.Invoke();
            }
        );

        void Show(Atlas atlas, string sprite)
        {
            targetSprite.Atlas = atlas;
            targetSprite.SpriteName = sprite;
        }
    }

    static void LoadAssetBundle(Image targetSprite, CharacterImageBase image, Action? completeCallback) =>
        LoadAssetBundle(targetSprite, image.AtlasPath, image.AtlasName, image.SpriteName, completeCallback);
}
