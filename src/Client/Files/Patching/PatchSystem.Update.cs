/*
 * Carries out an update once a check has filled changedList and deletedList. DoPatch downloads the
 * changed files in batches, retries the failed ones, and only then deletes obsolete files and
 * replaces the local patch list. For a single file, PatchSingleFile admits one routine per path,
 * and DownloadEntry looks for a matching local copy before it downloads and installs a new one.
 * Reading, hashing and writing run in background jobs, while results come back to the routines
 * through the success and fail callbacks.
 */
using System.Diagnostics;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Downloads the files that have changed.
partial class PatchSystem
{
    const int MaxParallelDownloads = 5;
    /// <summary>
    /// The number of failed batches in a row that ends the update.
    /// </summary>
    const int MaxFailedBatches = 3;

    /// <summary>
    /// Paths that a routine is currently processing. It serves as a lock per file, and is changed
    /// in the routines here, not in their background jobs.
    /// </summary>
    readonly HashSet<string> activeDownloads = [];

    IEnumerator<object?> DoPatch()
    {
        var stopwatch = Stopwatch.StartNew();
        int completedCount = 0;
        int consecutiveFailures = 0;

        // Counts finished files only, so a file that fails and is retried counts once. With 8
        // changed and 2 deleted files, the fourth success reports 0.4. The divisor can't be 0
        // here, because without any files there is no call.
        void Advance()
        {
            PatchLogger.ReportProgress(++completedCount);
            OnProgress?.Invoke((float)completedCount / maxProgress);
        }

        OnProgress?.Invoke(0);
        // A stack returns its last element first, so the list is reversed: A, B, C is pushed as C,
        // B, A and downloaded from A on.
        var queue = new Stack<PatchFileEntry>(Enumerable.Reverse(changedList));
        while (queue.Count > 0)
        {
            ErrorType? failure = null;
            var failed = new List<PatchFileEntry>();

            // The entry can't be null here, since PatchSingleFile passes null only if it was given
            // null, and the queue holds real entries.
            void HandleFailure(PatchFileEntry? entry, ErrorType type)
            {
                PatchLogger.LogWarning($"FAIL: {entry!.FilePath}");

                // An error of the storage ends the update, so later errors must not replace it.
                if (failure is not { } previous || !IsStorageError(previous))
                    failure = type;
                failed.Add(entry);
            }

            yield return Batch.Run(
                MaxParallelDownloads,
                () => queue.TryPop(out var next) ? StartPatchSingleFile(next, _ => Advance(), HandleFailure) : null
            );
            yield return null;

            if (failure is not { } type)
            {
                consecutiveFailures = 0;
                continue;
            }
            PatchLogger.LogWarning($"Download Fail: retry {consecutiveFailures}");
            // Three failed batches in a row raise the counter to 1, 2 and 3, and the third ends
            // the update. A storage error ends it at once, whatever the counter.
            if (++consecutiveFailures == MaxFailedBatches || IsStorageError(type))
            {
                PatchLogger.LogWarning(IsStorageError(type) ? "Patch Fail: Stop Immediately" : "Retry over");
                PatchLogger.LogWarning($"Patch Fail; Reason: {type}");
                OnError?.Invoke(type);
                yield break;
            }
            // Only failed files return to the queue, as the others are already installed and
            // counted.
            foreach (var entry in failed)
                queue.Push(entry);
        }

        foreach (var entry in deletedList)
        {
            ResourceFolder.Delete(entry.FilePath);
            Advance();
        }
        // Must come last: if the update ends earlier, the temporary list remains, and the next
        // check reads the local files instead of trusting the old list.
        MakePatchListCSVFile();
        PatchLogger.Log($"Patch: Completed in {stopwatch.Elapsed.TotalSeconds} sec.");
        OnSuccess?.Invoke();
    }

    IEnumerator<object?> PatchSingleFile(
        PatchFileEntry? entry,
        Action<WebDownloader.LoadedFileEntry> success,
        Action<PatchFileEntry?, ErrorType> fail,
        PatchProfile activeProfile
    )
    {
        if (entry == null)
        {
            PatchLogger.Log("PSF: ENTRY FAIL");
            fail(null, ErrorType.InvalidEntry);
            yield break;
        }
        while (!activeDownloads.Add(entry.FilePath))
            yield return null; // Another routine is downloading the file. Afterwards, it is found locally.
        // The path must be released on every exit, even if the iterator is disposed midway, or
        // later requests for it would wait forever.
        try
        {
            yield return DownloadEntry(entry, success, fail, activeProfile);
        }
        finally
        {
            activeDownloads.Remove(entry.FilePath);
        }
    }

    IEnumerator<object?> DownloadEntry(
        PatchFileEntry entry,
        Action<WebDownloader.LoadedFileEntry> success,
        Action<PatchFileEntry?, ErrorType> fail,
        PatchProfile activeProfile
    )
    {
        var reading = Background.Run(() => LoadIfUpToDate(entry));
        yield return reading;
        if (reading.Result is { } localFile)
        {
            success(localFile);
            yield break;
        }

        WebDownloader.LoadedFileEntry? file = null;
        activeProfile.BeginDownload();
        // A compressed file has its own name, size and checksum on the server. With sizes of 1000
        // and 400 compressed, the path gets the extension and 400 is passed.
        string remotePath = entry.Compressed ? entry.FilePath + ChunkStream.Extension : entry.FilePath;
        long size = entry.Compressed ? entry.CompressedFileSize : entry.FileSize;
        yield return WebDownloader.DownloadFileToMemory(remotePath, loaded => file = loaded, size);
        // Ends before the installation, so that writing the file does not count as download time.
        // Each BeginDownload needs this call, as the clock only stops when the count of running
        // downloads returns to 0.
        activeProfile.EndDownload();

        var installing = Background.Run(() => Install(file!, entry));
        yield return installing;
        if (installing.Result is { } error)
        {
            fail(entry, error);
            yield break;
        }
        // Adds the bytes as transferred, thus the compressed size of a compressed file. Local
        // copies and failed installations add nothing.
        activeProfile.Size += file!.Bytes!.Length;
        success(file);
    }

    /// <summary>Returns the local file if it matches its entry in the patch list, or null.</summary>
    static WebDownloader.LoadedFileEntry? LoadIfUpToDate(PatchFileEntry entry)
    {
        if (ResourceFolder.Find(entry.FilePath) is not { } path)
            return null;
        // The length is compared first, which avoids reading and hashing a file that can't match.
        var info = new FileInfo(path);
        if (!info.Exists || info.Length != entry.FileSize)
            return null;
        FileSystemHelper.LoadLocalFile(path, out var bytes);
        var file = new WebDownloader.LoadedFileEntry(path, path, bytes);
        // A mismatch is normal here: the file has changed since the last update, and is downloaded next.
        return CheckDownloadedFile(file, entry, compressed: false, PatchLogger.Log) ? file : null;
    }

    /// <summary>
    /// Checks a downloaded file and replaces the local one in a single step. Returns null if that has succeeded, or the
    /// type of the error.
    /// </summary>
    ErrorType? Install(WebDownloader.LoadedFileEntry file, PatchFileEntry entry)
    {
        // Nothing on the disk is touched before the download has passed this check. Null bytes
        // fail it too, and so count as a network error.
        if (!CheckDownloadedFile(file, entry, entry.Compressed, PatchLogger.LogWarning))
            return ErrorType.NetworkError;
        if (ResourceFolder.Find(entry.FilePath) is not { } target)
            return ErrorType.InvalidEntry;
        if (ResourceFolder.Find(entry.FilePath + TempExtension) is not { } temp)
            return ErrorType.InvalidEntry;
        try
        {
            ResourceFolder.RemoveObstacles(entry.FilePath, PatchEntries);
            FileSystemHelper.CreateDirectoryByFilePath(target);
            // The new content goes to a temporary file, so the old one stays intact until it is
            // complete. The block closes the stream before the file is moved. A leftover from an
            // interrupted run is overwritten here or deleted by the next check.
            using (var stream = File.Create(temp))
            {
                if (entry.Compressed)
                    ChunkStream.Decode(file.Bytes, stream, entry.FileSize);
                else
                    stream.Write(file.Bytes);
                if (stream.Length != entry.FileSize)
                    throw new InvalidDataException(
                        $"The file {entry.FilePath} has {stream.Length} bytes instead of {entry.FileSize}."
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
            // Data that can't be decoded or has the wrong length is blamed on the download.
            // GetErrorType would return UnknownReason for it, because InvalidDataException is not
            // an IOException.
            return error is InvalidDataException ? ErrorType.NetworkError : GetErrorType(error);
        }
    }

    /// <summary>Returns whether a file matches its entry in the patch list. If not, logs the difference.</summary>
    static bool CheckDownloadedFile(
        WebDownloader.LoadedFileEntry file,
        PatchFileEntry entry,
        bool compressed,
        Action<object?> log
    )
    {
        var (size, checksum, kind) = compressed
            ? (entry.CompressedFileSize, entry.CompressedChecksum, "compressed ")
            : (entry.FileSize, entry.Checksum, "");
        // The order matters: null is ruled out before the length is read, and the costly hash is
        // only computed if the length fits.
        string? problem = file.Bytes switch
        {
            null => " (null)",
            var bytes when bytes.Length != size => $"; {kind}file size mismatch ({size} / {bytes.Length})",
            var bytes when Hash.Compute(bytes) != checksum => $"; {kind}checksum mismatch ({checksum})",
            _ => null,
        };
        if (problem == null)
            return true;
        log($"Patch-CDF: Check failed. {file.Path}{problem}");
        return false;
    }
}
