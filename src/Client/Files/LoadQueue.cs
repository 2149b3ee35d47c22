using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Loads assets by name on background threads, and keeps them. Each asset is loaded only once, no matter how often it
/// is requested, and only a few are loaded at a time. Every request is answered once, with null if the asset can't be
/// loaded.
/// </summary>
/// <param name="limitKey">Key of the server's setting that determines how many assets are loaded at a time.</param>
/// <param name="load">Loads an asset on a background thread. Null is not kept, so the next request tries again.</param>
sealed class LoadQueue<T>(string limitKey, Func<string, T?> load)
    where T : class
{
    const int DefaultLimit = 2;

    readonly Dictionary<string, List<Action<T?>>> pendingRequests = [];
    readonly HashSet<string> loadingNames = [];
    readonly Queue<string> queuedNames = [];
    Routine? queueRoutine;

    /// <summary>The loaded assets by name.</summary>
    public Dictionary<string, T> Loaded { get; } = [];

    /// <summary>
    /// Whether no asset is being loaded. Requests that were still waiting at a restart of the game don't count: they
    /// are processed together with the next one.
    /// </summary>
    public bool IsIdle => !IsProcessing && loadingNames.Count == 0;

    bool IsProcessing => queueRoutine is { IsDone: false };

    int Limit
    {
        get
        {
            string text = ServiceInfo.Instance.GetABTestInfoValue(limitKey, "");
            bool isValid = int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value);
            return isValid ? Math.Max(1, value) : DefaultLimit;
        }
    }

    /// <summary>Requests an asset that has not been loaded yet.</summary>
    /// <param name="isUrgent">Whether to load the asset immediately, ahead of all waiting ones.</param>
    public void Request(string name, Action<T?> callback, bool isUrgent = false)
    {
        pendingRequests.GetOrAdd(name, static _ => []).Add(callback);
        if (isUrgent)
        {
            Routine.Start(Load(name));
            return;
        }
        queuedNames.Enqueue(name);
        if (!IsProcessing)
            queueRoutine = Routine.Start(ProcessQueue());
    }

    /// <summary>Requests several assets. The returned routine ends when each of them is loaded or has failed.</summary>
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
        // Wait for the other requests of this frame, so that they are loaded in the same batch.
        yield return null;

        while (queuedNames.Count > 0)
            yield return Batch.Run(
                Limit,
                () => queuedNames.TryDequeue(out var name) ? Routine.Start(Load(name)) : null
            );
    }

    IEnumerator<object?> Load(string name)
    {
        // Another routine has already loaded the asset, or is loading it and will answer all requests.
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
        // The asset may have been loaded synchronously in the meantime. In that case, keep that one.
        if (loaded != null && !Loaded.TryAdd(name, loaded))
            loaded = Loaded[name];
        foreach (var callback in callbacks!)
            Log.TryRun(() => callback(loaded), name);
    }
}
