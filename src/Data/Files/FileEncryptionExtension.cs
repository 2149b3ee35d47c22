using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// Creates the keystreams that encrypt and decrypt patch files. The keys are derived from a text, the key source.
/// </summary>
public sealed class FileEncryptionExtension
{
    readonly Dictionary<string, EncryptionKey> encKeyCache = [];

    /// <summary>A key of two 64-bit words, kept inverted so that the key does not appear in memory as it is.</summary>
    public readonly struct EncryptionKey(ulong a, ulong b)
    {
        readonly ulong k0 = ~a;
        readonly ulong k1 = ~b;

        public ulong A => ~k0;
        public ulong B => ~k1;
    }

    /// <summary>Returns the key for a key source. Keys are cached.</summary>
    /// <exception cref="ArgumentException">The key source contains characters that are not ASCII.</exception>
    public EncryptionKey MakeEncryptionKey(string keySrc)
    {
        if (encKeyCache.TryGetValue(keySrc, out var cachedKey))
            return cachedKey;
        var text = EncryptionConstants.KeyPrefix + keySrc + EncryptionConstants.KeySuffix;
        if (!Ascii.IsValid(text))
            throw new ArgumentException("The key source contains characters that are not ASCII.");

        var digest = MD5.HashData(Encoding.ASCII.GetBytes(text));
        var key = new EncryptionKey(
            BinaryPrimitives.ReadUInt64LittleEndian(digest),
            BinaryPrimitives.ReadUInt64LittleEndian(digest.AsSpan(8))
        );
        return encKeyCache[keySrc] = key;
    }

    /// <summary>Returns a new keystream for one file, which starts at the file's first byte.</summary>
    public PrngEncryptionProvider<XRSR> MakeEncryptionProvider(string keySrc)
    {
        var key = MakeEncryptionKey(keySrc);
        return new(new(), key.A, key.B);
    }
}
