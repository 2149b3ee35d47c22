namespace Velmora.Content;

/// <summary>
/// Random numbers from 0 to 1 that are the same in every run: a picture with the same seed never changes.
/// </summary>
sealed class SeededRandom(long seed)
{
    public double Next() => (seed = seed * 16807 % int.MaxValue) / (double)int.MaxValue;

    /// <summary>A number from one bound to the other.</summary>
    public double Between(double low, double high) => low + Next() * (high - low);
}
