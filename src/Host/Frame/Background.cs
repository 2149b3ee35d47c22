namespace Orrik.Host;

/// <summary>Work that runs beside the frames. A routine that yields it goes on in the frame in which it is done.</summary>
public sealed class Background<T>(Func<T> work) : IPending
{
    readonly Task<T> task = Task.Run(work);

    public bool Done => task.IsCompleted;

    /// <summary>What came out. An error of the work is thrown here.</summary>
    public T Result => task.GetAwaiter().GetResult();
}

/// <summary>Takes work off the main thread.</summary>
public static class Background
{
    /// <summary>Starts the work at once.</summary>
    public static Background<T> Run<T>(Func<T> work) => new(work);
}
