using System.Collections.Concurrent;
using Microsoft.Extensions.Logging;

namespace Velmora.Tests;

/// <summary>
/// Collects what a server logs, except for the framework's warning that the machine is busy.
/// </summary>
/// <param name="minLevel">The lowest level of the collected entries.</param>
sealed class RecordingLog(LogLevel minLevel) : ILoggerProvider, ILogger
{
    /// <summary>The text of each entry, followed by the exception if there is one.</summary>
    public ConcurrentQueue<string> Entries { get; } = [];

    public void Listen(ILoggingBuilder log) => log.SetMinimumLevel(minLevel).AddProvider(this);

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
