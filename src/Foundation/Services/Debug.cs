using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>Writes to the log of the program. Does nothing while the host's log is off.</summary>
public static class Debug
{
    public static bool isDebugBuild =>
#if DEBUG
        true;
#else
        false;
#endif

    public static void Log(object? message) => Write(LogLevel.Info, message);

    public static void LogWarning(object? message) => Write(LogLevel.Warning, message);

    public static void LogError(object? message) => Write(LogLevel.Error, message);

    public static void LogException(Exception error) => Host.Log.Error(error, "An error was caught");

    public static void LogFormat(string format, params object?[] arguments) => Write(LogLevel.Info, format, arguments);

    public static void LogWarningFormat(string format, params object?[] arguments) =>
        Write(LogLevel.Warning, format, arguments);

    public static void LogErrorFormat(string format, params object?[] arguments) =>
        Write(LogLevel.Error, format, arguments);

    static void Write(LogLevel level, object? message, object?[]? arguments = null)
    {
        if (!Host.Log.IsOn)
            return;
        string text = message?.ToString() ?? "";
        Host.Log.Write(level, arguments == null ? text : text.Fill(arguments));
    }
}
