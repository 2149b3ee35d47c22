namespace Velmora.Data;

/// <summary>The folders below which patched and downloaded files lie.</summary>
public static class PathHelper
{
    /// <summary>A developer's own data in place of the server's.</summary>
    public static bool UseLocalData { get; set; }

    /// <summary>
    /// Reads the files where they lie for the server, without fetching any. For starts that have no server.
    /// </summary>
    public static bool UseServedFiles { get; set; }

    public static string DocumentRootPath =>
        UseServedFiles
            ? ContentFolders.Served
            : $"{ContentFolders.Player}/{(UseLocalData ? "LocalData" : "ServerData")}";

    /// <summary>The folder of the resources, below the root; begins with "/".</summary>
    public static string DocumentSubPath { get; set; } = "";

    /// <summary>The folder of files that were fetched by address, below the root; begins with "/".</summary>
    public static string TempSubPath { get; set; } = "/vl2_temp";

    /// <summary>Where a file of the server lies on this machine.</summary>
    public static string GetLocalPathForRemoteFile(string remoteFilePath, bool isTempFile) =>
        Path.Combine(DocumentRootPath + (isTempFile ? TempSubPath : DocumentSubPath), remoteFilePath)
            .Replace('\\', '/');

    public static string GetLocalPathForRemoteFolder(string remoteFolder, bool isTempFile) =>
        GetLocalPathForRemoteFile(remoteFolder, isTempFile);
}
