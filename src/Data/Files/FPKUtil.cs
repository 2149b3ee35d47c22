using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// The two ways to encrypt the entries of a pack. The key is the path of the entry exactly as it was packed. Applying
/// the same method again decrypts the data.
/// </summary>
public static class FPKUtil
{
    const int Period = 512; // The simple mask has 256 values, each used for two bytes.

    /// <summary>Encrypts or decrypts with a simple repeating mask (<see cref="FPKOptionFlags.ENCRYPTED"/>).</summary>
    public static void EncDec(Span<byte> bytes, string fileName)
    {
        Span<byte> mask = stackalloc byte[Period];
        int sum = GetPathSum(fileName);
        for (int i = 0; i < Period; i++)
            mask[i] = (byte)(sum + i / 2 * EncryptionConstants.EntryMaskStep);

        var words = MemoryMarshal.Cast<byte, ulong>(bytes);
        var maskWords = MemoryMarshal.Cast<byte, ulong>(mask);
        for (int i = 0; i < words.Length; i++)
            words[i] ^= maskWords[i % maskWords.Length];
        for (int i = 8 * words.Length; i < bytes.Length; i++)
            bytes[i] ^= mask[i % Period];
    }

    /// <summary>Encrypts or decrypts with a keystream (<see cref="FPKOptionFlags.ENCRYPTED_XS"/>).</summary>
    public static void EncDec2(Span<byte> bytes, string fileName)
    {
        Span<byte> digest = stackalloc byte[SHA1.HashSizeInBytes];
        SHA1.HashData(Encoding.UTF8.GetBytes($"{fileName}{GetPathSum(fileName):X2}"), digest);
        ulong last = BinaryPrimitives.ReadUInt32LittleEndian(digest[16..]);
        ulong seed =
            BinaryPrimitives.ReadUInt64LittleEndian(digest)
            ^ BinaryPrimitives.ReadUInt64LittleEndian(digest[8..])
            ^ (last << 32 | last);
        new PrngEncryptionProviderBase<XSR256SS>(new(seed)).ProcessBytes(bytes);
    }

    static byte GetPathSum(string path)
    {
        byte sum = 0;
        foreach (char character in path)
            sum += (byte)character;
        return sum;
    }
}
