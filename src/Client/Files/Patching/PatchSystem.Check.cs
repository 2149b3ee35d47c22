using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Comparing this machine's files with the server's list.
partial class PatchSystem
{
    const int MaxAttempts = 3;
    const long MinFreeSpace = 1 << 20;
    const long ReservedSpace = 10 << 20;
    const long MaxListSize = 64 << 20;

    /// <summary>
    /// Without a list of its own, or with one that can't be trusted, the machine's files are read one by one. So they
    /// are after an update that broke off.
    /// </summary>
    IEnumerator<object?> DoCheckPatchList(bool makeLocalEntry)
    {
        Error = false;
        long freeSpace = FileSystemHelper.GetFreeStorageSpace();
        PatchLogger.Log($"*** PatchSystem: FreeSpace = {freeSpace}");
        if (freeSpace < MinFreeSpace)
        {
            Fail(
                Directory.Exists(PathHelper.DocumentRootPath) ? ErrorType.InsufficientDiskSpace : ErrorType.NotWritable
            );
            yield break;
        }
        makeLocalEntry |= File.Exists(TempPatchListFilePath);

        (Dictionary<string, PatchFileEntry> Entries, ErrorType Error) serverEntries = ([], ErrorType.UnknownReason);
        for (
            int attempt = 0;
            attempt < MaxAttempts && serverEntries.Entries.Count == 0 && !IsStorageError(serverEntries.Error);
            attempt++
        )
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
            serverEntries = reading.Result;
        }
        if (serverEntries.Entries.Count == 0)
        {
            PatchLogger.LogError("ERROR");
            Fail(serverEntries.Error);
            yield break;
        }

        var comparing = Background.Run(() => CompareLocalFiles(serverEntries.Entries, makeLocalEntry));
        yield return comparing;
        if (comparing.Result is not { } difference)
        {
            Fail(ErrorType.UnknownReason);
            yield break;
        }
        ApplyDifference(serverEntries.Entries, difference);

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

    /// <summary>Nothing more can be written here, so that it's no use to go on.</summary>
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
    /// Keeps the list beside the machine's own until the update is through. One without entries is none.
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

    /// <summary>Null when this machine's files can't be read.</summary>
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

    /// <summary>Takes off the list what isn't here. A file of the wrong length goes with its entry.</summary>
    static void CheckMissingEntries(Dictionary<string, PatchFileEntry> entries)
    {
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
