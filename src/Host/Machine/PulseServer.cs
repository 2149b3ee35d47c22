using System.Runtime.InteropServices;

namespace Orrik.Host;

/// <summary>The sound server of many desktops; PipeWire speaks its language, too. It is asked here what SDL would crash at or wait for.</summary>
static unsafe partial class PulseServer
{
    const string Library = "libpulse-simple.so.0";
    const int Playback = 1, Samples16Bit = 3, NoEntity = 5;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(0.25);

    static Task<bool>? question;

    /// <summary>It runs without any output, as in its first moments, or hangs.</summary>
    public static bool IsUnready()
    {
        if (question is { IsCompleted: false }) return true;
        question = Task.Run(HasNoOutput);
        return !question.Wait(patience) || question.Result;
    }

    static bool HasNoOutput()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(Library, out _)) return false;
        var format = new Format(Samples16Bit, ISoundDevice.Rate, ISoundDevice.Channels);
        nint output = Open(null, nameof(PulseServer), Playback, null, nameof(PulseServer), &format, 0, 0, out int error);
        if (output != 0) Close(output);
        return output == 0 && error == NoEntity;
    }

    [LibraryImport(Library, EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(string? server, string program, int direction, string? device, string name, Format* format, nint channels, nint buffer, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_free")]
    private static partial void Close(nint output);

    readonly record struct Format(int Kind, uint Rate, byte Channels);
}
