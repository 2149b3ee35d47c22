namespace Orrik.Host;

/// <summary>Lets any thread run actions on the main thread, which runs the frames.</summary>
public static class MainThread
{
    static readonly Lock postedLock = new();
    static List<Action> posted = [];
    static List<Action> running = [];

    /// <summary>
    /// Runs an action at the start of the next frame. Actions run in the order in which they were posted.
    /// </summary>
    public static void Post(Action action)
    {
        lock (postedLock)
            posted.Add(action);
    }

    /// <summary>
    /// Runs all actions that have been posted so far. Actions that are posted meanwhile wait for the next frame.
    /// </summary>
    internal static void RunPosted()
    {
        lock (postedLock)
        {
            if (posted.Count == 0)
                return;
            (posted, running) = (running, posted);
        }
        foreach (var action in running)
            Log.TryRun(action, "a posted action");
        running.Clear();
    }
}
