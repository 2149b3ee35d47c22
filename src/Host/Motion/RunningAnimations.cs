namespace Orrik.Host;

/// <summary>Updates all running clips and tweens.</summary>
static class RunningAnimations
{
    /// <summary>
    /// Tolerance in seconds for rounding errors, because the sum of ten times 0.1 is a little less than 1.
    /// </summary>
    internal const double Tolerance = 1e-9;

    static readonly List<Playback> running = [];

    internal static void Add(Playback playback) => running.Add(playback);

    /// <summary>Advances all animations by the duration of this frame and raises their events.</summary>
    internal static void Step()
    {
        // Animations that start now are first advanced in the next frame.
        int count = running.Count;
        for (int i = 0; i < count; i++)
            running[i].Step();
        running.RemoveAll(static playback => playback.IsDone);
    }
}
