using Orrik.Host;

namespace Velmora;

/// <summary>Shows the short animations that explain how to play each type of note.</summary>
static class NoteAnimations
{
    /// <summary>Downloads the animation if necessary and shows it in the image.</summary>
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
