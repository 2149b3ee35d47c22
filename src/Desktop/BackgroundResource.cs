namespace Velmora.Desktop;

/// <summary>Starts to create an object on another thread at once, and waits for it when it is first needed.</summary>
sealed class BackgroundResource<T>(Func<T> create) : IDisposable
    where T : IDisposable
{
    readonly Task<T> creation = Task.Run(create);

    /// <summary>
    /// The created object. Waits until it exists, and throws the exception if its creation has failed.
    /// </summary>
    public T Value => creation.GetAwaiter().GetResult();

    public void Dispose()
    {
        Task.WaitAny(creation); // Unlike Wait, this doesn't throw if the task has failed.
        if (creation.IsCompletedSuccessfully)
            Value.Dispose();
    }
}
