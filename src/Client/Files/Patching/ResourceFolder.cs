using Velmora.Data;

namespace Velmora;

/// <summary>
/// Accesses the local files of the patch list by their paths in the list. Can be called from any thread. Symbolic links
/// are never followed but deleted, so that no file outside of the folder is read, changed or deleted.
/// </summary>
static class ResourceFolder
{
    static string Root => Path.GetFullPath(PathHelper.DocumentRootPath + PathHelper.DocumentSubPath).Replace('\\', '/');

    /// <summary>
    /// Returns the full path of a file. Null if the path leads out of the folder, or through a link that can't be
    /// deleted.
    /// </summary>
    public static string? Find(string path)
    {
        string root = Root;
        if (SafePath.Resolve(root, path) is not { } file)
            return null;

        // Check each folder below the root, and then the file itself.
        int end = root.Length;
        while (end < file.Length)
        {
            int separator = file.IndexOf('/', end + 1);
            end = separator > 0 ? separator : file.Length;
            string parentOrFile = file[..end];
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
    /// Deletes all files with an extension, such as incomplete files that remain if the game is killed.
    /// </summary>
    /// <param name="keptNames">Names of files that are not deleted, in lower case.</param>
    public static void DeleteAll(string extension, IReadOnlySet<string> keptNames)
    {
        foreach (var file in EnumerateFiles())
            if (file.Extension == extension && !keptNames.Contains(file.Name.ToLowerInvariant()))
                FileSystemHelper.DeleteFile(file.FullName);
    }

    /// <summary>
    /// Deletes files and folders that prevent a new file from being written: a file in place of one of its parent
    /// folders, or a folder in place of the file itself. Listed files are not deleted.
    /// </summary>
    /// <param name="listedPaths">Paths of all files in the patch list.</param>
    public static void RemoveObstacles(string path, IReadOnlyCollection<string> listedPaths)
    {
        for (int end = path.IndexOf('/'); end > 0; end = path.IndexOf('/', end + 1))
            if (!listedPaths.Contains(path[..end]))
                Delete(path[..end]);

        if (Find(path) is not { } fullPath || !Directory.Exists(fullPath))
            return;
        bool containsListedFiles = listedPaths.Any(other => other.StartsWith(path + '/', StringComparison.Ordinal));
        if (!containsListedFiles)
            Directory.Delete(fullPath, recursive: true);
    }

    /// <summary>Reads all local files and returns their entries, as a patch list would contain them, by path.</summary>
    /// <param name="excludedNames">Names of files to leave out, in lower case.</param>
    public static Dictionary<string, PatchFileEntry> Scan(IReadOnlySet<string> excludedNames)
    {
        string root = Root;
        var entries = new Dictionary<string, PatchFileEntry>();
        foreach (var file in EnumerateFiles())
        {
            if (excludedNames.Contains(file.Name.ToLowerInvariant()))
                continue;
            string path = Path.GetRelativePath(root, file.FullName).Replace('\\', '/');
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
        PatchLogger.LogWarning($"The link {path} is deleted, because the resource folder must not contain links.");
        return FileSystemHelper.DeleteLink(path);
    }
}
