namespace Velmora.Data;

/// <summary>The kinds of device for which the server keeps files of their own.</summary>
public enum PatchPlatform
{
    NotSpecified,
    Android,
    iOS,
}

/// <summary>The platform of this machine, and where its bundles lie.</summary>
public static class PatchPlatformHelper
{
    /// <summary>Every desktop uses the files that are listed for this one.</summary>
    public static PatchPlatform Current => PatchPlatform.Android;

    public static string GetPlatformPath(PatchPlatform platform) =>
        platform == PatchPlatform.NotSpecified ? "" : $"AssetBundles/{platform}/";

    public static string GetPlatformExtension(PatchPlatform platform) =>
        platform switch
        {
            PatchPlatform.Android => ".vl2A",
            PatchPlatform.iOS => ".vl2I",
            _ => "",
        };
}
