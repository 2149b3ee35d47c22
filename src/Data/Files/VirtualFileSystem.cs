using System.Collections.Concurrent;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// Reads files from any source: an entry of a mounted pack ("fpk://3:/path"), a built-in asset ("jar:file://..."), a
/// "file://" URI or a plain path. Files can be read on any thread, but packs must be mounted on the main thread.
/// </summary>
public static class VirtualFileSystem
{
    const string FileProtocol = "file://";
    const string JarProtocol = "jar:file://";

    static readonly ConcurrentDictionary<int, FPKFile> mountedFpkDict = [];
    static int nextId;

    /// <summary>
    /// Opens a pack and keeps it open. Returns the ID that identifies the pack in URIs, or -1 if it cannot be opened.
    /// </summary>
    public static int MountFpkFromUri(string uri)
    {
        var path = GetLocalPath(uri);
        if (!File.Exists(path))
            return -1;
        try
        {
            return Mount(OpenFile(path));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"The pack '{path}' can't be opened: {error.Message}");
            return -1;
        }
    }

    /// <summary>Opens a pack in memory. Returns its ID, or -1 if it is damaged.</summary>
    public static int MountFpkFromMemory(byte[] bytes) => Mount(new MemoryStream(bytes, writable: false));

    public static void UnmountFpk(int id)
    {
        if (mountedFpkDict.TryRemove(id, out var pack))
            pack.Close();
    }

    public static void UnmountAllFpk()
    {
        foreach (var pack in mountedFpkDict.Values)
            pack.Close();
        mountedFpkDict.Clear();
    }

    public static FPKFile? FindFpk(int id) => mountedFpkDict.GetValueOrDefault(id);

    public static bool FileExists(string uri)
    {
        if (uri.StartsWith(FPKFile.Protocol, StringComparison.Ordinal))
            return FindEntry(uri, out _) >= 0;
        if (uri.StartsWith(JarProtocol, StringComparison.Ordinal))
            return CheckFileExistsJar(uri);
        return File.Exists(GetLocalPath(uri));
    }

    /// <summary>Returns the content of a file, or null if the file does not exist.</summary>
    public static byte[]? LoadFileBytesFromUri(string uri)
    {
        if (uri.StartsWith(FPKFile.Protocol, StringComparison.Ordinal))
        {
            int entry = FindEntry(uri, out var pack);
            return entry < 0 ? null : pack!.GetFileData(entry);
        }
        if (uri.StartsWith(JarProtocol, StringComparison.Ordinal))
            return ReadFileFromJar(uri);
        var path = GetLocalPath(uri);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    /// <summary>Opens a file for reading. Returns null if the file does not exist.</summary>
    public static Stream? CreateFileStreamFromUri(string uri)
    {
        if (!IsLocal(uri))
            return LoadFileBytesFromUri(uri) is { } bytes ? new MemoryStream(bytes, writable: false) : null;
        var path = GetLocalPath(uri);
        return File.Exists(path) ? OpenFile(path) : null;
    }

    public static byte[]? ReadFileFromJar(string uri) => JARFile.ReadFileFromJar(RemoveAssetsRoot(uri));

    public static bool CheckFileExistsJar(string uri) => JARFile.CheckFileExistsJar(RemoveAssetsRoot(uri));

    static bool IsLocal(string uri) =>
        !uri.StartsWith(FPKFile.Protocol, StringComparison.Ordinal)
        && !uri.StartsWith(JarProtocol, StringComparison.Ordinal);

    /// <summary>
    /// Returns the path of a local file. Only "file://" URIs are decoded: in a plain path, '%' and '#' are ordinary
    /// characters.
    /// </summary>
    public static string GetLocalPath(string uri) =>
        uri.StartsWith(FileProtocol, StringComparison.Ordinal)
            ? Uri.UnescapeDataString(new LocalUri(uri).LocalPath)
            : uri;

    static string RemoveAssetsRoot(string uri)
    {
        var root = $"{JarProtocol}{ContentFolders.BuiltIn}/";
        return uri.StartsWith(root, StringComparison.Ordinal) ? uri[root.Length..] : uri;
    }

    // Entries are read as a whole, so buffering would not help. The file may be replaced while it is open.
    static FileStream OpenFile(string path) =>
        new(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, bufferSize: 0);

    static int Mount(Stream stream)
    {
        var pack = new FPKFile();
        if (!pack.Open(stream))
        {
            stream.Dispose();
            return -1;
        }
        mountedFpkDict[nextId] = pack;
        return nextId++;
    }

    static int FindEntry(string uri, out FPKFile? pack)
    {
        pack = null;
        return FPKFile.ParseUri(uri, out int id, out int start) && mountedFpkDict.TryGetValue(id, out pack)
            ? pack.FindFileFromPath(uri, start)
            : -1;
    }
}
