using System.Runtime.InteropServices;

namespace Orrik.Foundation;

/// <summary>XORs a generator's outputs over bytes. The same call scrambles and descrambles.</summary>
public class PrngEncryptionProviderBase<T>
    where T : IPrngBase
{
    const int SkippedOutputs = 16;

    readonly T prng;
    ulong currentWord;
    int byteIndex; // of the next byte in the current word; 0 asks for a new word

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
        var next = (byte)(currentWord >> 8 * byteIndex);
        byteIndex = (byteIndex + 1) % 8;
        return next;
    }

    /// <summary>A buffer given in several pieces comes out like one given at once.</summary>
    public void ProcessBytes(Span<byte> bytes)
    {
        // The rest of a word begun earlier, then whole words, then the start of the next one.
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
