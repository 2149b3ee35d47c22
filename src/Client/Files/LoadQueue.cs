using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Loads things by name beside the frames and keeps them: each once, however many ask for it, and only a few at a time.
/// Everyone who asks is answered once, with null when it can't be had.
/// </summary>
/// <param name="limit">The name of the server's value that says how many load at a time.</param>
/// <param name="load">
/// Runs beside the frames; null is not kept, so that the next one who asks has it tried again.
/// </param>
sealed class LoadQueue<T>(string limit, Func<string, T?> load)
    where T : class
{
    const int UsualLimit = 2;

    readonly Dictionary<string, List<Action<T?>>> waiting = [];
    readonly HashSet<string> loading = [];
    readonly Queue<string> queue = [];
    Routine? worker;

    /// <summary>What has come, by name.</summary>
    public Dictionary<string, T> Loaded { get; } = [];

    /// <summary>Nothing is on its way. What waited when the game ended waits for the next one who asks.</summary>
    public bool IsIdle => worker is not { Done: false } && loading.Count == 0;

    int Limit =>
        int.TryParse(
            ServiceInfo.Instance.GetABTestInfoValue(limit, ""),
            NumberStyles.Integer,
            CultureInfo.InvariantCulture,
            out int value
        )
            ? Math.Max(1, value)
            : UsualLimit;

    /// <summary>For what hasn't come yet. The hurried pass all that wait.</summary>
    public void Ask(string name, Action<T?> answer, bool hurry = false)
    {
        if (!waiting.TryGetValue(name, out var answers))
            waiting[name] = answers = [];
        answers.Add(answer);
        if (hurry)
        {
            Routine.Start(Load(name));
            return;
        }
        queue.Enqueue(name);
        if (worker is not { Done: false })
            worker = Routine.Start(Work());
    }

    /// <summary>Done when each has come or can't be had.</summary>
    public Routine LoadAhead(IEnumerable<string> names)
    {
        var missing = names.Where(name => !Loaded.ContainsKey(name)).ToHashSet();
        foreach (var name in missing.ToArray())
            Ask(name, _ => missing.Remove(name));
        return Routine.Start(WaitFor(missing));

        static IEnumerator<object?> WaitFor(HashSet<string> missing)
        {
            while (missing.Count > 0)
                yield return null;
        }
    }

    IEnumerator<object?> Work()
    {
        yield return null; // what a screen asks for in one frame begins together
        while (queue.Count > 0)
            yield return Batch.Run(Limit, () => queue.TryDequeue(out var name) ? Routine.Start(Load(name)) : null);
    }

    IEnumerator<object?> Load(string name)
    {
        // Who asked meanwhile was answered with the others, or will be.
        if (!waiting.ContainsKey(name) || !loading.Add(name))
            yield break;
        List<Action<T?>>? answers;
        var work = Background.Run(() => load(name));
        try
        {
            yield return work;
        }
        finally
        {
            loading.Remove(name);
            waiting.Remove(name, out answers);
        }
        T? loaded = null;
        Log.Guard(() => loaded = work.Result, name);
        // Whoever had it loaded inside a frame meanwhile was first.
        if (loaded != null && !Loaded.TryAdd(name, loaded))
            loaded = Loaded[name];
        foreach (var answer in answers!)
            Log.Guard(() => answer(loaded), name);
    }
}
