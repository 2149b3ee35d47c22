using System.Collections.Concurrent;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// Reads every file by name: an entry of a mounted pack ("fpk://3:/path"), a built-in asset ("jar:file://"), a file
/// address or a plain path. Any thread may read; packs are mounted on the main one.
/// </summary>
public static class VirtualFileSystem
{
    const string FileProtocol = "file://";
    const string JarProtocol = "jar:file://";

    static readonly ConcurrentDictionary<int, FPKFile> mountedFpkDict = [];
    static int nextId;

    /// <summary>Opens a pack and keeps it open. Answers the number that addresses name it by, or -1.</summary>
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

    public static bool FileExists(string uri) =>
        uri.StartsWith(FPKFile.Protocol, StringComparison.Ordinal) ? FindEntry(uri, out _) >= 0
        : uri.StartsWith(JarProtocol, StringComparison.Ordinal) ? CheckFileExistsJar(uri)
        : File.Exists(GetLocalPath(uri));

    /// <summary>The whole content, null when there is none.</summary>
    public static byte[]? LoadFileBytesFromUri(string uri)
    {
        if (uri.StartsWith(FPKFile.Protocol, StringComparison.Ordinal))
            return FindEntry(uri, out var pack) is >= 0 and var entry ? pack!.GetFileData(entry) : null;
        if (uri.StartsWith(JarProtocol, StringComparison.Ordinal))
            return ReadFileFromJar(uri);
        var path = GetLocalPath(uri);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    /// <summary>The same as a stream that is only read.</summary>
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
    /// The file that an address or a path names. Only an address is decoded: in a plain path '%' and '#' are letters
    /// like all others.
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

    // Unbuffered: entries are read whole. The file may be replaced meanwhile.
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
