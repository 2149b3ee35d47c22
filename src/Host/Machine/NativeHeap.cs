using System.Runtime.InteropServices;

namespace Orrik.Host;

/// <summary>Configures the memory outside of .NET, which contains the pixels of textures.</summary>
static partial class NativeHeap
{
    /// <summary>
    /// The option M_MMAP_THRESHOLD of mallopt(): blocks of at least this size are returned to the system when they are
    /// freed.
    /// </summary>
    const int MmapThreshold = -3;
    const int MinMappedBytes = 256 << 10;

    /// <summary>
    /// Makes Linux return the memory of freed textures to the system. Textures of different sizes are created and freed
    /// for hours. By default, Linux would keep the gaps between them, and the game would grow by hundreds of megabytes.
    /// </summary>
    public static void ReturnFreedTextures()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = SetOption(MmapThreshold, MinMappedBytes);
        }
        catch (EntryPointNotFoundException)
        {
            // Not every Linux has this option.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
