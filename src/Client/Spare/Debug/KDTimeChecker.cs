/*
 * Two static timers with one slot per enum value. InitializeTimeChecker must run before StartCheck
 * and EndCheck, because the arrays start out empty and any index would be out of range; Print
 * would then log nothing. The first class overwrites a pair of clock readings, while the second
 * accumulates in stopwatches. Initializing again discards all measurements.
 */
using System.Diagnostics;
using Debug = Orrik.Foundation.Debug;

namespace Velmora;

/// <summary>Records when each step of opening a play last started and ended, in ticks of the system time.</summary>
public static class KDTimeChecker
{
    public enum eTimeChecker
    {
        RendererInitAll,
        RendererFinAll,
        BuildCoolbombAll,
        AssignmentOperator,
        ScoreplayerOpen,
        /// <summary>
        /// Not a step but the number of steps, which sizes the array, so new steps belong above it.
        /// </summary>
        Max,
    }

    static (long Start, long End)[] m_TimeCheckDataSet = [];

    public static void InitializeTimeChecker() => m_TimeCheckDataSet = new (long, long)[(int)eTimeChecker.Max];

    public static void StartCheck(eTimeChecker type) => m_TimeCheckDataSet[(int)type].Start = DateTime.Now.Ticks;

    public static void EndCheck(eTimeChecker type) => m_TimeCheckDataSet[(int)type].End = DateTime.Now.Ticks;

    public static void Print()
    {
        for (int i = 0; i < m_TimeCheckDataSet.Length; i++)
        {
            var (start, end) = m_TimeCheckDataSet[i];
            // The division is between integers and drops fractions: 25,000 ticks at 10,000 per
            // millisecond print as 2.
            Debug.Log(
                $"{(eTimeChecker)i} : Start/End : {start}/{end}\n"
                    + $"ElapsedTick/MS : {end - start}/{(end - start) / TimeSpan.TicksPerMillisecond}"
            );
        }
    }
}

/// <summary>Measures the total time of each step of opening a play. Repeated steps are added up.</summary>
public static class KDTimeChecker2
{
    public enum eTimeChecker
    {
        RendererInitAll,
        RendererFinAll,
        BuildCoolbombAll,
        AssignmentOperator,
        ScoreplayerOpen,
        PrePlayAll,
        Max,
    }

    static Stopwatch[] m_TimeCheckDataSet = [];

    public static void InitializeTimeChecker() =>
        m_TimeCheckDataSet = [.. Enumerable.Range(0, (int)eTimeChecker.Max).Select(static _ => new Stopwatch())];

    /// <summary>
    /// Resumes from the time already measured: runs of 3 ms and 4 ms give 7 ms. Starting a running
    /// stopwatch has no effect.
    /// </summary>
    public static void StartCheck(eTimeChecker type) => m_TimeCheckDataSet[(int)type].Start();

    public static void EndCheck(eTimeChecker type) => m_TimeCheckDataSet[(int)type].Stop();

    public static void Print()
    {
        for (int i = 0; i < m_TimeCheckDataSet.Length; i++)
        {
            var stopwatch = m_TimeCheckDataSet[i];
            // The length of a stopwatch tick depends on Stopwatch.Frequency, so these ticks can't
            // be compared with those of KDTimeChecker.
            Debug.Log($"{(eTimeChecker)i}\nElapsedTick/MS : {stopwatch.ElapsedTicks}/{stopwatch.ElapsedMilliseconds}");
        }
    }
}
