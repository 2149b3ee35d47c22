using Velmora.Data;

namespace Velmora;

/// <summary>
/// The files of this machine that the server's list speaks of, by their path in it. Any thread may call it.
/// Links are never followed: those that stand in the way are removed themselves, so that nothing outside is read, written or deleted.
/// </summary>
static class ResourceFolder
{
    static string Root => Path.GetFullPath(PathHelper.DocumentRootPath + PathHelper.DocumentSubPath).Replace('\\', '/');

    /// <summary>Where the file lies, null for a path that leads out of the folder.</summary>
    public static string? Find(string path)
    {
        var root = Root;
        if (FolderPath.Below(root, path) is not { } file) return null;
        for (int end = file.IndexOf('/', root.Length + 1); end > 0; end = file.IndexOf('/', end + 1)) RemoveLink(file[..end]);
        RemoveLink(file);
        return file;
    }

    public static void Delete(string path)
    {
        if (Find(path) is { } file) FileSystemHelper.DeleteFile(file);
    }

    /// <summary>Reads every file but those of the excluded names, which are in lower case.</summary>
    public static Dictionary<string, PatchFileEntry> Scan(IReadOnlySet<string> excluded)
    {
        var (root, entries) = (Root, new Dictionary<string, PatchFileEntry>());
        var folders = new Stack<DirectoryInfo>([new(root)]);
        while (folders.TryPop(out var folder))
        {
            foreach (var item in folder.EnumerateFileSystemInfos())
            {
                if (RemoveLink(item.FullName)) continue;
                if (item is DirectoryInfo inner) folders.Push(inner);
                if (item is not FileInfo file || excluded.Contains(file.Name.ToLowerInvariant())) continue;
                var path = Path.GetRelativePath(root, file.FullName).Replace('\\', '/');
                if (FileSystemHelper.MakeFileHash(file.FullName) is { } hash) entries[path] = new(path, file.Length, new(hash));
            }
        }
        return entries;
    }

    static bool RemoveLink(string path)
    {
        if (new FileInfo(path).LinkTarget == null) return false;
        PatchLogger.LogWarning($"A link in the resources is removed: {path}");
        // Only Windows tells links to folders from links to files.
        if (OperatingSystem.IsWindows() && Directory.Exists(path)) Directory.Delete(path);
        else File.Delete(path);
        return true;
    }
}
