namespace Orrik.Host;

/// <summary>
/// Handlers in their order; an equal one may stand twice. Handlers may change the list while it runs.
/// </summary>
public sealed class HandlerList
{
    Action[] handlers = [];

    public int Count => handlers.Length;

    public bool Contains(Action handler) => handlers.Contains(handler);

    public void Add(Action handler) => handlers = [.. handlers, handler];

    public void AddFirst(Action handler) => handlers = [handler, .. handlers];

    /// <summary>Takes the first equal one away.</summary>
    public void Remove(Action handler)
    {
        int index = Array.IndexOf(handlers, handler);
        if (index >= 0)
            handlers = [.. handlers[..index], .. handlers[(index + 1)..]];
    }

    public void Clear() => handlers = [];

    /// <summary>
    /// Calls all, each on its own. The log names an error by the place, which is only put into words then.
    /// </summary>
    public void Run(object source)
    {
        foreach (var handler in handlers)
            try
            {
                handler();
            }
            catch (Exception error)
            {
                Log.Error(error, $"{source}");
            }
    }
}
