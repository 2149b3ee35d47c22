namespace Velmora.Data;

/// <summary>Paths of the folders that contain patched and downloaded files.</summary>
public static class PathHelper
{
    /// <summary>
    /// Uses the folder "LocalData" with a developer's own files instead of the files from the server.
    /// </summary>
    public static bool UseLocalData { get; set; }

    /// <summary>
    /// Reads the patch files directly from the local server's folder instead of downloading them. For starting the game
    /// without a server.
    /// </summary>
    public static bool UseServedFiles { get; set; }

    /// <summary>The root folder of all patched and downloaded files.</summary>
    public static string DocumentRootPath
    {
        get
        {
            if (UseServedFiles)
                return ContentFolders.ServedPatch;
            return ContentFolders.Player + (UseLocalData ? "/LocalData" : "/ServerData");
        }
    }

    /// <summary>Folder of the patched files, relative to the root. Starts with "/".</summary>
    public static string DocumentSubPath { get; set; } = "";

    /// <summary>Folder of files that were downloaded individually, relative to the root. Starts with "/".</summary>
    public static string TempSubPath { get; set; } = "/vl2_temp";

    /// <summary>Returns the local path of a file from the server.</summary>
    public static string GetLocalPathForRemoteFile(string remoteFilePath, bool isTempFile) =>
        Path.Combine(DocumentRootPath + (isTempFile ? TempSubPath : DocumentSubPath), remoteFilePath)
            .Replace('\\', '/');

    public static string GetLocalPathForRemoteFolder(string remoteFolder, bool isTempFile) =>
        GetLocalPathForRemoteFile(remoteFolder, isTempFile);
}
