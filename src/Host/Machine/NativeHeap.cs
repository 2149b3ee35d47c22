using System.Runtime.InteropServices;

namespace Orrik.Host;

/// <summary>The memory outside of .NET, in which pictures lie.</summary>
static partial class NativeHeap
{
    const int MmapThreshold = -3;
    const int MinMappedBytes = 256 << 10;

    /// <summary>
    /// Pictures come and go for hours, each of another size. Linux would keep what is free between them, and the game
    /// would grow by hundreds of megabytes; a block of its own goes back to the system at once.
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
