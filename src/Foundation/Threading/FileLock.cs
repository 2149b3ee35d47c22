namespace Orrik.Foundation;

/// <summary>
/// Makes sure that only one process at a time uses a resource, by holding a lock file open. The operating system
/// releases the lock when the process ends, even after a crash.
/// </summary>
public static class FileLock
{
    /// <summary>
    /// Acquires the lock until the returned stream, which is the opened file, is disposed. Returns null if the lock is
    /// in use, and throws if the file can't be opened for another reason.
    /// </summary>
    public static FileStream? TryAcquire(string path)
    {
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (IsInUse(error))
        {
            return null;
        }
    }

    /// <summary>Waits for the lock and acquires it. Returns null if it is still in use after the timeout.</summary>
    public static FileStream? Acquire(string path, TimeSpan timeout)
    {
        FileStream? acquired = null;
        SpinWait.SpinUntil(() => (acquired = TryAcquire(path)) != null, timeout);
        return acquired;
    }

    // A file in use and an unwritable folder are both an IOException, so only the system's error code tells them apart:
    // EAGAIN on Linux (11) and macOS (35), ERROR_SHARING_VIOLATION on Windows (32).
    static bool IsInUse(IOException error) => (error.HResult & 0xffff) is 11 or 35 or 32;
}
