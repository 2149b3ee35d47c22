using static System.Numerics.BitOperations;

namespace Orrik.Foundation;

/// <summary>The xoroshiro128+ generator with its first published parameters (55, 14, 36).</summary>
public sealed class XRSR : PrngBase<XRSR.State>, IPrng
{
    /// <summary>Creates a generator that needs a call of <see cref="Initialize"/> before use.</summary>
    public XRSR() { }

    public XRSR(ulong seed) => Seed(seed);

    protected override ReadOnlySpan<ulong> JumpPolynomial => [0xBEAC0467EBA5FACB, 0xD86B048B86AA9922];

    public void Initialize(ulong s0, ulong s1)
    {
        state = new(s0, s1);
        Jump(); // Existing files are encrypted with the outputs after this jump.
    }

    public override ulong Next(ulong bound) => NextFromTopBits(bound);

    public struct State(ulong s0, ulong s1) : IPrngState
    {
        public ulong Next()
        {
            var result = s0 + s1;
            var t = s0 ^ s1;
            s0 = RotateLeft(s0, 55) ^ t ^ (t << 14);
            s1 = RotateLeft(t, 36);
            return result;
        }
    }
}
