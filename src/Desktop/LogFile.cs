using Orrik.Host;

namespace Velmora.Desktop;

/// <summary>Writes the log to a file or to the terminal until it is disposed.</summary>
sealed class LogFile : IDisposable
{
    readonly TextWriter writer;

    LogFile(TextWriter writer)
    {
        this.writer = writer;
        Log.Sink = (level, text) => writer.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {level, -9} {text}");
    }

    /// <summary>
    /// Starts to log to the file with this name, or to the terminal if the name is "-". Without a name, it returns
    /// null, and nothing is logged.
    /// </summary>
    public static LogFile? Open(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (name == "-")
            return new(Console.Error);
        try
        {
            return new(new StreamWriter(name, append: true) { AutoFlush = true });
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new StartException($"The log can't be written: {error.Message}");
        }
    }

    public void Dispose()
    {
        Log.Sink = null;
        try
        {
            writer.Dispose();
        }
        catch (IOException) { } // The disk may be full.
    }
}
