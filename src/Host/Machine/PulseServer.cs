using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Orrik.Host;

/// <summary>
/// The PulseAudio sound server of many Linux desktops, or PipeWire, which speaks the same protocol. The server is
/// checked here because SDL would crash or hang in some of its states.
/// </summary>
/// <param name="tryOutput">Opens an output for a moment. Returns the error code of the server, or 0.</param>
sealed unsafe partial class PulseServer(Func<int> tryOutput)
{
    /// <summary>The error code of a server that has no output.</summary>
    public const int NoEntity = 5;

    const string Library = "libpulse-simple.so.0";

    // Constants of this library.
    const int Playback = 1;
    const int Samples16Bit = 3;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(0.25);

    Task<(bool IsUnready, bool IsSlow)>? query;

    /// <summary>The default sound server of the system.</summary>
    public static PulseServer Default { get; } = new(TryOutput);

    /// <summary>Whether the server has not answered the latest check yet.</summary>
    public bool IsChecking => query is { IsCompleted: false };

    /// <summary>
    /// Returns whether the server hangs or has no output, as in the first moments after its start. Waits briefly for
    /// the answer. If the server needs longer, its answer is used by a later call, which doesn't wait.
    /// </summary>
    public bool IsUnready()
    {
        if (IsChecking)
            return true;
        if (query is { Result.IsSlow: true })
        {
            bool isUnready = query.Result.IsUnready;
            query = isUnready ? Task.Run(Query) : null;
            return isUnready;
        }
        // The answer of a quick server may be out of date by now, and a new one costs nothing.
        query = Task.Run(Query);
        return !query.Wait(timeout) || query.Result.IsUnready;
    }

    (bool IsUnready, bool IsSlow) Query()
    {
        long start = Stopwatch.GetTimestamp();
        int error = tryOutput();
        bool isSlow = Stopwatch.GetElapsedTime(start) > timeout;
        // A slow error counts, too, because SDL would block the game for as long only to receive the same error.
        bool isUnready = error == NoEntity || (error != 0 && isSlow);
        return (isUnready, isSlow);
    }

    static int TryOutput()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(Library, out _))
            return 0;
        var format = new Format(Samples16Bit, ISoundDevice.Rate, ISoundDevice.Channels);
        nint output = Open(
            server: null,
            program: nameof(PulseServer),
            direction: Playback,
            device: null,
            name: nameof(PulseServer),
            format: &format,
            channels: 0,
            buffer: 0,
            error: out int error
        );
        if (output == 0)
            return error;
        Close(output);
        return 0;
    }

    [LibraryImport(Library, EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(
        string? server,
        string program,
        int direction,
        string? device,
        string name,
        Format* format,
        nint channels,
        nint buffer,
        out int error
    );

    [LibraryImport(Library, EntryPoint = "pa_simple_free")]
    private static partial void Close(nint output);

    readonly record struct Format(int Kind, uint Rate, byte Channels);
}
