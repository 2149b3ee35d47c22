using System.Security.Cryptography;

namespace Velmora.Data;

/// <summary>File operations that answer whether they worked. What went wrong is in the patch log.</summary>
public static class FileSystemHelper
{
    /// <summary>Fails where the new path is taken.</summary>
    public static bool RenameFile(string originalPath, string newPath) =>
        Try(() => File.Move(originalPath, newPath), PatchLogger.LogWarning);

    /// <summary>
    /// Puts the file in the place of another, in one step: a stop in between leaves the old one or the new one.
    /// </summary>
    public static bool ReplaceFile(string originalPath, string newPath) =>
        Try(() => File.Move(originalPath, newPath, overwrite: true), PatchLogger.LogWarning);

    /// <summary>A file that isn't there counts as deleted.</summary>
    public static bool DeleteFile(string path) =>
        Try(
            () =>
            {
                if (File.Exists(path))
                    File.Delete(path);
            },
            PatchLogger.LogWarning
        );

    /// <summary>Deletes the link itself, never what it leads to.</summary>
    public static bool DeleteLink(string path) =>
        Try(
            () =>
            {
                // Only Windows tells links to folders from links to files.
                if (OperatingSystem.IsWindows() && Directory.Exists(path))
                    Directory.Delete(path);
                else
                    File.Delete(path);
            },
            PatchLogger.LogWarning
        );

    public static bool SaveLocalFile(string filePath, byte[] bytes) =>
        Try(() => File.WriteAllBytes(filePath, bytes), PatchLogger.LogError);

    public static bool LoadLocalFile(string filePath, out byte[]? bytes)
    {
        byte[]? read = null;
        Try(() => read = File.ReadAllBytes(filePath), PatchLogger.LogError);
        bytes = read;
        return bytes != null;
    }

    /// <summary>The MD5 of the file, null when it can't be read.</summary>
    public static byte[]? MakeFileHash(string path)
    {
        byte[]? hash = null;
        Try(
            () =>
            {
                using var file = File.OpenRead(path);
                hash = MD5.HashData(file);
            },
            PatchLogger.LogError
        );
        return hash;
    }

    /// <summary>Makes the folder of a file that is to be written.</summary>
    public static void CreateDirectoryByFilePath(string localPath)
    {
        if (Path.GetDirectoryName(localPath) is { Length: > 0 } folder)
            Try(() => Directory.CreateDirectory(folder), PatchLogger.LogError);
    }

    /// <summary>
    /// The bytes that the player may still write where the game's files lie; none where nothing can be written.
    /// </summary>
    public static long GetFreeStorageSpace()
    {
        long bytes = 0;
        Try(() => bytes = new DriveInfo(PathHelper.DocumentRootPath).AvailableFreeSpace, PatchLogger.LogError);
        return bytes;
    }

    /// <summary>Whether a write failed for want of room, and not for another reason.</summary>
    public static bool IsDiskFull(Exception error)
    {
        // The system's own number: no exception of its own tells it.
        const int unixNoSpace = 28;
        const int windowsNoSpace = unchecked((int)0x80070070);
        return error.HResult == (OperatingSystem.IsWindows() ? windowsNoSpace : unixNoSpace);
    }

    static bool Try(Action operation, Action<object?> log)
    {
        try
        {
            operation();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            log(error);
            return false;
        }
    }
}
