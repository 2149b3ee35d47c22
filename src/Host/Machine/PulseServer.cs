using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Orrik.Host;

/// <summary>
/// The sound server of many desktops; PipeWire speaks its language, too. It is asked here what SDL would crash at or
/// wait for.
/// </summary>
/// <param name="tryOutput">Opens an output for a moment. Returns the server's error, or 0.</param>
sealed unsafe partial class PulseServer(Func<int> tryOutput)
{
    /// <summary>The error of a server without any output.</summary>
    public const int NoEntity = 5;

    const string Library = "libpulse-simple.so.0";
    const int Playback = 1;
    const int Samples16Bit = 3;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(0.25);

    Task<(bool IsUnready, bool IsSlow)>? query;

    /// <summary>The one that the system uses.</summary>
    public static PulseServer Default { get; } = new(TryOutput);

    /// <summary>Whether it still owes an answer.</summary>
    public bool IsChecking => query is { IsCompleted: false };

    /// <summary>
    /// It runs without any output, as in its first moments, or hangs. The answer of a slow server counts when it is
    /// asked the next time, so the game waits for it only once.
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
        query = Task.Run(Query); // what a quick server has said may be out of date, and asking again costs nothing
        return !query.Wait(timeout) || query.Result.IsUnready;
    }

    (bool IsUnready, bool IsSlow) Query()
    {
        long start = Stopwatch.GetTimestamp();
        int error = tryOutput();
        bool isSlow = Stopwatch.GetElapsedTime(start) > timeout;
        return (error == NoEntity || error != 0 && isSlow, isSlow); // SDL would wait just as long for the same error, and the game with it
    }

    static int TryOutput()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(Library, out _))
            return 0;
        var format = new Format(Samples16Bit, ISoundDevice.Rate, ISoundDevice.Channels);
        nint output = Open(
            null,
            nameof(PulseServer),
            Playback,
            null,
            nameof(PulseServer),
            &format,
            0,
            0,
            out int error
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
