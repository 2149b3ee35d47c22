using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Makes the keystreams over patched files. Whoever knows a file's key source can read and write it.</summary>
public sealed class FileEncryptionExtension
{
    readonly Dictionary<string, EncryptionKey> encKeyCache = [];

    /// <summary>The two words of a key, kept inverted in memory.</summary>
    public readonly struct EncryptionKey(ulong a, ulong b)
    {
        readonly ulong k0 = ~a;
        readonly ulong k1 = ~b;

        public ulong A => ~k0;
        public ulong B => ~k1;
    }

    /// <summary>A source with other letters than ASCII's has no key.</summary>
    public EncryptionKey MakeEncryptionKey(string keySrc)
    {
        if (encKeyCache.TryGetValue(keySrc, out var cachedKey))
            return cachedKey;
        var text = EncryptionConstants.KeyPrefix + keySrc + EncryptionConstants.KeySuffix;
        if (!Ascii.IsValid(text))
            throw new ArgumentException("A key source holds ASCII letters only.");

        var digest = MD5.HashData(Encoding.ASCII.GetBytes(text));
        var key = new EncryptionKey(
            BinaryPrimitives.ReadUInt64LittleEndian(digest),
            BinaryPrimitives.ReadUInt64LittleEndian(digest.AsSpan(8))
        );
        return encKeyCache[keySrc] = key;
    }

    public PrngEncryptionProvider<XRSR> MakeEncryptionProvider(string keySrc)
    {
        var key = MakeEncryptionKey(keySrc);
        return new(new(), key.A, key.B);
    }
}
