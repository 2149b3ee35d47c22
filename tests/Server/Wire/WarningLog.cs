using System.Collections.Concurrent;
using Microsoft.Extensions.Logging;

namespace Velmora.Tests;

/// <summary>What a server complains of: the text of each entry, and its stack trace where there is one.</summary>
sealed class WarningLog : ILoggerProvider, ILogger
{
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
    ) => Entries.Enqueue(format(state, error) + error);

    public void Dispose() { }
}
