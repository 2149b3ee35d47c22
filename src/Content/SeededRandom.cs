namespace Velmora.Content;

/// <summary>
/// Generates a sequence of random numbers that depends only on the seed, so that pictures and sounds are the same in
/// every build.
/// </summary>
sealed class SeededRandom(long seed)
{
    /// <summary>Returns the next number between 0 and 1.</summary>
    public double Next()
    {
        seed = seed * 16807 % int.MaxValue;
        return seed / (double)int.MaxValue;
    }

    /// <summary>Returns the next number between two bounds.</summary>
    public double NextBetween(double low, double high) => low + Next() * (high - low);
}
