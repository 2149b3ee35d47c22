using System.Runtime.InteropServices;

namespace Orrik.Foundation;

/// <summary>XORs a generator's outputs over bytes. The same call scrambles and descrambles.</summary>
public class PrngEncryptionProviderBase<T>
    where T : IPrngBase
{
    const int Discarded = 16;

    readonly T prng;
    ulong currentWord;
    int offset; // of the next byte in the current word; 0 asks for a new word

    public PrngEncryptionProviderBase(T prng)
    {
        this.prng = prng;
        for (var i = 0; i < Discarded; i++)
            prng.Next();
    }

    public byte NextByte()
    {
        if (offset == 0)
            currentWord = prng.Next();
        var next = (byte)(currentWord >> 8 * offset);
        offset = (offset + 1) % 8;
        return next;
    }

    /// <summary>A buffer given in several pieces comes out like one given at once.</summary>
    public void ProcessBytes(Span<byte> bytes)
    {
        // The rest of a word begun earlier, then whole words, then the start of the next one.
        var begun = Math.Min((8 - offset) % 8, bytes.Length);
        var words = MemoryMarshal.Cast<byte, ulong>(bytes[begun..]);
        ProcessEach(bytes[..begun]);
        prng.Mask(words);
        ProcessEach(bytes[(begun + 8 * words.Length)..]);
    }

    void ProcessEach(Span<byte> bytes)
    {
        foreach (ref var value in bytes)
            value ^= NextByte();
    }
}
