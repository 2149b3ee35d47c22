using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Loads things by name beside the frames and keeps them: each once, however many ask for it, and only a few at a time.
/// Everyone who asks is answered once, with null when it can't be had.
/// </summary>
/// <param name="limitKey">The name of the server's value that says how many load at a time.</param>
/// <param name="load">
/// Runs beside the frames; null is not kept, so that the next one who asks has it tried again.
/// </param>
sealed class LoadQueue<T>(string limitKey, Func<string, T?> load)
    where T : class
{
    const int DefaultLimit = 2;

    readonly Dictionary<string, List<Action<T?>>> pendingRequests = [];
    readonly HashSet<string> loadingNames = [];
    readonly Queue<string> queuedNames = [];
    Routine? queueRoutine;

    /// <summary>What has come, by name.</summary>
    public Dictionary<string, T> Loaded { get; } = [];

    /// <summary>Nothing is on its way. What waited when the game ended waits for the next one who asks.</summary>
    public bool IsIdle => queueRoutine is not { IsDone: false } && loadingNames.Count == 0;

    int Limit =>
        int.TryParse(
            ServiceInfo.Instance.GetABTestInfoValue(limitKey, ""),
            NumberStyles.Integer,
            CultureInfo.InvariantCulture,
            out int value
        )
            ? Math.Max(1, value)
            : DefaultLimit;

    /// <summary>For what hasn't come yet. The hurried pass all that wait.</summary>
    public void Request(string name, Action<T?> callback, bool isUrgent = false)
    {
        if (!pendingRequests.TryGetValue(name, out var callbacks))
            pendingRequests[name] = callbacks = [];
        callbacks.Add(callback);
        if (isUrgent)
        {
            Routine.Start(Load(name));
            return;
        }
        queuedNames.Enqueue(name);
        if (queueRoutine is not { IsDone: false })
            queueRoutine = Routine.Start(ProcessQueue());
    }

    /// <summary>Done when each has come or can't be had.</summary>
    public Routine Preload(IEnumerable<string> names)
    {
        var missing = names.Where(name => !Loaded.ContainsKey(name)).ToHashSet();
        foreach (var name in missing.ToArray())
            Request(name, _ => missing.Remove(name));
        return Routine.Start(WaitFor(missing));

        static IEnumerator<object?> WaitFor(HashSet<string> missing)
        {
            while (missing.Count > 0)
                yield return null;
        }
    }

    IEnumerator<object?> ProcessQueue()
    {
        yield return null; // what a screen asks for in one frame begins together
        while (queuedNames.Count > 0)
            yield return Batch.Run(
                Limit,
                () => queuedNames.TryDequeue(out var name) ? Routine.Start(Load(name)) : null
            );
    }

    IEnumerator<object?> Load(string name)
    {
        // Who asked meanwhile was answered with the others, or will be.
        if (!pendingRequests.ContainsKey(name) || !loadingNames.Add(name))
            yield break;
        List<Action<T?>>? callbacks;
        var work = Background.Run(() => load(name));
        try
        {
            yield return work;
        }
        finally
        {
            loadingNames.Remove(name);
            pendingRequests.Remove(name, out callbacks);
        }
        T? loaded = null;
        Log.TryRun(() => loaded = work.Result, name);
        // Whoever had it loaded inside a frame meanwhile was first.
        if (loaded != null && !Loaded.TryAdd(name, loaded))
            loaded = Loaded[name];
        foreach (var callback in callbacks!)
            Log.TryRun(() => callback(loaded), name);
    }
}
