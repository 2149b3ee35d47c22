namespace Velmora.Desktop;

/// <summary>Something that is begun at once on another thread, and awaited when it is first needed.</summary>
sealed class Early<T>(Func<T> begin) : IDisposable
    where T : IDisposable
{
    readonly Task<T> begun = Task.Run(begin);

    /// <summary>Throws what beginning it threw.</summary>
    public T Value => begun.GetAwaiter().GetResult();

    public void Dispose()
    {
        Task.WaitAny(begun); // unlike Wait it doesn't throw
        if (begun.IsCompletedSuccessfully)
            Value.Dispose();
    }
}
