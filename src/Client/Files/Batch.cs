using Orrik.Host;

namespace Velmora;

/// <summary>Runs routines in batches, which limits how many of them run at the same time.</summary>
public static class Batch
{
    /// <summary>
    /// Starts routines until the batch is full or there are none left, and waits until all of them have ended.
    /// </summary>
    /// <param name="startNext">Starts the next routine. Returns null if there is none left.</param>
    public static IEnumerator<object?> Run(int maxCount, Func<Routine?> startNext)
    {
        var running = new List<Routine>();
        while (running.Count < maxCount && startNext() is { } routine)
            running.Add(routine);
        foreach (var routine in running)
            yield return routine;
    }
}
