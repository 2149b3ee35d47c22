using Orrik.Host;

namespace Velmora;

/// <summary>The small films that show how each kind of note is played.</summary>
static class NoteAnimations
{
    /// <summary>Fetches the film first: nobody else may have asked for it yet.</summary>
    public static IEnumerator<object?> Show(Image image, string note)
    {
        string atlas = $"Atlas_Ingame_Tutorial_{note}";
        yield return DownloadManager.Inst?.DownloadOnDemandAtlasFromPatch(atlas, null, null, null);
        if (image.IsAlive)
            VL2Util.LoadAssetBundle(image, $"Atlases/OnDemand/{atlas}", atlas, $"{note.ToLowerInvariant()}_01");
    }
}
