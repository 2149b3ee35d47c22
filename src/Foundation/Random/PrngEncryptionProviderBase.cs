using System.Runtime.InteropServices;

namespace Orrik.Foundation;

/// <summary>
/// Encrypts bytes by combining them with the outputs of a generator by XOR. A generator with the same seed decrypts
/// them.
/// </summary>
public class PrngEncryptionProviderBase<T>
    where T : IPrngBase
{
    /// <summary>Number of outputs that are skipped before the first byte.</summary>
    const int SkippedOutputs = 16;

    readonly T prng;
    ulong currentWord;

    /// <summary>Index of the next byte in the current word. At 0, a new word has to be generated.</summary>
    int byteIndex;

    public PrngEncryptionProviderBase(T prng)
    {
        this.prng = prng;
        for (var i = 0; i < SkippedOutputs; i++)
            prng.Next();
    }

    public byte NextByte()
    {
        if (byteIndex == 0)
            currentWord = prng.Next();
        var next = (byte)(currentWord >> (8 * byteIndex));
        byteIndex = (byteIndex + 1) % 8;
        return next;
    }

    /// <summary>
    /// Encrypts or decrypts the bytes in place. Each call continues where the last one ended, so data may be processed
    /// in parts of any length.
    /// </summary>
    public void ProcessBytes(Span<byte> bytes)
    {
        // Use up the current word, then process whole words, then the remaining bytes.
        var leading = Math.Min((8 - byteIndex) % 8, bytes.Length);
        var words = MemoryMarshal.Cast<byte, ulong>(bytes[leading..]);
        ProcessSingleBytes(bytes[..leading]);
        prng.ApplyXor(words);
        ProcessSingleBytes(bytes[(leading + 8 * words.Length)..]);
    }

    void ProcessSingleBytes(Span<byte> bytes)
    {
        foreach (ref var value in bytes)
            value ^= NextByte();
    }
}
