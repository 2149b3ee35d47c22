namespace Orrik.Host;

/// <summary>All clips and tweens that run now.</summary>
static class RunningAnimations
{
    /// <summary>What sums of frame times may lack: ten tenths of a second are a second.</summary>
    internal const double Tolerance = 1e-9;

    static readonly List<Playback> running = [];

    internal static void Add(Playback playback) => running.Add(playback);

    /// <summary>Moves them on by this frame and fires the events that they pass.</summary>
    internal static void Step()
    {
        int count = running.Count; // what starts now moves from the next frame on
        for (int i = 0; i < count; i++)
            running[i].Step();
        running.RemoveAll(static playback => playback.IsDone);
    }
}
