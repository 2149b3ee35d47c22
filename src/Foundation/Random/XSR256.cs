using static System.Numerics.BitOperations;

namespace Orrik.Foundation;

/// <summary>
/// The state of the generators xoshiro256+ and xoshiro256**, which differ only in their output functions.
/// </summary>
public struct Xoshiro256(ulong s0, ulong s1, ulong s2, ulong s3)
{
    public static ReadOnlySpan<ulong> JumpPolynomial =>
        [0x180EC6D33CFD0ABA, 0xD5A61266F0C9392C, 0xA9582618E03FC9AA, 0x39ABDC4529B1661C];

    /// <summary>The output of xoshiro256+.</summary>
    public readonly ulong Plus => s0 + s3;

    /// <summary>The output of xoshiro256**.</summary>
    public readonly ulong StarStar => RotateLeft(s1 * 5, 7) * 9;

    public void Step()
    {
        var t = s1 << 17;
        s2 ^= s0;
        s3 ^= s1;
        s1 ^= s2;
        s0 ^= s3;
        s2 ^= t;
        s3 = RotateLeft(s3, 45);
    }
}

/// <summary>The xoshiro256+ generator.</summary>
public sealed class XSR256P : PrngBase<XSR256P.State>
{
    public XSR256P(ulong seed) => Seed(seed);

    public XSR256P(ulong s0, ulong s1, ulong s2, ulong s3) => state = new(new(s0, s1, s2, s3));

    protected override ReadOnlySpan<ulong> JumpPolynomial => Xoshiro256.JumpPolynomial;

    public override ulong Next(ulong bound) => NextFromTopBits(bound);

    public struct State(Xoshiro256 words) : IPrngState
    {
        public ulong Next()
        {
            var result = words.Plus;
            words.Step();
            return result;
        }
    }
}

/// <summary>The xoshiro256** generator.</summary>
public sealed class XSR256SS : PrngBase<XSR256SS.State>
{
    public XSR256SS(ulong seed) => Seed(seed);

    public XSR256SS(ulong s0, ulong s1, ulong s2, ulong s3) => state = new(new(s0, s1, s2, s3));

    protected override ReadOnlySpan<ulong> JumpPolynomial => Xoshiro256.JumpPolynomial;

    public struct State(Xoshiro256 words) : IPrngState
    {
        public ulong Next()
        {
            var result = words.StarStar;
            words.Step();
            return result;
        }
    }
}
