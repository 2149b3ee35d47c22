using Orrik.Host;

namespace Velmora.Tests;

static class Frames
{
    /// <summary>Lets this time pass, with twenty frames per second.</summary>
    public static void Run(this GameHost host, double seconds)
    {
        for (double end = Clock.FrameStartTime + seconds - 0.001; Clock.FrameStartTime < end; )
            host.Step(0.05);
    }
}
