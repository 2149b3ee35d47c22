namespace Orrik.Host;

/// <summary>
/// Work that runs beside the frames. A routine that yields it goes on in the frame in which it is done.
/// </summary>
public sealed class Background<T>(Task<T> task) : IPending
{
    public bool IsDone => task.IsCompleted;

    /// <summary>What came out. An error of the work is thrown here.</summary>
    public T Result => task.GetAwaiter().GetResult();
}

/// <summary>Takes work off the main thread.</summary>
public static class Background
{
    static int runningCount;

    /// <summary>Whether all of it is done.</summary>
    public static bool IsIdle => Volatile.Read(ref runningCount) == 0;

    /// <summary>Starts the work at once.</summary>
    public static Background<T> Run<T>(Func<T> work)
    {
        Interlocked.Increment(ref runningCount);
        var task = Task.Run(work);
        task.ConfigureAwait(false).GetAwaiter().OnCompleted(static () => Interlocked.Decrement(ref runningCount));
        return new(task);
    }
}
