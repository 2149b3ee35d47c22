namespace Orrik.Foundation;

/// <summary>Lets one program at a time have something. The system takes it back however that program ends.</summary>
public static class FileLock
{
    /// <summary>Null while somebody else has it. A file that can't be opened is an exception.</summary>
    public static IDisposable? TryTake(string path)
    {
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (IsTaken(error))
        {
            return null;
        }
    }

    /// <summary>Waits for it, but not for ever.</summary>
    public static IDisposable? Take(string path, TimeSpan patience)
    {
        IDisposable? taken = null;
        SpinWait.SpinUntil(() => (taken = TryTake(path)) != null, patience);
        return taken;
    }

    // Only the system's own number tells it from a folder that can't be written: that of Linux, of macOS, of Windows.
    static bool IsTaken(IOException error) => (error.HResult & 0xffff) is 11 or 35 or 32;
}
