using Orrik.Host;

namespace Velmora;

/// <summary>Loads the images that explain how to play each type of note.</summary>
static class NoteTutorialImages
{
    /// <summary>
    /// Downloads the atlas of a type of note if necessary, and shows its first sprite. A
    /// <see cref="VL2SpriteAnimation"/> on the image plays the others.
    /// </summary>
    public static IEnumerator<object?> Show(Image image, string note)
    {
        string atlas = $"Atlas_Ingame_Tutorial_{note}";
        yield return DownloadManager.Inst?.DownloadOnDemandAtlasFromPatch(
            atlas,
            measured: null,
            complete: null,
            error: null
        );
        if (image.IsAlive)
            VL2Util.LoadAssetBundle(image, $"Atlases/OnDemand/{atlas}", atlas, $"{note.ToLowerInvariant()}_01");
    }
}
