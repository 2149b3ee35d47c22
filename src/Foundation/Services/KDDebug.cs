using System.Diagnostics;

namespace Orrik.Foundation;

/// <summary>Writes log lines of the rhythm engine, filtered by category.</summary>
public static class KDDebug
{
    [Flags]
    public enum eCategory
    {
        None = 0,
        Renderer = 2,
        ScorePlayer = 4,
        TouchInput = 8,
        Note = 16,
        Buff = 32,
        Reserved = 64,
        Others = 128,
        All = 0x7FFFFFFF,
    }

    public enum eLogMode
    {
        Debug,
        ReleaseLog,
        ReleaseNonLog,
    }

    public static eLogMode m_LogMode { get; set; } = eLogMode.Debug;
    public static eCategory m_Category { get; set; } = eCategory.Renderer | eCategory.ScorePlayer;

    static bool IsEnabled => m_LogMode != eLogMode.ReleaseNonLog;

    public static void Log(string text, eCategory category)
    {
        if (IsEnabled && (m_Category == eCategory.All || (category & m_Category) != 0))
            Foundation.Debug.Log(text + "\n");
    }

    /// <summary>Writes a line to the log in a color, and to the trace output of the process.</summary>
    public static void LogC(string text, string color)
    {
        if (!IsEnabled)
            return;
        Foundation.Debug.Log($"<color={color}>{text}</color>\n");
        LogN(text);
    }

    /// <summary>Writes a line only to the trace output of the process, whatever the log mode.</summary>
    public static void LogN(string text) => Trace.Write($"KDHostLogger ---------- {text}\n");

    public static void LogError(string text)
    {
        if (IsEnabled)
            Foundation.Debug.LogError(text);
    }
}
