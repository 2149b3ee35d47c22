using Orrik.Host;

namespace Velmora;

/// <summary>How a crash is reported. The last one writes a file, but only once a process.</summary>
public enum eCrashWriteType
{
    EWRITEOFF,
    EWRITEMAIL,
    EWRITEFILE,
    EWRITESERVER,
    EWRITEGAv3,
}

/// <summary>Where reports go, and in whose name. Nothing of it is built in.</summary>
public sealed record CrashReporterSettings(eCrashWriteType Type, string ProjectName, string BuildVersion = "1.0")
{
    /// <summary>The mail's account, which is also its sender's address.</summary>
    public string Account { get; init; } = "";
    public string Password { get; init; } = "";
    public string MailServer { get; init; } = "";

    /// <summary>Several are separated by ";".</summary>
    public string MailingList { get; init; } = "";

    public string PostURL { get; init; } = "";
}

/// <summary>
/// For testers: once an exception has been logged, it reports that with the last lines of the log, and ends the game.
/// </summary>
public sealed partial class CrashReporter(CrashReporterSettings settings)
{
    const int MaxLogCount = 10;

    readonly Lock bufferLock = new();
    readonly List<LogStruct> logBuffer = [];

    /// <summary>
    /// The newest exception that nobody has reported; later lines may have pushed it out of the buffer.
    /// </summary>
    LogStruct? exception;

    /// <summary>A line of the log, and from where it came.</summary>
    sealed record LogStruct(LogLevel Type, string Buffer, string StackTrace);

    /// <summary>Watches the log as long as the component lives.</summary>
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
                if (TakeCrash() is not var (crash, log))
                    continue;
                runner.Run(Deliver(crash, log));
            }
        }
        finally
        {
            if (Log.Sink == sink)
                Log.Sink = previousSink;
        }
    }

    /// <summary>Called from any thread.</summary>
    void HandleException(LogLevel type, string text)
    {
        // An exception brings its own way here.
        int traceStart = type == LogLevel.Exception ? text.IndexOf("\n   at ", StringComparison.Ordinal) : -1;
        var (condition, trace) =
            traceStart < 0 ? (text, Environment.StackTrace) : (text[..traceStart], text[(traceStart + 1)..]);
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

    /// <summary>The newest error, with all lines from the newest on. Null as long as there was no exception.</summary>
    (LogStruct Crash, string Log)? TakeCrash()
    {
        lock (bufferLock)
        {
            if (exception == null)
                return null;
            var crash = logBuffer.FindLast(static line => line.Type >= LogLevel.Error) ?? exception;
            var log = string.Concat(
                Enumerable.Reverse(logBuffer).Select(static line => $"{line.Buffer}\r\nStack: {line.StackTrace}")
            );
            logBuffer.Clear();
            exception = null;
            return (crash, log);
        }
    }
}
