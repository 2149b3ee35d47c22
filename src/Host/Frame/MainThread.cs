namespace Orrik.Host;

/// <summary>Brings work from any thread to the one that runs the frames.</summary>
public static class MainThread
{
    static readonly Lock postedLock = new();
    static List<Action> posted = [];
    static List<Action> running = [];

    /// <summary>Runs the action at the start of the next frame, in the order of posting.</summary>
    public static void Post(Action action)
    {
        lock (postedLock)
            posted.Add(action);
    }

    /// <summary>Runs what has been posted so far; what these actions post waits for the next frame.</summary>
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
