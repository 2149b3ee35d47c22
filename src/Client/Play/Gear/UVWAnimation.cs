using Orrik.Host;

namespace Velmora;

/// <summary>The clock for the animated patterns on the lanes. It only runs while it is updated.</summary>
public static class UVWAnimation
{
    static double last;

    /// <summary>Total time in seconds.</summary>
    public static double Time { get; private set; }

    /// <summary>Continues from the current time, without the time that has passed since the last update.</summary>
    public static void Reset() => last = Clock.Time;

    public static void UpdateTime()
    {
        Time += Clock.Time - last;
        last = Clock.Time;
    }
}
