using Velmora.Data;

namespace Velmora;

/// <summary>Where the bundles that are made for each platform lie on this machine.</summary>
public static class VL2AssetPathHelper
{
    public static string GetLocalPathForRemotePlatformAsset(string remoteAssetPath, bool includeExt)
    {
        var platform = PatchPlatformHelper.Current;
        string extension = includeExt ? PatchPlatformHelper.GetPlatformExtension(platform) : "";
        return PathHelper.GetLocalPathForRemoteFile(
            PatchPlatformHelper.GetPlatformPath(platform) + remoteAssetPath + extension,
            isTempFile: false
        );
    }
}
