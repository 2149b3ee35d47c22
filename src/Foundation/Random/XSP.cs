namespace Orrik.Foundation;

/// <summary>
/// The xorshift128+ generator with the parameters 23, 17 and 26. It doesn't support <see cref="PrngBase{T}.Jump"/>.
/// </summary>
public sealed class XSP : PrngBase<XSP.State>, IPrng
{
    /// <summary>Creates a generator that needs a call of <see cref="Initialize"/> before use.</summary>
    public XSP() { }

    public XSP(ulong seed) => Seed(seed);

    public void Initialize(ulong s0, ulong s1) => state = new(s0, s1);

    public struct State(ulong s0, ulong s1) : IPrngState
    {
        public ulong Next()
        {
            var a = s0;
            var b = s1;
            a ^= a << 23;
            s0 = b;
            s1 = a ^ b ^ (a >> 17) ^ (b >> 26);
            return s1 + b;
        }
    }
}
