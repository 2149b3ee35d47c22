using Orrik.Host;

namespace Velmora;

/// <summary>The clock by which patterns run along the lanes.</summary>
public static class UVWAnimation
{
    static double last;

    /// <summary>Seconds of running since the last reset.</summary>
    public static double Time { get; private set; }

    public static void Reset() => last = Clock.Time;

    public static void UpdateTime()
    {
        Time += Clock.Time - last;
        last = Clock.Time;
    }
}
