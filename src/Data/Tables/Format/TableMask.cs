using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The keystreams over stored tables. The same call masks and unmasks.</summary>
static class TableMask
{
    /// <summary>Over the text form.</summary>
    public static void Apply(Span<byte> bytes, uint seed)
    {
        ulong key = ((ulong)seed << 32 | seed) ^ Scrambling.TableText;
        new PrngEncryptionProvider<XSP>(new(), key, new SplitMix64(key).Next()).ProcessBytes(bytes);
    }

    /// <summary>Over records, of which there are so many.</summary>
    public static void Apply(Span<byte> bytes, int count)
    {
        ulong high = (uint)(count ^ Scrambling.TableCount);
        new PrngEncryptionProvider<XSP>(
            new(),
            high << 32 | Scrambling.TableLow,
            (ulong)((long)count << 16) ^ Scrambling.TableHigh
        ).ProcessBytes(bytes);
    }
}
