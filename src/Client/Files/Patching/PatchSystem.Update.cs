using System.Diagnostics;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Fetching what differs.
partial class PatchSystem
{
    const int FilesAtOnce = 5;
    const int FailedBatches = 3;

    readonly HashSet<string> arriving = [];

    IEnumerator<object?> DoPatch()
    {
        var clock = Stopwatch.StartNew();
        int done = 0;
        int failedInARow = 0;

        void Advance()
        {
            PatchLogger.ReportProgress(++done);
            OnProgress?.Invoke((float)done / maxProgress);
        }

        OnProgress?.Invoke(0);
        var queue = new Stack<PatchFileEntry>(Enumerable.Reverse(changedList));
        while (queue.Count > 0)
        {
            ErrorType? failure = null;
            var failed = new List<PatchFileEntry>();

            void Fail(PatchFileEntry? entry, ErrorType type)
            {
                PatchLogger.LogWarning($"FAIL: {entry!.FilePath}");
                if (failure is not { } known || !IsOfStorage(known))
                    failure = type;
                failed.Add(entry);
            }

            yield return Batch.Run(
                FilesAtOnce,
                () => queue.TryPop(out var next) ? StartPatchSingleFile(next, _ => Advance(), Fail) : null
            );
            yield return null;

            if (failure is not { } type)
            {
                failedInARow = 0;
                continue;
            }
            PatchLogger.LogWarning($"Download Fail: retry {failedInARow}");
            if (++failedInARow == FailedBatches || IsOfStorage(type))
            {
                PatchLogger.LogWarning(IsOfStorage(type) ? "Patch Fail: Stop Immediately" : "Retry over");
                PatchLogger.LogWarning($"Patch Fail; Reason: {type}");
                OnError?.Invoke(type);
                yield break;
            }
            foreach (var entry in failed)
                queue.Push(entry);
        }

        foreach (var entry in deletedList)
        {
            ResourceFolder.Delete(entry.FilePath);
            Advance();
        }
        MakePatchListCSVFile();
        PatchLogger.Log($"Patch: Completed in {clock.Elapsed.TotalSeconds} sec.");
        OnSuccess?.Invoke();
    }

    IEnumerator<object?> PatchSingleFile(
        PatchFileEntry? entry,
        Action<WebDownloader.LoadedFileEntry> success,
        Action<PatchFileEntry?, ErrorType> fail,
        PatchProfile profile
    )
    {
        if (entry == null)
        {
            PatchLogger.Log("PSF: ENTRY FAIL");
            fail(null, ErrorType.InvalidEntry);
            yield break;
        }
        while (!arriving.Add(entry.FilePath))
            yield return null; // whoever else wants it finds it here then
        try
        {
            yield return Fetch(entry, success, fail, profile);
        }
        finally
        {
            arriving.Remove(entry.FilePath);
        }
    }

    IEnumerator<object?> Fetch(
        PatchFileEntry entry,
        Action<WebDownloader.LoadedFileEntry> success,
        Action<PatchFileEntry?, ErrorType> fail,
        PatchProfile profile
    )
    {
        var looking = Background.Run(() => LoadIfRight(entry));
        yield return looking;
        if (looking.Result is { } here)
        {
            success(here);
            yield break;
        }

        WebDownloader.LoadedFileEntry? file = null;
        profile.BeginDownload();
        yield return entry.Compressed
            ? WebDownloader.DownloadFileToMemory(
                entry.FilePath + ChunkStream.Extension,
                loaded => file = loaded,
                entry.CompressedFileSize
            )
            : WebDownloader.DownloadFileToMemory(entry.FilePath, loaded => file = loaded, entry.FileSize);
        profile.EndDownload();

        var installing = Background.Run(() => Install(file!, entry));
        yield return installing;
        if (installing.Result is { } error)
        {
            fail(entry, error);
            yield break;
        }
        profile.Size += file!.Bytes!.Length;
        success(file);
    }

    /// <summary>The file as it lies here, if it is what the list says.</summary>
    static WebDownloader.LoadedFileEntry? LoadIfRight(PatchFileEntry entry)
    {
        if (ResourceFolder.Find(entry.FilePath) is not { } target)
            return null;
        if (new FileInfo(target) is not { Exists: true } found || found.Length != entry.FileSize)
            return null;
        FileSystemHelper.LoadLocalFile(target, out var bytes);
        var file = new WebDownloader.LoadedFileEntry(target, target, bytes);
        return CheckDownloadedFile(file, entry, compressed: false) ? file : null;
    }

    /// <summary>Puts what came into its place, in one step; null when that worked.</summary>
    ErrorType? Install(WebDownloader.LoadedFileEntry file, PatchFileEntry entry)
    {
        if (!CheckDownloadedFile(file, entry, entry.Compressed))
            return ErrorType.NetworkError;
        if (ResourceFolder.Find(entry.FilePath) is not { } target)
            return ErrorType.InvalidEntry;
        if (ResourceFolder.Find(entry.FilePath + TempExtension) is not { } temp)
            return ErrorType.InvalidEntry;
        try
        {
            ResourceFolder.MakeRoom(entry.FilePath, PatchEntries);
            FileSystemHelper.CreateDirectoryByFilePath(target);
            using (var stream = File.Create(temp))
            {
                if (entry.Compressed)
                    ChunkStream.Decode(file.Bytes, stream, entry.FileSize);
                else
                    stream.Write(file.Bytes);
                if (stream.Length != entry.FileSize)
                    throw new InvalidDataException(
                        $"{entry.FilePath} holds {stream.Length} bytes in place of {entry.FileSize}."
                    );
            }
            if (FileSystemHelper.ReplaceFile(temp, target))
                return null;
            FileSystemHelper.DeleteFile(temp);
            return ErrorType.UnknownReason;
        }
        catch (Exception error)
        {
            PatchLogger.LogError(error);
            FileSystemHelper.DeleteFile(temp);
            return error is InvalidDataException ? ErrorType.NetworkError : ReasonOf(error);
        }
    }

    static bool CheckDownloadedFile(WebDownloader.LoadedFileEntry file, PatchFileEntry entry, bool compressed)
    {
        var (size, checksum, kind) = compressed
            ? (entry.CompressedFileSize, entry.CompressedChecksum, "compressed ")
            : (entry.FileSize, entry.Checksum, "");
        var fault =
            file.Bytes == null ? " (null)"
            : file.Bytes.Length != size ? $"; {kind}file size mismatch ({size} / {file.Bytes.Length})"
            : Hash.Of(file.Bytes) != checksum ? $"; {kind}checksum mismatch ({checksum})"
            : null;
        if (fault == null)
            return true;
        PatchLogger.LogWarning($"Patch-CDF: Check failed. {file.Path}{fault}");
        return false;
    }
}
