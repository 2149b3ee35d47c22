namespace Orrik.Host;

/// <summary>
/// Handlers in their order; an equal one may stand twice. Handlers may change the list while it runs.
/// </summary>
public sealed class HandlerList
{
    Action[] handlers = [];

    public int Count => handlers.Length;

    public bool Has(Action handler) => handlers.Contains(handler);

    public void Add(Action handler) => handlers = [.. handlers, handler];

    public void AddFirst(Action handler) => handlers = [handler, .. handlers];

    /// <summary>Takes the first equal one away.</summary>
    public void Remove(Action handler)
    {
        int at = Array.IndexOf(handlers, handler);
        if (at >= 0)
            handlers = [.. handlers[..at], .. handlers[(at + 1)..]];
    }

    public void Clear() => handlers = [];

    /// <summary>
    /// Calls all, each on its own. The log names an error by the place, which is only put into words then.
    /// </summary>
    public void Run(object where)
    {
        foreach (var handler in handlers)
            try
            {
                handler();
            }
            catch (Exception error)
            {
                Log.Error(error, $"{where}");
            }
    }
}
