using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Opens patched or downloaded bundles, which contain textures and atlases. Can be called from any thread.
/// </summary>
static class DownloadedBundle
{
    /// <summary>Opens a bundle. Returns null and logs a warning if the bundle does not exist or is damaged.</summary>
    /// <param name="name">Path of the bundle without the platform's folder and extension.</param>
    /// <param name="caller">Name of the calling method for the log.</param>
    public static Bundle? Open(string name, string caller)
    {
        string path = VL2AssetPathHelper.GetLocalPathForRemotePlatformAsset(name, includeExt: true);
        if (!File.Exists(path))
        {
            Debug.LogWarning($"{caller}: File doesn't exist - {path}");
            return null;
        }
        var bundle = Bundle.Open(path);
        if (bundle != null)
            return bundle;
        Debug.LogWarning($"{caller}: Bundle load error - {path}");

        // Without the local patch list, the next start checks all files and downloads the damaged one again.
        PatchManager.Instance.DeletePatchList();
        return null;
    }
}
