namespace Orrik.Host;

/// <summary>
/// Work that runs on another thread. A routine that yields this object continues in the first frame after the work has
/// ended.
/// </summary>
public sealed class Background<T>(Task<T> task) : IPending
{
    public bool IsDone => task.IsCompleted;

    /// <summary>
    /// The result of the work. Throws the exception if the work failed, and blocks if it is still running.
    /// </summary>
    public T Result => task.GetAwaiter().GetResult();
}

/// <summary>Runs work on the thread pool.</summary>
public static class Background
{
    static int runningCount;

    /// <summary>Whether no work is running.</summary>
    public static bool IsIdle => Volatile.Read(ref runningCount) == 0;

    /// <summary>Starts work on the thread pool.</summary>
    public static Background<T> Run<T>(Func<T> work)
    {
        Interlocked.Increment(ref runningCount);
        var task = Task.Run(work);
        task.ConfigureAwait(false).GetAwaiter().OnCompleted(static () => Interlocked.Decrement(ref runningCount));
        return new(task);
    }
}
