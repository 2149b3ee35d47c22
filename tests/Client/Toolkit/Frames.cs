using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Runs the game for a certain time.</summary>
static class Frames
{
    /// <summary>Runs frames for a number of seconds, twenty in each second.</summary>
    public static void Run(this GameHost host, double seconds)
    {
        for (double end = Clock.FrameStartTime + seconds - 0.001; Clock.FrameStartTime < end; )
            host.Step(0.05);
    }
}
