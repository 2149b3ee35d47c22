namespace Orrik.Host.Tests;

/// <summary>
/// Measures the processor time of this process. Unlike a stopwatch, it isn't disturbed by other programs.
/// </summary>
static class ProcessorTime
{
    public static TimeSpan Now => Environment.CpuUsage.TotalTime;

    /// <summary>Returns the shortest time of 20 calls, because the runtime itself may disturb some of them.</summary>
    public static TimeSpan Measure(Action action) =>
        Enumerable
            .Range(0, 20)
            .Min(_ =>
            {
                var start = Now;
                action();
                return Now - start;
            });
}
