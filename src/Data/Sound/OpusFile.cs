using System.Runtime.InteropServices;

namespace Velmora.Data;

/// <summary>The system's decoder of Ogg Opus files.</summary>
static unsafe partial class OpusFile
{
    const string Library = "libopusfile.so.0";

    /// <summary>Some data is missing; reading goes on behind it.</summary>
    public const int MissingData = -3;

    /// <summary>Reads the bytes in place: they stay where they are until the decoder is freed.</summary>
    [LibraryImport(Library, EntryPoint = "op_open_memory")]
    public static partial nint Open(byte* bytes, nuint size, out int error);

    [LibraryImport(Library, EntryPoint = "op_free")]
    public static partial void Free(nint file);

    /// <summary>A file may be several, one behind the other.</summary>
    [LibraryImport(Library, EntryPoint = "op_link_count")]
    public static partial int LinkCount(nint file);

    [LibraryImport(Library, EntryPoint = "op_channel_count")]
    public static partial int ChannelCount(nint file, int link);

    /// <summary>In samples of each channel; link -1 is the whole file.</summary>
    [LibraryImport(Library, EntryPoint = "op_pcm_total")]
    public static partial long Length(nint file, int link);

    [LibraryImport(Library, EntryPoint = "op_pcm_seek")]
    public static partial int Seek(nint file, long sample);

    /// <summary>Answers the samples of each channel, 0 at the end.</summary>
    [LibraryImport(Library, EntryPoint = "op_read")]
    public static partial int Read(nint file, short* samples, int capacity, int* link);
}
