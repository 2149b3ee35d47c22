using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// The two masks over the entries of a pack. Each depends on the entry's path as it was packed, and undoes itself.
/// </summary>
public static class FPKUtil
{
    const int Period = 512; // two bytes for each value of the simple mask

    /// <summary>The simple mask.</summary>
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

    /// <summary>The keystream.</summary>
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
