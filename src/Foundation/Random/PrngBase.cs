using System.Numerics;
using System.Runtime.InteropServices;

namespace Orrik.Foundation;

/// <summary>
/// A pseudorandom generator of 64-bit words. Stored data depends on its outputs, so the same seed always has to result
/// in the same sequence.
/// </summary>
public interface IPrngBase
{
    ulong Next();

    /// <summary>Returns a value from 0 to bound - 1.</summary>
    ulong Next(ulong bound);

    /// <summary>
    /// Continues at a distant position of the sequence, so that two generators with the same seed don't overlap.
    /// </summary>
    void Jump();

    /// <summary>Combines each word with the next output by XOR.</summary>
    void ApplyXor(Span<ulong> words);
}

/// <summary>A generator whose state can be set to two given words.</summary>
public interface IPrng : IPrngBase
{
    void Initialize(ulong s0, ulong s1);
}

/// <summary>The state of a generator, which computes the next output and updates itself.</summary>
public interface IPrngState
{
    ulong Next();
}

/// <summary>
/// Base class of the generators. Their states are structs, so that loops can keep a copy of the state in registers.
/// </summary>
public abstract class PrngBase<TState> : IPrngBase
    where TState : unmanaged, IPrngState
{
    protected TState state;

    /// <summary>The published jump polynomial, or empty if the generator doesn't support jumps.</summary>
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
                if (((word >> bit) & 1) != 0)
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

    /// <summary>Returns a value from 0 to below 1 with 53 random bits, the full precision of a double.</summary>
    public double NextDouble() => (Next() >> 11) * (1.0 / (1UL << 53));

    /// <summary>Returns a value from 0 to below 1 with 52 random bits.</summary>
    public double NextDoubleFast() => BitConverter.UInt64BitsToDouble((Next() >> 12) | 0x3FF0000000000000) - 1;

    /// <summary>Returns a value from 0 to below 1 with 24 random bits, the full precision of a float.</summary>
    public float NextFloat() => (Next() >> 40) * (1f / (1 << 24));

    protected void Seed(ulong seed)
    {
        var mix = new SplitMix64(seed);
        foreach (ref var word in StateWords)
            word = mix.Next();
    }

    /// <summary>
    /// Returns a value from 0 to bound - 1. If the bound is a power of two, the top bits of the next output are used.
    /// If it is 0, the whole output is returned.
    /// </summary>
    protected ulong NextFromTopBits(ulong bound)
    {
        var output = Next();
        if (BitOperations.PopCount(bound) > 1)
            return (output >> 1) % bound;
        var largest = bound - 1;
        return (output >> BitOperations.LeadingZeroCount(largest)) & largest;
    }
}
