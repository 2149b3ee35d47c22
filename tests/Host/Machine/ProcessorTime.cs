namespace Orrik.Host.Tests;

/// <summary>
/// Measures the processor time of this process. Unlike a stopwatch, it isn't disturbed by other programs.
/// </summary>
static class ProcessorTime
{
    public static TimeSpan Now => Environment.CpuUsage.TotalTime;

    /// <summary>
    /// Returns the shortest time of 60 calls. The first ones are slower, because the runtime optimizes the code only
    /// after a while. On a busy computer, this takes longer.
    /// </summary>
    public static TimeSpan Measure(Action action) =>
        Enumerable
            .Range(0, 60)
            .Min(_ =>
            {
                var start = Now;
                action();
                return Now - start;
            });
}
