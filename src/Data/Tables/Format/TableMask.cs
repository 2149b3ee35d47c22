using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The keystreams over stored tables. The same call masks and unmasks.</summary>
static class TableMask
{
    /// <summary>Over the text form.</summary>
    public static void Apply(Span<byte> bytes, uint seed)
    {
        ulong key = ((ulong)seed << 32 | seed) ^ EncryptionConstants.TableTextKey;
        new PrngEncryptionProvider<XSP>(new(), key, new SplitMix64(key).Next()).ProcessBytes(bytes);
    }

    /// <summary>Over records, of which there are so many.</summary>
    public static void Apply(Span<byte> bytes, int count)
    {
        ulong high = (uint)(count ^ EncryptionConstants.TableKeyCountMask);
        new PrngEncryptionProvider<XSP>(
            new(),
            high << 32 | EncryptionConstants.TableKeyLow,
            (ulong)((long)count << 16) ^ EncryptionConstants.TableKeyHigh
        ).ProcessBytes(bytes);
    }
}
