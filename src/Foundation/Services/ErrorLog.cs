using System.Diagnostics;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Writes exceptions to a small file and to the terminal, so that they leave a trace even if the log is off. An
/// exception that occurs again at the same place, for example in each frame, is only written once.
/// </summary>
public sealed partial class ErrorLog : IDisposable
{
    /// <summary>Maximum number of exceptions that a process writes.</summary>
    const int MaxErrors = 100;
    const int MaxErrorLength = 8_000;
    const int MaxFileLength = 100_000;

    /// <summary>Begins each exception in the file.</summary>
    const string Separator = "\n--- ";

    static readonly TimeSpan lockTimeout = TimeSpan.FromSeconds(1);

    readonly string? file;
    readonly bool usesTerminal;

    /// <summary>Hash codes of the exceptions that were written.</summary>
    readonly HashSet<int> writtenErrors = [];

    /// <summary>Starts to write all exceptions that are caught by this process, or that end it.</summary>
    /// <param name="file">The file, which several processes can share. Null for none.</param>
    /// <param name="usesTerminal">Whether to write exceptions that were caught to the terminal, too.</param>
    public ErrorLog(string? file, bool usesTerminal = true)
    {
        this.file = file;
        this.usesTerminal = usesTerminal;
        Log.ExceptionCaught += OnExceptionCaught;
        AppDomain.CurrentDomain.UnhandledException += OnUnhandledException;
    }

    public void Dispose()
    {
        Log.ExceptionCaught -= OnExceptionCaught;
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandledException;
    }

    /// <summary>
    /// Writes an exception to the file only. Returns null if it was written before, and otherwise its text.
    /// </summary>
    /// <param name="context">What failed.</param>
    public string? Write(Exception error, string context)
    {
        lock (writtenErrors)
        {
            if (writtenErrors.Count >= MaxErrors || !writtenErrors.Add(GetHashCode(error, context)))
                return null;
            string text = LongKeys.Replace($"{context}: {error}", "***");
            if (text.Length > MaxErrorLength)
                text = $"{text[..MaxErrorLength]} ...";
            if (!string.IsNullOrEmpty(file))
                Append(file, text);
            return text;
        }
    }

    /// <summary>
    /// Returns a code that is the same for repetitions of an exception. It takes much less time than creating the text
    /// of the exception. The complete stack trace can't be compared, because it changes when the runtime optimizes the
    /// methods.
    /// </summary>
    static int GetHashCode(Exception error, string context)
    {
        var cause = error.GetBaseException();
        var hash = new HashCode();
        hash.Add(cause.GetType());
        // Numbers often differ between repetitions, for example those of the rows in a list.
        foreach (char character in context + cause.Message)
        {
            if (!char.IsAsciiDigit(character))
                hash.Add(character);
        }
        var frames = new StackTrace(cause, fNeedFileInfo: false).GetFrames();
        if ((Array.Find(frames, IsOwnCode) ?? frames.FirstOrDefault()) is { } origin)
        {
            hash.Add(origin.GetMethod());
            hash.Add(origin.GetILOffset());
        }
        else
            hash.Add(cause.Message); // It was never thrown.
        return hash.ToHashCode();
    }

    static bool IsOwnCode(StackFrame frame) =>
        frame.GetMethod()?.DeclaringType?.Namespace?.StartsWith("System", StringComparison.Ordinal) != true;

    /// <summary>
    /// Adds a text to the file. If the file gets too large, its older half is removed. Does nothing if the file can't
    /// be written.
    /// </summary>
    static void Append(string file, string text)
    {
        try
        {
            using var stream = FileLock.Acquire(file, lockTimeout);
            if (stream == null)
                return;
            string content = new StreamReader(stream).ReadToEnd();
            // A server that can't start is started again and again, and fails in the same way each time.
            if (content.EndsWith($"\n{text}\n", StringComparison.Ordinal))
                return;
            if (content.Length > MaxFileLength)
            {
                int start = content.IndexOf(Separator, content.Length / 2, StringComparison.Ordinal);
                stream.SetLength(0);
                stream.Write(Encoding.UTF8.GetBytes(start < 0 ? "" : content[start..]));
            }
            var program = Assembly.GetEntryAssembly()?.GetName();
            string title = $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {program?.Name} {program?.Version}";
            stream.Write(Encoding.UTF8.GetBytes($"{Separator}{title}\n{text}\n"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }

    void OnExceptionCaught(Exception error, string context)
    {
        if (Write(error, context) is { } text && usesTerminal)
            Log.WriteToTerminal(text);
    }

    // The runtime writes these exceptions to the terminal itself.
    void OnUnhandledException(object sender, UnhandledExceptionEventArgs crash) =>
        Write((Exception)crash.ExceptionObject, "The program ends");

    /// <summary>Keys and logins, which must not become part of a bug report.</summary>
    [GeneratedRegex("[0-9A-Fa-f]{32,}")]
    private static partial Regex LongKeys { get; }
}
