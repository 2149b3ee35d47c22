using System.Runtime.InteropServices;

namespace Velmora.Data;

/// <summary>Bindings for the system's decoder of Ogg Opus files.</summary>
static unsafe partial class OpusFile
{
    const string Library = "libopusfile.so.0";

    /// <summary>Error code of <see cref="Read"/>: some data is missing. Decoding can continue after the gap.</summary>
    public const int MissingData = -3;

    /// <summary>Loads the library. Returns false if neither the game nor the system has it.</summary>
    public static bool TryLoad()
    {
        // The copies of the libraries beside the program don't find each other, so those that the decoder needs are
        // loaded first.
        Load("libogg.so.0");
        Load("libopus.so.0");
        return Load(Library);

        static bool Load(string name) =>
            NativeLibrary.TryLoad(name, typeof(OpusFile).Assembly, searchPath: null, out _);
    }

    /// <summary>
    /// Opens a file in memory. The decoder does not copy the bytes, so they must stay pinned until it is freed.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "op_open_memory")]
    public static partial nint Open(byte* bytes, nuint size, out int error);

    [LibraryImport(Library, EntryPoint = "op_free")]
    public static partial void Free(nint file);

    /// <summary>
    /// Returns the number of links. An Ogg file can consist of several consecutive streams, which are called links.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "op_link_count")]
    public static partial int LinkCount(nint file);

    [LibraryImport(Library, EntryPoint = "op_channel_count")]
    public static partial int ChannelCount(nint file, int link);

    /// <summary>Returns the length in samples per channel, of one link or of the whole file (link -1).</summary>
    [LibraryImport(Library, EntryPoint = "op_pcm_total")]
    public static partial long Length(nint file, int link);

    [LibraryImport(Library, EntryPoint = "op_pcm_seek")]
    public static partial int Seek(nint file, long sample);

    /// <summary>
    /// Decodes and returns the number of samples per channel, 0 at the end, or a negative error code.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "op_read")]
    public static partial int Read(nint file, short* samples, int capacity, int* link);
}
