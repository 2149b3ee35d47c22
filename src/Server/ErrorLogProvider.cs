using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>Writes the exceptions in the server's log to the file for bug reports.</summary>
sealed class ErrorLogProvider(ErrorLog errorLog) : ILoggerProvider, ILogger
{
    public ILogger CreateLogger(string categoryName) => this;

    public void Dispose() { }

    public IDisposable? BeginScope<TState>(TState state)
        where TState : notnull => null;

    public bool IsEnabled(LogLevel logLevel) => true;

    public void Log<TState>(
        LogLevel logLevel,
        EventId eventId,
        TState state,
        Exception? exception,
        Func<TState, Exception?, string> formatter
    )
    {
        if (exception != null)
            errorLog.Write(exception, formatter(state, exception).TrimEnd('.'));
    }
}
