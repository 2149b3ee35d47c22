using Orrik.Host;

namespace Velmora;

/// <summary>Limits how much runs at once: takes up to so many, starts them all, waits for all.</summary>
public static class Batch
{
    /// <summary>One batch. The next routine is asked for until there is none or the batch is full.</summary>
    public static IEnumerator<object?> Run(int maxCount, Func<Routine?> startNext)
    {
        var running = new List<Routine>();
        while (running.Count < maxCount && startNext() is { } routine)
            running.Add(routine);
        foreach (var routine in running)
            yield return routine;
    }
}
