/*
 * Puts sprites on images whose atlas may still have to be loaded. The setters reduce their
 * arguments to a path and names and end in the public LoadAssetBundle, which shows a blank, asks
 * AtlasLoader and swaps in the sprite when the answer comes. A request number kept by the
 * OnDemandHandler on the image's object lets outdated answers be dropped.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Sprites out of atlases that arrive later.
partial class VL2Util
{
    /// <summary>Who brings the atlases.</summary>
    internal static Action<string, Action<Atlas?>> AtlasLoader { get; set; } =
        (path, answer) => OnDemandAtlasLoader.Instance.LoadAtlasAsync(path, answer);

    /// <summary>
    /// Asks OnDemandAtlasLoader directly, so replacing AtlasLoader has no effect here.
    /// </summary>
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
                // The animation can be destroyed while the atlas loads; then the caller's
                // completion is skipped too.
                if (!ani.IsAlive)
                    return;
                ani.namePrefix = dotAniBase.AniPrefix;
                completeCallback?.Invoke();
            }
        );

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
    /// Shows a sprite as soon as its atlas is there. Of several wishes for one image only the last is fulfilled.
    /// Where the image has the atlas already, the sprite changes at once and no completion runs.
    /// </summary>
    public static void LoadAssetBundle(
        Image targetSprite,
        string atlasPath,
        string atlasName,
        string spriteName,
        Action? completeCallback = null
    )
    {
        // A matching name isn't enough: an atlas without sprites or with a dead texture is
        // requested again.
        if (targetSprite.Atlas is { Sprites.Count: > 0, Texture.IsAlive: true } shown && shown.Name == atlasName)
        {
            targetSprite.SpriteName = spriteName;
            return;
        }
        var requests = targetSprite.Object.GetOrAdd<OnDemandHandler>();
        // Taken before the loader is called, so the callback has its number even if the answer
        // comes at once.
        int requestId = requests.OnLoadStart();
        Show(systemBlankAtlas, systemBlankSpriteName);
        AtlasLoader(
            atlasPath,
            atlas =>
            {
                // Neither the sprite nor the completion follows if the image is gone or a newer
                // request has replaced this one.
                if (!targetSprite.IsAlive || !requests.OnLoadComplete(requestId))
                    return;
                // A null atlas leaves the blank in place, yet the completion still runs, so it
                // doesn't prove that the sprite is visible.
                if (atlas != null)
                    Show(atlas, spriteName);
                completeCallback?.Invoke();
            }
        );

        // The tuple assigns from left to right: the atlas is in place before the sprite name is
        // set.
        void Show(Atlas atlas, string sprite) => (targetSprite.Atlas, targetSprite.SpriteName) = (atlas, sprite);
    }

    static void LoadAssetBundle(Image targetSprite, CharacterImageBase image, Action? completeCallback) =>
        LoadAssetBundle(targetSprite, image.AtlasPath, image.AtlasName, image.SpriteName, completeCallback);
}
