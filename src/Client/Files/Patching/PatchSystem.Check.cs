using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Compares the local files with the server's patch list.
partial class PatchSystem
{
    /// <summary>The maximum number of attempts to download the patch list.</summary>
    const int MaxAttempts = 3;

    /// <summary>The free space in bytes without which the check doesn't even start.</summary>
    const long MinFreeSpace = 1 << 20;

    /// <summary>The free space in bytes that an update needs in addition to the size of its files.</summary>
    const long ReservedSpace = 10 << 20;

    /// <summary>The maximum size of the patch list in bytes.</summary>
    const long MaxListSize = 64 << 20;

    /// <summary>
    /// Downloads the server's patch list and determines which local files have to be changed. After an interrupted
    /// update, the local list can't be trusted, so that all local files are read.
    /// </summary>
    /// <param name="makeLocalEntry">Whether to read all local files instead of trusting the local patch list.</param>
    IEnumerator<object?> DoCheckPatchList(bool makeLocalEntry)
    {
        Error = false;
        long freeSpace = FileSystemHelper.GetFreeStorageSpace();
        PatchLogger.Log($"*** PatchSystem: FreeSpace = {freeSpace}");
        if (freeSpace < MinFreeSpace)
        {
            // Without the folder, its free space can't be determined and counts as 0.
            Fail(
                Directory.Exists(PathHelper.DocumentRootPath) ? ErrorType.InsufficientDiskSpace : ErrorType.NotWritable
            );
            yield break;
        }
        makeLocalEntry |= File.Exists(TempPatchListFilePath);

        Dictionary<string, PatchFileEntry> serverEntries = [];
        var listError = ErrorType.UnknownReason;
        for (int attempt = 0; attempt < MaxAttempts; attempt++)
        {
            byte[]? bytes = null;
            yield return WebDownloader.DownloadFileToMemory(
                ListName + ChunkStream.Extension,
                file => bytes = file.Bytes,
                MaxListSize
            );
            if (bytes == null)
                continue;
            var reading = Background.Run(() => ReadServerList(bytes));
            yield return reading;
            (serverEntries, listError) = reading.Result;
            if (serverEntries.Count > 0 || IsStorageError(listError))
                break;
        }
        if (serverEntries.Count == 0)
        {
            PatchLogger.LogError("ERROR");
            Fail(listError);
            yield break;
        }

        var comparing = Background.Run(() => CompareLocalFiles(serverEntries, makeLocalEntry));
        yield return comparing;
        if (comparing.Result is not { } difference)
        {
            Fail(ErrorType.UnknownReason);
            yield break;
        }
        ApplyDifference(serverEntries, difference);

        long requiredSpace = PatchSize + ReservedSpace;
        PatchLogger.Log($"*** PatchSystem: PatchSize = {requiredSpace}");
        if (freeSpace < requiredSpace)
            Fail(ErrorType.InsufficientDiskSpace);
    }

    void Fail(ErrorType type)
    {
        Error = true;
        OnError?.Invoke(type);
    }

    /// <summary>Whether an error means that no file can be written, so that further attempts are pointless.</summary>
    static bool IsStorageError(ErrorType type) => type is ErrorType.InsufficientDiskSpace or ErrorType.NotWritable;

    static ErrorType GetErrorType(Exception error) =>
        error switch
        {
            IOException when FileSystemHelper.IsDiskFull(error) => ErrorType.InsufficientDiskSpace,
            IOException or UnauthorizedAccessException => ErrorType.NotWritable,
            _ => ErrorType.UnknownReason,
        };

    void ApplyDifference(
        Dictionary<string, PatchFileEntry> entries,
        (List<PatchFileEntry> Changed, List<PatchFileEntry> Deleted) difference
    )
    {
        patchEntries = entries;
        (changedList, deletedList) = difference;
        maxProgress = changedList.Count + deletedList.Count;
        PatchLogger.ReportMaxProgress(maxProgress);
    }

    /// <summary>
    /// Decodes the server's patch list, and stores it in a temporary file until the update is complete. An empty result
    /// means an error.
    /// </summary>
    static (Dictionary<string, PatchFileEntry>, ErrorType) ReadServerList(byte[] chunks)
    {
        var entries = new Dictionary<string, PatchFileEntry>();
        try
        {
            var text = new MemoryStream();
            ChunkStream.Decode(chunks, text, MaxListSize);
            LoadPatchList(text.ToArray(), entries);
            if (entries.Count > 0)
                File.WriteAllBytes(TempPatchListFilePath, text.ToArray());
            return (entries, ErrorType.UnknownReason);
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            PatchLogger.LogWarning(error.Message);
            return ([], GetErrorType(error));
        }
    }

    /// <summary>
    /// Determines which files have to be downloaded and which have to be deleted. Returns null if the local files can't
    /// be accessed.
    /// </summary>
    /// <param name="readFiles">Whether to read all local files instead of trusting the local patch list.</param>
    (List<PatchFileEntry> Changed, List<PatchFileEntry> Deleted)? CompareLocalFiles(
        Dictionary<string, PatchFileEntry> entries,
        bool readFiles
    )
    {
        try
        {
            ResourceFolder.DeleteAll(TempExtension, excludeList);
            var localEntries = readFiles ? ResourceFolder.Scan(excludeList) : ReadLocalList();
            CheckMissingEntries(localEntries);
            return ComparePatchList(localEntries, entries);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            PatchLogger.LogError(error);
            return null;
        }
    }

    static Dictionary<string, PatchFileEntry> ReadLocalList()
    {
        var entries = new Dictionary<string, PatchFileEntry>();
        if (FileSystemHelper.LoadLocalFile(PatchListFilePath, out var text))
            LoadPatchList(text, entries);
        return entries;
    }

    static void LoadPatchList(ReadOnlySpan<byte> text, Dictionary<string, PatchFileEntry> entries) =>
        PatchList.Read(text, PatchPlatformHelper.Current, LanguageDefine.LanguageString, entries);

    /// <summary>
    /// Removes the entries of missing files, except those that are only downloaded on demand. Files with a wrong length
    /// are deleted together with their entries.
    /// </summary>
    static void CheckMissingEntries(Dictionary<string, PatchFileEntry> entries)
    {
        // A dictionary allows its entries to be removed during the enumeration.
        foreach (var (path, entry) in entries)
        {
            var file = ResourceFolder.Find(path) is { } fullPath ? new FileInfo(fullPath) : null;
            if (file is { Exists: true } && file.Length != entry.FileSize)
            {
                PatchLogger.Log($"Patch-CEE: Invalid {path}");
                ResourceFolder.Delete(path);
                entries.Remove(path);
            }
            else if (file is not { Exists: true } && !entry.AcquireOnDemand)
            {
                PatchLogger.Log($"Patch-CEE: Removed {path}");
                entries.Remove(path);
            }
        }
    }

    static (List<PatchFileEntry> Changed, List<PatchFileEntry> Deleted) ComparePatchList(
        Dictionary<string, PatchFileEntry> oldEntries,
        Dictionary<string, PatchFileEntry> newEntries
    )
    {
        bool IsUpToDate(PatchFileEntry entry) =>
            oldEntries.TryGetValue(entry.FilePath, out var old)
            && old.FileSize == entry.FileSize
            && old.Checksum == entry.Checksum;

        List<PatchFileEntry> changed =
        [
            .. newEntries.Values.Where(entry => !entry.AcquireOnDemand && !IsUpToDate(entry)),
        ];
        List<PatchFileEntry> deleted = [.. oldEntries.Values.Where(entry => !newEntries.ContainsKey(entry.FilePath))];
        PatchLogger.Log($"Patch: Changed {changed.Count} / Deleted {deleted.Count}");
        foreach (var entry in changed)
            PatchLogger.Log($"Changed : {entry.FilePath} : size:{entry.FileSize}, checksum:{entry.Checksum}");
        foreach (var entry in deleted)
            PatchLogger.Log($"Deleted : {entry.FilePath}");
        return (changed, deleted);
    }
}
