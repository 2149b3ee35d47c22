using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Opens the bundles of pictures that were patched or downloaded. Any thread may call it.</summary>
static class DownloadedBundle
{
    /// <summary>
    /// By its path without folder and extension of the platform; null, with a line in the log, when it isn't there or
    /// broken.
    /// </summary>
    public static Bundle? Open(string name, string caller)
    {
        var path = VL2AssetPathHelper.GetLocalPathForRemotePlatformAsset(name, includeExt: true);
        if (!File.Exists(path))
        {
            Debug.LogWarning($"{caller}: File doesn't exist - {path}");
            return null;
        }
        var bundle = Bundle.Open(path);
        if (bundle != null)
            return bundle;
        Debug.LogWarning($"{caller}: Bundle load error - {path}");
        PatchManager.Instance.DeletePatchList(); // so that the next start mends it
        return null;
    }
}
