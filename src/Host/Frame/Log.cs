namespace Orrik.Host;

public enum LogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

/// <summary>The host's log. Silent unless a sink is set: VELMORA_LOG names a file, or "-" for the terminal.</summary>
public static class Log
{
    static readonly Lock sinkLock = new();

    /// <summary>Who receives the lines; null keeps the log silent. Calls come one at a time, from any thread.</summary>
    public static Action<LogLevel, string>? Sink { get; set; }

    /// <summary>Whether anybody listens: ask before composing a line in every frame.</summary>
    public static bool IsOn => Sink != null;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warn(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(Exception error, string context) => Write(LogLevel.Exception, $"{context}: {error}");

    /// <summary>Runs one step on its own: its error is logged with the place and ends only this step.</summary>
    public static void TryRun(Action step, string context)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Error(error, context);
        }
    }

    /// <summary>Writes a line of any level.</summary>
    public static void Write(LogLevel level, string text)
    {
        if (Sink is not { } sink)
            return;
        lock (sinkLock)
            sink(level, text);
    }
}
