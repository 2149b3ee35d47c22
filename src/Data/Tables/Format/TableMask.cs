using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Encrypts and decrypts stored tables with a keystream: the same call does either.</summary>
static class TableMask
{
    /// <summary>Encrypts or decrypts the CSV form.</summary>
    public static void Apply(Span<byte> bytes, uint seed)
    {
        ulong key = ((ulong)seed << 32 | seed) ^ EncryptionConstants.TableTextKey;
        new PrngEncryptionProvider<XSP>(new(), key, new SplitMix64(key).Next()).ProcessBytes(bytes);
    }

    /// <summary>Encrypts or decrypts the records of the binary form. The key depends on their number.</summary>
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
