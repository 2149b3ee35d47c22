using Orrik.Host;

namespace Velmora;

/// <summary>
/// How crashes are reported. Both <see cref="EWRITEFILE"/> and <see cref="EWRITEGAv3"/> write a file. The latter and
/// <see cref="EWRITEMAIL"/> only report the first crash.
/// </summary>
public enum eCrashWriteType
{
    EWRITEOFF,
    EWRITEMAIL,
    EWRITEFILE,
    EWRITESERVER,
    EWRITEGAv3,
}

/// <summary>Determines how and where crashes are reported. There are no built-in accounts or addresses.</summary>
public sealed record CrashReporterSettings(eCrashWriteType Type, string ProjectName, string BuildVersion = "1.0")
{
    /// <summary>User name on the mail server, and also the sender's address.</summary>
    public string Account { get; init; } = "";
    public string Password { get; init; } = "";
    public string MailServer { get; init; } = "";

    /// <summary>Recipients of the mails, separated by semicolons.</summary>
    public string MailingList { get; init; } = "";

    public string PostURL { get; init; } = "";
}

/// <summary>
/// Reports exceptions together with the last lines of the log, and then quits the game. Meant for testers.
/// </summary>
public sealed partial class CrashReporter(CrashReporterSettings settings)
{
    const int MaxLogCount = 10;

    readonly Lock bufferLock = new();
    readonly List<LogStruct> logBuffer = [];

    /// <summary>
    /// The latest exception that has not been reported yet. It is kept here because later lines may have removed it
    /// from the buffer.
    /// </summary>
    LogStruct? exception;

    /// <summary>A line of the log with the stack trace of its origin.</summary>
    sealed record LogStruct(LogLevel Type, string Buffer, string StackTrace);

    /// <summary>Observes the log for as long as the component exists.</summary>
    public void StartCrashReporter(Component runner)
    {
        if (settings.Type == eCrashWriteType.EWRITEOFF)
            return;
        isCrashCaught = false;
        runner.Run(UpdateCrashReporter(runner));
    }

    IEnumerator<object?> UpdateCrashReporter(Component runner)
    {
        var previousSink = Log.Sink;
        Action<LogLevel, string> sink = (type, text) =>
        {
            previousSink?.Invoke(type, text);
            HandleException(type, text);
        };
        Log.Sink = sink;
        try
        {
            while (true)
            {
                yield return Wait.RealSeconds(1);
                if (TakeCrash() is { } report)
                    runner.Run(Deliver(report.Crash, report.Log));
            }
        }
        finally
        {
            if (Log.Sink == sink)
                Log.Sink = previousSink;
        }
    }

    /// <summary>Adds a line of the log to the buffer. Called from any thread.</summary>
    void HandleException(LogLevel type, string text)
    {
        // The text of an exception already contains its stack trace.
        int traceStart = type == LogLevel.Exception ? text.IndexOf("\n   at ", StringComparison.Ordinal) : -1;
        bool hasTrace = traceStart >= 0;
        string condition = hasTrace ? text[..traceStart] : text;
        string trace = hasTrace ? text[(traceStart + 1)..] : Environment.StackTrace;
        var line = new LogStruct(
            type,
            $"{Line}\r\nType : {type}\r\nTime : {Clock.RealTime:F3}\r\nCondition : {condition}",
            trace
        );
        lock (bufferLock)
        {
            logBuffer.Add(line);
            if (logBuffer.Count > MaxLogCount)
                logBuffer.RemoveAt(0);
            if (type == LogLevel.Exception)
                exception = line;
        }
    }

    /// <summary>
    /// Removes all lines from the buffer. Returns the latest error and the text of the lines, newest first, or null if
    /// no exception was logged.
    /// </summary>
    (LogStruct Crash, string Log)? TakeCrash()
    {
        lock (bufferLock)
        {
            if (exception == null)
                return null;
            var crash = logBuffer.FindLast(static line => line.Type >= LogLevel.Error) ?? exception;
            string log = string.Concat(
                Enumerable.Reverse(logBuffer).Select(static line => $"{line.Buffer}\r\nStack: {line.StackTrace}")
            );
            logBuffer.Clear();
            exception = null;
            return (crash, log);
        }
    }
}
