using Orrik.Host;

namespace Velmora;

/// <summary>The small films that show how each kind of note is played.</summary>
static class LessonPicture
{
    /// <summary>Fetches the film first: nobody else may have asked for it yet.</summary>
    public static IEnumerator<object?> Show(Image picture, string note)
    {
        string name = $"Atlas_Ingame_Tutorial_{note}";
        yield return DownloadManager.Inst?.DownloadOnDemandAtlasFromPatch(name, null, null, null);
        if (picture.Alive)
            VL2Util.LoadAssetBundle(picture, $"Atlases/OnDemand/{name}", name, $"{note.ToLowerInvariant()}_01");
    }
}
