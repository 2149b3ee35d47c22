namespace Velmora.Data;

/// <summary>Platforms for which the server has separate patch files.</summary>
public enum PatchPlatform
{
    NotSpecified,
    Android,
    iOS,
}

/// <summary>The platform of this machine, and the names of the platforms' files.</summary>
public static class PatchPlatformHelper
{
    /// <summary>
    /// The platform whose files this machine uses. The server has no separate files for desktops, so they use those for
    /// Android.
    /// </summary>
    public static PatchPlatform Current => PatchPlatform.Android;

    /// <summary>Returns the folder of the platform's bundles.</summary>
    public static string GetPlatformPath(PatchPlatform platform) =>
        platform == PatchPlatform.NotSpecified ? "" : $"AssetBundles/{platform}/";

    /// <summary>Returns the file extension of the platform's bundles.</summary>
    public static string GetPlatformExtension(PatchPlatform platform) =>
        platform switch
        {
            PatchPlatform.Android => ".vl2A",
            PatchPlatform.iOS => ".vl2I",
            _ => "",
        };
}
