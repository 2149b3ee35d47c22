namespace Orrik.Host;

public enum LogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

/// <summary>
/// The log of the game. Nothing is written unless <see cref="Sink"/> is set. The program sets it if its setting "Log"
/// names a file or is "-" for the terminal.
/// </summary>
public static class Log
{
    static readonly Lock sinkLock = new();

    /// <summary>
    /// Receives the messages. Null disables the log. It may be called from any thread, but never by two threads at
    /// once.
    /// </summary>
    public static Action<LogLevel, string>? Sink { get; set; }

    /// <summary>
    /// Raised for each exception that is logged, even while the log is off, together with what failed. It may be called
    /// from any thread.
    /// </summary>
    public static event Action<Exception, string>? ExceptionCaught;

    /// <summary>Whether messages are written anywhere. Check this before composing messages in every frame.</summary>
    public static bool IsOn => Sink != null;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warn(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>Logs an exception.</summary>
    /// <param name="context">What failed.</param>
    public static void Error(Exception error, string context)
    {
        ExceptionCaught?.Invoke(error, context);
        if (IsOn)
            Write(LogLevel.Exception, $"{context}: {error}");
    }

    /// <summary>Runs an action. An exception is logged together with the context, and not passed on.</summary>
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

    public static void Write(LogLevel level, string text)
    {
        if (Sink is not { } sink)
            return;
        lock (sinkLock)
        {
            try
            {
                sink(level, text);
            }
            catch (IOException) { } // The disk may be full, or the terminal closed. The game goes on.
        }
    }

    /// <summary>Writes a text to the terminal. Does nothing if that fails, as the log does.</summary>
    public static void WriteToTerminal(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (IOException) { }
    }
}
