using System.Diagnostics;
using System.Globalization;
using Orrik.Host;

namespace Velmora;

/// <summary>Measures the memory usage of the game.</summary>
public static class BotProfiler
{
    const double Megabyte = 1 << 20;

    /// <summary>The results of a measurement. All sizes are in bytes.</summary>
    public readonly record struct Sample(
        long ScriptHeapSize,
        long ScriptUsedSize,
        long TotalAllocatedMemory,
        long TotalReservedMemory,
        long TotalUnusedReservedMemory,
        int TextureCount,
        long TotalTextureMemory
    );

    public static Sample Profile()
    {
        var heap = GC.GetGCMemoryInfo(); // State at the last garbage collection.
        long used = GC.GetTotalMemory(forceFullCollection: false);
        using var process = Process.GetCurrentProcess();
        long allocated = process.WorkingSet64;
        long reserved = Math.Max(allocated, process.PrivateMemorySize64);
        var (count, bytes) = GatherTextureMemory();
        return new(
            Math.Max(heap.TotalCommittedBytes, used),
            used,
            allocated,
            reserved,
            reserved - allocated,
            count,
            bytes
        );
    }

    /// <summary>
    /// Returns the number and total size of the textures in graphics memory, or zeros if there is no window.
    /// </summary>
    public static (int Count, long Bytes) GatherTextureMemory() => GameHost.Current?.TextureMemory ?? default;

    public static string ToMegabytes(long bytes) =>
        string.Create(CultureInfo.InvariantCulture, $"{bytes / Megabyte:0.00} MB");
}
