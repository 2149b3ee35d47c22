using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Measures the memory that frames allocate.</summary>
static class FrameMemory
{
    const int Rounds = 5;
    const int FramesPerRound = 30;

    /// <summary>
    /// Returns how many bytes 30 frames allocate: the lowest result of several rounds, because a countdown that reaches
    /// the next second creates a new text.
    /// </summary>
    /// <param name="beforeFrame">Called before each frame.</param>
    public static long Measure(Action? beforeFrame = null)
    {
        long minBytes = long.MaxValue;
        for (int round = 0; round < Rounds; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < FramesPerRound; i++)
            {
                beforeFrame?.Invoke();
                GameHost.Current!.Step(1.0 / 600);
            }
            minBytes = Math.Min(minBytes, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return minBytes;
    }
}
