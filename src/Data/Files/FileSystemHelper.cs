using System.Security.Cryptography;

namespace Velmora.Data;

/// <summary>File operations that return whether they succeeded. Errors are written to the patch log.</summary>
public static class FileSystemHelper
{
    /// <summary>Moves a file. Fails if the new path already exists.</summary>
    public static bool RenameFile(string originalPath, string newPath) =>
        Try(() => File.Move(originalPath, newPath), PatchLogger.LogWarning);

    /// <summary>
    /// Replaces a file with another one in a single step. If the program is interrupted, either the old or the new file
    /// remains complete.
    /// </summary>
    public static bool ReplaceFile(string originalPath, string newPath) =>
        Try(() => File.Move(originalPath, newPath, overwrite: true), PatchLogger.LogWarning);

    /// <summary>Deletes a file. Succeeds if the file does not exist.</summary>
    public static bool DeleteFile(string path) =>
        Try(
            () =>
            {
                if (File.Exists(path))
                    File.Delete(path);
            },
            PatchLogger.LogWarning
        );

    /// <summary>Deletes a symbolic link, but not the file or folder that it points to.</summary>
    public static bool DeleteLink(string path) =>
        Try(
            () =>
            {
                // Windows distinguishes links to folders from links to files.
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

    /// <summary>Returns the MD5 hash of a file, or null if the file cannot be read.</summary>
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

    /// <summary>Creates the folder for a file that is about to be written.</summary>
    public static void CreateDirectoryByFilePath(string localPath)
    {
        if (Path.GetDirectoryName(localPath) is { Length: > 0 } folder)
            Try(() => Directory.CreateDirectory(folder), PatchLogger.LogError);
    }

    /// <summary>
    /// Returns the free disk space in bytes where the game stores its files, or 0 if it cannot be determined.
    /// </summary>
    public static long GetFreeStorageSpace()
    {
        long bytes = 0;
        Try(() => bytes = new DriveInfo(PathHelper.DocumentRootPath).AvailableFreeSpace, PatchLogger.LogError);
        return bytes;
    }

    /// <summary>Whether a write failed because the disk is full.</summary>
    public static bool IsDiskFull(Exception error)
    {
        // .NET has no exception type for a full disk, so compare the error codes of the operating systems.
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
