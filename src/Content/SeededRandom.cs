namespace Velmora.Content;

/// <summary>
/// Generates a sequence of random numbers that depends only on the seed, so that pictures and sounds are the same in
/// every build.
/// </summary>
/// <param name="seed">Any number except 0, which would make all random numbers 0.</param>
sealed class SeededRandom(long seed)
{
    long state = seed;

    /// <summary>Returns the next number between 0 and 1.</summary>
    public double Next()
    {
        // A Lehmer generator with the usual multiplier.
        state = state * 16807 % int.MaxValue;
        return state / (double)int.MaxValue;
    }

    /// <summary>Returns the next number between two bounds.</summary>
    public double NextBetween(double low, double high) => low + Next() * (high - low);
}
