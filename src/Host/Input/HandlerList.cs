namespace Orrik.Host;

/// <summary>
/// An ordered list of event handlers, which may contain the same handler several times. Handlers may change the list
/// while it is running; this takes effect from the next run on.
/// </summary>
public sealed class HandlerList
{
    Action[] handlers = [];

    public int Count => handlers.Length;

    public bool Contains(Action handler) => handlers.Contains(handler);

    public void Add(Action handler) => handlers = [.. handlers, handler];

    public void AddFirst(Action handler) => handlers = [handler, .. handlers];

    /// <summary>Removes the first occurrence of a handler.</summary>
    public void Remove(Action handler)
    {
        int index = Array.IndexOf(handlers, handler);
        if (index >= 0)
            handlers = [.. handlers[..index], .. handlers[(index + 1)..]];
    }

    public void Clear() => handlers = [];

    /// <summary>Calls all handlers. An exception in one of them is logged and does not affect the others.</summary>
    /// <param name="source">
    /// The source of the event, for the log. It is converted to text only if there is an exception.
    /// </param>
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
