namespace Orrik.Host;

/// <summary>
/// The source of random numbers for the game. Tests replace it or set a seed to get reproducible results. Can be used
/// from any thread.
/// </summary>
public static class GameRandom
{
    static readonly Lock sourceLock = new();
    static Random source = new();

    public static void SetSource(Random random)
    {
        lock (sourceLock)
            source = random;
    }

    public static void Seed(int seed) => SetSource(new Random(seed));

    /// <summary>Returns a random integer from 0 up to, but not including, <paramref name="end"/>.</summary>
    public static int NextInt(int end)
    {
        lock (sourceLock)
            return source.Next(end);
    }

    /// <summary>Returns a random number between two numbers, both included.</summary>
    public static float NextFloat(float from = 0, float to = 1)
    {
        float value;
        lock (sourceLock)
            value = source.NextSingle();
        // The largest value that the source returns is one step below 1.
        bool isLargest = value >= MathF.BitDecrement(1);
        return isLargest ? to : from + (to - from) * value;
    }

    public static void Shuffle<T>(Span<T> items)
    {
        lock (sourceLock)
            source.Shuffle(items);
    }
}
