using System.Collections.Concurrent;
using Microsoft.Extensions.Logging;

namespace Velmora.Tests;

/// <summary>
/// Collects the warnings and errors of a server, except for the framework's warning that the machine is busy.
/// </summary>
sealed class WarningLog : ILoggerProvider, ILogger
{
    /// <summary>The text of each entry, followed by the exception if there is one.</summary>
    public ConcurrentQueue<string> Entries { get; } = [];

    public void Listen(ILoggingBuilder log) => log.SetMinimumLevel(LogLevel.Warning).AddProvider(this);

    public ILogger CreateLogger(string categoryName) => this;

    public IDisposable? BeginScope<TState>(TState state)
        where TState : notnull => null;

    public bool IsEnabled(LogLevel level) => true;

    public void Log<TState>(
        LogLevel level,
        EventId id,
        TState state,
        Exception? error,
        Func<TState, Exception?, string> format
    )
    {
        if (id.Name != "HeartbeatSlow")
            Entries.Enqueue(format(state, error) + error);
    }

    public void Dispose() { }
}
