namespace Orrik.Foundation;

/// <summary>Lets one program at a time have something. The system takes it back however that program ends.</summary>
public static class FileLock
{
    /// <summary>Null while somebody else has it. A file that can't be opened is an exception.</summary>
    public static IDisposable? TryAcquire(string path)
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

    /// <summary>Waits for it, but not for ever.</summary>
    public static IDisposable? Acquire(string path, TimeSpan timeout)
    {
        IDisposable? acquired = null;
        SpinWait.SpinUntil(() => (acquired = TryAcquire(path)) != null, timeout);
        return acquired;
    }

    // Only the system's own number tells it from a folder that can't be written: that of Linux, of macOS, of Windows.
    static bool IsInUse(IOException error) => (error.HResult & 0xffff) is 11 or 35 or 32;
}
