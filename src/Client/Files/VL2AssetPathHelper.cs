using Velmora.Data;

namespace Velmora;

/// <summary>
/// Determines the local paths of bundles. The server has a separate version of each bundle for each platform.
/// </summary>
public static class VL2AssetPathHelper
{
    public static string GetLocalPathForRemotePlatformAsset(string remoteAssetPath, bool includeExt)
    {
        var platform = PatchPlatformHelper.Current;
        string extension = includeExt ? PatchPlatformHelper.GetPlatformExtension(platform) : "";
        string path = PatchPlatformHelper.GetPlatformPath(platform) + remoteAssetPath + extension;
        return PathHelper.GetLocalPathForRemoteFile(path, isTempFile: false);
    }
}
