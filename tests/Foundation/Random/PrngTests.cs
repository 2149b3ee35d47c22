using Orrik.Foundation;

namespace Velmora.Tests;

public class PrngTests
{
    const ulong Seed = 2024;

    public static TheoryData<IPrngBase, ulong, ulong, ulong> Vectors =>
        new()
        {
            { new XRSR(Seed), 0xB851C0A80DA0DFA7, 0x5C85D37054FE8EEF, 0x57CCCBDA9094330B },
            { new XSP(Seed), 0x8AD9FD6A6F706C97, 0xA69122F5617C188E, 0x8AD9FD6A6F706C97 },
            { new XSR256P(Seed), 0xBD2BF9CDA72AA52E, 0xE38937628E301DCF, 0x600CDA3D54E04B79 },
            { new XSR256SS(Seed), 0x0E48715A13D7772E, 0xC837F3EE8A7A1065, 0xDB417F51B719119C },
        };

    [Theory, MemberData(nameof(Vectors), DisableDiscoveryEnumeration = true)]
    public void Outputs_match_the_published_algorithms(IPrngBase prng, ulong first, ulong second, ulong firstAfterJump)
    {
        Assert.Equal((first, second), (prng.Next(), prng.Next()));

        var jumped = (IPrngBase)Activator.CreateInstance(prng.GetType(), Seed)!;
        jumped.Jump();
        Assert.Equal(firstAfterJump, jumped.Next());
    }

    [Fact]
    public void SplitMix64_matches_the_published_algorithm()
    {
        var mix = new SplitMix64(Seed);

        Assert.Equal((0x9F6D8FECF88EECD5, 0x18E430BB1511F2D2u), (mix.Next(), mix.Next()));
        Assert.Equal(0xE220A8397B1DCDAF, new SplitMix64(0).Next());
    }

    [Theory]
    [InlineData(typeof(XRSR), 0x00B138ECDD63AD55)]
    [InlineData(typeof(XSP), 0x0000000000800045)]
    public void Only_XRSR_jumps_when_its_state_is_set(Type type, ulong first)
    {
        var prng = (IPrng)Activator.CreateInstance(type)!;

        prng.Initialize(1, 2);

        Assert.Equal(first, prng.Next());
    }

    [Theory]
    [InlineData(typeof(XRSR), 5, 1)]
    [InlineData(typeof(XSR256P), 5, 3)]
    [InlineData(typeof(XSP), 3, 5)]
    [InlineData(typeof(XSR256SS), 7, 9)]
    public void Bounded_values_are_the_same_on_every_machine(Type type, ulong below8, ulong below10)
    {
        Assert.Equal(below8, CreateGenerator().Next(8));
        Assert.Equal(below10, CreateGenerator().Next(10));
        Assert.Equal(0u, CreateGenerator().Next(1));

        IPrngBase CreateGenerator() => (IPrngBase)Activator.CreateInstance(type, Seed)!;
    }

    [Fact]
    public void A_bound_of_zero_returns_the_whole_output() =>
        Assert.Equal(new XRSR(Seed).Next(), new XRSR(Seed).Next(0));

    [Fact]
    public void Fractions_consist_of_the_top_bits_of_the_output()
    {
        var whole = new XRSR(Seed).Next() / Math.Pow(2, 64);

        Assert.Equal(whole, new XRSR(Seed).NextDouble(), 1e-15);
        Assert.Equal(whole, new XRSR(Seed).NextDoubleFast(), 1e-15);
        Assert.Equal(whole, new XRSR(Seed).NextFloat(), 1e-7);
    }

    [Fact]
    public void Data_may_be_encrypted_in_parts()
    {
        var whole = new byte[100];
        CreateProvider().ProcessBytes(whole);
        Assert.StartsWith("096D807C4F6CF80AE6E2A694", Convert.ToHexString(whole));

        // The parts end within a word and between two words. One of them begins and ends within the same word.
        var parts = new byte[100];
        var provider = CreateProvider();
        foreach (var part in new[] { 0..3, 3..5, 5..8, 8..8, 8..31, 31..100 })
            provider.ProcessBytes(parts.AsSpan(part));
        Assert.Equal(whole, parts);

        CreateProvider().ProcessBytes(parts);
        Assert.All(parts, value => Assert.Equal(0, value));

        static PrngEncryptionProviderBase<XSR256SS> CreateProvider() => new(new(Seed));
    }
}
