using Velmora.Data;

namespace Velmora;

/// <summary>
/// The files of this machine that the server's list speaks of, by their path in it. Any thread may call it.
/// Links are never followed: those that stand in the way are removed themselves, so that nothing outside is read,
/// written or deleted.
/// </summary>
static class ResourceFolder
{
    static string Root => Path.GetFullPath(PathHelper.DocumentRootPath + PathHelper.DocumentSubPath).Replace('\\', '/');

    /// <summary>
    /// Where the file lies; null for a path that leads out of the folder, or to a link that can't be removed.
    /// </summary>
    public static string? Find(string path)
    {
        var root = Root;
        if (SafePath.Resolve(root, path) is not { } file)
            return null;
        for (int end = root.Length; end < file.Length; )
        {
            end = file.IndexOf('/', end + 1) is > 0 and var next ? next : file.Length;
            var parentOrFile = file[..end];
            if (IsLink(parentOrFile) && !RemoveLink(parentOrFile))
                return null;
        }
        return file;
    }

    public static void Delete(string path)
    {
        if (Find(path) is { } file)
            FileSystemHelper.DeleteFile(file);
    }

    /// <summary>
    /// Deletes the files of this extension, such as a game that is killed leaves half-written, but none of the kept
    /// names, which are in lower case.
    /// </summary>
    public static void DeleteAll(string extension, IReadOnlySet<string> keptNames)
    {
        foreach (var file in EnumerateFiles())
            if (file.Extension == extension && !keptNames.Contains(file.Name.ToLowerInvariant()))
                FileSystemHelper.DeleteFile(file.FullName);
    }

    /// <summary>
    /// What was a folder may be a file now, and the other way round: deletes what stands in the way of a listed file,
    /// unless it is listed itself.
    /// </summary>
    public static void RemoveObstacles(string path, IReadOnlyCollection<string> listedPaths)
    {
        for (int end = path.IndexOf('/'); end > 0; end = path.IndexOf('/', end + 1))
            if (!listedPaths.Contains(path[..end]))
                Delete(path[..end]);
        if (
            Find(path) is { } fullPath
            && Directory.Exists(fullPath)
            && !listedPaths.Any(other => other.StartsWith(path + '/', StringComparison.Ordinal))
        )
            Directory.Delete(fullPath, recursive: true);
    }

    /// <summary>Reads every file but those of the excluded names, which are in lower case.</summary>
    public static Dictionary<string, PatchFileEntry> Scan(IReadOnlySet<string> excludedNames)
    {
        var (root, entries) = (Root, new Dictionary<string, PatchFileEntry>());
        foreach (var file in EnumerateFiles())
        {
            if (excludedNames.Contains(file.Name.ToLowerInvariant()))
                continue;
            var path = Path.GetRelativePath(root, file.FullName).Replace('\\', '/');
            if (FileSystemHelper.MakeFileHash(file.FullName) is { } hash)
                entries[path] = new(path, file.Length, new(hash));
        }
        return entries;
    }

    static IEnumerable<FileInfo> EnumerateFiles()
    {
        var folders = new Stack<DirectoryInfo>([new(Root)]);
        while (folders.TryPop(out var folder))
            foreach (var item in folder.EnumerateFileSystemInfos())
            {
                if (IsLink(item.FullName))
                    RemoveLink(item.FullName);
                else if (item is DirectoryInfo inner)
                    folders.Push(inner);
                else if (item is FileInfo file)
                    yield return file;
            }
    }

    static bool IsLink(string path) => new FileInfo(path).LinkTarget != null;

    static bool RemoveLink(string path)
    {
        PatchLogger.LogWarning($"A link in the resources is removed: {path}");
        return FileSystemHelper.DeleteLink(path);
    }
}
