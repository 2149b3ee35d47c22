using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>A keystream whose generator is initialized with two key words. Use a new instance for each file.</summary>
public sealed class PrngEncryptionProvider<T>(T prng, ulong key1, ulong key2)
    : PrngEncryptionProviderBase<T>(Initialize(prng, key1, key2))
    where T : IPrng
{
    static T Initialize(T prng, ulong key1, ulong key2)
    {
        prng.Initialize(key1, key2);
        return prng;
    }
}
