namespace Velmora.Desktop;

/// <summary>Something that is begun at once on another thread, and awaited when it is first needed.</summary>
sealed class BackgroundResource<T>(Func<T> create) : IDisposable
    where T : IDisposable
{
    readonly Task<T> creation = Task.Run(create);

    /// <summary>Throws what beginning it threw.</summary>
    public T Value => creation.GetAwaiter().GetResult();

    public void Dispose()
    {
        Task.WaitAny(creation); // unlike Wait it doesn't throw
        if (creation.IsCompletedSuccessfully)
            Value.Dispose();
    }
}
