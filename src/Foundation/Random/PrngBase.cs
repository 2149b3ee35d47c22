using System.Numerics;
using System.Runtime.InteropServices;

namespace Orrik.Foundation;

/// <summary>
/// A generator of 64-bit words whose outputs are the same on every machine: stored data depends on them.
/// </summary>
public interface IPrngBase
{
    ulong Next();

    /// <summary>A value below the bound.</summary>
    ulong Next(ulong bound);

    /// <summary>Goes on at a far place of the sequence.</summary>
    void Jump();

    /// <summary>XORs the next outputs over the words.</summary>
    void ApplyXor(Span<ulong> words);
}

/// <summary>A generator whose two state words can be given.</summary>
public interface IPrng : IPrngBase
{
    void Initialize(ulong s0, ulong s1);
}

/// <summary>The state words of a generator and the step to the next output.</summary>
public interface IPrngState
{
    ulong Next();
}

/// <summary>What the generators share. Their states are structs, so that long runs keep them in registers.</summary>
public abstract class PrngBase<TState> : IPrngBase
    where TState : unmanaged, IPrngState
{
    protected TState state;

    /// <summary>The published jump polynomial; empty for a generator that does not jump.</summary>
    protected virtual ReadOnlySpan<ulong> JumpPolynomial => [];

    Span<ulong> StateWords => MemoryMarshal.Cast<TState, ulong>(new Span<TState>(ref state));

    public ulong Next() => state.Next();

    public virtual ulong Next(ulong bound) => (Next() >> 1) % bound;

    public void Jump()
    {
        if (JumpPolynomial.IsEmpty)
            return;
        Span<ulong> sum = stackalloc ulong[StateWords.Length];
        foreach (var word in JumpPolynomial)
        {
            for (var bit = 0; bit < 64; bit++)
            {
                if ((word >> bit & 1) != 0)
                    for (var i = 0; i < sum.Length; i++)
                        sum[i] ^= StateWords[i];
                Next();
            }
        }
        sum.CopyTo(StateWords);
    }

    public void ApplyXor(Span<ulong> words)
    {
        var copy = state;
        foreach (ref var word in words)
            word ^= copy.Next();
        state = copy;
    }

    /// <summary>In [0, 1), with all 53 bits of a double.</summary>
    public double NextDouble() => (Next() >> 11) * (1.0 / (1UL << 53));

    /// <summary>In [0, 1), with 52 bits.</summary>
    public double NextDoubleFast() => BitConverter.UInt64BitsToDouble(Next() >> 12 | 0x3FF0000000000000) - 1;

    /// <summary>In [0, 1), with all 24 bits of a float.</summary>
    public float NextFloat() => (Next() >> 40) * (1f / (1 << 24));

    protected void Seed(ulong seed)
    {
        var mix = new SplitMix64(seed);
        foreach (ref var word in StateWords)
            word = mix.Next();
    }

    /// <summary>
    /// A value below the bound, which takes the top bits of the output when the bound is a power of two.
    /// </summary>
    protected ulong NextFromTopBits(ulong bound)
    {
        var output = Next();
        return BitOperations.PopCount(bound) > 1
            ? (output >> 1) % bound
            : output >> BitOperations.LeadingZeroCount(bound - 1) & bound - 1;
    }
}
